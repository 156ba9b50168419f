#include "game/model/player/Exteriors.h"
#include "engine/base/find.h"
#include "game/core/screens.h"

#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr int FirstPortrait = 140000;
}

Exteriors::Exteriors()
{
    forgetExteriors();
    onGranted(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, &Exteriors::listArrived);
    onGranted(CMD_BUFF_MODULE, STC_BUY_EXTERIOR_BACK, &Exteriors::bought);
    onGranted(CMD_BUFF_MODULE, STC_USE_EXTERIOR_BACK, &Exteriors::used);
}

void Exteriors::forgetExteriors()
{
    exteriorInfoList.clear();
    endings.clear();
    useingIcon = FirstPortrait;
    useingqiPao = useingCity = 0;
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
    return findIn(exteriorInfoList, id);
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
    const auto look = [this] {
        std::map<int, std::pair<int, TimeInfo>> skins;
        for (const auto &[id, skin] : exteriorInfoList)
            skins[id] = {skin.status, *skin.timeInfo};
        return std::tuple(useingIcon, useingqiPao, useingCity, skins);
    };
    const auto before = look();
    useingIcon = reply.usediconid();
    useingqiPao = reply.usedbubbleid();
    useingCity = reply.usedcityid();
    if (toast)
        screens().showTip(i18n(toast));
    for (const auto &sent : reply.list()) {
        Exterior &skin = exteriorInfoList[sent.id()];
        skin = {sent.id(), sent.status(), std::make_shared<TimeInfo>(sent.timeinfo())};
        if (skin.timeInfo->remaining() <= 0) {
            endings.erase(skin.ID);
            continue;
        }
        TimerItem &ending = endings[skin.ID];
        ending.addStopEventListener([this] { ReqExteriorList(); });
        ending.start(skin.timeInfo);
    }
    if (toast || look() != before)
        gViewEvent().dispatch(event_exteriorBuy_successBack);
}
