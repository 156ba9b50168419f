/*
 * Holds the gift boxes of the last list reply and keeps them up to date by a timer. The timer
 * follows the box that runs out first; when it stops, the list is requested again, and the reply
 * sets it anew. The same reply carries the alliance's gift level and experience, which go into the
 * local alliance record.
 */
#include "game/model/alliance/activities/AllianceGifts.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

AllianceGifts::AllianceGifts()
{
    on(CMD_ALLIANCE_MEMBER_MODULE, STC_ALLIANCE_GIFT_DATA_BACK, &AllianceGifts::listArrived);
    onRefusal<tutorial::AllianceGiftPB>(CMD_ALLIANCE_MEMBER_MODULE, STC_GET_ALLIANCE_GIFT_BACK);
    firstToExpire.addStopEventListener([this] { ReqAllianceGiftList(); });
}

void AllianceGifts::forget()
{
    // Stopped along with the list, so that a box already gone doesn't cause another request.
    firstToExpire.removeTime();
    giftList.clear();
}

void AllianceGifts::ReqAllianceGiftList()
{
    fetch(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA);
}

void AllianceGifts::listArrived(const tutorial::AllianceGiftListPB &reply)
{
    forget();
    // A box without a reward gets item 0, as reading its first reward would be out of range.
    for (const auto &box : reply.giftlist())
        giftList.push_back({box.index(), box.reward().empty() ? 0 : box.reward(0).key(),
                            std::make_shared<TimeInfo>(box.timeinfo())});
    // The minimum of an empty list is undefined, so without boxes no timer runs.
    if (!giftList.empty()) {
        const auto timeLeft = [](const GiftBox &box) { return box.timeInfo->remaining(); };
        // With 300, 40 and 900 seconds left, the timer takes the box with 40.
        firstToExpire.start(std::ranges::min(giftList, {}, timeLeft).timeInfo);
    }
    allianceBaseMgr().UpdateLocalAllianceInfo([&](AllianceInfo &alliance) {
        alliance.giftlevel = reply.lv();
        alliance.giftExp = reply.exp();
    });
    // Sent last, when boxes, level and experience are all in place.
    gViewEvent().dispatch(event_refresh_alliance_giftlist);
}

void AllianceGifts::ReqGetAllianceGift(int index)
{
    tutorial::AllianceGiftPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_index(index);
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_GET_ALLIANCE_GIFT, request);
}
