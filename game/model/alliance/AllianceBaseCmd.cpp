#include "game/model/alliance/AllianceBaseCmd.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceBasePB.pb.h"

void AllianceBaseCmd::sendAllianceBasePB(int action, AllianceRequest request)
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
    requests.push_back({action, std::move(request)});
    send(CMD_GAME_ALLIANCE, action, message);
}

std::optional<AllianceRequest> AllianceBaseCmd::take(int action)
{
    const auto oldest = std::ranges::find(requests, action, &Pending::action);
    if (oldest == requests.end())
        return {};
    AllianceRequest request = std::move(oldest->request);
    requests.erase(oldest);
    return request;
}

// The server expects both messages.
void AllianceBaseCmd::sendCommaderAlliance(std::int64_t playerID)
{
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND,
         [&](CommandMessage &body) { body.WriteInt(playerID); });
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND);
}
