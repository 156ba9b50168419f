#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/constants/chests.h"
#include "game/ui/WindowBase.h"
#include <string>

// What a chest holds, and its next step: to begin opening it, to open it at once for gold, or to take it.
class ChestsInfoLayer : public WindowBase
{
public:
    explicit ChestsInfoLayer(int index);

private:
    void playOver() override;
    void describe(const std::string &text, const std::string &number);
    void initData();
    void btnCallback();
    void take(ChestsType);

    const int index; // of its slot, from 1
    Ref<Armature> chest;
    Part<Button> btn_open{this, "btn_open"};
    Part<Node> panel_time{this, "panel_time"}, panel_price{this, "panel_price"},
        lab_warning{this, "lab_warning"};
    Part<Label> lab_time{this, "lab_time"}, lab_price{this, "lab_price"};
};
