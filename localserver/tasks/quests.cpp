// Quests that only take time. Of each category one runs at a time; those of the day and of the alliance are
// dealt anew every few hours, and the next online gift begins by itself when one was opened.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/qualities.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/shops/Catalogue.h"
#include "game/rules/shops/VIPLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/eraseIf.h"
#include "localserver/shops/shops.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "proto/SingleDataPB.pb.h"
#include <algorithm>
#include <optional>

namespace
{
using Quest = tutorial::QuestEntryPB;
// The subject of both kinds of timer is the category and not a quest. So a category should have at
// most one timer of each kind, and timerOf returns the first that it meets.
constexpr const char *Running = "quest", *Dealing = "next quests"; // of a category

// Asking for a category that has no list yet creates an empty one in the saved state, which is why
// even a mere reader needs a player that can be changed.
auto &questsOf(Player &player, int category)
{
    return *(*player.state<saved::Quests>().mutable_lists())[category].mutable_quests();
}

ObjectId idOf(const Quest &quest)
{
    return ObjectId(quest.questid());
}

// The state is part of the search: a quest that is in the list but in another state counts as not
// found. That is how start, claimQuest and finishAtOnce refuse a quest that is at the wrong step.
Quest *find(Player &player, int category, ObjectId id, TaskStates state)
{
    Quest *quest = findBy(questsOf(player, category), id, idOf);
    return quest && quest->state() == int(state) ? quest : nullptr;
}

std::int64_t timerOf(const Player &player, const char *kind, int category)
{
    for (const Timer &timer : player.timers(kind))
        if (timer.subject() == category)
            return timer.id();
    return 0;
}

// A right of the VIP level counts only while the VIP boost is active; without it the answer is 0,
// as if the level gave nothing.
std::int64_t vipRight(const Player &player, Vip_cate right)
{
    const bool isActive = enjoys(player, PropertyAdditionID::VipActiveBuff);
    return isActive ? VIPLT::GetVIPCount(right, int(player.count(VIP_LV))) : 0;
}

bool mayTakePart(const Player &player, int category)
{
    return category != ALLIANCE_TASK || allianceOf(player);
}

// Each quality is half as frequent as the one below it.
int draw(World &world, int category)
{
    // The weight is the row's rate halved for each step of quality above white. A rate of 80 stays
    // 80 for a white quest and becomes 80 / 4 = 20 two steps higher. An id without a colour counts
    // as white, and quests of other categories weigh 0.
    return world
        .pick(TaskLT::Quest(),
              [category](const auto &quest) {
                  const auto &[id, row] = quest;
                  const int quality = int(GetPropertyColor(id).value_or(Colors::WHITE)) - int(Colors::WHITE);
                  return ItemLibClassify::GetCateIDOID(id) == category ? row.Rate / (1 << quality) : 0;
              })
        .first;
}

Quest &addQuest(Player &player, int category)
{
    Quest &quest = *questsOf(player, category).Add();
    // The drawn table id is joined with a new id of its own, so the same quest drawn twice still
    // makes two entries that can be told apart.
    write(*quest.mutable_questid(), {draw(player.world, category), player.world.newID()});
    quest.set_state(int(TaskStates::CanStart));
    return quest;
}

// The caller has to make sure that nothing else of the category is running. The timer doesn't say
// which quest it belongs to, and questEnded takes the first one whose state is Starting.
void begin(Player &player, int category, Quest &quest)
{
    quest.set_state(int(TaskStates::Starting));
    quest.set_starttime(serverTimeText(player.world.now()));
    player.start({.kind = Running,
                  .queue = TaskLT::GetQuestQueue(category),
                  .seconds = TaskLT::GetQuestNeedTime(quest.questid().objectid()),
                  .subject = category});
}

// What has begun stays.
void deal(Player &player, int category)
{
    // Only quests that nobody has begun are replaced. One that is running or waits to be collected
    // stays and isn't counted below, so the list can be longer than the count.
    eraseIf(questsOf(player, category),
            [](const Quest &quest) { return quest.state() == int(TaskStates::CanStart); });
    const Vip_cate more = category == DAILY_TASK ? Vip_cate::DailyQuestsCount : Vip_cate::AllianceQuestCount;
    // The larger of the two numbers holds, not their sum: a base of 5 and a right to 8 deal 8
    // quests, and without the right it is 5.
    const auto count =
        std::max<std::int64_t>(TaskLT::GetQuestRefresh(category)->BaseCount, vipRight(player, more));
    for (int i = 0; i < count; ++i)
        addQuest(player, category);
}

// Whatever of a category should run and doesn't.
void keepGoing(Player &player, int category)
{
    // Online gifts have no dealing timer. The next one is added and begun only when the list is
    // empty, which it is once pay has erased the claimed one; a gift still waiting to be collected
    // holds the next one back.
    if (category == ONLINE_TASK) {
        if (questsOf(player, category).empty())
            begin(player, category, addQuest(player, category));
    } else if (!timerOf(player, Dealing, category)) {
        deal(player, category);
        player.start(
            {.kind = Dealing, .seconds = TaskLT::GetQuestRefresh(category)->NeedTime, .subject = category});
    }
}

tutorial::QuestCatePB questsNow(Player &player, int category)
{
    // This has to come first: it may deal quests or start timers, and the rest of the message is
    // read from them.
    keepGoing(player, category);
    tutorial::QuestCatePB message;
    message.set_cate(category);
    const std::int64_t running = timerOf(player, Running, category);
    for (const Quest &quest : questsOf(player, category)) {
        // The entry is a copy, so Waitting exists only in the message. The saved quest stays at
        // CanStart, and find will accept it once the running one has ended.
        Quest &entry = *message.add_questlist() = quest;
        if (running && quest.state() == int(TaskStates::CanStart))
            entry.set_state(int(TaskStates::Waitting));
    }
    if (running)
        *message.mutable_timeinfo() = player.timeInfo(running);
    if (const std::int64_t dealing = timerOf(player, Dealing, category))
        *message.mutable_refreshtime() = player.timeInfo(dealing);
    return message;
}

// What answers all orders about a category.
template <int category>
tutorial::QuestCatePB listOf(Player &player)
{
    return questsNow(player, category);
}

int listQuests(Player &player, tutorial::QuestCatePB &request)
{
    // A category without a queue is turned away before questsNow could make a list for it.
    // Otherwise the request itself is overwritten and becomes the reply.
    if (TaskLT::GetQuestQueue(request.cate()) == NoDefineQue)
        return Err_Quest;
    request = questsNow(player, request.cate());
    return Err_None;
}

template <int category>
int start(Player &player, const tutorial::QuestPB &order)
{
    Quest *quest = find(player, category, ObjectId(order.questid()), TaskStates::CanStart);
    // The running timer is what keeps a category to one quest at a time, whatever state the phone
    // believes the quests are in.
    if (!quest || timerOf(player, Running, category) || !mayTakePart(player, category))
        return Err_Quest;
    begin(player, category, *quest);
    return Err_None;
}

void pay(Player &player, int category, ObjectId id)
{
    // The quest leaves the list before the reward is given, so the same id can't be claimed again.
    // The reward depends on the castle's level at this moment, not on the level when the quest was
    // dealt.
    eraseBy(questsOf(player, category), id, idOf);
    player.give(TaskLT::GetQuestReward(id.ObjectID, int(player.level(Build_Cate::Build_Castle))),
                int(category == ONLINE_TASK ? DailyOnline : TaskSys));
    player.did({Deed::QuestDone, category});
}

template <int category>
int claimQuest(Player &player, const tutorial::QuestPB &order)
{
    const ObjectId id(order.questid());
    // Collect is set only by questEnded when the time is up, so a quest that still runs is refused
    // here.
    if (!find(player, category, id, TaskStates::Collect))
        return Err_Quest;
    pay(player, category, id);
    return Err_None;
}

int finishAtOnce(Player &player, const tutorial::QuestPB &order)
{
    const ObjectId id(order.questid());
    // The category comes out of the id that the phone sent, and the search in that category's list
    // then proves that the player really has such a quest. Only one that hasn't begun qualifies,
    // so there is no timer to stop, and it works while another quest runs.
    const int category = int(ItemLibClassify::GetCateIDOID(id.ObjectID));
    const std::optional<Vip_cate> right = TaskLT::GetAutoCompleteRight(category);
    if (!right || !find(player, category, id, TaskStates::CanStart) || !mayTakePart(player, category))
        return Err_Quest;
    if (!vipRight(player, *right))
        return Err_Vip;
    pay(player, category, id);
    return Err_None;
}

// With the item that it takes, or with as much from the shop.
int payForRefresh(Player &player, const IdValue &item, bool buys)
{
    // The player chooses the way of paying: without buys the item must be in his stock, and the
    // shop is not tried in its place.
    if (!buys)
        return player.pay({item}) ? Err_None : Err_Not_Enough;
    const ShopGoods *goods = Catalogue::GetGoods(Catalogue::GetShopIDByGoodID(item.id));
    return payInShop(player, goods, std::int64_t(item.value));
}

template <int category>
int refresh(Player &player, const tutorial::SingleDataPB &mode)
{
    if (!mayTakePart(player, category))
        return Err_Quest;
    // New quests come only after the payment went through. The dealing timer isn't touched, so the
    // next regular deal comes when it would have come anyway.
    const int err = payForRefresh(player, TaskLT::GetQuestRefresh(category)->Cond, mode.key());
    if (err == Err_None)
        deal(player, category);
    return err;
}

// One that is called off can be begun again.
void questEnded(Player &player, const Timer &timer, bool finished)
{
    const int category = int(timer.subject());
    // The state must be changed before the list is sent, since questsNow copies it from here. If
    // no quest is at Starting, the list still goes out.
    if (Quest *quest = findBy(questsOf(player, category), int(TaskStates::Starting), &Quest::state))
        quest->set_state(int(finished ? TaskStates::Collect : TaskStates::CanStart));
    player.send(CMD_QUEST_MODULE, finished ? STC_QUEST_FINISH : STC_AUTOREFREH_BACK,
                questsNow(player, category));
}

void tellAnew(Player &player, const Timer &timer)
{
    player.send(CMD_QUEST_MODULE, STC_AUTOREFREH_BACK, questsNow(player, int(timer.subject())));
}

// For who is away, they are dealt when he comes back.
void questsDue(Player &player, const Timer &timer)
{
    // Nothing is dealt for a player without a phone connected, and no new timer starts. The
    // missing timer is the reminder: the next questsNow finds none, deals and starts one. For a
    // connected player tellAnew gets there at once by the same way.
    if (player.toPhone)
        tellAnew(player, timer);
}
}

void questRules(Handlers &on)
{
    on.timer(Running, questEnded, tellAnew);
    on.timer(Dealing, questsDue);
    on.order(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, listQuests);
    // The second function makes the reply to the order. It has no argument for the category, hence
    // the template; finishAtOnce learns its category only from the quest id and is registered
    // without one.
    on.order(CMD_QUEST_MODULE, CTS_START_DAILY_QUEST, start<DAILY_TASK>, listOf<DAILY_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_START_ALLIANCE_QUEST, start<ALLIANCE_TASK>, listOf<ALLIANCE_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_GET_DAILY_REWARD, claimQuest<DAILY_TASK>, listOf<DAILY_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_GET_ALLIANCE_REWARD, claimQuest<ALLIANCE_TASK>, listOf<ALLIANCE_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_GET_ONLINE_REWARD, claimQuest<ONLINE_TASK>, listOf<ONLINE_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_REFRESH_DAILY_QUESTLIST, refresh<DAILY_TASK>, listOf<DAILY_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_REFRESH_ALLIANCE_QUESTLIST, refresh<ALLIANCE_TASK>, listOf<ALLIANCE_TASK>);
    on.order(CMD_QUEST_MODULE, CTS_AUTO_COMPLETE, finishAtOnce);
}
