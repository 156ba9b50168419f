/*
 * Reads the smithy's tables into maps and answers questions about designs, equipment, gems,
 * materials and dust by id. One generic loop walks each table and hands every row to a small
 * reader made for it. Once the rows are in, merges are indexed by their ingredient too, and
 * colours by each material of the set. Lookups of plain values give an empty or zero one for an
 * unknown id, while pointers and optionals let the caller tell an unknown id from a real 0.
 */
#include "game/rules/forge/EquipGemLT.h"
#include "engine/base/find.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/heroes/heroBonuses.h"
#include <algorithm>
#include <unordered_map>

namespace
{
EquipProperties readBonuses(TableReader &cell)
{
    EquipProperties bonuses;
    // The columns are named after the hero properties, so a property added to heroProperties is
    // looked for in the tables of both equipment and gems.
    for (const HeroProperty &property : heroProperties) {
        double value = 0;
        cell(property.column + std::string("Addition"), value);
        // Leaving zeros out means that whoever lists the bonuses needs no check for empty ones.
        if (value != 0)
            bonuses[property.id] = value;
    }
    return bonuses;
}

// Key and Row are deduced from the reader, which is why each reader takes a key even where it has
// no use for it. The key is read ahead of the row because some readers check its category or store
// it.
template <class Key, class Row>
void readEach(const char *table, const char *keyColumn, auto &index, void (*read)(TableReader &, Key, Row &))
{
    for (TableReader cell(table); cell.next();) {
        Key key{};
        cell(keyColumn, key).once();
        Row row{};
        read(cell, key, row);
        index[key] = std::move(row);
    }
}

struct Equipment {
    int Lv = 0, HeroCate = 0;
    PairList Limit;
    EquipProperties bonuses;
};
struct Gem {
    int Lv = 0;
    EquipProperties bonuses;
};
struct Removal {
    PairList cond;
    int lv = 0;
};
using Colours = std::array<std::int64_t, 4>;

void readEquipment(TableReader &cell, std::int64_t id, Equipment &row)
{
    expectCategory(cell, "EquipmentID", id, {EQUIPMENT});
    cell("Lv", row.Lv)("Limit", row.Limit)("HeroCate", row.HeroCate);
    row.bonuses = readBonuses(cell);
}

void readGem(TableReader &cell, std::int64_t id, Gem &row)
{
    expectCategory(cell, "GemID", id, {GEM});
    cell("Lv", row.Lv);
    row.bonuses = readBonuses(cell);
}

void readDesign(TableReader &cell, std::int64_t id, MergeEquipRow &row)
{
    expectCategory(cell, "Index", id, {EQUIPMENT});
    // GetDesign hands out the row without its key, so the row carries the id itself.
    row.Index = id;
    cell("DateType", row.DateType)("Cond", row.Cond)("NeedTime", row.NeedTime);
    cell.any("MergeResult", row.MergeResult)("Type", row.Type);
}

void readMerge(TableReader &cell, std::int64_t, PairList &cond)
{
    cell("Cond", cond);
    // The index by ingredient takes the id of this one entry, so a list of any other length would
    // not fit it.
    if (cond.size() != 1)
        cell.mistake("Cond: names one kind of gem or material");
}

void readSlot(TableReader &cell, int, std::vector<EquipCate> &kinds)
{
    cell("TypeList", kinds);
}

void readRemoval(TableReader &cell, GemDown_Cate, Removal &row)
{
    cell.maybe("cond", row.cond)("lv", row.lv);
}

void readColours(TableReader &cell, std::int64_t white, Colours &row)
{
    // White is the table's key and comes in as such. The order of the four places is the one in
    // which GetReplaceMaterial returns them.
    row[0] = white;
    cell("Green", row[1])("Blue", row[2])("Purple", row[3]);
}

void readResolve(TableReader &cell, std::int64_t, MaterialResolveRow &row)
{
    PairList gain;
    cell("Resolve", gain)("Demand", row.Demand);
    // Of all that the row yields, only the amount of dust is kept.
    row.dust = std::int64_t(valueOf(gain, Dust_COUNT));
}

void readCombine(TableReader &cell, int, MaterialCombineRow &row)
{
    std::vector<std::int64_t> cost;
    cell.any("Material", row.Material)("Combining", cost)("Time", row.Time);
    for (const IdValue &chance : row.Material)
        expectCategory(cell, "Material", chance.id, {MATERIAL});
    // The order carries the meaning: 40 and 2 are 40 dust and 2 slaves.
    if (cost.size() != 2)
        cell.mistake("Combining: names dust and slaves");
    row.dust = cost[0];
    row.slaves = cost[1];
}

void readPrice(TableReader &cell, int, std::int64_t &gold)
{
    cell("Gold", gold);
}

struct Tables {
    std::unordered_map<std::int64_t, Equipment> EquipmentInfo;
    std::unordered_map<std::int64_t, Gem> GemInfo;
    std::map<std::int64_t, MergeEquipRow> MergeEquip;
    std::map<std::int64_t, PairList> MergeGem;
    std::map<std::int64_t, std::int64_t> mergesInto;
    std::map<int, std::vector<EquipCate>> EquipSlot;
    std::map<GemDown_Cate, Removal> GemDownCate;
    std::map<std::int64_t, Colours> ReplaceMaterial; // by each of its colours
    std::map<std::int64_t, MaterialResolveRow> MaterialResolveListInfo;
    std::map<int, MaterialCombineRow> MaterialCombineListInfo;
    std::map<int, std::int64_t> DustVacancyInfo;

