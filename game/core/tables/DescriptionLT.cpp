/*
 * Joins the language tables and L_Icon into one index from an id to its texts and picture name,
 * and answers from that. The index is built when first asked and again after forgetTables(), which
 * is how a new language takes effect. IsNamed alone goes past the index and asks i18n directly.
 */
#include "game/core/tables/DescriptionLT.h"
#include "engine/base/find.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include <charconv>
#include <unordered_map>

namespace
{
struct IconRow {
    std::int64_t Index = 0;
    std::string Icon;

    void read(TableReader &cell) { cell("Index", Index).once()("Icon", Icon); }
};

struct Description {
    std::string Name, Des, Tip, MoreInfo;

    // Null for an unknown name, which lets the reader below skip keys that end in anything else.
    std::string *field(std::string_view name)
    {
        return name == "Name"       ? &Name
               : name == "Des"      ? &Des
               : name == "Tip"      ? &Tip
               : name == "MoreInfo" ? &MoreInfo
                                    : nullptr;
    }
};

struct Descriptions {
    std::unordered_map<std::int64_t, Description> rows;
    std::unordered_map<std::int64_t, std::string> icons; // of those whose picture isn't their own number

    Descriptions()
    {
        // A description that a later table gives replaces the whole of an earlier one.
        const std::string locale = i18n.getLocale();
        // The order decides who wins: English first as the fallback, then the player's language,
        // each followed by its "_1" table.
        for (const std::string &table :
             {std::string("en_us"), std::string("en_us_1"), locale, locale + "_1"}) {
            // Each table is gathered apart, so that its rows replace whole ones. If English gives
            // Name and Tip and the player's language only Name, Tip ends up empty rather than
            // English.
            std::unordered_map<std::int64_t, Description> found;
            i18n.eachText(table, [&](std::string_view key, std::string_view text) {
                std::int64_t id;
                auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), id);
                // "102005.Name" gives the id 102005 and the field Name. A key that doesn't begin
                // with a number and a dot is no description.
                if (error != std::errc() || end == key.data() + key.size() || *end != '.')
                    return;
                if (std::string *field = found[id].field(key.substr(end + 1 - key.data())))
                    *field = text;
            });
            for (auto &[id, row] : found)
                rows[id] = std::move(row);
        }
        for (IconRow &row : readTable<IconRow>("L_Icon"))
            icons[row.Index] = std::move(row.Icon);
    }
};
const Lookup<Descriptions> descriptions;

const Description *find(std::int64_t id)
{
    return findIn(descriptions->rows, id);
}

std::string text(std::int64_t id, std::string Description::*field)
{
    return valueIn(descriptions->rows, id).*field;
}

// Three neighbouring kinds of equipment share a picture.
std::int64_t sharedPicture(std::int64_t id)
{
    // Counting starts anew at each thousand: 1000003, 1000004 and 1000005 all give 1000003.
    return id >= 1000000 && id <= 1450000 ? id - id % 1000 % 3 : id;
}
}

std::string DescriptionLT::GetName(std::int64_t id)
{
    return text(id, &Description::Name);
}
bool DescriptionLT::IsNamed(std::int64_t id)
{
    // The name of GOLD serves as the probe for whether there are texts at all.
    const auto hasName = [](std::int64_t thing) { return i18n.has(std::to_string(thing) + ".Name"); };
    return hasName(id) || !hasName(GOLD) || ItemLibClassify::GetCateIDOID(id) == EQUIPMENT;
}
std::string DescriptionLT::GetDes(std::int64_t id)
{
    return text(id, &Description::Des);
}
std::string DescriptionLT::GetTip(std::int64_t id)
{
    return text(id, &Description::Tip);
}

std::string DescriptionLT::GetMoreInfo(std::int64_t id)
{
    const Description *row = find(id);
    return row ? row->MoreInfo : "L_D表配置错误，" + std::to_string(id) + "没有对应数据。";
}

std::string DescriptionLT::GetIcon(std::int64_t id, const IconLook &look)
{
    // An id without a description gets "na.png" even if L_Icon lists it, and "0" in L_Icon means
    // no picture. Otherwise a name from L_Icon goes before the shared number.
    const auto *other = findIn(descriptions->icons, id);
    if (!find(id) || (other && *other == "0"))
        return "na.png";
    const std::string name = other ? *other : std::to_string(sharedPicture(id));
    return look.prefix + name + (look.isBig ? "_HD" : "") + look.ending;
}
