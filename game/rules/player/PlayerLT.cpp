/*
 * Answers from tables what players look like and are called: portraits, skins, throne titles and
 * words that texts must not contain. One number stands for either a portrait or a skin, and its
 * size decides which table is asked. Each table is checked and ordered when it is loaded, and the
 * lookups rely on that.
 */
#include "game/rules/player/PlayerLT.h"
#include "engine/base/find.h"
#include "engine/text/Utf8.h"
#include "game/core/constants/skins.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/goods/frames.h"
#include <algorithm>

namespace
{
// Numbers below this are portraits from L_Avatar, the others skins.
constexpr int FirstSkin = 14000;

struct AvatarRow {
    int Index = 0;
    std::string avararID, bgColor;

    void read(TableReader &cell) { cell("Index", Index).once()("avararID", avararID)("bgColor", bgColor); }
};

struct Avatars {
    std::vector<AvatarRow> rows = readTable<AvatarRow>("L_Avatar");

    Avatars()
    {
        // The fallback in find() takes the first row, so there has to be one.
        if (rows.empty())
            throw TableError("L_Avatar.csv: players need a portrait");
    }
    // Who has none gets the first.
    const AvatarRow &find(int portrait) const
    {
        const AvatarRow *row = findBy(rows, portrait, &AvatarRow::Index);
        return row ? *row : rows.front();
    }
};
const Lookup<Avatars> avatars;

struct WordRow {
    std::string Key;

    void read(TableReader &cell)
    {
        cell("Key", Key);
        // An empty key is found in every text, so each one would count as forbidden.
        if (Key.empty())
            cell.mistake("Key: every text has nothing in it");
    }
};

struct Words {
    std::vector<WordRow> rows = readTable<WordRow>("L_LeachKeyWord");
};
const Lookup<Words> words;

struct Titles {
    std::vector<ThroneTitle> rows = readTable<ThroneTitle>("L_ThroneWarTitle");

    // Titles of the same level stay in the order of the table.
    Titles() { std::ranges::stable_sort(rows, {}, &ThroneTitle::Level); }
};
const Lookup<Titles> titles;

struct ExteriorTable {
    std::vector<ExteriorRow> kinds[3];

    ExteriorTable()
    {
        // The id decides the kind, not the Type column. Kinds count from 1 and the array from 0,
        // here as in getExterList.
        for (ExteriorRow &row : readTable<ExteriorRow>("L_ExteriorInfo"))
            kinds[int(PlayerLT::kindOf(row.Id)) - 1].push_back(std::move(row));
    }
};
const Lookup<ExteriorTable> exteriors;
}

void ThroneTitle::read(TableReader &cell)
{
    cell("TitleID", TitleID).once()("BuffItemID", BuffItemID)("Count", Count)("Level", Level);
    // Loading the titles looks into the boosts too, so a title can't name an item without effect.
    if (ObjectLT::GetBuffResult(BuffItemID).empty())
        cell.mistake("BuffItemID: " + std::to_string(BuffItemID) + " is no boost");
}

void ExteriorRow::read(TableReader &cell)
{
    cell("Id", Id).once()("Type", Type)("Quality", Quality)("Target", Target).any("Price", Price);
}

std::string PlayerLT::GetIcon(int portrait)
{
    return portrait >= FirstSkin ? DescriptionLT::GetIcon(portrait) : avatars->find(portrait).avararID;
}

std::string PlayerLT::GetIconBg(int portrait)
{
    if (portrait < FirstSkin)
        return avatars->find(portrait).bgColor;
    const ExteriorRow *skin = getExteriorsingleInfo(ExteriorKind::IconType, portrait);
    // A skin that isn't listed gets the frame of quality 1, a listed one without a quality that of
    // 0.
    return getheroQualityFrame(skin ? skin->Quality.value_or(0) : 1);
}

std::vector<int> PlayerLT::GetAllIcon()
{
    std::vector<int> all;
    for (const AvatarRow &row : avatars->rows)
        all.push_back(row.Index);
    return all;
}

std::optional<std::string> PlayerLT::CheckLeachKeyWord(std::string_view text)
{
    // Joiners go first, or a word with one between its letters would slip through.
    const std::string letters = encodeUtf8(withoutJoiners(text));
    for (const WordRow &word : words->rows)
        if (letters.find(word.Key) != letters.npos)
            return word.Key;
    return std::nullopt;
}

std::string PlayerLT::maskLeachKeyWord(std::string text)
{
    constexpr std::string_view mask = "***";
    const auto word = CheckLeachKeyWord(text);
    if (!word)
        return text;
    // The word was found in the text without joiners, so it has to be replaced there too. A text
    // without such a word goes back untouched, joiners included.
    text = encodeUtf8(withoutJoiners(text));
    // The search goes on behind the mask, never inside it. If the word is abc, abcxabc becomes
    // ***xabc, and the search from 3 finds the second at 4.
    for (std::size_t at = text.find(*word); at != std::string::npos; at = text.find(*word, at + mask.size()))
        text.replace(at, word->size(), mask);
    return text;
}

const std::vector<ThroneTitle> &PlayerLT::getThroneTitleList()
{
    return titles->rows;
}

std::optional<int> PlayerLT::getBuffIdByTitleID(int titleID)
{
    const ThroneTitle *title = findBy(titles->rows, titleID, &ThroneTitle::TitleID);
    return title ? std::optional(title->BuffItemID) : std::nullopt;
}

ExteriorKind PlayerLT::kindOf(int skin)
{
    // The ids lie in three ranges one after the other, so a new skin's id has to fall into the
    // range of its kind.
    return skin < CrownBubble  ? ExteriorKind::IconType
           : skin < ThroneCity ? ExteriorKind::BuddleType
                               : ExteriorKind::CityType;
}

const std::vector<ExteriorRow> &PlayerLT::getExterList(ExteriorKind kind)
{
    return exteriors->kinds[int(kind) - 1];
}

const ExteriorRow *PlayerLT::getExteriorsingleInfo(ExteriorKind kind, int id)
{
    const auto &rows = getExterList(kind);
    // The id is sought only among its kind, so a skin asked for under another kind isn't found.
    return findBy(rows, id, &ExteriorRow::Id);
}
