#include "game/core/constants/StateDefine.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"

namespace
{
constexpr const char *Training = "training"; // of a kind of troops, so many

tutorial::TroopProductPB recordOf(const Player &player, const Timer &training)
{
    tutorial::TroopProductPB record;
    record.set_timeid(training.id());
    *record.mutable_city() = player.city().cityid();
    *record.mutable_timeinfo() = player.timeInfo(training.id());
    auto &troop = *record.add_troop();
    troop.set_key(training.subject());
    troop.set_value(training.count());
    return record;
}

void trainings(Player &player)
{
    tutorial::TroopProductDataPB reply;
    for (const Timer &training : player.timers(Training))
        *reply.add_troopproductlist() = recordOf(player, training);
    player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, reply);
}

void addTroops(Player &player, int kind, std::int64_t count)
{
    for (auto &group : *player.city().mutable_troopdata())
        for (auto &troop : *group.mutable_troopdata())
            if (group.state() == int(TroopState::Troop_Idle) && troop.troopid() == kind)
                troop.set_count(troop.count() + count);
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city().cityid();
    *notice.mutable_troopdata() = player.city().troopdata();
    *notice.mutable_armylist() = player.city().armylist();
    player.send(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, notice);
}

void trainingEnded(Player &player, const Timer &training, bool finished)
{
    if (!finished)
        return;
    player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, recordOf(player, training));
    addTroops(player, int(training.subject()), training.count());
}

void firstTroops(Player &player, Start)
{
    constexpr int Spearmen = 80000;
    constexpr std::pair<int, std::int64_t> troops[] = {{Spearmen, 1200}, {80500, 800}, {81000, 600}};
    auto &idle = *player.city().add_troopdata();
    idle.set_state(int(TroopState::Troop_Idle));
    for (const auto &[kind, count] : troops) {
        auto &entry = *idle.add_troopdata();
        entry.set_troopid(kind);
        entry.set_lv(1);
        entry.set_count(count);
        player.addThing(kind, 0).mutable_troopdata()->set_lv(1);
    }
    player.start(
        {.kind = Training, .queue = ArmyProQue, .seconds = 20 * 60, .subject = Spearmen, .count = 100});
}
}

void troopsRules(Handlers &on)
{
    on.timer(Training, trainingEnded, [](Player &player, const Timer &) { trainings(player); });
    on.newRole(firstTroops);
    on.on(CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, trainings);
    on.answer(CMD_TROOP_MODULE, CTS_REQUEST_CURE_TROOP_LIST, STC_REQUEST_CURE_TROOP_LIST_BACK);
}
