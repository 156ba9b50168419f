#pragma once
#include <cstdint>

// The ways to take a gem out of a piece of equipment.
enum class GemDown_Cate {
    Down_Normal = 1, // the gem breaks
    Down_Primary = 2,
    Down_Middle = 3,
    Down_High = 4,
};

// Gems and materials by their ids.
struct EquipGemLT {
    // 0 for what is no gem.
    static int GetGemLV(std::int64_t gem);
    // How good a material is: 1 for a white one, 6 for a red one, 0 for other things.
    static int GetMaterialRank(std::int64_t material);
    // What several of them become together; 0 when nothing.
    static std::int64_t GetGemMergeID(std::int64_t gemOrMaterial);
    // The highest gem that a way takes out.
    static int GetGemDownLV(GemDown_Cate);
};
