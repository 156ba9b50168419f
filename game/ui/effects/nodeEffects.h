#pragma once
#include "engine/anim/Armature.h"
#include "game/core/constants/layers.h"
#include <string_view>

// Shows something over the scene. A window goes with a short fade, as pages do.
void addWidgetToCurWindow(Ref<Node>, Layer);

// An animation that runs.
Ref<Armature> playing(std::string_view name, Vec2 place = {}, double scale = 1,
                      std::string_view movement = "Animation1");
// A light runs over a button, now and every so many seconds.
void addGlow(Node &button, const char *animation, double everySeconds);
// Lights a tapped thing up for a moment, with a picture of its shape.
void addHighLightSprite(Node &widget, std::string_view picture);
