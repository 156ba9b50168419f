#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/settings.h"
#include "game/ui/widgets/LayoutNode.h"
#include <vector>

// A kind of notice that the player wants, or doesn't.
struct PushChoice {
    PushType pushType = PushCommon;
    bool state = false;
};
class PushCell : public LayoutNode
{
public:
    PushCell();
    void setData(const PushChoice &);
    PushType pushType() const { return shown.pushType; }

private:
    PushChoice shown;
    Part<Label> lab_push{this, "lab_push"};
    Part<Button> btn_push{this, "btn_push"};
};

// The game as the player likes it: sound, questions and news, the language, and the notices that the phone
// shows while the game sleeps.
class SettingController : public ListView, public Parts
{
public:
    explicit SettingController(Size);

private:
    void addSwitches();
    void addPushes();
    void turnLanguage(int by);
    void askForLanguage();

    std::vector<Ref<PushCell>> pushes;
    int language = 0; // the one that is shown, by its place in the list
    Part<Label> lab_language{this, "lab_language"};
    Part<Button> btn_left{this, "btn_left"}, btn_right{this, "btn_right"}, btn_change{this, "btn_change"};
};
