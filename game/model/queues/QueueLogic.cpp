/*
 * Turns the plain orders of the queue owners into records that the player can read. GetTimeQueue
 * asks the owner of a type for its orders, leaves out those that no longer count, lets describe
 * write the words and the notice, and then sets the flags for finishing for nothing and for
 * alliance help. The other lookups and the sorted list are built on it. No records are kept
 * between calls, so two calls give separate records for the same order, and timeID is what ties
 * them together.
 */
#include "game/model/queues/QueueLogic.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/shops/VipLogic.h"
#include <algorithm>

namespace
{
// GetAllTimeQueue walks this table, so a type that is absent here never shows up in the list of
// running times. The order matters too: it settles ties between records that the sort finds equal.
constexpr QueueType allTypes[] = {
    BuildingProQue, ArmyProQue,          TechProQue,        TrapProQue,       EquipMergeProQue,
    MarchQue,       CureProQue,          OnlineQuestProQue, DailyQuestProQue, AllianceQuestProQue,
    HoresProQue,    ShootingRangeProQue, SiegeProQue,       DustQue};

// Only marks the record; nothing goes to the phone from here.
void notice(QueueRecord &record, PushType type, std::string key, std::string text)
{
    record.needPush = true;
    record.pushType = type;
    record.key = std::move(key);
    record.pushDesc = std::move(text);
}

// Needs a record with a timeInfo, since the key of a building is made from its timeID. In each
// case say has to run before notice where the notice quotes Desc[1].
void describe(QueueRecord &record)
{
    // An ObjectID of 0 stands for no object and isn't looked up; the name is then empty.
    const std::string name = record.ObjectID ? DescriptionLT::GetName(record.ObjectID) : "";
    const std::string id = std::to_string(record.ObjectID);
    const auto troops = [&] {
        return i18n("lab_queue_troop_desc", {{"count", record.count}, {"name", name}});
    };
    // Fills Desc with exactly two entries: the kind of work at 0 and its detail at 1.
    const auto say = [&](const char *what, std::string detail) {
        record.Desc = {i18n(what), std::move(detail)};
    };

    switch (record.queueType) {
    case BuildingProQue:
        say(record.demolishing ? "lab_queue_demolishing" : "lab_queue_create", atLevel(record.level, name));
        // A demolition gets no notice. The timeID in the key keeps two buildings apart: times 17
        // and 18 give "building17" and "building18".
        if (!record.demolishing)
            notice(record, PushBuildFinish, "building" + std::to_string(record.timeInfo->timeID),
                   i18n("push_send_content_01", {{"lv", record.level}, {"name", name}}));
        break;
    case TechProQue:
        say("lab_queue_research", atLevel(record.level, name));
        notice(record, PushTechnologyFinish, "Technology",
               i18n("push_send_content_04", {{"name", record.Desc[1]}}));
        break;
    case ArmyProQue:
    case HoresProQue:
    case ShootingRangeProQue:
    case SiegeProQue:
        say("lab_queue_troop", troops());
        // The key is the bare ObjectID, so orders for the same kind of troops have the same key,
        // while different kinds have different ones.
        notice(record, PushTrainFinish, id, i18n("push_troop_complete", {{"name", record.Desc[1]}}));
        break;
    case TrapProQue:
        say("lab_queue_build_trap", troops());
        notice(record, PushTrainFinish, id, i18n("push_send_content_03", {{"name", record.Desc[1]}}));
        break;
    case CureProQue:
        say("lab_queue_cure", i18n("lab_queue_cure_desc", {{"count", record.count}}));
        notice(record, PushTrainFinish, "CureTroop", i18n("push_send_content_05"));
        break;
    case EquipMergeProQue:
        say("lab_queue_craft", name);
        notice(record, PushForgeFinish, "craft", i18n("push_send_content_06", {{"name", name}}));
        break;
    case MarchQue:
        say("lab_queue_battle", i18n("lab_queue_battle_desc",
                                     {{"place", i18n("worldmap_pos", {{"X", record.x}, {"Y", record.y}})}}));
        break;
    case DailyQuestProQue:
        say("lab_queue_quest", i18n("lab_queue_quest_daily"));
        notice(record, PushCommon, "quest" + std::to_string(DAILY_TASK), i18n("push_send_content_22"));
        break;
    case AllianceQuestProQue:
        say("lab_queue_quest", i18n("lab_queue_quest_alliance"));
        notice(record, PushCommon, "quest" + std::to_string(ALLIANCE_TASK), i18n("push_send_content_23"));
        break;
    case OnlineQuestProQue:
        say("lab_queue_quest", i18n("lab_queue_quest_online"));
        notice(record, PushCommon, "quest" + std::to_string(ONLINE_TASK), i18n("push_dailytask_complete"));
        break;
    // These keep an empty Desc and no notice, so whoever reads their records must not index Desc.
    case DustQue:
    case NoDefineQue:
    case MoonBayProQue:
        break;
    }
}

// Some orders stay in their owner's list until the server says that they are done.
bool endsWithItsTime(QueueType type)
{
    switch (type) {
    case BuildingProQue:
    case TechProQue:
    case OnlineQuestProQue:
    case DailyQuestProQue:
    case AllianceQuestProQue:
    case DustQue:
        return true;
    // Training, traps, cures, the forge and marches remain visible with no time left, until their
    // owner stops listing them.
    default:
        return false;
    }
}

bool helpedByAlliance(QueueType type)
{
    return type == BuildingProQue || type == CureProQue || type == TechProQue;
}
}

