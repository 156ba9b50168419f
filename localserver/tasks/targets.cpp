/*
 * Turns the deeds of a player into progress on targets and puts that progress into task messages.
 * A deed passes through gainOf, and what it is worth is added to the tally under a key made of the
 * target's class and two ids. progressOf later reads the same key back, or looks at the player's
 * levels and buildings for the classes that need no counting, and cuts the result at the wanted
 * amount. The tally belongs to the caller, who has to pass the same one to both. Nothing is sent
 * from here.
 */
#include "localserver/tasks/targets.h"
#include "engine/base/find.h"
#include "game/core/constants/tasks.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Player.h"
#include "localserver/tasks/tasks.pb.h"
#include "localserver/troops/troops.h"
#include "proto/GameTask.pb.h"
#include <map>
#include <string>

namespace
{
// What FINISH_COUNT counts, by its first id from 1 on (assets/tables/tasks/goals.py).
constexpr Deed::Kind Chores[] = {Deed::Built,     Deed::Researched,  Deed::Harvested, Deed::Gathered,
                                 Deed::Forged,    Deed::ChestOpened, Deed::Spoke,     Deed::Helped,
                                 Deed::QuestDone, Deed::Bought,      Deed::SpedUp,    Deed::HeroRaised};

// A wanted id of 0 stands for whatever the deed was done to.
bool fits(std::int64_t wanted, std::int64_t subject)
{
    return wanted == 0 || wanted == subject;
}

std::int64_t choresIn(const Deed &deed, const TaskTarget &target)
{
    // The ids begin at 1, so 3 means index 2, Harvested. An id of 0 becomes -1, wraps to a huge
    // unsigned number and is caught by the range check below.
    const auto chore = std::size_t(target.targetID - 1);
    if (chore >= std::size(Chores) || deed.kind != Chores[chore] || !fits(target.targetOtherID, deed.subject))
        return 0;
    // Help counts by its amount, every other chore once for each deed: a harvest of 500 is 1 here,
    // but 500 for a COLLECT_GOOD target.
    return deed.kind == Deed::Helped ? deed.amount : deed.amount > 0;
}

bool bringsNearer(const Deed &deed, const TaskTarget &target)
{
    const auto is = [&](Deed::Kind kind) { return deed.kind == kind && fits(target.targetID, deed.subject); };
    switch (target.targetClass) {
    case TaskClass::KILL_MONSTER:
        // The second id is the lowest level that counts, not a level to be matched.
        return is(Deed::MonsterBeaten) && deed.level >= target.targetOtherID;
    case TaskClass::COLLECT_GOOD:
        return is(Deed::Harvested);
    case TaskClass::PICK_RES:
        return is(Deed::Gathered);
    case TaskClass::GRAB_RES:
        return is(Deed::Plundered);
    case TaskClass::CURE_ARMY:
        return is(Deed::Healed);
    case TaskClass::KILL_ARMY:
        return is(Deed::Killed);
    case TaskClass::TAVERN_LOTTERY:
        return is(Deed::HeroDrawn);
    case TaskClass::PRODUCE_TRAP:
        // Traps and troops both arrive as Trained and are told apart by isTrap. A trap is compared
        // by its own id, troops below by their category.
        return is(Deed::Trained) && isTrap(deed.subject);
    case TaskClass::PRODUCE_ARMY:
        return deed.kind == Deed::Trained && !isTrap(deed.subject) &&
               fits(target.targetID, int(TroopLT::GetTroopCate(deed.subject)));
    // Classes that reached reads from the player's present state end here and gain nothing, so no
    // count is kept for them.
    default:
        return false;
    }
}

std::int64_t gainOf(const Deed &deed, const TaskTarget &target)
{
    if (target.targetClass == TaskClass::FINISH_COUNT)
        return choresIn(deed, target);
    return bringsNearer(deed, target) ? deed.amount : 0;
}

std::string keyOf(const TaskTarget &target)
{
    // The wanted amount is left out, so targets for 10 and for 50 of the same thing share one
    // count. Class 7 with the ids 12 and 0 gives 7=12=0. The keys lie in saved tallies, and
    // another format would lose the counts made so far.
    return std::to_string(int(target.targetClass)) + "=" + std::to_string(target.targetID) + "=" +
           std::to_string(target.targetOtherID);
}

// Of the best hero, of a technology, of the best building of a kind, or of one of the player's own values.
std::int64_t levelOf(const Player &player, int what)
{
    return player.level(what == HERO ? int(HERO_LV) : what);
}

std::int64_t reached(const Player &player, const TaskTarget &target, const saved::Tally &tally)
{
    switch (target.targetClass) {
    case TaskClass::EVENT_LEVEL:
        return levelOf(player, target.targetOtherID);
    case TaskClass::EVENT_UNLOCK:
        // Either 1 or 0, so an unlock has to be wanted with an amount of 1.
        return levelOf(player, target.targetOtherID) > 0;
    case TaskClass::BUILDING_COUNT:
        return std::ranges::count_if(player.city().buildinglist(), [&](const auto &building) {
            return building.buildingid().objectid() == target.targetID &&
                   building.mapblock().lv() >= target.targetOtherID;
        });
    default:
        return valueIn(tally.counts(), keyOf(target));
    }
}
}

void count(saved::Tally &tally, const std::vector<TaskTarget> &targets, const Deed &deed)
{
    std::map<std::string, std::int64_t> gains;
    // The gain is assigned, not added, because several targets may have the same key. A deed worth
    // 5 that fits targets for 10 and for 50 raises their common count by 5, not by 10.
    for (const TaskTarget &target : targets)
        if (const std::int64_t gain = gainOf(deed, target); gain > 0)
            gains[keyOf(target)] = gain;
    for (const auto &[key, gain] : gains)
        (*tally.mutable_counts())[key] += gain;
}

std::int64_t progressOf(const Player &player, const TaskTarget &target, const saved::Tally &tally)
{
    return std::min(reached(player, target, tally), target.targetNum);
}

tutorial::TaskPB taskRecord(int id, int taskType, const TaskTarget &target, std::int64_t progress)
{
    tutorial::TaskPB task;
    task.set_taskid(id);
    task.set_tasktype(taskType);
    task.set_status(
        int(progress >= target.targetNum ? EmpireTaskStates::FinishQuest : EmpireTaskStates::PendingQuest));
    tutorial::TaskTargetPB &entry = *task.add_targetgroup();
    entry.set_targetclass(int(target.targetClass));
    entry.set_targetid(target.targetID);
    entry.set_targetotherid(target.targetOtherID);
    entry.set_targetnum(target.targetNum);
    entry.set_targetfinishnum(progress);
    return task;
}
