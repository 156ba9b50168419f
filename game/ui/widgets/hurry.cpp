/*
 * Picks what helps a running time, dresses a button for it and carries it out.
 */
#include "game/ui/widgets/hurry.h"
#include "engine/widget/Button.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/ui/WaitingView.h"

// The order decides: a time that is both free and open to help counts as free.
Hurry hurryOf(const TimeInfo &time)
{
    return QueueLogic::CheckQueueIsFree(time)   ? Hurry::Free
           : QueueLogic::CheckQueueIsHelp(time) ? Hurry::Help
                                                : Hurry::SpeedUp;
}

void showHurry(Button &button, Hurry way, const char *style)
{
    // Indexed by the enum's value, so the order must stay that of Hurry.
    constexpr const char *titles[] = {"btn_title_free", "btn_title_help", "btn_title_speedup"};
    button.setPicture(way == Hurry::SpeedUp ? "btn_yellow_normal.png" : "btn_green_normal.png");
    button.setText(i18n(titles[int(way)]), style);
}

void hurry(Button &button, const std::shared_ptr<const TimeInfo> &time, ObjectId building)
{
    // Judged anew, since the time may have moved on after the button was drawn. It must not be
    // null.
    const Hurry way = hurryOf(*time);
    if (way == Hurry::SpeedUp)
        return screens().openSpeedUp(time);
    WaitingView::startWaiting(&button);
    if (way == Hurry::Free)
        cityMgr().SpeedUpUpgradeByVip(building.ObjectID, building.PrivateID);
    else
        allianceExtMgr().GetAllianceRequestHelp(time->timeID, time->queueCate);
}