std::vector<QueueRecord> QueueLogic::GetTimeQueue(QueueType type)
{
    std::vector<QueueRecord> records;
    const QueueOwner *owner = QueueOwner::of(type);
    // A type without an owner looks the same as one whose owner has nothing under way.
    if (!owner)
        return records;
    // The loop runs over the vector that the call returned, so moving an order out below takes
    // nothing from the owner's own list.
    for (QueueOrder &order : owner->GetQueueOrders(type)) {
        if (!order.timeInfo || (endsWithItsTime(type) && order.timeInfo->remaining() == 0))
            continue;
        // Has to come before the two checks below, which decide by queueCate.
        order.timeInfo->queueCate = type; // the server doesn't say it of marches
        QueueRecord record{std::move(order), type};
        describe(record);
        record.isFree = CheckQueueIsFree(*record.timeInfo);
        // Free wins over help: a record never has both flags.
        record.isHelp = !record.isFree && CheckQueueIsHelp(*record.timeInfo);
        records.push_back(std::move(record));
    }
    return records;
}

std::optional<QueueRecord> QueueLogic::GetTimeQueue(QueueType type, std::int64_t timeID)
{
    // The records belong to this call's own vector, so the match can be moved out instead of
    // copied.
    for (QueueRecord &record : GetTimeQueue(type))
        if (record.timeInfo->timeID == timeID)
            return std::move(record);
    return {};
}

bool QueueLogic::CheckQueue(QueueType type)
{
    // A building or technology whose time has run out counts as finished here, but troops in
    // training with 0 seconds left still count as under way.
    return GetTimeQueue(type).empty();
}

std::vector<QueueRecord> QueueLogic::GetAllTimeQueue()
{
    std::vector<QueueRecord> all;
    // Online quests and dust have records of their own but are kept out of the common list.
    for (const QueueType type : allTypes)
        if (type != OnlineQuestProQue && type != DustQue)
            for (QueueRecord &record : GetTimeQueue(type))
                all.push_back(std::move(record));
    const auto group = [](const QueueRecord &record) { return record.isFree ? 0 : record.isHelp ? 1 : 2; };
    std::stable_sort(all.begin(), all.end(), [&](const QueueRecord &a, const QueueRecord &b) {
        // The minus sign puts the latest first: with begin times 500 and 900 in one group, -900 is
        // less than -500, so 900 leads. The group is compared before that, so a free record from
        // 100 still precedes both if they aren't free.
        return std::pair(group(a), -a.timeInfo->beginTime) < std::pair(group(b), -b.timeInfo->beginTime);
    });
    return all;
}

bool QueueLogic::CheckQueueIsFree(const TimeInfo &time)
{
    // The limit itself counts: with a free time of 300 seconds, a building with 300 left is free
    // and one with 301 isn't.
    return time.queueCate == BuildingProQue && time.remaining() <= GetFreeTime(time);
}

std::int64_t QueueLogic::GetFreeTime(const TimeInfo &time)
{
    return time.queueCate == BuildingProQue ? VipLogic::GetBuildingSpeedUpTime() : 300;
}

bool QueueLogic::CheckQueueIsHelp(const TimeInfo &time)
{
    // A time that is already in the request list can't be offered again, so the flag goes out once
    // help was asked for.
    return helpedByAlliance(time.queueCate) && allianceBaseMgr().GetAllianceID() > 0 &&
           !allianceExtMgr().TimeInfoInRequestHelpList(time.timeID);
}
