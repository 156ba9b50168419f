/*
 * Reads the table of remarks, each with a kind, perhaps a speaker and its text by language, and
 * gives it out as one shared list or as a random copy from one kind.
 */
#include "localserver/chat/residentTalk.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/World.h"

namespace
{
const Lookup<std::vector<Remark>> talk([] { return readTable<Remark>("L_ResidentTalk"); });
}

void Remark::read(TableReader &cell)
{
    cell("Kind", kind)("Speaker", speaker);
    for (const char *language : Languages)
        cell(language, texts[language]);
}

const std::string &Remark::in(const std::string &language) const
{
    const std::string &text = valueIn(texts, language);
    // A language without a text of its own falls back on English.
    return text.empty() ? valueIn(texts, "en") : text;
}

const std::vector<Remark> &residentTalk()
{
    return *talk;
}

Remark someRemark(World &world, const std::string &kind)
{
    std::vector<Remark> remarks = residentTalk();
    std::erase_if(remarks, [&](const Remark &remark) { return remark.kind != kind; });
    return remarks.empty() ? Remark() : world.oneOf(remarks);
}

std::string tongueOf(const Player &resident)
{
    // The first byte decides: 0x41 gives "en", 0xC3 "alb" and 0xE4 "cn".
    const auto first = static_cast<unsigned char>(resident.name()[0]);
    return first < 0x80 ? "en" : first < 0xE0 ? "alb" : "cn"; // as UTF-8 begins them
}