    Tables()
    {
        readEach("L_EquipmentInfo", "EquipmentID", EquipmentInfo, readEquipment);
        readEach("L_GemInfo", "GemID", GemInfo, readGem);
        readEach("L_MergeEquip", "Index", MergeEquip, readDesign);
        readEach("L_MergeGem", "Index", MergeGem, readMerge);
        readEach("L_EquipSlot", "Index", EquipSlot, readSlot);
        readEach("L_GemDownCate", "cate", GemDownCate, readRemoval);
        readEach("L_ReplaceMaterial", "White", ReplaceMaterial, readColours);
        readEach("L_Material", "Material", MaterialResolveListInfo, readResolve);
        readEach("L_MaterialCombining", "ID", MaterialCombineListInfo, readCombine);
        readEach("L_DustVacancy", "VacancyID", DustVacancyInfo, readPrice);
        // Turns the merges round, from ingredient to result. This has to follow the reading of
        // MergeGem. Where two results share an ingredient, emplace keeps the first, which is the
        // one with the lower id.
        for (const auto &[made, cond] : MergeGem)
            mergesInto.emplace(cond.front().id, made);
        // Walks a copy, because the loop adds entries to the map itself. Afterwards the green,
        // blue and purple ids lead to the same four as the white one.
        for (const auto &[white, colours] : std::map(ReplaceMaterial))
            for (const std::int64_t id : colours)
                ReplaceMaterial[id] = colours;
    }
};
const Lookup<Tables> tables;

// Climbs a line of pieces whose ids lie a fixed step apart. With pieces 100, 103 and 106 of levels
// 5, 10 and 15, a hero of level 12 gets 103. The levels must rise along the line, as the first one
// too high ends the search, and so does a gap in the ids. The first id is returned even if it is
// unknown or too high itself.
std::int64_t bestTier(std::int64_t first, int step, int level)
{
    std::int64_t best = first;
    for (std::int64_t id = first; const Equipment *row = findIn(tables->EquipmentInfo, id); id += step) {
        if (row->Lv > level)
            break;
        best = id;
    }
    return best;
}
}

const std::map<std::int64_t, MergeEquipRow> &EquipGemLT::MergeEquip()
{
    return tables->MergeEquip;
}

const MergeEquipRow *EquipGemLT::GetDesign(std::int64_t design)
{
    return findIn(tables->MergeEquip, design);
}

PairList EquipGemLT::GetMergeEquipCond(std::int64_t design)
{
    return valueIn(tables->MergeEquip, design).Cond;
}

std::int64_t EquipGemLT::GetMergeResult(std::int64_t design, int color)
{
    // MergeResult pairs a colour with the piece made in it, so the colour is what is looked up.
    return std::int64_t(valueOf(valueIn(tables->MergeEquip, design).MergeResult, color));
}

std::int64_t EquipGemLT::GetNeedTime(std::int64_t design)
{
    return valueIn(tables->MergeEquip, design).NeedTime;
}

