#pragma once
#include "game/ui/effects/Speaker.h"

// The adviser steps in and says a word about each gift that has come by mail; a tap brings the next.
class GiftDialogue : public Speaker
{
public:
    // Unless she is there already.
    static void open();

    GiftDialogue();

private:
    void tapped();
};
