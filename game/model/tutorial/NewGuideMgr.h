#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/guides.h"
#include "game/core/net/CmdPB.h"
#include "game/model/tutorial/GuidePlace.h"
#include "proto/StepStatePB.fwd.h"
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

class Node;
struct GuideStep;
// A step that wants the city to scroll somewhere, and goes on when it is there.
struct GuideMove {
    newGuideID guideID = op_NullCate;
    int step = 0;
    GuidePlace place = GuidePlace::None;
    std::function<void()> callback;
};

// What the overlays follow.
enum class GuideCue {
    Began,     // a guide, before its first step
    Stepped,   // to a step that takes its time
    Overtaken, // what the step asks for has happened by itself
    Ended,
};

// What a step points at, and what a tap on it does.
struct GuideTarget {
    GuidePlace place = GuidePlace::None;
    Node *widget = nullptr;
    std::function<void()> action;
};

inline constexpr ViewEvent<> event_finish_guide_reset_task;

// Leads new players through the game, and everybody through a feature that is new to them. A guide is a
// script (guideScripts.cpp); the screens offer it the places that it may point at, and say what a tap there
// has led to. Which guides ask for a place, and when, is none of their business.
class NewGuideMgr : public Manager, public CmdHandler, public ModuleEvent<GuideMove>
{
public:
    NewGuideMgr();
    void Refresh() override;

    // Nobody is led before the answer is there: until then every guide counts as finished.
    void RequestNewGuideData();
    // When the server last said what is finished, on the scheduler's clock.
    std::optional<double> lastTold() const { return told; }
    bool getGuideIsFinish(newGuideID) const;
    // A field next to the city, for the first look at the map.
    void ReqCreateNewResource();

    // The first guide of the main line that isn't finished.
    void initGuide();
    // In place of the one that runs, and after so many of its steps. A finished one doesn't start.
    void startGuide(newGuideID, int step = 0);
    void skipGuide();
    // The screen that it leads through goes; a later one takes it up from its beginning.
    void interrupt() { running = false; }
    bool isGuideing() const { return running; }
    bool isGuide(newGuideID guide, int step) const { return curGuideID == guide && curStep == step; }
    newGuideID guide() const { return curGuideID; }
    int stepNumber() const { return curStep; }

    // For the screens. The offer holds until the widget's clean-up.
    template <class Widget>
    void SetGuideWidget(GuidePlace place, Widget &widget, std::function<void()> action = nullptr)
    {
        if (!isWanted(place))
            return;
        widget.keep(addTarget({place, &widget, std::move(action)}));
        widgetCame(place);
    }
    void doNextStep();
    // The guide points there.
    bool isGuide(GuidePlace) const;
    // A tap there was asked for, and the guide waits for what comes of it.
    bool isWaitingFor(GuidePlace) const;
    // That has come, perhaps during the tap itself. False where no guide waits for it.
    bool stepDone(GuidePlace);
    // What the step waits for can't come any more. It asks once more for its last tap, while that can be
    // seen, or else goes on to the next step that can be shown.
    void findWay(bool (*isSeen)(const Node &));
    // There is nothing to do at this step: on to the next one that can be shown.
    void passOver(bool (*isSeen)(const Node &));
    // The adviser's request has come true without a tap: she goes at once.
    void removeDAndSLayer();

    // For the overlays. The step is that of a running guide.
    Listeners<GuideCue> cues;
    const GuideStep &step() const { return stepAt(curStep); }
    // The latest offer for this step whose widget can be seen.
    std::optional<GuideTarget> target(bool (*isSeen)(const Node &)) const { return target(curStep, isSeen); }
    // Between these two, the screen that the tap opens moves the guide only as far as its waiting step,
    // however often it says that it is there.
    void tapBegan() { isTapOpen = true; }
    void tapEnded();

private:
    struct Offer {
        GuideTarget target;
        std::shared_ptr<bool> holds;
    };
    bool isWanted(GuidePlace) const;
    Subscription addTarget(GuideTarget);
    std::optional<GuideTarget> target(int step, bool (*isSeen)(const Node &)) const;
    const GuideStep &stepAt(int number) const;
    bool asksForTap(int step) const;
    bool waits(int step) const;
    bool canBeShown(int step, bool (*isSeen)(const Node &)) const;
    void widgetCame(GuidePlace);
    void goOnAfter(int step);
    void runStep();
    void jump(newGuideID, GuidePlace past);
    void endGuide();
    void sendFinishStep(newGuideID);
    void stepsArrived(const tutorial::StepStatePB &);

    std::optional<double> told;
    bool running = false, isTapOpen = false;
    newGuideID curGuideID = op_NullCate;
    int curStep = 0, askedAgain = 0;       // the latest step whose tap was asked for once more
    std::map<newGuideID, bool> guideSteps; // finished?
    std::vector<Offer> guideButtons;
};

inline constexpr auto &newGuideMgr = sharedMgr<NewGuideMgr>;
