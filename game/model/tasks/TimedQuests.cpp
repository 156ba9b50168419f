/*
 * Keeps one QuestList for each category and replaces it whenever the server sends another.
 * Requests only send; nothing changes here until the answer arrives, and almost all answers and
 * notices end in UpdateTaskList, which sorts and counts the quests, sets the shared clock and
 * announces what is new. The time queues read the same clocks through GetQueueOrders and hand
 * changes back through UpdateTimeQueue.
 */
#include "game/model/tasks/TimedQuests.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/sounds.h"
#include "game/core/messageParts.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/tasks/TaskLT.h"
#include "proto/QuestPB.pb.h"
#include "proto/SingleDataPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// The category comes from the quest's own id, so callers that hold a quest need not pass it along.
int categoryOf(ObjectId quest)
{
    return int(ItemLibClassify::GetCateIDOID(quest.ObjectID));
}

void sendAbout(ObjectId quest, int action)
{
    tutorial::QuestPB request;
    write(*request.mutable_questid(), quest);
    send(CMD_QUEST_MODULE, action, request);
}

// A quest that has changed meanwhile is no news: the list shows it.
bool isWorthTelling(int err)
{
    return err != Err_None && err != Err_Quest;
}

// A finished quest counts as begun too; unFinishNum, the order of the list and the VIP right all
// rest on this.
bool isBegun(TaskStates state)
{
    return state == TaskStates::Starting || state == TaskStates::Collect;
}
}

void toastFinished(int category)
{
    screens().showToast(
        i18n("bottom_pop_info_finish_task"),
        i18n("bottom_pop_info_finish_type", {{"name", i18n("task_cate_" + std::to_string(category))}}));
}

TimedQuests::TimedQuests() : QueueOwner{OnlineQuestProQue, DailyQuestProQue, AllianceQuestProQue}
{
    on(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, &TimedQuests::reqTaskListRsp);
    // One handler serves several categories, because the reply itself names its category.
    for (const int started : {STC_START_DAILY_QUEST_BACK, STC_START_ALLIANCE_QUEST_BACK})
        on(CMD_QUEST_MODULE, started, &TimedQuests::StartTaskRsp);
    for (const int paid :
         {STC_GET_DAILY_REWARD_BACK, STC_GET_ALLIANCE_REWARD_BACK, STC_GET_ONLINE_REWARD_BACK})
        on(CMD_QUEST_MODULE, paid, &TimedQuests::GetTaskRewardRsp);
    on(CMD_QUEST_MODULE, STC_REFRESH_DAILY_QUESTLIST_BACK, &TimedQuests::refreshDailyRsp);
    on(CMD_QUEST_MODULE, STC_REFRESH_ALLIANCE_QUESTLIST_BACK, &TimedQuests::refreshAllianceRsp);
    on(CMD_QUEST_MODULE, STC_AUTO_COMPLETE_BACK, &TimedQuests::autoCompleteRsp);
    on(CMD_QUEST_MODULE, STC_QUEST_FINISH, &TimedQuests::TaskFinishRsp);
    on(CMD_QUEST_MODULE, STC_AUTOREFREH_BACK, &TimedQuests::AutoFinishRsp);
}

const QuestList *TimedQuests::GetQuestList(int category) const
{
    return findIn(lists, category);
}

int TimedQuests::unFinishNum(int category) const
{
    return valueIn(lists, category).unFinishNum;
}

// A category for which the rules name no VIP right gives false before VIP is even asked.
bool TimedQuests::canAutoComplete(int category)
{
    const std::optional<Vip_cate> right = TaskLT::GetAutoCompleteRight(category);
    return right && VipLogic::IsCanAutoCompleteTask(*right);
}

// Only a quest that isn't begun can turn into AutoComplete. One that runs or waits to be collected
// keeps the server's state, so its reward can still be claimed in the ordinary way.
TaskStates TimedQuests::stateOf(const Quest &quest)
{
    return !isBegun(quest.state) && canAutoComplete(categoryOf(quest.id)) ? TaskStates::AutoComplete
                                                                          : quest.state;
}

void TimedQuests::askForQuests(int category)
{
    tutorial::QuestCatePB request;
    request.set_cate(category);
    fetch(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, request);
}

// Quests of other categories are passed over silently; the online gift has no start.
void TimedQuests::StartTask(ObjectId quest)
{
    if (categoryOf(quest) == DAILY_TASK)
        sendAbout(quest, CTS_START_DAILY_QUEST);
    else if (categoryOf(quest) == ALLIANCE_TASK)
        sendAbout(quest, CTS_START_ALLIANCE_QUEST);
}

