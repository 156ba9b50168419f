#include "game/model/heroes/HeroMgr.h"

#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "proto/HeroData.pb.h"

HeroMgr &heroMgr()
{
    return sharedMgr<HeroMgr>();
}

HeroMgr::HeroMgr()
{
    on(CMD_HERO_MODULE, STC_ADD_EXP_OBJECT_BACK, &HeroMgr::taught);
}

void HeroMgr::UsePropAddHeroEXP(ObjectId hero, std::int64_t item, std::int64_t count, int goods)
{
    tutorial::AddExpPB order;
    order.mutable_heroid()->set_objectid(int(hero.ObjectID));
    order.mutable_heroid()->set_privateid(hero.PrivateID);
    if (goods) {
        order.set_buy(true);
        order.set_shopid(goods);
    } else
        order.mutable_propid()->set_objectid(int(item));
    order.set_count(count);
    send(CMD_HERO_MODULE, CTS_ADD_EXP_OBJECT, order);
}

void HeroMgr::taught(const tutorial::AddExpPB &reply)
{
    screens().stopWaiting();
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
}
