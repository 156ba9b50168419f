#pragma once
#include "game/model/tutorial/GuideStep.h"
#include "game/ui/effects/Speaker.h"
#include <functional>
#include <string>

// Who speaks in a guide: the adviser, the scout or the old king, with a bubble and a line that says how to go
// on.
class GuideSpeaker : public Speaker
{
protected:
    explicit GuideSpeaker(GuideFigure);

    // Steps in the first time; later only the bubble pops up. `rested` runs when it can be read.
    void speak(int key, const std::string &hint, std::function<void()> rested = nullptr);
    void showHint(const std::string &);
    // Stands where he hides nothing of this.
    void keepClearOf(const Rect &);
    // Leaves the screen, and only then lets the guide go on.
    void leave();

private:
    bool hasEntered = false;
    Part<Node> panel_bg{this, "panel_bg"}, img_continue{this, "img_continue"};
    Part<Label> lab_continue{this, "lab_continue"};
};
