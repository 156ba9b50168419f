#pragma once
#include <string>
#include <vector>

// The portraits that players can choose: 1 to 10, and skins from 140000 on.
struct PlayerLT {
    static std::string GetIcon(int portrait);
    // The frame around it.
    static std::string GetIconBg(int portrait);
    // All that every player may choose.
    static std::vector<int> GetAllIcon();
};
