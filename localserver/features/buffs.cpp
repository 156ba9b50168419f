/*
 * Keeps the boosts from items in player.buffs, each tied to a timer by its time ID. startBuff
 * replaces a boost of the same kind and starts the timer; the timer's callback runs sendBuffs,
 * which drops entries that no longer run and sends the rest.
 */
#include "localserver/features/buffs.h"
#include "game/core/tables/ObjectLT.h"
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

void startBuff(Player &player, std::int64_t item, std::int64_t count)
{
    tutorial::BuffPropertyPB buff;
    buff.set_bufftype(int(BT_Personal));
    for (const auto &[bonus, value] : ObjectLT::GetBuffResult(item)) {
        auto &addition = *buff.add_addproperty();
        addition.set_addpropertyid(int(bonus));
        addition.set_value(value);
    }
    // Entries in player.buffs thus have at least one property, which the addproperty(0) calls here
    // and in endProtection rely on.
    if (buff.addproperty().empty())
        return;
    std::int64_t seconds = ObjectLT::GetNeedTime(item).value_or(3600) * count, former = 0;
    // The first property decides the kind. With equal values the time left is added, so 600
    // seconds left and a new 3600 make 4200; with another value it is lost. It is read before the
    // old timer is cancelled.
    std::erase_if(player.buffs, [&](const auto &other) {
        const auto &now = buff.addproperty(0), &before = other.addproperty(0);
        if (now.addpropertyid() != before.addpropertyid())
            return false;
        former = other.timeinfo().timeid();
        if (now.value() == before.value())
            seconds += player.timeInfo(former).remaining();
        return true;
    });
    player.cancel(former);
    buff.mutable_timeinfo()->set_timeid(
        player.start({.seconds = seconds, .ended = [&player](bool) { sendBuffs(player); }}));
    player.buffs.push_back(buff);
    sendBuffs(player);
}

namespace
{
void endProtection(Player &player)
{
    constexpr int Shield = 455;
    // The timers' callback erases from player.buffs, so the loop walks a copy.
    const auto buffs = player.buffs;
    for (const auto &buff : buffs)
        if (buff.addproperty(0).addpropertyid() == Shield)
            player.cancel(buff.timeinfo().timeid());
    sendBuffs(player);
}

}

void buffRequests(Handlers &on)
{
    on.on(CMD_BUFF_MODULE, CTS_REQUEST_BUFF_PROPERTY_LIST, sendBuffs);
    on.on(CMD_BUFF_MODULE, CTS_DEL_FREEWAR, endProtection);
}
