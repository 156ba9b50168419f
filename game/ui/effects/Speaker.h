#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Somebody steps in from the side over a darkened screen, and a bubble pops up with what they say. The layout
// has the parts of todo_dialogue.xml.
class Speaker : public Node, public Parts
{
protected:
    // In the constructor of whoever speaks, so that his own parts are found too.
    void load(std::string_view layout, const std::vector<std::string> &kept = {});

    void playEnterAction();
    // The bubble pops up anew.
    void playTipAction();
    // Only once the bubble has come to rest, and only once; false otherwise.
    bool playExitAction(std::function<void()> gone);
    bool isOpen() const { return resting; }

    Part<Panel> veil{this, "Panel_13"};
    Part<Label> lab_dialogue{this, "lab_dialogue"};

private:
    // From the figure's place to just outside the screen.
    Vec2 wayOut() const;

    bool resting = false;
    Vec2 home; // of the figure
    Part<Node> adviser{this, "adviser"}, img_bg{this, "img_bg"};
};
