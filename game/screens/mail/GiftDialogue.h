#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/widget/Panel.h"

// The adviser steps in and says a word about each gift that has come by mail; a tap brings the next.
class GiftDialogue : public Node, public Parts
{
public:
    // Unless she is there already.
    static void open();
    GiftDialogue();

private:
    void playEnterAction();
    void playTipAction();
    void playExitAction();
    void tapped();
    // From her place to just outside the screen.
    Vec2 wayOut() const;

    bool playing = false;
    Part<Panel> veil{this, "Panel_13"};
    Part<Node> adviser{this, "adviser"}, img_bg{this, "img_bg"};
    Part<Label> lab_dialogue{this, "lab_dialogue"};
};
