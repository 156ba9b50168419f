/*
 * Keeps a player's technologies: opens them when their conditions are met, starts and ends their
 * study, and adds up the bonuses they give. An order passes the checks in research, is charged,
 * and then either finishes at once or starts a timer whose end comes back through studyEnded. Both
 * ways lead to finish, which raises the level and looks for technologies that this opens. A
 * technology must have been opened before anything else here can find it.
 */
#include "localserver/research/research.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/map.h"
#include "game/core/constants/technologies.h"
#include "game/rules/research/TechnologyLT.h"
#include "localserver/Handlers.h"
#include "localserver/goods/bill.h"
#include <algorithm>

namespace
{
// Starting the timer, looking for running ones and registering the handlers all go by this word,
// so they must keep using the same one.
constexpr const char *Study = "study"; // of a technology

// Serves both a const player and one that can be changed. Gives null for a technology that has not
// been opened yet.
template <class Whose>
auto *find(Whose &player, std::int64_t technology)
{
    return findBy(player.things(), technology, kindOfThing);
}

bool allows(const Player &player, const PairList &conditions)
{
    // With no conditions at all this is true, so such a technology is open to everybody.
    return std::ranges::all_of(conditions, [&](const IdValue &condition) {
        return double(player.level(condition.id)) >= condition.value;
    });
}

void finish(Player &player, int id)
{
    auto &technology = *find(player, id);
    auto &data = *technology.mutable_technologydata();
    // Raised before the rest, because the phone, the deed and the conditions checked by
    // openTechnologies must all see the new level: from 3 to 4, the deed says 4.
    data.set_lv(data.lv() + 1);
    data.set_state(int(TechnologyState::TechIdle));
    data.clear_timeinfo();
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, technology);
    player.did({.kind = Deed::Researched, .subject = id, .level = data.lv()});
    openTechnologies(player);
}

void beginResearch(Player &player, int id, std::int64_t seconds, PairList paid = {})
{
    tutorial::StoreItemPB &technology = *find(player, id);
    auto &data = *technology.mutable_technologydata();
    data.set_state(int(TechnologyState::Researching));
    // The timer keeps what was paid, so that studyEnded can refund it. Its id is kept with the
    // technology, where research looks to see whether this one is being studied.
    data.mutable_timeinfo()->set_timeid(player.start(
        {.kind = Study, .queue = TechProQue, .seconds = seconds, .subject = id, .paid = std::move(paid)}));
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, technology);
}

void studyEnded(Player &player, const Timer &study, bool finished)
{
    if (finished)
        return finish(player, int(study.subject()));
    // The study was stopped early, so the price goes back and the level stays as it was.
    player.refund(study);
    auto &stopped = *find(player, study.subject());
    stopped.mutable_technologydata()->set_state(int(TechnologyState::TechIdle));
    stopped.mutable_technologydata()->clear_timeinfo();
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, stopped);
}

void studyHastened(Player &player, const Timer &study)
{
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, *find(player, study.subject()));
}

double technologyBonus(const Player &player, int bonus)
{
    double sum = 0;
    // A player's things include more than technologies; the others have no such data and are
    // passed over.
    for (const auto &thing : player.things())
        if (thing.has_technologydata())
            sum += valueOf(TechnologyLT::GetResult(thing.objectid().objectid(), thing.technologydata().lv()),
                           bonus);
    return sum;
}

void firstKnowledge(Player &player, Start start)
{
    // Has to come first, since the levels below can only be given to technologies that are already
    // open. Those still closed are skipped.
    openTechnologies(player);
    if (start == Start::Newcomer)
        return;
    for (const int known : {Masonry, Ploughs, InvestigateTec})
        if (auto *technology = find(player, known))
            technology->mutable_technologydata()->set_lv(1);
    // The levels just given may meet the conditions of more technologies.
    openTechnologies(player);
    // An hour's study for which nothing was paid, so stopping it has no price to return. When it
    // ends, Ploughs goes from level 1 to 2.
    if (find(player, Ploughs))
        beginResearch(player, Ploughs, 3600);
}

int research(Player &player, const tutorial::TechnologyPB &order)
{
    const std::int64_t id = order.technologyid().objectid();
    const auto way = ProductionMode(order.researchway());
    const auto *technology = find(player, id);
    if (!technology || TechnologyLT::GetTechnologyMaxLevel(id) == 0)
        return Err_ITEM_NULL;
    const int next = technology->technologydata().lv() + 1;
    if (next > TechnologyLT::GetTechnologyMaxLevel(id))
        return Err_MaxLv;
    // Each level has conditions of its own: at level 3 those of level 4 are checked. Those of
    // level 0 decide whether the technology opens at all.
    if (!allows(player, TechnologyLT::GetUnlockCond(id, next)))
        return Err_COND_NOT_ENOUGH;
    const bool atOnce = way != PM_Resources;
    // Studying with resources needs the queue free of any other study. Finishing at once does not,
    // and is refused only while this same technology is being studied, whose timer would otherwise
    // raise it once more.
    if (player.running(technology->technologydata().timeinfo().timeid()) ||
        (!atOnce && !player.timers(Study).empty()))
        return Err_Building_Queue_Is_Full;

    const Bill bill = TechnologyLT::researchBill(player, id, next);
    // The last step that can refuse. A check placed after it could turn the player away when he
    // has already paid.
    if (const int err = charge(player, bill, way))
        return err;
    if (atOnce)
        finish(player, int(id));
    else
        beginResearch(player, int(id), bill.seconds, bill.cost);
    return Err_None;
}
}

void openTechnologies(Player &player)
{
    for (const std::int64_t id : TechnologyLT::TechnologyIDList()) {
        // Technologies the player has are skipped, so this can be called after any change without
        // adding one twice or resetting its level.
        if (find(player, id) || !allows(player, TechnologyLT::GetUnlockCond(id, 0)))
            continue;
        auto &technology = player.addThing(id, player.world.newID());
        technology.mutable_technologydata()->set_state(int(TechnologyState::TechIdle));
        player.tellThing(STC_USE_OR_ADD_OBJECT_BACK, technology);
    }
}

void researchRules(Handlers &on)
{
    on.timer(Study, studyEnded, studyHastened);
    on.bonus(technologyBonus);
    on.newRole(firstKnowledge);
    on.order(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, research);
}
