/*
 * Times, words and shows the advisers' speech bubbles. A tick each second first calls
 * refreshTimeView, which decides whether the bubble is wanted, then popUpOrDown, which checks
 * whether it has room. The base class runs a cycle of speaking and silence; subclasses choose the
 * words or replace the cycle with a countdown. Three flags keep this apart: isShow is the phase of
 * the cycle, up the wish, isSeen what was last put on the screen.
 */
#include "game/screens/city/extras/NPCDialogue.h"
#include "engine/base/dice.h"
#include "engine/tree/Action.h"
#include "game/core/constants/chests.h"
#include "game/core/constants/rules.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/comingAttacks.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/screens/home/MainHeaderLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>
#include <random>

namespace
{
constexpr int SamsaraTime = DialogueDuration + DialogueInterval;

// The last seconds before the monsters come.
void countIn(std::int64_t seconds)
{
    constexpr int First = 3;
    // Seconds 3, 2 and 1 each give a tip and a sound; 0 or less announces the start.
    if (seconds > First)
        return;
    popUnlockTip(seconds > 0 ? i18n("geb_activity_refresh_time", {{"time", seconds}})
                             : i18n("geb_activity_start"),
                 {seconds, 0});
    playSoundDeffect(seconds > 0 ? Sound::CountDownBegin : Sound::CountDownEnd);
}
}

NPCDialogueBase::NPCDialogueBase()
{
    // Starting at the last speaking second or later means that each bubble begins silent and first
    // speaks after 1 to DialogueInterval + 1 ticks.
    time = std::uniform_int_distribution(DialogueDuration, SamsaraTime)(dice());
    const Ref<Node> bubble = unmirrored("npc_dialogue.csb");
    label = &bubble->part<Label>("lab_dialogue");
    setSize(bubble->size());
    setAnchor(0.5, 0);
    addChild(bubble);
    setVisible(false);
    // This only schedules the tick, so refreshTimeView is first called when the subclass is
    // complete and its override counts.
    startTimer();
}

void NPCDialogueBase::startTimer()
{
    // Without this a second call would leave two timers running and the cycle would go at double
    // speed.
    stopTimer();
    run(forever(sequence(wait(1), call([this] {
                             refreshTimeView();
                             popUpOrDown();
                         }))),
        Ticking);
}

void NPCDialogueBase::refreshTimeView()
{
    // Runs from 1 to SamsaraTime and wraps. With 5 seconds of speech and 10 of silence, 15 is
    // followed by 1, and 1 to 5 are due. The events fire only where the phase changes.
    time = time % SamsaraTime + 1;
    const bool isDue = time <= DialogueDuration;
    if (std::exchange(isShow, isDue) != isDue)
        isDue ? showDialogueEvent() : hideDialogueEvent();
}

void NPCDialogueBase::setLayerVisible(bool shown)
{
    up = shown;
    popUpOrDown();
}

bool NPCDialogueBase::hasRoom() const
{
    // Measured in the parent's space, so the bubble's own scale, which is 0 once it has popped
    // down, doesn't shrink the area. The anchor is at the middle of the bottom edge.
    const Vec2 from = parent()->worldPoint(position() - Vec2{width() / 2, 0});
    const Vec2 to = parent()->worldPoint(position() + Vec2{width() / 2, height()});
    return !gMainLayer() || gMainLayer()->header().leavesFree({from.x, from.y, to.x - from.x, to.y - from.y});
}

void NPCDialogueBase::popUpOrDown()
{
    // The wish is tested first, as hasRoom needs a parent. The tick repeats this because the room
    // can change while the wish stays.
    const bool shown = up && hasRoom();
    if (std::exchange(isSeen, shown) == shown)
        return;
    stopActions(Popping);
    if (shown)
        run(sequence(scaleTo(0, 0), show(), scaleTo(0.1, 1.2), scaleTo(0.1, 1)), Popping);
    else
        run(sequence(scaleTo(0.12, 1.2), scaleTo(0.1, 0), hide()), Popping);
}

void LinesDialogueLayer::showDialogueEvent()
{
    const bool isAttacked = std::ranges::count(comingAttacks(), homePoint(), &MarchRecord::target) > 0;
    // The index advances only when an ordinary line is spoken, so a warning skips none. The list
    // must not be empty, or the remainder would divide by zero.
    setChatString(i18n(isAttacked ? "bottom_pop_title_monster_warning" : keys[curIndex++ % keys.size()]));
    setLayerVisible(true);
}

YjyDialogueLayer::YjyDialogueLayer()
{
    chestsMgr().addModuleEventListener(this, [this](auto &) { initData(); });
    initData();
}

void YjyDialogueLayer::initData()
{
    const std::vector<DropChest> chests = chestsMgr().getDropChestList();
    // The chest with the highest state speaks for them all, so the order of the enum's values
    // matters here.
    const auto best = std::ranges::max_element(chests, {}, &DropChest::state);
    const DorpChestsState state = best == chests.end() ? DorpChestsState::empty : best->state();
    // A running countdown had pinned the bubble up, so it is taken down before the cycle takes
    // over again.
    if (std::exchange(countdown, std::nullopt))
        setLayerVisible(false);
    if (state == DorpChestsState::opening)
        countdown = TimeInfo(best->countdown);
    else
        setChatString(i18n("Yjy_dialogue_des_" + std::to_string(int(state))));
}

void YjyDialogueLayer::refreshTimeView()
{
    // During a countdown the base cycle stands still and resumes at the same second.
    if (!countdown)
        return NPCDialogueBase::refreshTimeView();
    const std::int64_t left = countdown->remaining();
    setLayerVisible(left > 0);
    setChatString(i18n("Yjy_dialogue_des_3", {{"time", getTimeStringBySecondsWithDays(left)}}));
}

void HdDialogueLayer::refreshTimeView()
{
    const auto next = activityMgr().GetGEBRefreshTime();
    // isUp still holds the last tick's answer, so this must come before setLayerVisible.
    if (next.has_value() != isUp()) // the header shows the festival too
        gViewEvent().dispatch(event_solo_event_data, SoloEventData{Solo_Player});
    setLayerVisible(next.has_value());
    if (!next)
        return;
    if (!next->isInWindow)
        countIn(next->seconds);
    setChatString(i18n(next->isInWindow ? "geb_activity_refresh_end_time" : "geb_activity_refresh_time",
                       {{"time", getTimeStringBySeconds(next->seconds)}}));
}
