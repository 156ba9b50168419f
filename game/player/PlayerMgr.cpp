/*
 * Asks the server for the player's properties and notice settings, and keeps what it answers. The
 * constructor ties each answer to its handler, while the requests only send, so the fields change
 * later, when the answer arrives.
 */
#include "game/player/PlayerMgr.h"
#include "engine/phone/Phone.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"
#include "game/text/Language.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/PushDataPB.pb.h"

PlayerMgr &playerMgr()
{
    return sharedMgr<PlayerMgr>();
}

PlayerMgr::PlayerMgr()
{
    on(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK, &PlayerMgr::propertyArrived);
    on(CMD_NOTITY_MODULE, STC_GET_PUSHDATA_BACK, &PlayerMgr::noticesArrived);
}

void PlayerMgr::SetPayerid(std::int64_t id)
{
    // The id is held here and in global(), and both are set together so that they agree.
    playerid = global().playerid = id;
}

void PlayerMgr::PlayerProperty()
{
    send(CMD_GAME_INIT, CTS_PLAYER_PROPERTY);
}

void PlayerMgr::propertyArrived(const tutorial::PlayInfoPB &property)
{
    name = property.name();
    reportInit();
}

void PlayerMgr::SetToken()
{
    tutorial::TokenPB token;
    token.set_tokenstr(phone().notices.pushToken());
    token.set_cate(phone().isIos() ? 0 : 1);
    token.set_language(int(gameLanguage()));
    send(CMD_NOTITY_MODULE, CTS_SAVE_TOKEN, token);
}

void PlayerMgr::GetPsuhData()
{
    send(CMD_NOTITY_MODULE, CTS_GET_PUSHDATA);
}

void PlayerMgr::noticesArrived(const tutorial::PushDataList &notices)
{
    // Each list replaces the last, so a kind that is now off or left out stops being wanted.
    wantedNotices.clear();
    for (const auto &notice : notices.pushdatalist())
        if (notice.state())
            wantedNotices.insert(PushType(notice.pushtype()));
}
