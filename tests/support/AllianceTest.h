/*
 * Builds the server's record of an alliance and plays it to the game. allianceWith() makes the
 * record from a list of members; joinAlliance() puts the player first in that list, sets the
 * alliance manager up again and then delivers the one record under several actions. The player's
 * id must be known by then, as it is taken from playerMgr().
 */
#pragma once
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "support/GameTest.h"
#include <vector>

// {42} alone is an ordinary member; a post is given only where it matters.
struct Ally {
    std::int64_t pid;
    int post = AORG_APOS_MEMBER;
};

// The server's record of an alliance "(LIO)Lions" with these members.
inline tutorial::AllianceBasePB allianceWith(std::int64_t aid, const std::vector<Ally> &members)
{
    tutorial::AllianceBasePB reply;
    auto &alliance = *reply.mutable_allianceinfo();
    alliance.set_aid(aid);
    alliance.set_name("Lions");
    alliance.set_sign("LIO");
    alliance.set_headcount(int(members.size()));
    for (const Ally &ally : members) {
        auto &member = *reply.add_memberlist();
        member.set_pid(ally.pid);
        member.set_aid(aid);
        member.set_post(ally.post);
        // The president's id stays unset if nobody holds the post; if several do, the last one
        // counts.
        if (ally.post == AORG_APOS_PRESIDENT)
            alliance.set_presidentid(ally.pid);
    }
    return reply;
}

// The player is a member, as after a login.
inline void joinAlliance(std::int64_t aid, int post = AORG_APOS_MEMBER, std::vector<Ally> others = {})
{
    // At the front, because memberlist(0) becomes the reply's playerinfo below.
    others.insert(others.begin(), {playerMgr().GetPlayerid(), post});
    tutorial::AllianceBasePB reply = allianceWith(aid, others);
    *reply.mutable_playerinfo() = reply.memberlist(0);
    reply.set_aid(aid);
    svrconn().close(); // earlier questions stay without an answer
    allianceBaseMgr().Refresh();
    allianceBaseMgr().Init();
    // One reply does for all of these, as it holds the alliance, its members and the player's own
    // entry at once. It comes after Refresh() and Init(), so that these can't undo what it brings.
    for (const int action : {STC_ALLIANCE_GET_PLAYERINFO_BACK, STC_ALLIANCE_GET_ALLIANCEINFO_BY_PID_BACK,
                             STC_ALLIANCE_GET_MEMBERLIST_BACK, STC_ALLIANCE_GET_APPLYLIST_BACK,
                             STC_ALLIANCE_GET_INVITELIST_BACK, STC_ALLIANCE_GET_BLACKLIST_BACK,
                             STC_ALLIANCE_GET_PLAYER_APPLYLIST_BACK, STC_ALLIANCE_GET_PLAYER_INVITELIST_BACK})
        serverSays(CMD_GAME_ALLIANCE, action, reply);
}
