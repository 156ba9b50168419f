/*
 * Registers the rules of the alliance's parts with the handlers, and adds the trouble "help",
 * which sends the player a notice of help and changes nothing else here.
 */
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/alliance/activities.h"
#include "localserver/alliance/membershipRules.h"

namespace
{
void helpPlayer(Player &player)
{
    tutorial::AllianceHelpFeedbackPB notice;
    notice.set_icon(2);
    notice.set_helpername("Layla");
    player.send(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, notice);
}
}

void allianceRules(Handlers &on)
{
    membershipQueries(on);
    membershipOrders(on);
    boardRules(on);
    residentRules(on);
    activitiesRules(on);
    on.trouble("help", helpPlayer);
}
