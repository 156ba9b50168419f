#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/WindowBase.h"
#include <vector>

// What the player gets for giving up these heroes. It sends exactly those that it shows.
class heroResolveWindow : public WindowBase
{
public:
    explicit heroResolveWindow(const std::vector<ObjectId> &herolist);
};
