#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/TextField.h"
#include "game/ui/WindowBase.h"

// Where the player writes a line for the whole kingdom's banner. It costs a horn, or else its price in gold.
class chatRadioLayer : public WindowBase
{
public:
    chatRadioLayer();

private:
    void showCost();
    void typed();
    void askToSend();
    void send();

    const std::int64_t price;
    Part<TextField> edit_radio{this, "edit_radio"};
    Part<Label> lab_desc{this, "lab_desc"}, lab_horns{this, "lab_horns"}, lab_count{this, "lab_count"},
        lab_cost{this, "lab_cost"};
    Part<Sprite> img_cost{this, "img_cost"};
    Part<Button> btn_send{this, "btn_send"};
};
