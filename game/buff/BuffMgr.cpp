/*
 * Holds the buffs as the server sent them last: each answer replaces the whole list, and GetBuff
 * searches it.
 */
#include "game/buff/BuffMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/BuffPB.pb.h"

BuffMgr &buffMgr()
{
    return sharedMgr<BuffMgr>();
}

BuffMgr::BuffMgr()
{
    on(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, &BuffMgr::ReqBuffListRsp);
}

void BuffMgr::ReqBuffList()
{
    send(CMD_BUFF_MODULE, CTS_REQUEST_BUFF_PROPERTY_LIST, tutorial::BuffPropertyListPB());
}

void BuffMgr::ReqBuffListRsp(const tutorial::BuffPropertyListPB &list)
{
    buffs.clear();
    for (const auto &sent : list.bufflist()) {
        Buff &buff = buffs.emplace_back(
            Buff{buffType(sent.bufftype()), {}, std::make_shared<TimeInfo>(sent.timeinfo())});
        for (const auto &bonus : sent.addproperty())
            buff.bonuses.emplace_back(bonus.addpropertyid(), bonus.value());
    }
    // Comes after the loop, so that whoever is told finds the list complete.
    reportInit();
}

// Gives the first personal buff with this bonus, or null. The pointer leads into buffs, so it
// mustn't be kept beyond the next answer.
const Buff *BuffMgr::GetBuff(int bonus) const
{
    for (const Buff &buff : buffs)
        if (buff.kind == BT_Personal)
            for (const auto &[id, share] : buff.bonuses)
                if (id == bonus)
                    return &buff;
    return nullptr;
}
