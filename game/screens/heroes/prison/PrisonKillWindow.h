#pragma once
#include "game/screens/heroes/prison/Captive.h"
#include "game/ui/WindowBase.h"
#include <functional>

// Before an execution: who dies, and what the city's altar grants for it.
class PrisonKillWindow : public WindowBase
{
public:
    PrisonKillWindow(const Captive &, std::function<void()> execute);
};
