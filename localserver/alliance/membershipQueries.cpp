// What a phone may ask about alliances. Each question gets exactly one answer, so that they stay in step.
#include "game/core/MapPoint.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/membershipRules.h"
#include "localserver/map/Kingdom.h"
#include "localserver/player/player.h"
#include "proto/PlayInfoPB.pb.h"
#include <algorithm>
#include <map>

namespace
{
using Message = tutorial::AllianceBasePB;
using Ids = google::protobuf::RepeatedField<std::int64_t>;

// With their present power, which isn't news by itself.
void addMembers(Player &player, std::int64_t aid, Message &reply)
{
    for (const Player *member : membersOf(player.world, aid)) {
        *reply.add_memberlist() = memberRecord(*member);
        sendRecord(player, *member);
    }
}

void addPlayers(const Ids &players, google::protobuf::RepeatedPtrField<tutorial::AllianceMemberPB> *list)
{
    for (const std::int64_t pid : players)
        list->Add()->set_pid(pid);
}

int allianceOfPlayer(Player &player, const Message &request, Message &reply)
{
    // The player asked about comes in cid, not pid. If he is unknown or has no alliance, the
    // answer isn't an error but the record that allianceRecord gives for id 0.
    const Player *other = player.world.find(request.cid());
    *reply.mutable_allianceinfo() = allianceRecord(player.world, other ? allianceOf(*other) : 0);
    return Err_None;
}

int allianceByID(Player &player, const Message &request, Message &reply)
{
    if (!findAlliance(player.world, request.aid()))
        return Err_Alliance_Not_Found;
    *reply.mutable_allianceinfo() = allianceRecord(player.world, request.aid());
    addMembers(player, request.aid(), reply);
    return Err_None;
}

int allianceByLabel(Player &player, const Message &request, Message &reply)
{
    settleResidents(player.world);
    // One function answers the questions by name and by sign; a message with a name is searched by
    // name, even if it bears a sign too. The comparison is exact, while refusalOfLabel also turns
    // down names that merely look alike.
    for (const auto &record : alliancesByPower(player.world))
        if (request.has_name() ? record.name() == request.name() : record.sign() == request.sign()) {
            reply.set_aid(record.aid());
            *reply.mutable_allianceinfo() = record;
            return Err_None;
        }
    return Err_Alliance_Not_Found;
}

int playerInfo(Player &player, const Message &request, Message &reply)
{
    // No id, or 0, asks about oneself. A ruler for whom the world has no Player is answered with
    // his id alone, and only an id that isn't a ruler's is refused.
    const std::int64_t wanted = request.pid() ? request.pid() : player.id;
    if (const Player *ruler = player.world.find(wanted))
        *reply.mutable_playerinfo() = memberRecord(*ruler);
    else if (Kingdom::isRuler(player.world, wanted))
        reply.mutable_playerinfo()->set_pid(wanted);
    else
        return Err_Alliance_No_Player;
    return Err_None;
}

int members(Player &player, const Message &, Message &reply)
{
    addMembers(player, allianceOf(player), reply);
    return allianceOf(player) ? Err_None : Err_Alliance_Not_Member;
}

int applicants(Player &player, const Message &, Message &reply)
{
    // A player without an alliance has id 0, for which no alliance is found; the null then serves
    // as the sign that he isn't a member.
    const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player));
    if (alliance)
        addPlayers(alliance->applicants(), reply.mutable_applylist());
    return alliance ? Err_None : Err_Alliance_Not_Member;
}

int invited(Player &player, const Message &, Message &reply)
{
    const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player));
    if (alliance)
        addPlayers(alliance->invited(), reply.mutable_invitelist());
    return alliance ? Err_None : Err_Alliance_Not_Member;
}

int blocked(Player &player, const Message &request, Message &reply)
{
    // Any alliance can be asked about, and 0 means the asker's own. The answer names the alliance,
    // even when it isn't found.
    reply.set_aid(request.aid() ? request.aid() : allianceOf(player));
    const saved::Alliance *alliance = findAlliance(player.world, reply.aid());
    if (alliance)
        addPlayers(alliance->blocked(), reply.mutable_blacklist());
    return alliance ? Err_None : Err_Alliance_Not_Found;
}

