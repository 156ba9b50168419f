#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/MapPoint.h"
#include "game/screens/heroes/heroLooks.h"
#include <string>

struct OtherCity;

// What the pages of marches and tiles have in common: words, pictures and small matters of layout.

inline constexpr Color PlainColor{255, 244, 214}, GoodColor{159, 227, 184}, WarningColor{255, 141, 122};

// "X:12 Y:34"
std::string placeText(MapPoint);

// Of a resource that is gathered; "" for anything else.
std::string ResourceIcon(std::int64_t resource);
// Its skin, or the look of its level; the smallest city for one that isn't known.
std::string cityPicture(const OtherCity *);

// Shows a picture as large as the box in which it stands allows, but no larger than it is.
void showFitted(Sprite &, const std::string &picture);
// Puts a widget into the middle of a box, as large as that.
void fitInto(Node &box, const Ref<Node> &widget);
// Moves those of a row's parts that are shown together in its middle.
void closeGaps(Node &row, double gap = 10);
