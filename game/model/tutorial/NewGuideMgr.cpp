/*
 * Runs one guide at a time as a position, curGuideID and curStep, in a script of steps. startGuide
 * sets the position, doNextStep moves it on and runStep carries the step out: some steps go
 * straight on, the others send a cue and stay until a screen, a tap or an overlay moves them. When
 * a guide ends it is marked finished, and the first unfinished one of the main line starts.
 */
#include "game/model/tutorial/NewGuideMgr.h"
#include "engine/base/find.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/story.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/rules/tutorial/guideOrder.h"
#include "proto/StepStatePB.pb.h"
#include "proto/globalcmd.h"
#include <ranges>
#include <string>

NewGuideMgr::NewGuideMgr()
{
    on(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, &NewGuideMgr::stepsArrived);
}

void NewGuideMgr::Refresh()
{
    told.reset();
    isTapOpen = false;
    curGuideID = op_NullCate;
    curStep = 0;
    guideSteps.clear();
    guideButtons.clear();
    // running is already false when the listeners hear of it, and they hear only if a guide was
    // running.
    if (std::exchange(running, false))
        cues.tell(GuideCue::Ended);
}

// --- The server

void NewGuideMgr::RequestNewGuideData()
{
    fetch(CMD_GAME_GUILD, CTS_GUILD_UPDATE_STEP, tutorial::StepStatePB());
    courseMgr().RequestTutorialSteps();
}

// What was taught stays so after a fallen line, though the server may not have heard of it.
void NewGuideMgr::stepsArrived(const tutorial::StepStatePB &list)
{
    for (const auto &record : list.stepstate()) {
        const auto guide = newGuideID(record.step());
        // A side guide counts as finished as soon as the list names it, whatever its state.
        if (record.state() || std::ranges::count(SideGuides, guide) > 0)
            guideSteps[guide] = true;
    }
    // The time is renewed with each answer, but only the first one after Refresh reports the
    // start.
    if (!std::exchange(told, scheduler().now()))
        reportInit();
}

// What runs isn't finished, also when the server has seen its deed already.
bool NewGuideMgr::getGuideIsFinish(newGuideID guide) const
{
    return !told || (valueIn(guideSteps, guide) && !(running && guide == curGuideID));
}

void NewGuideMgr::sendFinishStep(newGuideID guide)
{
    tutorial::StepStatePB report;
    auto &record = *report.add_stepstate();
    record.set_step(int(guide));
    record.set_state(false);
    send(CMD_GAME_GUILD, CTS_GUILD_FINISH_STEP, report);
}

void NewGuideMgr::ReqCreateNewResource()
{
    if (cityMgr().GetCurrentCityItem())
        worldMapMgr().sendCreateNewResource();
}

// --- From step to step

void NewGuideMgr::initGuide()
{
    for (const newGuideID guide : GuideStepOrder)
        if (!getGuideIsFinish(guide))
            return startGuide(guide);
}

void NewGuideMgr::startGuide(newGuideID guide, int step)
{
    // A finished guide leaves the running one as it is. The running one counts as unfinished, so
    // it can be started afresh.
    if (getGuideIsFinish(guide))
        return;
    running = true;
    curGuideID = guide;
    // Reset here and not in goOnAfter: findWay begins a guide anew through that one, and without
    // the mark it could do so endlessly.
    askedAgain = 0;
    if (isMainLine(guide))
        dataAnalysisMgr().DoGuideStep(int(guide));
    goOnAfter(step);
}

void NewGuideMgr::goOnAfter(int step)
{
    isTapOpen = false;
    // This is the last step taken as done, so doNextStep runs the one behind it; 0 means from the
    // beginning.
    curStep = step;
    cues.tell(GuideCue::Began);
    doNextStep();
}

bool NewGuideMgr::asksForTap(int step) const
{
    const GuideStepModel model = stepAt(step).model;
    return model == model_shade || model == model_d_and_s;
}

