#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include <string_view>

// A balloon over a building, with a picture of what waits there. It stands on its tip.
class HarvestIcon : public Panel
{
public:
    explicit HarvestIcon(std::string_view picture = "");

    void setIcon(std::string_view picture) { icon->setPicture(picture); }
    // Swings now and then; the same building always waits as long in between.
    void playAction(std::int64_t seed);
    void stopAction();

private:
    Ref<Sprite> icon = make<Sprite>();
};
