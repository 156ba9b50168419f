#pragma once
#include "engine/anim/Armature.h"
#include <string_view>

// Shows something above all pages: 99 a window, 100 a window over another one, 150 an error, 999 the topmost.
void addWidgetToCurWindow(Ref<Node>, int order);

// An animation that runs.
Ref<Armature> playing(std::string_view name, Vec2 place = {}, double scale = 1,
                      std::string_view movement = "Animation1");
// A light runs over a button, now and every so many seconds.
void addGlow(Node &button, const char *animation, double everySeconds);
// Lights a tapped thing up for a moment, with a picture of its shape.
void addHighLightSprite(Node &widget, std::string_view picture);