bool NewGuideMgr::waits(int step) const
{
    const GuideStepModel model = stepAt(step).model;
    return model == model_wait || model == model_points;
}

bool NewGuideMgr::canBeShown(int step, bool (*isSeen)(const Node &)) const
{
    const GuideStepModel model = stepAt(step).model;
    if (asksForTap(step) || model == model_delay)
        return target(step, isSeen).has_value();
    // A wait can't be shown by itself: without the tap before it, nothing would end it.
    return !waits(step);
}

// "Tap on Train", says the adviser. He does, the line falls, and she waits for troops in vain:
//   they are trained after all   she goes on: only the answer was lost.
//   "Train" is still there       she asks for that tap once more.
//   its page has closed          she begins the guide anew, once, if its script says orAnew there.
//   all that was in vain, too    she goes on with what can be shown next.
void NewGuideMgr::findWay(bool (*isSeen)(const Node &))
{
    constexpr double JustNow = 15; // seconds
    if (!isGateOpen())
        return; // another tap would be lost, too
    if (global().lastLogin > scheduler().now() - JustNow)
        askedAgain = 0; // the line has swallowed the tap, so it was none
    if (step().isDeed && valueIn(guideSteps, curGuideID))
        return passOver(isSeen);
    int tap = curStep - 1;
    while (tap > 0 && !asksForTap(tap))
        --tap;
    // In op_BuildFarm the guide is stuck at the wait, step 5, behind the tap at 4. First, 4 > 0
    // asks for step 4 again. The next time 4 > 4 fails, but 5 > 4 holds, so the guide begins anew
    // with askedAgain at 5. After that neither holds at step 5, and it is passed over.
    if (tap > askedAgain && canBeShown(tap, isSeen))
        return goOnAfter((askedAgain = tap) - 1);
    if (step().isVital && curStep > askedAgain && !valueIn(guideSteps, curGuideID)) {
        askedAgain = curStep;
        return goOnAfter(0);
    }
    passOver(isSeen);
}

void NewGuideMgr::passOver(bool (*isSeen)(const Node &))
{
    int next = curStep + 1;
    // With nothing left to show, next stops one past the script; goOnAfter then gets the last
    // step, and the guide ends.
    while (next <= std::ssize(guideScript(curGuideID)) && !canBeShown(next, isSeen))
        ++next;
    goOnAfter(next - 1);
}

const GuideStep &NewGuideMgr::stepAt(int number) const
{
    return guideScript(curGuideID)[std::size_t(number - 1)];
}

void NewGuideMgr::doNextStep()
{
    if (!running || (isTapOpen && step().model == model_wait))
        return;
    if (curStep >= std::ssize(guideScript(curGuideID)))
        return endGuide();
    ++curStep;
    runStep();
}

bool NewGuideMgr::isGuide(GuidePlace place) const
{
    // curStep is 0 while Began is told, and there is no such step to read.
    return running && curStep > 0 && step().place == place;
}

bool NewGuideMgr::isWaitingFor(GuidePlace place) const
{
    // The wait names no place itself; the step right before it does.
    return running && curStep > 1 && waits(curStep) && stepAt(curStep - 1).place == place;
}

bool NewGuideMgr::stepDone(GuidePlace place)
{
    // The result may come while the tap's own step is still current. That counts only if a wait
    // follows, for otherwise tapEnded moves the guide on.
    const bool willWait = curStep < std::ssize(guideScript(curGuideID)) && waits(curStep + 1);
    if (!isWaitingFor(place) && !(isGuide(place) && willWait))
        return false;
    doNextStep();
    return true;
}

// If the tap's action has already brought the guide from step 2 to the wait at 3, this goes on to
// 4. If not, it goes to 3, and stepDone leads to 4 when the result comes.
void NewGuideMgr::tapEnded()
{
    isTapOpen = false;
    doNextStep();
}

