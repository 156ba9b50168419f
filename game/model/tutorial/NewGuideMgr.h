#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/guides.h"
#include "game/core/net/CmdPB.h"

class Node;

// A step that wants the city or the map to scroll somewhere, and goes on when it is there.
struct GuideMove {
    newGuideID guideID = op_NullCate;
    int step = 0;
    std::function<void()> callback;
};

// Leads new players through the game, and everybody through a feature that is new to them.
class NewGuideMgr : public Manager, public CmdHandler, public ModuleEvent<GuideMove>
{
public:
    NewGuideMgr();
    void Refresh() override;

    void RequestNewGuideData();

    // No tutorial runs yet: nothing is pointed at, and no step is the current one.
    void SetGuideWidget(newGuideID, int /*step*/, Node &, std::function<void()> /*action*/) {}
    bool isGuideing() const { return false; }
    bool isGuide(newGuideID, int /*step*/) const { return false; }
    void doNextStep() {}
    void startGuide(newGuideID) {}
    bool getGuideIsFinish(newGuideID) const { return true; }

private:
    void stepsArrived();

    bool arrived = false;
};

NewGuideMgr &newGuideMgr();
