/*
 * Fetches what the hall of fame shows and hands it to the views by events. Finished targets are
 * stored by player and the player's own totals in career, so both can be read again later.
 * Progress with one target and the first finishers of a group aren't stored: they travel inside
 * their events, and a view that isn't listening misses them.
 */
#include "game/model/tasks/HonorRecords.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"

HonorRecords::HonorRecords()
{
    onGranted(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, &HonorRecords::placesArrived);
    on<tutorial::GameDurationPB>(CMD_GAME_TASK, STC_REQUIST_HONOR_GAME_DURATION_BACK,
                                 [this](const auto &reply) {
                                     // Stored before the event goes out, so that a listener
                                     // already finds the new totals.
                                     career = HallPoints{reply.score(), reply.ranking(), reply.duration()};
                                     gViewEvent().dispatch(event_playTime_back);
                                 });
    onGranted(CMD_GAME_TASK, STC_REQUEST_TASK_PROCESS_BACK, &HonorRecords::processArrived);
    onGranted(CMD_GAME_TASK, STC_REQUEST_HONOR_BATCH_FIRST_BACK, &HonorRecords::firstsArrived);
}

void HonorRecords::forget()
{
    places.clear();
    career.reset();
}

void HonorRecords::RequestHonorDetailList(std::int64_t playerID)
{
    fetch(CMD_GAME_TASK, CTS_REQUEST_HONOR_TARGET_FINISH,
          [playerID](CommandMessage &body) { body.WriteInt(playerID); });
}

const std::vector<HonorPlace> *HonorRecords::getHonorRankDetail(std::int64_t playerID) const
{
    // The map is filed under real ids, so 0 has to become the player's own. A null result means
    // that no reply has come, while an empty list means that the player has finished no target.
    return findIn(places, playerID ? playerID : playerMgr().GetPlayerid());
}

const HonorPlace *HonorRecords::ownHonorPlace(int honorID) const
{
    // Null both before the list has come and when the target isn't in it; a caller can't tell
    // these apart here.
    if (const std::vector<HonorPlace> *own = getHonorRankDetail())
        if (const auto *found = findBy(*own, honorID, &HonorPlace::honorID))
            return found;
    return nullptr;
}

void HonorRecords::RequestPlayTime()
{
    fetch(CMD_GAME_TASK, CTS_REQUIST_HONOR_GAME_DURATION);
}

void HonorRecords::ReqHonorProcess(int honorID)
{
    tutorial::TaskProcessPB request;
    request.mutable_task()->set_taskid(honorID);
    fetch(CMD_GAME_TASK, CTS_REQUEST_TASK_PROCESS, request);
}

void HonorRecords::RequestFirstList(int groupID)
{
    fetch(CMD_GAME_TASK, CTS_REQUEST_HONOR_BATCH_FIRST,
          [groupID](CommandMessage &body) { body.WriteInt(groupID); });
}

void HonorRecords::placesArrived(const tutorial::HonorTargetFinishListPB &reply)
{
    // The reply names its player, so answers for several players may come in any order. Clearing
    // first keeps a repeated answer from doubling the entries.
    std::vector<HonorPlace> &list = places[reply.playerid()];
    list.clear();
    for (const tutorial::HonorTargetPB &target : reply.honortargetfinishlist())
        list.push_back({target.honorid(), target.ranking(), target.score()});
    gViewEvent().dispatch(event_honor_detail_back);
}

void HonorRecords::processArrived(const tutorial::TaskProcessPB &reply)
{
    // The id is given beside the item, so that a view can tell which of its requests this answers.
    gViewEvent().dispatch(event_honor_process_back,
                          HonorProcess{reply.task().taskid(), TaskItem(reply.task())});
}

void HonorRecords::firstsArrived(const tutorial::HonorBatchFirstPB &reply)
{
    HonorFirsts firsts{reply.type()};
    for (const tutorial::HonorFirstPB &first : reply.honorranklist())
        firsts.honorRankList.push_back({first.honorid(), first.name(), first.score()});
    gViewEvent().dispatch(event_honor_first_back, firsts);
}
