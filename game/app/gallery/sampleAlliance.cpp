/*
 * Plays the server's part for the alliance screens: it makes up players, alliances and memberships
 * and delivers them as answers to a login. The public functions put the sample player at the head
 * of the alliance, among its elite, or outside any alliance with applications and invitations
 * pending. These three pass through logIn, which resets the alliance manager first, so that one
 * state can replace another. hearSampleAlliance delivers a single answer and resets nothing.
 */
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/globalcmd.h"
#include <string>

namespace
{
// The index is the place from which id, post and last login are derived. The ids start at 101 and
// those of the strangers at 121, so at most twenty allies fit between.
constexpr const char *allies[] = {"Layla",  "Gareth", "赵子龙", "Isolde", "صلاح الدين", "Bjorn",
                                  "Mirela", "Tariq",  "Wenna",  "Corwin", "Yasmin"};
constexpr const char *strangers[] = {"Aldric", "Noor",   "花木兰", "Rowena",
                                     "Hakim",  "Sigrid", "Osric",  "Dalia"};

// Places 0 and 1 are vice presidents, 2 to 4 elite, and the rest, here 5 to 10, plain members.
int postOfAlly(int place)
{
    return place < 2 ? AORG_APOS_VICEPRESIDENT : place < 5 ? AORG_APOS_ELITE : AORG_APOS_MEMBER;
}

std::string lastLogin(int place)
{
    // The cube spreads the logins widely. In seconds, place 0 was here 300 ago, place 2 was 2700,
    // or 45 minutes, and place 10 was 300300, or about three and a half days.
    return activityMgr().getServerTimeStr(fromNow(-300 * (1 + place * place * place)));
}

void describe(tutorial::AllianceInfoPB &alliance, int aid, const char *sign, const char *name,
              std::int64_t leader)
{
    alliance.set_aid(aid);
    alliance.set_sign(sign);
    alliance.set_name(name);
    // Flag and badge follow from the id: alliance 7 gets the first of each range, 8 the second,
    // and 11 the fifth.
    alliance.set_bottomurl(AllianceRights::flag_range.begin_id + aid % 7);
    alliance.set_topurl(AllianceRights::badge_range.begin_id + aid % 7);
    alliance.set_language(aid % 7 % 4);
    alliance.set_presidentid(leader);
    alliance.set_isautojoin(aid % 2);
    // The id must be above 6, or this divides by zero or turns negative. Alliance 7 has the full
    // 1,840,000, and 11 a fifth of it, 368,000.
    alliance.set_power(1'840'000 / (aid - 6));
    alliance.set_kills(96'400 / (aid - 6));
    // Twelve are the eleven allies and the sample player; a change to the list of allies has to be
    // followed here.
    alliance.set_headcount(12);
    alliance.set_giftlevel(3);
    alliance.set_giftexp(1200);
    alliance.set_alliancefund(248'000);
    alliance.set_introduction(
        "We help each other build, and nobody marches alone. Rallies at eight every evening.");
}

void givePlayers()
{
    tutorial::NotityPlayerListPB players;
    for (int place = 0; place < std::ssize(allies); ++place) {
        auto &ally = addPlayer(players, FirstSampleAlly + place, allies[place]);
        ally.set_aid(SampleAlliance);
        ally.set_inalliance(1);
        ally.set_alliancename("Lionheart");
        ally.set_alliancetay("LIO");
        ally.set_alliancepost(postOfAlly(place));
        // The same flag and badge that describe() works out for alliance 7, as 7 % 7 is 0.
        ally.set_allheraldrybottom(AllianceRights::flag_range.begin_id);
        ally.set_allheraldrytop(AllianceRights::badge_range.begin_id);
        ally.set_logintime(lastLogin(place));
    }
    for (int place = 0; place < std::ssize(strangers); ++place)
        addPlayer(players, FirstSampleStranger + place, strangers[place]);
    // The own player is added only when nobody has announced him yet, so data given earlier isn't
    // overwritten.
    if (!otherMgr().GetOwnData())
        addPlayer(players, playerMgr().GetPlayerid(), "Roland").set_power(486'200);
    hearPlayers(players);
}

void addMember(tutorial::AllianceBasePB &reply, std::int64_t pid, int post, int place)
{
    auto &member = *reply.add_memberlist();
    member.set_pid(pid);
    member.set_aid(SampleAlliance);
    member.set_post(post);
    member.set_logintime(lastLogin(place));
    member.set_allianceloyalty(36'500);
}

// One message serves as the answer to all that is asked at a login; only a member asks about his alliance.
void logIn(const tutorial::AllianceBasePB &reply)
{
    // The old messages and the manager's old state go before the new answers come; after them,
    // Refresh and Init would work on the new state.
    forgetHeard(CMD_GAME_ALLIANCE);
    allianceBaseMgr().Refresh();
    allianceBaseMgr().Init();
    hear(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_PLAYERINFO_BACK, reply);
    // Without alliance info, as giveNoAlliance leaves it, these five answers are left out.
    if (reply.has_allianceinfo())
        for (const int action : {STC_ALLIANCE_GET_ALLIANCEINFO_BY_PID_BACK, STC_ALLIANCE_GET_MEMBERLIST_BACK,
                                 STC_ALLIANCE_GET_APPLYLIST_BACK, STC_ALLIANCE_GET_INVITELIST_BACK,
                                 STC_ALLIANCE_GET_BLACKLIST_BACK})
            hear(CMD_GAME_ALLIANCE, action, reply);
    for (const int action : {STC_ALLIANCE_GET_PLAYER_APPLYLIST_BACK, STC_ALLIANCE_GET_PLAYER_INVITELIST_BACK})
        hear(CMD_GAME_ALLIANCE, action, reply);
}

void giveSampleAlliance(PositionNum post)
{
    // Members are listed by id without a name, so the players behind the ids are announced first.
    givePlayers();
    tutorial::AllianceBasePB reply;
    reply.set_aid(SampleAlliance);
    describe(*reply.mutable_allianceinfo(), SampleAlliance, "LIO", "Lionheart",
             post == AORG_APOS_PRESIDENT ? playerMgr().GetPlayerid() : FirstSampleAlly);
    // The sample player must be the first member, because entry 0 is copied below as his own
    // player info.
    addMember(reply, playerMgr().GetPlayerid(), post, 0);
    for (int place = 0; place < std::ssize(allies); ++place)
        addMember(reply, FirstSampleAlly + place, postOfAlly(place), place);
    *reply.mutable_playerinfo() = reply.memberlist(0);
    // Players 121 and 122 apply, 123 and 124 are invited, 127 and 128 are blacklisted. 125 and 126
    // are on none of the lists.
    for (const int place : {0, 1}) {
        reply.add_applylist()->set_pid(FirstSampleStranger + place);
        reply.add_invitelist()->set_pid(FirstSampleStranger + 2 + place);
        reply.add_blacklist()->set_pid(FirstSampleStranger + 6 + place);
    }
    logIn(reply);
}
}

void giveSampleAlliance()
{
    giveSampleAlliance(AORG_APOS_PRESIDENT);
}

void obeySampleAlliance()
{
    giveSampleAlliance(AORG_APOS_ELITE);
}

// The ids 8 to 11 are all above 6, as describe() needs, and give four different flags.
void giveNoAlliance()
{
    tutorial::AllianceBasePB reply;
    reply.mutable_playerinfo()->set_pid(playerMgr().GetPlayerid());
    describe(*reply.add_playerapplylist(), 8, "SKY", "Skywatch", FirstSampleStranger);
    describe(*reply.add_playerapplylist(), 11, "OAK", "OakAndIron", FirstSampleStranger + 5);
    describe(*reply.add_playerinvitelist(), 9, "WLF", "北境之狼", FirstSampleStranger + 2);
    describe(*reply.add_playerinvitelist(), 10, "SND", "Sandstorm", FirstSampleStranger + 4);
    logIn(reply);
}

void hearSampleAlliance()
{
    tutorial::AllianceBasePB reply;
    describe(*reply.mutable_allianceinfo(), SampleAlliance, "LIO", "Lionheart", FirstSampleAlly);
    hear(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_ALLIANCEINFO_BY_AID_BACK, reply);
}
