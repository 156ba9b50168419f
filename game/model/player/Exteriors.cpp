#include "game/model/player/Exteriors.h"
#include "engine/base/find.h"
#include "game/core/Manager.h"
#include "game/core/screens.h"

#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"

Exteriors::Exteriors()
{
    onGranted(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, &Exteriors::listArrived);
    onGranted(CMD_BUFF_MODULE, STC_BUY_EXTERIOR_BACK, &Exteriors::bought);
    onGranted(CMD_BUFF_MODULE, STC_USE_EXTERIOR_BACK, &Exteriors::used);
}

void Exteriors::forgetExteriors()
{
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
    return findIn(told.list, id);
}

const Exterior *Exteriors::getBuyExteriorInfo(int id) const
{
    return endings.contains(id) ? getExteriorInfoList(id) : nullptr;
}

void Exteriors::listArrived(const tutorial::ExteriorListPB &reply)
{
    take(reply, nullptr);
}
void Exteriors::bought(const tutorial::ExteriorListPB &reply)
{
    take(reply, "buy_success");
}
void Exteriors::used(const tutorial::ExteriorListPB &reply)
{
    take(reply, "bottom_pop_info_use_name");
}

void Exteriors::take(const tutorial::ExteriorListPB &reply, const char *toast)
{
    if (toast)
        screens().showTip(i18n(toast));
    Told now{reply.usediconid(), reply.usedbubbleid(), reply.usedcityid(), told.list};
    for (const auto &sent : reply.list()) {
        const Exterior &skin = now.list[sent.id()] = {sent.id(), sent.status(), TimeInfo(sent.timeinfo())};
        if (skin.timeInfo->remaining() <= 0) {
            endings.erase(skin.ID);
            continue;
        }
        TimerItem &ending = endings[skin.ID];
        ending.addStopEventListener([this] { ReqExteriorList(); });
        ending.start(skin.timeInfo);
    }
    if (takeOver(told, std::move(now)) || toast)
        gViewEvent().dispatch(event_exteriorBuy_successBack);
}
