#pragma once
#include "game/ui/WindowBase.h"
#include <string>

// The kingdom in three pictures: cities, monsters and fields.
class WorldIntroducedWindow : public WindowBase
{
public:
    explicit WorldIntroducedWindow(const std::string &title = "");
};
