#pragma once
#include "engine/layout/Parts.h"
#include "game/core/ObjectId.h"
#include "game/ui/GameScene.h"
#include <functional>

class Button;
class Label;
class MainCityLayer;

// The story of the old capital, told in a few lines and pictures. For so long it is the player's city.
class MovieLayer : public Node, public Parts
{
public:
    // `left` runs when the player has had enough, and has his own city again.
    explicit MovieLayer(std::function<void()> left);

private:
    void stageCity();
    void giveCityBack();
    void tell(std::size_t picture);

    ObjectId ownCity;
    Ref<MainCityLayer> city;
    Part<Label> lab_story{this, "lab_story"};
    Part<Button> btn_confirm{this, "btn_confirm"};
    Part<Node> curtain{this, "curtain"}, panel_words{this, "panel_words"}, img_finger{this, "img_finger"};
};

// What a new player sees first.
class MovieScene : public GameScene
{
public:
    MovieScene();
};
