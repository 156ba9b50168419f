#include "game/core/constants/StateDefine.h"
#include "localserver/Player.h"
#include "localserver/features/orders.h"

namespace
{
tutorial::StoreItemPB *find(Player &player, int technology)
{
    for (auto &thing : player.things)
        if (thing.objectid().objectid() == technology)
            return &thing;
    return nullptr;
}

void sendChange(const Player &player, const tutorial::StoreItemPB &technology)
{
    tutorial::StoreHouseMsg notice;
    auto &entry = *notice.add_item() = technology;
    *entry.mutable_technologydata()->mutable_timeinfo() =
        player.timeInfo(technology.technologydata().timeinfo().timeid());
    player.send(CMD_STORE_HOUSE, STC_USE_UPDATE_OBJECT_BACK, notice);
}
}

void beginResearch(Player &player, int technology, std::int64_t seconds)
{
    tutorial::StoreItemPB *thing = find(player, technology);
    if (!thing)
        return;
    auto &data = *thing->mutable_technologydata();
    data.set_state(int(TechnologyState::Researching));
    data.mutable_timeinfo()->set_timeid(player.start({
        .queue = TechProQue,
        .seconds = seconds,
        .ended =
            [&player, technology](bool finished) {
                auto &done = *find(player, technology)->mutable_technologydata();
                done.set_state(int(TechnologyState::TechIdle));
                done.set_lv(done.lv() + (finished ? 1 : 0));
                done.clear_timeinfo();
                sendChange(player, *find(player, technology));
            },
        .hastened = [&player, technology] { sendChange(player, *find(player, technology)); },
    }));
}
