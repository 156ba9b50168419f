/*
 * Keeps two records of belonging in step: the alliance's list of members and each player's own
 * alliance and post. Joining, founding and leaving all change both, and then tell the listeners
 * through the handlers, which find the new state already in place. The small questions asked
 * elsewhere, such as who is an ally or what a post allows, read the player's side, while lists and
 * messages go through the alliance's members. Records for the phone are put together anew from
 * both whenever they are asked for.
 */
#include "localserver/alliance/membership.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/events/endings.h"
#include "localserver/player/player.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{
std::string lastSeen(const Player &player)
{
    const auto &membership = player.state<saved::Membership>();
    constexpr int Spread = 11, Pause = 1900; // residents look in every few hours
    // Spreads the residents over eleven steps by their ID: ID 25 leaves 3, so 3 * 1900 + 45 gives
    // 5745 seconds ago. For others it is 0.
    const double ago = membership.resident() ? double(player.id % Spread * Pause + 45) : 0;
    // The saved login counts for those without a phone connection; everybody else is shown by the
    // clock.
    const bool away = !player.toPhone && membership.has_lastlogin();
    return serverTimeText(away ? membership.lastlogin() : player.world.now() - ago);
}

// Also used for leaving, with alliance 0, so the time marks the last change either way.
void setMembership(Player &player, std::int64_t aid, int post)
{
    auto &membership = player.state<saved::Membership>();
    membership.set_aid(aid);
    membership.set_post(post);
    membership.set_changedat(player.world.now());
}

void withdrawEverywhere(Player &player)
{
    // A player may have applied to or been invited by several alliances, so all are searched.
    // Members are told just where an entry was really removed.
    for (auto &[aid, alliance] : *player.world.state<saved::Alliances>().mutable_byid()) {
        if (eraseBy(*alliance.mutable_applicants(), player.id))
            notifyMembers(player.world, aid, Notify_CancelApply, player.id);
        if (eraseBy(*alliance.mutable_invited(), player.id))
            notifyMembers(player.world, aid, Notify_RejectInvite, player.id);
    }
}

// The one way in, for founders and newcomers alike. His open applications go first; listeners and
// the deed come last, when both sides already show him as a member.
void admit(Player &player, std::int64_t aid, int post)
{
    withdrawEverywhere(player);
    changeAlliance(player.world, aid).add_members(player.id);
    setMembership(player, aid, post);
    handlers().hear(player, MembershipChange{opType_Join, aid, player.id});
    player.did({Deed::JoinedAlliance});
}
}

std::int64_t allianceOf(const Player &player)
{
    return player.state<saved::Membership>().aid();
}

int postOf(const Player &player)
{
    return player.state<saved::Membership>().post();
}

bool areAllies(const Player &one, const Player &other)
{
    // Two players without an alliance both have 0, so the first test keeps them from counting as
    // allies.
    return allianceOf(one) && allianceOf(one) == allianceOf(other);
}

bool may(const Player &player, AllianceRights::Operation operation)
{
    // Without an alliance nothing is allowed, whatever post is stored.
    return allianceOf(player) && AllianceRights::operationPositionCheck(operation, postOf(player));
}

std::vector<Player *> membersOf(const World &world, std::int64_t aid)
{
    std::vector<Player *> members;
    if (const saved::Alliance *alliance = findAlliance(world, aid))
        for (const std::int64_t id : alliance->members())
            members.push_back(world.find(id));
    return members;
}

bool isResident(const Player &player)
{
    return player.state<saved::Membership>().resident();
}

const saved::Alliance *findAlliance(const World &world, std::int64_t aid)
{
    const auto &alliances = world.state<saved::Alliances>().byid();
    return findIn(alliances, aid);
}

saved::Alliance &changeAlliance(World &world, std::int64_t aid)
{
    // A wrong ID is stopped here with an exception instead of creating an empty alliance.
    if (!findAlliance(world, aid))
        throw std::invalid_argument("there is no alliance " + std::to_string(aid));
    return world.state<saved::Alliances>().mutable_byid()->at(aid);
}

// Works on a copy: headcount, power, kills and the leader are filled in from the members at each
// call and not saved. An unknown alliance gives a record with ID 0.
tutorial::AllianceInfoPB allianceRecord(const World &world, std::int64_t aid)
{
    tutorial::AllianceInfoPB record;
    record.set_aid(0);
    if (const saved::Alliance *alliance = findAlliance(world, aid))
        record = alliance->record();
    for (const Player *member : membersOf(world, aid)) {
        record.set_headcount(record.headcount() + 1);
        record.set_power(record.power() + member->count(POWER));
        record.set_kills(record.kills() + member->count(KILLS));
        if (postOf(*member) == AORG_APOS_PRESIDENT) {
            record.set_presidentid(member->id);
            record.mutable_preinfo()->set_accountname(member->name());
        }
    }
    return record;
}

