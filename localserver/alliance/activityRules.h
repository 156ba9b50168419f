#pragma once
#include "game/core/tables/TableCell.h"
#include "game/rules/troops/TroopItem.h"
#include "localserver/alliance/activities.pb.h"
#include "proto/AllianceHelp.fwd.h"
#include <limits>
#include <vector>

class Player;
class World;
struct ShopGoods;

// What the files about the alliance's activities need of each other.

const saved::Commons::OfAlliance &commonsOf(const Player &member);
saved::Commons::OfAlliance &changeCommons(Player &member);
// As Player::pay, but the price may name loyalty and the fund.
bool payAsMember(Player &, const PairList &price);
void countLoyaltyOfToday(Player &member, std::int64_t earned);
// What he has fought, his alliance has, too, if he has one.
struct Fought {
    std::int64_t attacks = 0, won = 0, lost = 0, cities = 0;
};
void countForAlliance(Player &, const Fought &);

void askForHelp(Player &, std::int64_t timeID);
// Tells with how many of these works he could. The asker hears of it once.
int help(Player &helper, Player &asker, const std::vector<std::int64_t> &works);
// The hero needs to name only itself and who holds it.
int askForRescue(Player &, tutorial::CapturedHeroPB);
void sendHelpList(Player &);
// To all members.
void sendHelpLists(World &, std::int64_t aid);

void sendResourceRequests(Player &);
void sendTechnologies(Player &);
void sendWars(Player &);

// The mine's numbers begin anew each day.
void renewGoldMine(Player &);
bool asksForSlaves(const Player &);
int askForSlaves(Player &);
int giveSlaves(Player &donor, Player &owner, std::int64_t slaves);

int askForResources(Player &, const std::vector<int> &resources);
// Marks goods of the fund's catalogue as his wish, or no longer.
int setStar(Player &, const ShopGoods *, bool wanted);
// The leader buys some of the fund's goods that have run out, as far as the fund goes.
void refillShop(Player &leader);
// As if the member had bought this pack of gold.
void shareGifts(Player &buyer, int pack, std::int64_t gold);
int takeShare(Player &, std::int64_t redPacketID);

std::vector<Player *> residentsWith(const Player &);
// A share of the troops of a neighbour as strong as he. What the resident lacks of them, he gets.
TroopCounts muster(Player &resident, double share);
// Half of them, as far as there is room.
TroopCounts bandOf(Player &resident, std::int64_t room = std::numeric_limits<std::int64_t>::max());
// The server's own members answer a little later what a player asks for or sends: the subject.
inline constexpr const char *ResidentsHelp = "residents help", *ResidentsGiveSlaves = "residents give slaves",
                            *ResidentsSendResources = "residents send resources",
                            *ResidentsTakeShares = "residents take shares";
void callResidents(Player &, const char *deed, std::int64_t subject = 0);
