/*
 * Mirrors the skins that the server says the player has, and which are in use. Each reply, whether
 * to a list request, a purchase or a change of skin, passes through take(), which updates told and
 * the timers in endings. When a timer stops, the list is asked for again, so the server decides
 * what follows.
 */
#include "game/model/player/Exteriors.h"
#include "engine/base/find.h"
#include "game/core/Manager.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"

Exteriors::Exteriors()
{
    onGranted<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK,
                                        [this](auto &reply) { take(reply, nullptr); });
    onGranted<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, STC_BUY_EXTERIOR_BACK,
                                        [this](auto &reply) { take(reply, "buy_success"); });
    onGranted<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, STC_USE_EXTERIOR_BACK,
                                        [this](auto &reply) { take(reply, "bottom_pop_info_use_name"); });
}

void Exteriors::forgetExteriors()
{
    // The portrait goes back to FootmanPortrait rather than to 0.
    told = {};
    endings.clear();
}

void Exteriors::ReqExteriorList()
{
    fetch(CMD_BUFF_MODULE, CTS_REQUEST_EXTERIOR_DATA);
}

void Exteriors::ReqBuyExterior(int id, std::int64_t duration)
{
    tutorial::ExteriorPB order;
    order.set_id(id);
    order.set_timeid(duration);
    send(CMD_BUFF_MODULE, CTS_BUY_EXTERIOR, order);
}

void Exteriors::ReqUseExterior(int id)
{
    tutorial::ExteriorPB order;
    order.set_id(id);
    send(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, order);
}

const Exterior *Exteriors::getExteriorInfoList(int id) const
{
    return findIn(told.exteriorInfoList, id);
}

const Exterior *Exteriors::getBuyExteriorInfo(int id) const
{
    return endings.contains(id) ? getExteriorInfoList(id) : nullptr;
}

void Exteriors::take(const tutorial::ExteriorListPB &reply, const char *toast)
{
    if (toast)
        screens().showTip(i18n(toast));
    // Starts from the skins known so far, so those that the reply doesn't list are kept. What is
    // in use comes from the reply alone.
    Told now{reply.usediconid(), reply.usedbubbleid(), reply.usedcityid(), told.exteriorInfoList};
    for (const auto &sent : reply.list()) {
        const Exterior &skin =
            now.exteriorInfoList[sent.id()] = {sent.id(), sent.status(), TimeInfo(sent.timeinfo())};
        // Without time left the skin stays known, but getBuyExteriorInfo() no longer gives it.
        if (skin.timeInfo->remaining() <= 0) {
            endings.erase(skin.ID);
            continue;
        }
        TimerItem &ending = endings[skin.ID];
        ending.addStopEventListener([this] { ReqExteriorList(); });
        ending.start(skin.timeInfo);
    }
    // takeOver() stands first because it must run even when there is a toast. The event follows a
    // purchase or use even if nothing has changed.
    if (takeOver(told, std::move(now)) || toast)
        gViewEvent().dispatch(event_exteriorBuy_successBack);
}
