/*
 * Turns a portrait number into a picture and a frame. Numbers from 14000 on take their picture
 * from DescriptionLT and share one green frame; lower ones are looked up in the rows of L_Avatar.
 * GetIcon and GetIconBg must split at the same bound, or picture and frame wouldn't match.
 */
#include "game/player/PlayerLT.h"

#include "game/tables/DescriptionLT.h"
#include "game/tables/Lookup.h"
#include "game/tables/TableReader.h"

namespace
{
constexpr int FirstSkin = 14000;

struct AvatarRow {
    int Index = 0;
    std::string avararID, bgColor;

    void read(TableReader &cell) { cell("Index", Index)("avararID", avararID)("bgColor", bgColor); }
};

struct Avatars {
    std::vector<AvatarRow> rows = readTable<AvatarRow>("L_Avatar");

    Avatars()
    {
        if (rows.empty())
            throw TableError("L_Avatar.csv: players need a portrait");
    }
    // Who has none gets the first.
    const AvatarRow &find(int portrait) const
    {
        for (const AvatarRow &row : rows)
            if (row.Index == portrait)
                return row;
        // front() needs at least one row, which the constructor ensures by throwing on an empty
        // table.
        return rows.front();
    }
};
const Lookup<Avatars> avatars;
}

std::string PlayerLT::GetIcon(int portrait)
{
    return portrait >= FirstSkin ? DescriptionLT::GetIcon(portrait) : avatars->find(portrait).avararID;
}

std::string PlayerLT::GetIconBg(int portrait)
{
    return portrait >= FirstSkin ? "icon_hero_green.png" : avatars->find(portrait).bgColor;
}

std::vector<int> PlayerLT::GetAllIcon()
{
    std::vector<int> all;
    for (const AvatarRow &row : avatars->rows)
        all.push_back(row.Index);
    return all;
}
