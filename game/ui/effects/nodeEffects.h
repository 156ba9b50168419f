#pragma once
#include "engine/base/Ref.h"
#include <string_view>

class Node;

// Shows something above all pages: 99 a window, 100 a window over another one, 150 an error, 999 the topmost.
void addWidgetToCurWindow(Ref<Node>, int order);

// A light runs over a button, now and every so many seconds.
void addGlow(Node &button, const char *animation, double everySeconds);
// Lights a tapped thing up for a moment, with a picture of its shape.
void addHighLightSprite(Node &widget, std::string_view picture);
