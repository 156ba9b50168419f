/*
 * Sends a quest list request straight back as its own answer, with code 0 and nothing added.
 */
#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "proto/QuestPB.pb.h"

namespace
{
void quests(Player &player, const tutorial::QuestCatePB &request)
{
    player.answer(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, request, 0);
}
}

void questRequests(Handlers &on)
{
    on.on(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, quests);
}
