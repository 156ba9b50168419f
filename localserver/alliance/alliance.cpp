#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/alliance/membershipRules.h"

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
    membershipQueries(on);
    membershipOrders(on);
    boardRules(on);
    residentRules(on);
    on.trouble("help", help);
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
