#pragma once
#include "game/core/constants/shops.h"
#include "game/ui/widgets/TabBar.h"
#include <functional>

// Gives a bar the kinds of goods as its tabs. The bag has nothing for war.
void showGoodsTabs(TabBarFiveBtnLayer &, bool war, std::function<void(DetailTabs)> chosen);