tutorial::AllianceMemberPB memberRecord(const Player &player)
{
    const auto &membership = player.state<saved::Membership>();
    tutorial::AllianceMemberPB record;
    record.set_pid(player.id);
    record.set_aid(membership.aid());
    record.set_post(membership.post());
    record.set_logintime(lastSeen(player));
    record.set_allianceloyalty(membership.loyalty());
    // Somebody who never changed alliance has no such time, and the field stays unset.
    if (membership.has_changedat())
        record.set_joinquittime(serverTimeText(membership.changedat()));
    return record;
}

void addMembership(tutorial::NotityPlayerPB &record, const Player &player)
{
    record.set_logintime(lastSeen(player));
    record.set_allianceloyalty(player.state<saved::Membership>().loyalty());
    const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player));
    // Login time and loyalty are shown for everybody; without an alliance the rest stays unset.
    if (!alliance)
        return;
    record.set_aid(allianceOf(player));
    record.set_inalliance(1);
    record.set_alliancepost(postOf(player));
    record.set_alliancename(alliance->record().name());
    record.set_alliancetay(alliance->record().sign());
    record.set_allheraldrytop(alliance->record().topurl());
    record.set_allheraldrybottom(alliance->record().bottomurl());
}

std::vector<tutorial::AllianceInfoPB> alliancesByPower(const World &world)
{
    std::vector<tutorial::AllianceInfoPB> records;
    for (const auto &[aid, alliance] : world.state<saved::Alliances>().byid())
        records.push_back(allianceRecord(world, aid));
    // The negated power puts the strongest first, and the lower ID decides a tie: with 900 for ID
    // 5 and 500 for IDs 7 and 3, the order is 5, 3, 7.
    std::ranges::sort(records, {},
                      [](const auto &record) { return std::pair(-record.power(), record.aid()); });
    return records;
}

void sendToMembers(const World &world, std::int64_t aid, int module, int action,
                   const google::protobuf::MessageLite &body)
{
    for (const Player *member : membersOf(world, aid))
        member->send(module, action, body);
}

void notify(const Player &player, AllianceNotifyEnum id, std::int64_t cid, std::int64_t pid)
{
    tutorial::NotifyPB notice;
    notice.set_id(id);
    notice.set_cid(cid);
    notice.set_pid(pid);
    player.send(CMD_GAME_ALLIANCE, STC_ALLIANCE_NOTIFY, notice);
}

void notifyMembers(const World &world, std::int64_t aid, AllianceNotifyEnum id, std::int64_t cid,
                   std::int64_t pid)
{
    for (const Player *member : membersOf(world, aid))
        notify(*member, id, cid, pid);
}

std::int64_t foundAlliance(Player &founder, tutorial::AllianceInfoPB record)
{
    const std::int64_t aid = founder.world.newID();
    record.set_aid(aid);
    record.set_giftlevel(std::max(record.giftlevel(), 1));
    // Sets the field to its own value; where protobuf tracks presence, it then counts as set even
    // at 0. The fund below is treated alike.
    record.set_giftexp(record.giftexp());
    record.set_alliancefund(record.alliancefund());
    *(*founder.world.state<saved::Alliances>().mutable_byid())[aid].mutable_record() = std::move(record);
    // The record must be stored before this, since admit looks the alliance up and would throw.
    admit(founder, aid, AORG_APOS_PRESIDENT);
    return aid;
}

void enterAlliance(Player &player, std::int64_t aid, int post)
{
    admit(player, aid, post);
    // Sent after the admission, so the newcomer is among those told.
    notifyMembers(player.world, aid, Notify_Join, player.id, player.id);
}

void leaveAlliance(Player &player, OpType how, std::int64_t by)
{
    // Comes first, while he still belongs to the alliance whose things are being closed.
    closeWhatHeLeaves(player);
    const std::int64_t aid = allianceOf(player);
    // A dissolved alliance is left by each member in turn, so each is told just of his own
    // leaving. Otherwise all are told, he too, since he is still on the list.
    if (how == opType_Dismiss_Alliance)
        notify(player, Notify_Dismiss, by, player.id);
    else
        notifyMembers(player.world, aid, how == opType_Quit ? Notify_PlayerQuit : Notify_PlayerBeRemoved, by,
                      player.id);
    eraseBy(*changeAlliance(player.world, aid).mutable_members(), player.id);
    setMembership(player, 0, AORG_APOS_NONE);
    // By now his own alliance is 0, so listeners learn the old one from the change itself.
    handlers().hear(player, MembershipChange{how, aid, by});
}

// Changes the post within the same alliance; the member list and the time of the last change stay
// as they are.
void appoint(Player &player, int post, OpType how, std::int64_t by)
{
    player.state<saved::Membership>().set_post(post);
    handlers().hear(player, MembershipChange{how, allianceOf(player), by});
}

void publishMembers(const World &world, std::int64_t aid)
{
    for (const Player *member : membersOf(world, aid))
        publishRecord(*member);
}