void TimedQuests::claimQuest(ObjectId quest)
{
    switch (categoryOf(quest)) {
    case DAILY_TASK:
        return sendAbout(quest, CTS_GET_DAILY_REWARD);
    case ALLIANCE_TASK:
        return sendAbout(quest, CTS_GET_ALLIANCE_REWARD);
    case ONLINE_TASK:
        sendAbout(quest, CTS_GET_ONLINE_REWARD);
        return dataAnalysisMgr().firstGetOnlineReward();
    // Nothing is sent for an id of another category; it is only logged.
    default:
        logError(std::to_string(quest.ObjectID) + " is no quest");
    }
}

void TimedQuests::AutoFinishTask(ObjectId quest)
{
    if (canAutoComplete(categoryOf(quest)))
        sendAbout(quest, CTS_AUTO_COMPLETE);
}

void TimedQuests::RefreshTaskList(int category, bool isAtonce)
{
    // The choice travels as a number in both fields: 1 for at once, 0 for the item. Any category
    // but DAILY_TASK refreshes the alliance's quests.
    tutorial::SingleDataPB mode;
    mode.set_key(isAtonce);
    mode.set_value(isAtonce);
    send(CMD_QUEST_MODULE,
         category == DAILY_TASK ? CTS_REFRESH_DAILY_QUESTLIST : CTS_REFRESH_ALLIANCE_QUESTLIST, mode);
}

// The first entry speaks for the whole list, as UpdateTaskList puts begun quests at the front.
// Without a list or a gift, timeInfo is a null pointer, which callers must check before they read
// it.
TimedQuests::OnlineReward TimedQuests::getOnlineGift() const
{
    const QuestList *gifts = GetQuestList(ONLINE_TASK);
    if (!gifts || gifts->TaskList.empty())
        return {};
    return {gifts->timeInfo, gifts->TaskList.front().state == TaskStates::Collect};
}

void TimedQuests::ReceiveOnlineReward()
{
    // Besides refusing an early claim, this proves that the list exists and isn't empty, on which
    // front() below relies.
    if (!getOnlineGift().canCollect)
        return;
    // The id is copied, for the callback below may run after an answer has replaced the list.
    const ObjectId gift = lists[ONLINE_TASK].TaskList.front().id;
    claimQuest(gift);
    whenGranted([gift] { // what it holds flies past
        for (const IdValue &held : TaskLT::GetQuestReward(gift.ObjectID, 0))
            screens().showPictureToast(i18n("lab_queue_quest_online"),
                                       severalOf(DescriptionLT::GetName(held.id), std::int64_t(held.value)),
                                       DescriptionLT::GetIcon(held.id));
    });
}

void TimedQuests::reqTaskListRsp(const tutorial::QuestCatePB &reply)
{
    if (reply.err() == Err_None)
        UpdateTaskList(reply);
    // This is called after a refusal too, so that whoever waits for the category's first data
    // isn't kept waiting.
    InitCompleteNotice(reply.cate());
}

void TimedQuests::StartTaskRsp(const tutorial::QuestCatePB &reply)
{
    // The list is taken over before the error is looked at: a refusal may carry the current
    // quests, and then the screen is put right even where Err_Quest is passed over in silence.
    UpdateTaskList(reply);
    if (isWorthTelling(reply.err()))
        ErrHandle::Handle(reply.err());
}

void TimedQuests::GetTaskRewardRsp(const tutorial::QuestCatePB &reply)
{
    UpdateTaskList(reply);
    if (isWorthTelling(reply.err()))
        ErrHandle::Handle(reply.err(),
                          i18n("tip_error_get_task_reward_fail", {{"errcode", std::to_string(reply.err())}}));
}

void TimedQuests::refreshDailyRsp(const tutorial::QuestCatePB &reply)
{
    refreshed(reply, "tip_error_refresh_dailytask_fail");
}

void TimedQuests::refreshAllianceRsp(const tutorial::QuestCatePB &reply)
{
    refreshed(reply, "tip_error_refresh_alliancetask_fail");
}

