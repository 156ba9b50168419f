#pragma once
#include "game/core/constants/equipment.h"
#include "game/core/tables/TableCell.h"
#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

// What a piece or a gem adds to its wearer, by the ids from AtkAddition to SilverAddition; never a 0.
using EquipProperties = std::map<int, double>;

// How the smithy makes a piece of equipment.
struct MergeEquipRow {
    std::int64_t Index = 0; // the white piece, or the orange one
    int DateType = 0;       // 1: it makes an orange piece out of a lower one
    PairList Cond;          // the hero's level, silver, materials, and that lower piece
    std::int64_t NeedTime = 0;
    PairList MergeResult; // the piece in each colour
    int Type = 0;         // forgeTypeOf() its kind

    bool isOrange() const { return DateType != 0; }
};

// One material of a kind turned into dust.
struct MaterialResolveRow {
    std::int64_t dust = 0;
    std::int64_t Demand = 0; // silver
};

// One material made of dust.
struct MaterialCombineRow {
    PairList Material; // what may come out, with its chance
    std::int64_t dust = 0, slaves = 0;
    std::int64_t Time = 0;
};

// Equipment, gems, materials and dust by their ids. What the tables don't know gives 0, or nothing. A row is
// good for one call.
struct EquipGemLT {
    // Designs.
    static const std::map<std::int64_t, MergeEquipRow> &MergeEquip();
    static const MergeEquipRow *GetDesign(std::int64_t design);
    static PairList GetMergeEquipCond(std::int64_t design);
    static std::int64_t GetMergeResult(std::int64_t design, int color);
    static std::int64_t GetNeedTime(std::int64_t design);
    static std::optional<int> GetMergeEquipType(std::int64_t design);

    // Equipment.
    static int GetEquipLV(std::int64_t equipment);
    // The post that it is made for: a Hero_Cate, which is a City_Position too.
    static int GetHeroCate(std::int64_t equipment);
    static PairList GetEquipLimit(std::int64_t equipment);
    static EquipProperties GetEquipProperty(std::int64_t equipment);
    // The kinds that a hero's slot takes, from 1 to 6.
    static std::vector<EquipCate> GetEquipTypeList(int slot);
    // For each of the three posts, the best white piece for each slot that a hero of this level may wear.
    static std::vector<std::vector<std::int64_t>> GetRecommEquip(int level);

    // Gems.
    static int GetGemLV(std::int64_t gem);
    static EquipProperties GetGemProperty(std::int64_t gem);
    // The highest gem that a way takes out, and the item that it uses up.
    static int GetGemDownLV(GemDown_Cate);
    static PairList GetGemDownCond(GemDown_Cate);
    // What four gems or materials become together, and what such a one is made of.
    static std::int64_t GetGemMergeID(std::int64_t gemOrMaterial);
    static PairList GetMergeGemCond(std::int64_t made);

    // How good a material is: 1 for a white one, 6 for a red one, 0 for other things.
    static int GetMaterialRank(std::int64_t material);
    // A material in white, green, blue and purple, by any of the four.
    static std::optional<std::array<std::int64_t, 4>> GetReplaceMaterial(std::int64_t material);
    static const MaterialResolveRow *GetMaterialResolve(std::int64_t material);

    // Dust names the materials by their positions, from 1 to 30.
    static std::int64_t DustMaterileList(int position) { return RawHide + position - 1; }
    static const MaterialCombineRow *GetMaterialCombine(int position);
    // The price of opening a slot.
    static std::optional<std::int64_t> GetMaterialGold(int slot);
};
