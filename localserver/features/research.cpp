/*
 * Runs a player's technologies, which are entries in player.things. openTechnologies adds those
 * whose conditions are met. research checks a request, takes the price and calls either finish at
 * once or beginResearch, whose timer later leads to finish or gives the price back. finish raises
 * the level and calls openTechnologies again, as the new level may open more.
 */
#include "localserver/features/research.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/StateDefine.h"
#include "game/model/goods/GeneralLogic.h"
#include "game/model/research/TechnologyLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/features/orders.h"

namespace
{
// Serves const and plain players alike: the result points to const when the player is const. Null
// if he lacks the technology.
template <class Owner>
auto find(Owner &player, std::int64_t technology) -> decltype(&player.things.front())
{
    for (auto &thing : player.things)
        if (thing.objectid().objectid() == technology)
            return &thing;
    return nullptr;
}

void tell(const Player &player, int action, const tutorial::StoreItemPB &technology)
{
    tutorial::StoreHouseMsg notice;
    auto &entry = *notice.add_item() = technology;
    *entry.mutable_technologydata()->mutable_timeinfo() =
        player.timeInfo(technology.technologydata().timeinfo().timeid());
    player.send(CMD_STORE_HOUSE, action, notice);
}

// A condition names either a technology, known by a maximum level above 0, or something whose
// level player.level gives. A technology he lacks counts as level 0, so it fails a condition of 1
// but meets one of 0. An empty list is met.
bool allows(const Player &player, const PairList &conditions)
{
    return std::ranges::all_of(conditions, [&](const IdValue &condition) {
        const bool known = TechnologyLT::GetTechnologyMaxLevel(condition.id) > 0;
        const auto *technology = known ? find(player, condition.id) : nullptr;
        const std::int64_t level =
            known ? technology ? technology->technologydata().lv() : 0 : player.level(condition.id);
        return level >= condition.value;
    });
}

bool busy(const Player &player)
{
    return std::ranges::any_of(player.things, [&](const tutorial::StoreItemPB &thing) {
        return player.running(thing.technologydata().timeinfo().timeid());
    });
}

// A minute of study is worth a point of power.
void finish(Player &player, int id)
{
    // The technology must be in player.things, as the result is used without a test for null.
    auto &technology = *find(player, id);
    auto &data = *technology.mutable_technologydata();
    data.set_lv(data.lv() + 1);
    data.set_state(int(TechnologyState::TechIdle));
    data.clear_timeinfo();
    tell(player, STC_USE_UPDATE_OBJECT_BACK, technology);
    // Uses the table time of the level just reached, without the speed bonus: 5400 seconds give 90
    // power, even when gold skipped the wait.
    player.change(POWER, TechnologyLT::GetResearchTime(id, data.lv()) / 60);
    // Comes last, because it may append to player.things, after which the references above may no
    // longer hold.
    openTechnologies(player);
}

int research(Player &player, std::int64_t id, ProductionMode way)
{
    const auto *technology = find(player, id);
    if (!technology || TechnologyLT::GetTechnologyMaxLevel(id) == 0)
        return Err_ITEM_NULL;
    const int next = technology->technologydata().lv() + 1;
    if (next > TechnologyLT::GetTechnologyMaxLevel(id))
        return Err_MaxLv;
    if (!allows(player, TechnologyLT::GetUnlockCond(id, next)))
        return Err_COND_NOT_ENOUGH;
    const bool atOnce = way != PM_Resources;
    // Buying at once needs no free queue, but it is refused while this same technology is being
    // researched.
    if (player.running(technology->technologydata().timeinfo().timeid()) || (!atOnce && busy(player)))
        return Err_Building_Queue_Is_Full;

    const double speed = player.bonus(PropertyAdditionID::ResearchSpeed);
    // Rounded up: 1000 seconds with a bonus of 0.1 give 909.09, so 910.
    const auto seconds =
        std::int64_t(std::ceil(double(TechnologyLT::GetResearchTime(id, next)) / (1 + speed)));
    // Gold stands in for what is missing, and for the time.
    PairList price, missing;
    for (const IdValue &part : TechnologyLT::GetResearchCond(id, next)) {
        const double owned = double(player.count(part.id));
        // With 500 needed and 300 owned, 300 go into the price and 200 into missing, to be turned
        // into gold.
        price.push_back({part.id, std::min(part.value, owned)});
        if (owned < part.value)
            missing.push_back({part.id, part.value - owned});
    }
    if (!atOnce && !missing.empty())
        return Err_Resource;
    std::int64_t gold = 0;
    if (atOnce)
        gold = GeneralLogic::ExchangeCoin(missing).gold + GeneralLogic::GetMinGlod(double(seconds));
    // The other parts of the price are capped at what he owns, so only gold can still fall short.
    if (player.count(GOLD) < gold)
        return Err_Gold;
    // beginResearch gets this same list, gold included, as what to give back if the research is
    // called off.
    price.push_back({GOLD, double(gold)});
    player.pay(price);
    if (atOnce)
        finish(player, int(id));
    else
        beginResearch(player, int(id), seconds, price);
    return Err_None;
}

void researchRequest(Player &player, const tutorial::TechnologyPB &request)
{
    const int err =
        research(player, request.technologyid().objectid(), ProductionMode(request.researchway()));
    player.answer(CMD_TECHNOLOGY, STC_RESEARCH_TECHNOLOGY_BACK, request, err);
}
}

void openTechnologies(Player &player)
{
    for (const std::int64_t id : TechnologyLT::TechnologyIDList()) {
        // Those he has are skipped, so calling this again adds no duplicates. Conditions are those
        // of level 0, where a new entry starts.
        if (find(player, id) || !allows(player, TechnologyLT::GetUnlockCond(id, 0)))
            continue;
        auto &technology = player.things.emplace_back();
        technology.mutable_objectid()->set_objectid(int(id));
        technology.mutable_objectid()->set_privateid(player.world.newID());
        technology.set_count(1);
        technology.mutable_technologydata()->set_state(int(TechnologyState::TechIdle));
        tell(player, STC_USE_OR_ADD_OBJECT_BACK, technology);
    }
}

void beginResearch(Player &player, int id, std::int64_t seconds, PairList paid)
{
    tutorial::StoreItemPB *technology = find(player, id);
    if (!technology)
        return;
    auto &data = *technology->mutable_technologydata();
    data.set_state(int(TechnologyState::Researching));
    // The callbacks hold the ID and search again, since player.things may have grown in the
    // meantime.
    data.mutable_timeinfo()->set_timeid(player.start({
        .queue = TechProQue,
        .seconds = seconds,
        .ended =
            [&player, id, paid = std::move(paid)](bool finished) {
                // finish reports the change itself. What follows is for research called off: the
                // price goes back, the level stays and the state is idle again.
                if (finished)
                    return finish(player, id);
                for (const IdValue &part : paid)
                    player.change(part.id, std::int64_t(part.value));
                auto &stopped = *find(player, id);
                stopped.mutable_technologydata()->set_state(int(TechnologyState::TechIdle));
                stopped.mutable_technologydata()->clear_timeinfo();
                tell(player, STC_USE_UPDATE_OBJECT_BACK, stopped);
            },
        .hastened = [&player, id] { tell(player, STC_USE_UPDATE_OBJECT_BACK, *find(player, id)); },
    }));
    tell(player, STC_USE_UPDATE_OBJECT_BACK, *technology);
}

void researchRequests(Handlers &on)
{
    on.on(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, researchRequest);
}
