/*
 * Turns alliance orders into messages and sends them under CMD_GAME_ALLIANCE. A field is copied
 * when its optional is set, whatever the value: a 0, a false or an empty text still travels, while
 * an unset one is left out.
 */
#include "game/model/alliance/AllianceBaseCmd.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/globalcmd.h"

void AllianceBaseCmd::sendAllianceBasePB(int action, const AllianceRequest &request, Ends<Reply> ends,
                                         Svrconn::Kind kind)
{
    tutorial::AllianceBasePB message;
    if (request.cid)
        message.set_cid(*request.cid);
    if (request.pid)
        message.set_pid(*request.pid);
    if (request.aid)
        message.set_aid(*request.aid);
    if (request.name)
        message.set_name(*request.name);
    if (request.sign)
        message.set_sign(*request.sign);
    if (request.topUrl)
        message.set_topurl(*request.topUrl);
    if (request.bottomUrl)
        message.set_bottomurl(*request.bottomUrl);
    if (request.language)
        message.set_language(*request.language);
    if (request.introduction)
        message.set_introduction(*request.introduction);
    if (request.isAutoJoin)
        message.set_isautojoin(*request.isAutoJoin);
    // Only Kind::Order goes through ask; the default, Fetch, takes the other way. Both report to
    // the same ends.
    const auto give = kind == Svrconn::Kind::Order ? ask<Reply> : fetch<Reply>;
    give(CMD_GAME_ALLIANCE, action, message, ends);
}

// The server expects both messages.
void AllianceBaseCmd::sendCommaderAlliance(std::int64_t playerID)
{
    // The first message carries the player's id in its body, the second has no body.
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND,
         [&](CommandMessage &body) { body.WriteInt(playerID); });
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND);
}
