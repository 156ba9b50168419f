// Members give slaves to each other's gold mines.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/city/goldMine.h"
#include <algorithm>

namespace
{
// Lets a member ask his alliance for slaves once a day, and lets allies fill his gold mine at
// their own cost. Each day's limits are renewed on demand: renewGoldMine compares the stored day
// with today, and asking and giving call it first. A plea is only a stored day, from which
// asksForSlaves tells whether it still stands. giveSlaves makes its checks before the donor pays,
// then changes both mines.
constexpr int DonationsADay = 5, LoyaltyForSlaves = 100;

int mineLevel(const Player &player)
{
    return int(player.level(Build_Cate::Build_Gold));
}

// 0 without a mine or while it is collecting, so nobody can ask or give then. A mine that needs
// 500 and holds 420 lacks 80.
std::int64_t slavesMissing(const Player &owner)
{
    if (mineLevel(owner) == 0 || owner.city().goldmine().iscollecting())
        return 0;
    return BuildLT::GetGoldOreNeedSlave(Build_Cate::Build_Gold, mineLevel(owner)) -
           owner.city().goldmine().accumulativeslave();
}

// Two limits for a day: the number of donations, and one donation for each owner.
bool mayGiveTo(const Player &donor, const Player &owner)
{
    const tutorial::GoldMinePB &mine = donor.city().goldmine();
    return mine.restdonatetime() > 0 &&
           std::ranges::count(mine.dailydonatelist(), owner.id, &tutorial::SingleDataPB::key) == 0;
}

int slaveRequest(Player &player, const tutorial::AllianceRequestHelpPB &)
{
    return askForSlaves(player);
}

// The donor is told how many were taken.
int donate(Player &player, tutorial::GoldMineDonatePB &order)
{
    Player *owner = player.world.find(order.playerid());
    const int err = owner ? giveSlaves(player, *owner, order.slavecount()) : Err_Help_Alliance;
    if (err != Err_None)
        return err;
    // giveSlaves has just appended this entry, so the last one holds what was really taken, which
    // may be less than the order said.
    order.set_slavecount(player.city().goldmine().dailydonatelist().rbegin()->value());
    player.did({Deed::Helped});
    return Err_None;
}
}

void renewGoldMine(Player &player)
{
    // Later calls on the same day end here, so it can be called before any use of the mine without
    // giving back spent donations.
    if (std::as_const(player).state<saved::Pleas>().mineday() == player.world.today())
        return;
    player.state<saved::Pleas>().set_mineday(player.world.today());
    tutorial::GoldMinePB &mine = *player.city().mutable_goldmine();
    mine.clear_dailydonatelist();
    mine.set_restdonatetime(DonationsADay);
    // 1 means that he may still ask today; askForSlaves sets it to 0.
    mine.set_lastgoldrequesttime(1);
    if (isResident(player)) // he has used up what he was given
        mine.clear_accumulativeslave();
    tellMine(player);
}

bool asksForSlaves(const Player &player)
{
    // No step has to end a plea: it lapses when the day changes or the mine is full.
    return player.state<saved::Pleas>().slaveson() == player.world.today() && slavesMissing(player) > 0;
}

int askForSlaves(Player &player)
{
    // Has to come before the checks, or the 0 from yesterday's plea would still turn him away.
    renewGoldMine(player);
    if (!allianceOf(player))
        return Err_NotInAlliance;
    if (slavesMissing(player) <= 0)
        return ERR_GOLDMINE_SLAVE_OVERFLOW;
    if (player.city().goldmine().lastgoldrequesttime() != 1)
        return Err_Aready_Done;
    player.state<saved::Pleas>().set_slaveson(player.world.today());
    player.city().mutable_goldmine()->set_lastgoldrequesttime(0);
    tellMine(player);
    sendHelpLists(player.world, allianceOf(player));
    if (!isResident(player))
        callResidents(player, ResidentsGiveSlaves);
    return Err_None;
}

// The mine takes no more than it lacks.
int giveSlaves(Player &donor, Player &owner, std::int64_t slaves)
{
    renewGoldMine(donor);
    if (donor.id == owner.id || !areAllies(donor, owner))
        return Err_Help_Alliance;
    if (!asksForSlaves(owner))
        return ERR_GOLDMINE_SLAVE_OVERFLOW;
    if (!mayGiveTo(donor, owner))
        return Err_OVER_BUY_COUNT;
    // The level of the donor's own mine limits the gift, and a level without an amount allows
    // none.
    if (slaves <= 0 || mineLevel(donor) == 0 ||
        slaves > BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, mineLevel(donor)).value_or(0))
        return Err_COND_NOT_ENOUGH;
    // If he offers 100 and the mine lacks 30, he pays only 30. The limit above still applies to
    // the 100.
    slaves = std::min(slaves, slavesMissing(owner));
    // The last step that can fail. Both mines are changed only once he has paid.
    if (!donor.pay({{SLAVE_COUNT, double(slaves)}}))
        return Err_Not_Enough;

    tutorial::GoldMinePB &given = *donor.city().mutable_goldmine(),
                         &filled = *owner.city().mutable_goldmine();
    given.set_restdonatetime(given.restdonatetime() - 1);
    // mayGiveTo finds the owner here and refuses a second gift today; donate reads the number from
    // it.
    write(*given.add_dailydonatelist(), {owner.id, slaves});
    filled.set_accumulativeslave(filled.accumulativeslave() + slaves);
    learnByGiving(donor, slaves);
    tellMine(donor);
    tellMine(owner);
    donor.change(LOYAL_POINT, LoyaltyForSlaves);
    sendHelpLists(donor.world, allianceOf(donor));
    return Err_None;
}

void slaveRules(Handlers &on)
{
    on.newRole([](Player &player, Start) { renewGoldMine(player); });
    on.deed(Deed::LoggedIn, renewGoldMine);
    on.deed(Deed::PlayedOn, sendHelpList); // what was asked for yesterday is over
    on.order(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP, slaveRequest);
    on.order(CMD_CITY_MODULE, CTS_DONATE_SLAVE_TO_OTHER, donate);
}
