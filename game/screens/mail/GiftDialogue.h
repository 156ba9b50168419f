#pragma once
#include "game/ui/effects/Speaker.h"

// The adviser steps in and says a word about each gift that has come by mail; a tap brings the next.
class GiftDialogue : public Speaker
{
public:
    // Once the player is free, if she hasn't said all by then.
    static void open();

    GiftDialogue();

private:
    void tapped();
};
