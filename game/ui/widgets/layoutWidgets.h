#pragma once

// Lets layouts hold the game's own widgets, so that a page only has to declare them:
//   <widget class="TimeLoadingBarBase" name="bar_time" width="400"/>
//   Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
void addWidgetsToLayouts();
