#pragma once
#include "game/ui/PlacePage.h"

inline constexpr std::string_view Smithy = "smithy.csb";

// A page in the smithy, by its fire.
class SmithyPage : public PlacePage
{
protected:
    SmithyPage() : PlacePage(Smithy) {}
};
