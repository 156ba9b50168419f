#include "localserver/features/buffs.h"
#include "game/core/constants/ErrDefine.h"
#include "game/tables/ObjectLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"

void sendBuffs(Player &player)
{
    std::erase_if(player.buffs, [&](const auto &buff) { return !player.running(buff.timeinfo().timeid()); });
    tutorial::BuffPropertyListPB list;
    for (const auto &buff : player.buffs) {
        auto &entry = *list.add_bufflist() = buff;
        *entry.mutable_timeinfo() = player.timeInfo(buff.timeinfo().timeid());
    }
    player.send(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
}

void startBuff(Player &player, std::int64_t item)
{
    tutorial::BuffPropertyPB buff;
    buff.set_bufftype(int(BT_Personal));
    for (const auto &[bonus, value] : ObjectLT::GetBuffResult(item)) {
        auto &addition = *buff.add_addproperty();
        addition.set_addpropertyid(int(bonus));
        addition.set_value(value);
    }
    if (buff.addproperty().empty())
        return;
    std::int64_t former = 0;
    std::erase_if(player.buffs, [&](const auto &other) {
        const bool same = other.addproperty(0).addpropertyid() == buff.addproperty(0).addpropertyid();
        if (same)
            former = other.timeinfo().timeid();
        return same;
    });
    player.cancel(former);
    const std::int64_t seconds = ObjectLT::GetNeedTime(item).value_or(3600);
    buff.mutable_timeinfo()->set_timeid(
        player.start({.seconds = seconds, .ended = [&player](bool) { sendBuffs(player); }}));
    player.buffs.push_back(buff);
    sendBuffs(player);
}

namespace
{
void exteriors(Player &player)
{
    player.send(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, player.exteriors);
}

void endProtection(Player &player)
{
    constexpr int Shield = 455;
    const auto buffs = player.buffs;
    for (const auto &buff : buffs)
        if (buff.addproperty(0).addpropertyid() == Shield)
            player.cancel(buff.timeinfo().timeid());
    sendBuffs(player);
}

void useExterior(Player &player, const tutorial::ExteriorPB &request)
{
    auto &owned = player.exteriors;
    const auto wanted = std::find_if(owned.list().begin(), owned.list().end(),
                                     [&](const auto &exterior) { return exterior.id() == request.id(); });
    const bool allowed = wanted != owned.list().end() && wanted->status() != 0;
    if (allowed) {
        if (request.id() < 140100)
            owned.set_usediconid(request.id());
        else if (request.id() < 140200)
            owned.set_usedbubbleid(request.id());
        else
            owned.set_usedcityid(request.id());
    }
    // The ids in use stand in a refusal too: the phone takes them from every answer.
    player.answer(CMD_BUFF_MODULE, STC_USE_EXTERIOR_BACK, owned, allowed ? Err_None : Err_NOT_USE);
}
}

void buffRequests(Handlers &on)
{
    on.on(CMD_BUFF_MODULE, CTS_REQUEST_BUFF_PROPERTY_LIST, sendBuffs);
    on.on(CMD_BUFF_MODULE, CTS_DEL_FREEWAR, endProtection);
    on.on(CMD_BUFF_MODULE, CTS_REQUEST_EXTERIOR_DATA, exteriors);
    on.on(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, useExterior);
}
