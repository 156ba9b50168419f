#pragma once
#include "game/ui/PlacePage.h"
#include <string_view>

inline constexpr std::string_view WarTent = "war_tent.csb";

// A page in the alliance's war tent.
class AlliancePage : public PlacePage
{
protected:
    AlliancePage() : PlacePage(WarTent) {}
};
