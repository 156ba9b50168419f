#pragma once
#include "engine/widget/Button.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/ui/effects/Speaker.h"

// The adviser, or the merchant, steps in with one suggestion. Its button leads there; any other tap sends
// them away.
class AdviserDialogue : public Speaker
{
public:
    // Once the player is free, if it is still worth saying.
    static void open(const Advice &);

    explicit AdviserDialogue(const Advice &);

private:
    void showAlliance();
    bool close();
    void jumpTo() const;

    const Advice advice;
    Part<Button> btn_goto{this, "btn_goto"};
};
