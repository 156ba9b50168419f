#pragma once
#include "engine/tree/Node.h"
#include <string>

// Lets layouts hold the game's own widgets, so that a page only has to declare them:
//   <widget class="TimeLoadingBarBase" name="bar_time" width="400"/>
//   Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
void addWidgetsToLayouts();

// A feature's own widget, from its xScreens(): addWidgetClass<TroopIcon>("TroopIcon");
void addWidgetClass(std::string name, Ref<Node> (*make)());
template <class Widget>
void addWidgetClass(std::string name)
{
    addWidgetClass(std::move(name), []() -> Ref<Node> { return make<Widget>(); });
}
