#pragma once
#include "engine/anim/Armature.h"
#include "game/screens/city/scene/CityMap.h"

// During the festival a cannon stands by the shore. A tap fires it, and fireworks fill the screen.
class FestivalCannon : public Node
{
public:
    explicit FestivalCannon(CityMap &);

private:
    void refreshView();
    void fire();
    void showFireworks();

    Node &ground;
    const CityMap::Slot &slot;
    Ref<Armature> cannon;
};
