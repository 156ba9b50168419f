/*
 * Shows the online gift on its landmark, as a box when no time is left and as a clock while it
 * runs. The task model holds the gift; refresh reads it at each change there and once a second. A
 * tap asks the model for the reward, and the new state comes back through the same listener.
 */
#include "game/screens/city/extras/OnlineGift.h"
#include "engine/tree/Action.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/citySlots.h"
#include "game/core/text/TimeText.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"

OnlineGift::OnlineGift(CityMap &map) : clock(unmirrored("city_plate.csb"))
{
    const CityMap::Slot &slot = map.landmark(CitySlot::OnlineGift);
    const Ref<Sprite> pedestal = standing("city_pedestal.png", slot.place());
    map.ground().addChild(pedestal, slot.button->order());
    box = playing("liwuhe", slot.place() + Vec2{0, 72}, 1.3);
    map.ground().addChild(box, slot.button->order());
    clock->setPosition(slot.place() + Vec2{0, 70});
    clock->setOpacity(0);
    map.ground().addChild(clock, SignDepth);
    lab_time = &clock->part<Label>("lab_plate");

    // The button owns this handler, so it is captured as a plain pointer; a Ref would keep it
    // alive for ever.
    slot.button->onTap([pedestal, button = slot.button.get()] {
        addHighLightSprite(*pedestal, pedestal->picture()->name);
        if (!taskMgr().getOnlineGift().canCollect)
            return;
        WaitingView::startWaiting(button);
        taskMgr().ReceiveOnlineReward();
    });
    taskMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    every(1, [this] { refresh(); });
    refresh();
}

void OnlineGift::refresh()
{
    constexpr double FadeTime = 0.4;
    const auto next = taskMgr().getOnlineGift().timeInfo;
    const std::int64_t left = next ? next->remaining() : 0;
    lab_time->setText(getTimeStringBySeconds(left));
    // Fades start only when counting begins or ends. The initial false matches the start, with the
    // clock transparent and the box in view.
    if (std::exchange(isCounting, left > 0) == (left > 0))
        return;
    clock->run(fadeTo(FadeTime, isCounting ? 255 : 0));
    box->run(fadeTo(FadeTime, isCounting ? 0 : 255));
}
