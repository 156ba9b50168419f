#pragma once
#include "engine/widget/Button.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/ui/effects/Speaker.h"

// The adviser, or the merchant, steps in with one suggestion. Its button leads there; any other tap sends
// them away.
class AdviserDialogue : public Speaker
{
public:
    // Unless one of them is there already, or the player reads a page or a window.
    static void open(const Advice &);
    // Neither she nor her word about a gift is on the screen.
    static bool hasTheFloor();

    explicit AdviserDialogue(const Advice &);

private:
    void showAlliance();
    bool close();
    void jumpTo() const;

    const Advice advice;
    Part<Button> btn_goto{this, "btn_goto"};
};
