#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/AllianceBasePB.pb.h"

namespace
{
// Nobody has founded an alliance yet.
void playerInfo(Player &player, const tutorial::AllianceBasePB &request)
{
    constexpr int NoPost = 2508;
    tutorial::AllianceBasePB reply;
    const std::int64_t wanted = request.pid() ? request.pid() : player.id;
    reply.mutable_playerinfo()->set_pid(wanted);
    reply.mutable_playerinfo()->set_post(NoPost);
    player.send(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_PLAYERINFO_BACK, reply);
}
}

namespace
{
void help(World &world, std::int64_t id)
{
    tutorial::AllianceHelpFeedbackPB notice;
    notice.set_icon(2);
    notice.set_helpername("Layla");
    if (const Player *player = world.find(id))
        player->send(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, notice);
}
}

void allianceRules(Handlers &on)
{
    on.trouble("help", help);
    on.on(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYERINFO, playerInfo);
    on.answer(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID,
              STC_ALLIANCE_GET_ALLIANCEINFO_BY_PID_BACK);
    on.answer(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_APPLYLIST, STC_ALLIANCE_GET_PLAYER_APPLYLIST_BACK);
    on.answer(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_INVITELIST, STC_ALLIANCE_GET_PLAYER_INVITELIST_BACK);
    on.answer(CMD_GAME_ALLIANCE, CTS_GET_NEIGHBOR, STC_GET_NEIGHBOR_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HELP, STC_GET_ALLIANCE_REQUEST_HELP_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_REQUEST_HELP_LIST, STC_ALLIANCE_REQUEST_HELP_LIST_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_GET_RESOURCEHELP_LIST, STC_GET_RESOURCEHELP_LIST_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_HELP_LIST, STC_GET_ALLIANCE_HELP_LIST_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_DECLARE_BATTLE_DATA, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_REQUEST_RED_PACKET_List, STC_REQUEST_RED_PACKET_List_BACK);
    on.answer(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_TECHNOLOGY, STC_REQUEST_ALLIANCE_TECHNOLOGY_BACK);
    on.answer(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA, STC_ALLIANCE_GIFT_DATA_BACK);
    on.answer(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, STC_REQUEST_WELFARE_DATA_BACK);
}
