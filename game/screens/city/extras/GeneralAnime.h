#pragma once
#include "engine/anim/Armature.h"
#include "engine/widget/Widget.h"
#include <functional>

class NPCDialogueBase;

// Somebody who stands at one place of the city and now and then says something.
class Adviser : public Widget
{
public:
    // With an action, a tap on him or on his words runs it.
    Adviser(const char *figure, Vec2 place, Ref<NPCDialogueBase>, std::function<void()> action = nullptr);
    ~Adviser() override;

    // Off while a sign over his head has more to say.
    void showDialogue(bool on);

private:
    Ref<NPCDialogueBase> bubble;
    bool isShow = true;
};

// Somebody who comes in by the gate, goes round the square and leaves again, for ever.
class Walker : public Node
{
public:
    // He begins this far beside the way's first point, so that those who set out together don't stay so.
    Walker(const char *figure, Vec2 aside);

private:
    Ref<Armature> person;
};