void TimedQuests::refreshed(const tutorial::QuestCatePB &reply, const char *refusal)
{
    // A refusal changes nothing in the list. Its message names the reason if there is a text for
    // the code, and otherwise the bare number: code 7 without a "tip_errdefine_7" is shown as 7.
    if (reply.err() == Err_None)
        return UpdateTaskList(reply);
    const std::string code = std::to_string(reply.err()), reason = "tip_errdefine_" + code;
    ErrHandle::Handle(reply.err(), i18n(refusal, {{"errcode", i18n.has(reason) ? i18n(reason) : code}}));
}

void TimedQuests::autoCompleteRsp(const tutorial::QuestPB &reply)
{
    // This reply names a quest but brings no list, so the whole category is asked for again, after
    // a refusal as well.
    askForQuests(categoryOf(ObjectId(reply.questid())));
    if (isWorthTelling(reply.err()))
        ErrHandle::Handle(reply.err(), i18n("tip_error_autocomplete_task"));
}

void TimedQuests::TaskFinishRsp(const tutorial::QuestCatePB &notice)
{
    UpdateTaskList(notice);
    // The toast is for two categories only; the sound below is played for each notice.
    if (notice.cate() == DAILY_TASK || notice.cate() == ALLIANCE_TASK)
        toastFinished(notice.cate());
    playSoundDeffect(Sound::TimeOver);
}

void TimedQuests::AutoFinishRsp(const tutorial::QuestCatePB &notice)
{
    if (notice.err() == Err_None)
        UpdateTaskList(notice);
}

// Takes over the server's list for a category and tells the listeners if the quests or the clock
// have changed, or if it is the category's first list.
void TimedQuests::UpdateTaskList(const tutorial::QuestCatePB &reply)
{
    // A refusal without quests says nothing about the list and would empty it. An empty list
    // without an error is a true answer and is taken over.
    const bool isBareRefusal = reply.err() != Err_None && reply.questlist().empty();
    if (isBareRefusal || TaskLT::GetQuestQueue(reply.cate()) == NoDefineQue)
        return;
    // This must be asked before lists[] below, which creates the entry.
    const bool isFirst = !lists.contains(reply.cate());
    QuestList &list = lists[reply.cate()];
    // The new list keeps the old clock object, since bars and queue orders share it; its time is
    // set further down.
    QuestList now{.refreshTime = TimeInfo(reply.refreshtime()), .timeInfo = list.timeInfo};
    for (const tutorial::QuestEntryPB &entry : reply.questlist()) {
        const std::optional<Colors> color = GetPropertyColor(entry.questid().objectid());
        const Quest quest{ObjectId(entry.questid()), TaskStates(entry.state()), color ? int(*color) : 0};
        // Begun quests go to the front and the others to the end. If Waitting, Collect and
        // Starting arrive in this order, the list becomes Starting, Collect, Waitting, with
        // finishNum 1 and unFinishNum 1. Begun quests thus stand in the reverse of their arrival.
        now.finishNum += quest.state == TaskStates::Collect;
        now.unFinishNum += !isBegun(quest.state);
        now.TaskList.insert(isBegun(quest.state) ? now.TaskList.begin() : now.TaskList.end(), quest);
    }
    const bool isNews = takeOver(list, std::move(now));
    // setTime must stay first in the condition: behind isNews or isFirst it would be skipped when
    // they are true, and the clock would keep its old time.
    if (setTime(reply.cate(), TimeInfo(reply.timeinfo())) || isNews || isFirst)
        dispatchModuleEvent({.CateID = reply.cate()});
}

bool TimedQuests::setTime(int category, const TimeInfo &time)
{
    // A time that has run out is stored as an empty one. The result tells UpdateTaskList whether
    // there is something to announce.
    return timeQueueMgr().setTime(lists[category].timeInfo, TaskLT::GetQuestQueue(category),
                                  time.remaining() > 0 ? time : TimeInfo());
}

std::vector<QueueOrder> TimedQuests::GetQueueOrders(QueueType queue) const
{
    // A queue gets one order at most, from the category that belongs to it, and none once its
    // clock has run out.
    for (const auto &[category, list] : lists)
        if (TaskLT::GetQuestQueue(category) == queue && list.timeInfo->remaining() > 0)
            return {{.timeInfo = list.timeInfo}};
    return {};
}

void TimedQuests::UpdateTimeQueue(const TimeInfo &time)
{
    // The time is matched by its timeID, and 0 matches no list. The search ends with the first
    // match, and its category is announced whether or not the time differs.
    for (const auto &[category, list] : lists)
        if (time.timeID && list.timeInfo->timeID == time.timeID) {
            setTime(category, time);
            return dispatchModuleEvent({.CateID = category});
        }
}
