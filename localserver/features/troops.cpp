/*
 * Runs the training of troops from start to end. beginTraining starts a timer and keeps a matching
 * record in player.trainings, which is what the client is shown on request or when the timer is
 * hastened. When the timer ends, its callback drops the record and, if the wait ran out, adds the
 * troops to the city.
 */
#include "game/core/constants/StateDefine.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "localserver/features/orders.h"

namespace
{
void trainings(Player &player)
{
    tutorial::TroopProductDataPB reply;
    for (const auto &training : player.trainings) {
        auto &entry = *reply.add_troopproductlist() = training;
        *entry.mutable_timeinfo() = player.timeInfo(training.timeid());
    }
    player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, reply);
}

void addTroops(Player &player, int kind, std::int64_t count)
{
    // Only an idle group takes the new troops; groups in any other state keep their counts.
    for (auto &group : *player.city.mutable_troopdata())
        for (auto &troop : *group.mutable_troopdata())
            if (group.state() == int(TroopState::Troop_Idle) && troop.troopid() == kind)
                troop.set_count(troop.count() + count);
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city.cityid();
    *notice.mutable_troopdata() = player.city.troopdata();
    *notice.mutable_armylist() = player.city.armylist();
    player.send(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, notice);
}
}

void beginTraining(Player &player, int troop, std::int64_t count, std::int64_t seconds)
{
    // The callback needs the timer's id, but it is built before player.start returns that id. Both
    // sides share this number, which is filled in afterwards; a plain copy would stay 0 and match
    // no record.
    const auto timeID = std::make_shared<std::int64_t>(0);
    *timeID = player.start({
        .queue = ArmyProQue,
        .seconds = seconds,
        .ended =
            [&player, timeID, troop, count](bool finished) {
                // The record goes whether the training was finished or called off, so it has to be
                // dropped before the early return.
                std::erase_if(player.trainings,
                              [&](const auto &training) { return training.timeid() == *timeID; });
                if (!finished)
                    return;
                tutorial::TroopProductPB notice;
                notice.set_timeid(*timeID);
                auto &trained = *notice.add_troop();
                trained.set_key(troop);
                trained.set_value(count);
                player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, notice);
                addTroops(player, troop, count);
            },
        .hastened = [&player] { trainings(player); },
    });
    auto &training = player.trainings.emplace_back();
    training.set_timeid(*timeID);
    *training.mutable_city() = player.city.cityid();
    auto &entry = *training.add_troop();
    entry.set_key(troop);
    entry.set_value(count);
}

void troopRequests(Handlers &on)
{
    on.on(CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, trainings);
}