int ownApplications(Player &player, const Message &, Message &reply)
{
    addOwnLists(player, reply);
    return Err_None;
}

int ownInvitations(Player &player, const Message &, Message &reply)
{
    // Comes first, so that an invitation made by it is already in this answer. Like
    // ownApplications, the question then gets both lists.
    courtPlayer(player);
    addOwnLists(player, reply);
    return Err_None;
}

// It comes twice, the second time without a body.
void recommend(Player &player, CommandMessage &request)
{
    // Answering the empty one too would give two answers to one question.
    if (request.empty())
        return;
    settleResidents(player.world);
    tutorial::AllianceRecommendPB reply;
    // Takes the first in the order of power that lets people in freely and has room. If there is
    // none, an empty reply still goes out, so the phone isn't left waiting.
    for (const auto &record : alliancesByPower(player.world))
        if (record.isautojoin() && record.headcount() < AllianceRights::HeadCount) {
            *reply.mutable_allianceinfo() = record;
            break;
        }
    player.answer(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_RECOMMEND_BACK, reply, Err_None);
}

// The nearest players whom the alliance can invite. Who has applied only waits to be let in.
tutorial::PersonListPB neighbors(Player &player)
{
    constexpr std::size_t Most = 20;
    settleResidents(player.world);
    const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player));
    // Dereferences the alliance without a test, so it may only be called where there is one: the
    // loop below asks for the alliance first, and && stops there.
    const auto isExpected = [alliance](std::int64_t id) {
        return std::ranges::count(alliance->invited(), id) || std::ranges::count(alliance->applicants(), id);
    };
    const MapPoint home(player.city().mapblock().posinfo());
    // A multimap, because two players can live equally far away and a map would drop one of them.
    // Sorted by distance, it gives the nearest first.
    std::multimap<double, std::int64_t> byDistance;
    // Without an alliance nobody is added and the reply stays empty. The asker himself drops out
    // because he has one.
    for (const auto &[id, other] : player.world.everybody())
        if (alliance && !allianceOf(*other) && !isExpected(id))
            byDistance.emplace(
                Vec2(MapPoint(std::as_const(*other).city().mapblock().posinfo()) - home).length(), id);
    tutorial::PersonListPB reply;
    // With 35 candidates the nearest 20 are named and the rest passed over.
    for (const auto &[distance, id] : byDistance)
        if (std::size_t(reply.playerlistid_size()) < Most)
            reply.add_playerlistid(id);
    return reply;
}

void noteLogin(Player &player)
{
    player.state<saved::Membership>().set_lastlogin(player.world.now());
}
}

void addOwnLists(const Player &player, Message &reply)
{
    // The lists aren't read from the player but gathered by looking for his id in each alliance,
    // so one that has been dismissed drops out by itself.
    for (const auto &record : alliancesByPower(player.world)) {
        const saved::Alliance &alliance = *findAlliance(player.world, record.aid());
        if (std::ranges::count(alliance.applicants(), player.id)) {
            // The copy in the reply is changed, not the alliance's own record.
            auto &application = *reply.add_playerapplylist() = record;
            application.set_isautojoin(0); // it waits, whatever the alliance has decided since
        }
        if (std::ranges::count(alliance.invited(), player.id))
            *reply.add_playerinvitelist() = record;
    }
}

void membershipQueryRules(Handlers &on)
{
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, allianceOfPlayer);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, allianceByID);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, allianceByLabel);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ASIGN, allianceByLabel);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYERINFO, playerInfo);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_MEMBERLIST, members);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_APPLYLIST, applicants);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_INVITELIST, invited);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_BLACKLIST, blocked);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_APPLYLIST, ownApplications);
    on.order(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_INVITELIST, ownInvitations);
    on.on(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND, recommend);
    on.on(CMD_GAME_ALLIANCE, CTS_GET_NEIGHBOR, neighbors);
    on.deed(Deed::LoggedIn, noteLogin);
}