void NewGuideMgr::removeDAndSLayer()
{
    isTapOpen = false;
    cues.tell(GuideCue::Overtaken);
}

void NewGuideMgr::runStep()
{
    tellOnce("guide " + std::to_string(int(curGuideID)) + ", step", std::to_string(curStep));
    switch (const GuideStep &record = step(); record.model) {
    case model_sendCmd:
        sendFinishStep(curGuideID);
        return doNextStep();
    case model_toStep:
        return jump(record.guide.id, record.guide.past);
    case model_play:
        return doNextStep();
    case model_add_push:
        dataAnalysisMgr().FinishGuide();
        if (!phone().isAndroid())
            phone().notices.askPermission();
        return doNextStep();
    case model_move:
        cues.tell(GuideCue::Stepped);
        return dispatchModuleEvent(
            {curGuideID, curStep, record.place, [this, guide = curGuideID, number = curStep] {
                 // The scrolling may end after the guide has moved on; a late callback must not
                 // push another step.
                 if (isGuide(guide, number))
                     doNextStep();
             }});
    default:
        return cues.tell(GuideCue::Stepped);
    }
}

void NewGuideMgr::jump(newGuideID guide, GuidePlace past)
{
    // Not done through endGuide, which would start the next guide of the main line instead of the
    // one named here.
    guideSteps[curGuideID] = true;
    if (getGuideIsFinish(guide))
        return doNextStep();
    if (past == GuidePlace::None)
        return startGuide(guide);
    const auto script = guideScript(guide);
    // Searched from the end, because a scroll may name the same place earlier. For op_GoldLottery
    // past HeroesAltar the tap is step 2 and base() gives 2; plus 1 for the wait makes 3, so the
    // guide opens with step 4.
    const auto tap = std::ranges::find(script | std::views::reverse, past, &GuideStep::place);
    startGuide(guide, int(tap.base() - script.begin()) + 1); // and the wait behind it
}

void NewGuideMgr::skipGuide()
{
    if (!running)
        return;
    // endGuide tells the server nothing; in a guide that is played through, the script's own
    // model_sendCmd step does.
    sendFinishStep(curGuideID);
    endGuide();
}

void NewGuideMgr::endGuide()
{
    running = isTapOpen = false;
    // This mark and the cleared running must both come before initGuide, or it would find this
    // guide unfinished and start it again.
    guideSteps[curGuideID] = true;
    cues.tell(GuideCue::Ended);
    gViewEvent().dispatch(event_finish_guide_reset_task);
    initGuide();
}

// --- Screens and overlays

bool NewGuideMgr::isWanted(GuidePlace place) const
{
    return std::ranges::any_of(guidesTo(place),
                               [this](newGuideID guide) { return !getGuideIsFinish(guide); });
}

Subscription NewGuideMgr::addTarget(GuideTarget target)
{
    std::erase_if(guideButtons, [&](const Offer &offer) {
        return !*offer.holds || (offer.target.place == target.place && offer.target.widget == target.widget);
    });
    // The flag is shared because offers move about in the vector, while the widget's Subscription
    // must still reach it.
    guideButtons.push_back({std::move(target), std::make_shared<bool>(true)});
    return Subscription(guideButtons.back().holds);
}

void NewGuideMgr::widgetCame(GuidePlace place)
{
    // A step with isAutoNext must have another one behind it, as its place is read here.
    if (running && curStep > 0 && step().isAutoNext && stepAt(curStep + 1).place == place)
        doNextStep();
}

std::optional<GuideTarget> NewGuideMgr::target(int step, bool (*isSeen)(const Node &)) const
{
    const GuidePlace place = stepAt(step).place;
    // holds is tested first: once the offer has ended, its widget may be gone.
    for (const Offer &offer : guideButtons | std::views::reverse)
        if (*offer.holds && offer.target.place == place && isSeen(*offer.target.widget))
            return offer.target;
    return std::nullopt;
}
