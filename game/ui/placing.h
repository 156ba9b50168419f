#pragma once
#include "engine/tree/Sprite.h"
#include <string>

// Puts things where a layout can't know their sizes.

// The screen is short for its width: pages that need height arrange themselves tighter.
bool ReturnHW();

// Shows a picture as large as the box in which it stands allows, but no larger than it is.
void showFitted(Sprite &, const std::string &picture);
// Puts a widget into the middle of a box, as large as that.
void fitInto(Node &box, const Ref<Node> &widget);
// Moves those of a row's parts that are shown together in its middle.
void closeGaps(Node &row, double gap = 10);
