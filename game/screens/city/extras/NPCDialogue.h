#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Widget.h"
#include "game/core/TimeInfo.h"
#include <optional>
#include <string>
#include <vector>

// What an adviser says, in a bubble that stands on its tail. It shows for some seconds and stays away for
// some; each begins elsewhere in that cycle, so that they don't all speak at once. Where the edge of the
// screen or a button would cover it, it waits.
class NPCDialogueBase : public Widget
{
public:
    void startTimer();
    void stopTimer() { stopActions(Ticking); }
    void setLayerVisible(bool);

protected:
    NPCDialogueBase();

    void setChatString(const std::string &text) { label->setText(text); }
    bool isUp() const { return up; }
    // Once a second.
    virtual void refreshTimeView();
    virtual void showDialogueEvent() { setLayerVisible(true); }
    virtual void hideDialogueEvent() { setLayerVisible(false); }

private:
    enum Doing { Ticking = 1, Popping };
    bool hasRoom() const;
    void popUpOrDown();

    Ref<Label> label;
    int time = 0; // the second of the cycle, from 1
    bool isShow = false, up = false, isSeen = false;
};

// The same few lines in turn; while an army marches on the city, only that.
class LinesDialogueLayer : public NPCDialogueBase
{
public:
    explicit LinesDialogueLayer(std::vector<const char *> keys) : keys(std::move(keys)) {}

private:
    void showDialogueEvent() override;

    const std::vector<const char *> keys;
    std::size_t curIndex = 0;
};

// How the player's chests fare. While one is being opened, it stays and counts down.
class YjyDialogueLayer : public NPCDialogueBase
{
public:
    YjyDialogueLayer();

private:
    void initData();
    void refreshTimeView() override;

    std::optional<TimeInfo> countdown;
};

// When the festival's monsters come and go.
class HdDialogueLayer : public NPCDialogueBase
{
private:
    void refreshTimeView() override;
};
