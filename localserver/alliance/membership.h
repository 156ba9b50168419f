#pragma once
#include "game/core/constants/alliance.h"
#include "game/rules/alliance/AllianceRights.h"
#include "localserver/alliance/membership.pb.h"
#include "proto/AllianceBasePB.fwd.h"
#include "proto/NotityDataPB.fwd.h"
#include <vector>

class Player;
class World;

// Who belongs to which alliance, for every feature that needs to know.

// 0 for none.
std::int64_t allianceOf(const Player &);
int postOf(const Player &);
bool areAllies(const Player &, const Player &);
bool may(const Player &, AllianceRights::Operation);
// As they came; nobody for an alliance that isn't there.
std::vector<Player *> membersOf(const World &, std::int64_t aid);
// One of the server's own people, for whom nobody holds a phone.
bool isResident(const Player &);

const saved::Alliance *findAlliance(const World &, std::int64_t aid);
// Of one that is there. Fund, gift level and gift experience stand in its record; a member's loyalty in
// player.state<saved::Membership>().
saved::Alliance &changeAlliance(World &, std::int64_t aid);
// As the phone sees them.
tutorial::AllianceInfoPB allianceRecord(const World &, std::int64_t aid);
tutorial::AllianceMemberPB memberRecord(const Player &);
void addMembership(tutorial::NotityPlayerPB &, const Player &);
// The strongest first.
std::vector<tutorial::AllianceInfoPB> alliancesByPower(const World &);

void sendToMembers(const World &, std::int64_t aid, int module, int action,
                   const google::protobuf::MessageLite &);
// cid is who did it, pid whom it concerns.
void notify(const Player &, AllianceNotifyEnum, std::int64_t cid = 0, std::int64_t pid = 0);
void notifyMembers(const World &, std::int64_t aid, AllianceNotifyEnum, std::int64_t cid = 0,
                   std::int64_t pid = 0);

// What has happened to a player, for those who listen with Handlers::membership: opType_Join (also for the
// founder), opType_Quit, opType_BeOut, opType_Dismiss_Alliance (for each member, while the alliance is still
// there), opType_UpLv, opType_DownLv, and opType_Demise with opType_Demise_BE for the new leader.
struct MembershipChange {
    OpType what;
    std::int64_t aid = 0;
    std::int64_t by = 0; // who did it

    bool hasLeft() const
    {
        return what == opType_Quit || what == opType_BeOut || what == opType_Dismiss_Alliance;
    }
};

// None of these asks for rights or limits. They tell the members and the listeners.
std::int64_t foundAlliance(Player &founder, tutorial::AllianceInfoPB);
void enterAlliance(Player &, std::int64_t aid, int post = AORG_APOS_MEMBER);
void leaveAlliance(Player &, OpType how, std::int64_t by);
void appoint(Player &, int post, OpType how, std::int64_t by);
// Name, tag or badge have changed: every phone gets the members' public records anew.
void publishMembers(const World &, std::int64_t aid);

// The server's own alliances and their people come when somebody first looks for them. Gives the largest,
// which is open to all and to which veterans belong; 0 once it was dissolved.
std::int64_t settleResidents(World &);
