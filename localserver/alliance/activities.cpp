// What the members of an alliance do together. Other features give loyalty and add to the fund as they give
// any goods: player.change(LOYAL_POINT, 100).
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "proto/AllianceWelfarePB.pb.h"
#include <algorithm>

namespace
{
void changeLoyalty(Player &player, std::int64_t, std::int64_t difference, int)
{
    auto &membership = player.state<saved::Membership>();
    membership.set_loyalty(membership.loyalty() + difference);
    tutorial::LoyaltyDataPB notice;
    notice.mutable_loyaltydata()->set_key(LOYAL_POINT);
    notice.mutable_loyaltydata()->set_value(membership.loyalty());
    player.send(CMD_ALLIANCE_MEMBER_MODULE,
                difference > 0 ? STC_ADD_ALLIANCE_LOYALTY_BACK : STC_USE_ALLIANCE_LOYALTY_BACK, notice);
    if (difference > 0 && allianceOf(player))
        countLoyaltyOfToday(player, difference);
}

void changeFund(Player &player, std::int64_t, std::int64_t difference, int)
{
    const std::int64_t aid = allianceOf(player);
    if (!aid)
        return;
    auto &record = *changeAlliance(player.world, aid).mutable_record();
    record.set_alliancefund(record.alliancefund() + difference);
    notifyMembers(player.world, aid, Notify_Fund, player.id);
}

std::int64_t sharedBalance(const Player &player, std::int64_t currency)
{
    if (currency == LOYAL_POINT)
        return player.state<saved::Membership>().loyalty();
    const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player));
    return alliance ? alliance->record().alliancefund() : 0;
}

// A phone asks for these when its player comes or goes by his own tap, but not when he is let in or put out.
// Its badges and bonuses would go on telling of his former state.
void sendWhatGoesOn(Player &player)
{
    if (player.toPhone)
        for (const auto send : {sendHelpList, sendResourceRequests, sendTechnologies, sendWars})
            send(player);
}

// His requests don't follow a player into another alliance.
void membershipChanged(Player &player, const MembershipChange &change)
{
    if (change.hasLeft()) {
        auto &pleas = player.state<saved::Pleas>();
        pleas.clear_waits();
        pleas.clear_heroes();
        pleas.clear_resourcesuntil();
    } else if (change.what != opType_Join) {
        return;
    }
    sendWhatGoesOn(player);
    for (Player *member : membersOf(player.world, change.aid))
        if (member != &player && member->toPhone)
            for (const auto send : {sendHelpList, sendResourceRequests, sendWars})
                send(*member);
}
}

const saved::Commons::OfAlliance &commonsOf(const Player &member)
{
    const auto &all = std::as_const(member.world).state<saved::Commons>().byalliance();
    const auto *found = findIn(all, allianceOf(member));
    return found ? *found : saved::Commons::OfAlliance::default_instance();
}

saved::Commons::OfAlliance &changeCommons(Player &member)
{
    return (*member.world.state<saved::Commons>().mutable_byalliance())[allianceOf(member)];
}

bool payAsMember(Player &player, const PairList &price)
{
    PairList goods, shared;
    for (const IdValue &part : price)
        (part.id == LOYAL_POINT || part.id == ALLIANCE_FUND ? shared : goods).push_back(part);
    const auto isShort = [&](const IdValue &part) {
        return double(sharedBalance(player, part.id)) < part.value;
    };
    if (std::ranges::any_of(shared, isShort) || !player.pay(goods))
        return false;
    for (const IdValue &part : shared)
        player.change(part.id, -std::int64_t(part.value));
    return true;
}

void activitiesRules(Handlers &on)
{
    on.goods(LOYAL_POINT, changeLoyalty);
    on.goods(ALLIANCE_FUND, changeFund);
    on.membership(membershipChanged);
}