std::optional<int> EquipGemLT::GetMergeEquipType(std::int64_t design)
{
    const MergeEquipRow *row = GetDesign(design);
    // An unknown design gives nothing, so that it can't be taken for one of type 0.
    return row ? std::optional(row->Type) : std::nullopt;
}

int EquipGemLT::GetEquipLV(std::int64_t equipment)
{
    return valueIn(tables->EquipmentInfo, equipment).Lv;
}

int EquipGemLT::GetHeroCate(std::int64_t equipment)
{
    return valueIn(tables->EquipmentInfo, equipment).HeroCate;
}

PairList EquipGemLT::GetEquipLimit(std::int64_t equipment)
{
    return valueIn(tables->EquipmentInfo, equipment).Limit;
}

EquipProperties EquipGemLT::GetEquipProperty(std::int64_t equipment)
{
    return valueIn(tables->EquipmentInfo, equipment).bonuses;
}

std::vector<EquipCate> EquipGemLT::GetEquipTypeList(int slot)
{
    return valueIn(tables->EquipSlot, slot);
}

std::vector<std::vector<std::int64_t>> EquipGemLT::GetRecommEquip(int level)
{
    // Heroes below level 5 are treated as being of level 5, so they are shown the pieces that come
    // first.
    constexpr int lowestLevel = 5, firstAccessory = 4;
    std::vector<std::vector<std::int64_t>> grid(3);
    // The result is read as grid[post][slot], while recommEquip has the slot first. The first four
    // slots climb by 3 ids a tier, the others by 6.
    for (std::size_t post = 0; post < grid.size(); ++post)
        for (int slot = 0; slot < EquipSlots; ++slot)
            grid[post].push_back(bestTier(recommEquip[slot][post], slot < firstAccessory ? 3 : 6,
                                          std::max(level, lowestLevel)));
    return grid;
}

int EquipGemLT::GetGemLV(std::int64_t gem)
{
    return valueIn(tables->GemInfo, gem).Lv;
}

EquipProperties EquipGemLT::GetGemProperty(std::int64_t gem)
{
    return valueIn(tables->GemInfo, gem).bonuses;
}

int EquipGemLT::GetGemDownLV(GemDown_Cate way)
{
    return valueIn(tables->GemDownCate, way).lv;
}

PairList EquipGemLT::GetGemDownCond(GemDown_Cate way)
{
    return valueIn(tables->GemDownCate, way).cond;
}

std::int64_t EquipGemLT::GetGemMergeID(std::int64_t id)
{
    // If four of gem 7 make gem 8, 7 gives 8. A gem that goes into no merge gives 0, which marks
    // the end of its line.
    return valueIn(tables->mergesInto, id);
}

PairList EquipGemLT::GetMergeGemCond(std::int64_t made)
{
    return valueIn(tables->MergeGem, made);
}

int EquipGemLT::GetMaterialRank(std::int64_t material)
{
    // The category is checked first, since other things may have a colour as well and must still
    // rank 0.
    const bool isMaterial = ItemLibClassify::GetCateIDOID(material) == MATERIAL;
    const auto color = isMaterial ? GetPropertyColor(material) : std::nullopt;
    return color ? int(*color) - int(Colors::WHITE) + 1 : 0;
}

std::optional<std::array<std::int64_t, 4>> EquipGemLT::GetReplaceMaterial(std::int64_t material)
{
    // Found directly by any of the four colours, thanks to the entries that the constructor of
    // Tables adds.
    const Colours *row = findIn(tables->ReplaceMaterial, material);
    return row ? std::optional(*row) : std::nullopt;
}

const MaterialResolveRow *EquipGemLT::GetMaterialResolve(std::int64_t material)
{
    return findIn(tables->MaterialResolveListInfo, material);
}

const MaterialCombineRow *EquipGemLT::GetMaterialCombine(int position)
{
    return findIn(tables->MaterialCombineListInfo, position);
}

std::optional<std::int64_t> EquipGemLT::GetMaterialGold(int slot)
{
    const std::int64_t *gold = findIn(tables->DustVacancyInfo, slot);
    // A price of 0 stays distinct from a slot that the table doesn't have.
    return gold ? std::optional(*gold) : std::nullopt;
}
