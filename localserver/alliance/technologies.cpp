// Members raise the alliance's technologies with donations, and switch their boosts on.
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/alliance/AllianceRules.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <vector>

namespace
{
using Offer = saved::Donor::Offer;
using Progress = saved::Commons::Technology;

// Seconds. Each donation adds 20 minutes, so twelve made at the same moment add up to 12 * 1200 =
// 14400, which is FullCooldown and blocks the next one. If time passes between them, it takes
// more.
constexpr double CooldownOfDonation = 20 * 60, FullCooldown = 4 * 3600;
// Chances rolled in rest after each donation, for tier 2 and tier 3 in turn. The rolls are
// separate, so both tiers can come up at once.
constexpr double ChanceOfHigh = 0.4, ChanceOfSuper = 0.15;

Progress progressOf(const Player &member, std::int64_t technology)
{
    return valueIn(commonsOf(member).technologies(), technology);
}

// Which of a tier's prices holds; nothing while it isn't offered.
std::optional<int> wayOf(const Player &player, std::int64_t technology, int tier)
{
    // Tier 1 is always offered, at price 0. Tiers 2 and 3 need a stored offer, and any other tier
    // gives nothing, so donateTo refuses it without a range check of its own.
    const Offer offer = valueIn(player.state<saved::Donor>().offers(), technology);
    if (tier == 2 && offer.has_high())
        return offer.high();
    if (tier == 3 && offer.has_super())
        return offer.super();
    return tier == 1 ? std::optional(0) : std::nullopt;
}

tutorial::DonateTimePB cooldownOf(const Player &player)
{
    const auto &donor = player.state<saved::Donor>();
    tutorial::DonateTimePB cooldown;
    // Rounded up, so that 0.3 seconds left still show as 1 and the wait isn't reported as over too
    // early. A past end gives 0.
    cooldown.set_curlefttime(
        std::int64_t(std::ceil(std::max(0.0, donor.cooldownend() - player.world.now()))));
    // The stored flag alone doesn't block: it counts only while time is left. So once the wait is
    // over the player may donate again, even though nothing has reset the flag.
    cooldown.set_ismaxtime(donor.blocked() && cooldown.curlefttime() > 0);
    return cooldown;
}

tutorial::AllianceTechnologyPB recordOf(const Player &member, std::int64_t technology)
{
    using enum allianceSienceState;
    const Progress progress = progressOf(member, technology);
    // There may be no effect at this level, so it is tested before its id is read below.
    const auto effect = AllianceTechLT::GetEffect(technology, progress.lv());
    tutorial::AllianceTechnologyPB record;
    record.set_technologyid(int(technology));
    record.set_lv(progress.lv());
    record.set_curexp(progress.exp());
    record.set_isbuffactive(effect && enjoysFromAlliance(member, int(effect->id)));
    // Base technologies are shown as lasting whether or not a boost runs. The others depend on the
    // player's own alliance boost, so two members can see different states for the same
    // technology.
    record.set_state(int(AllianceTechLT::isBase(technology) ? activity_long
                         : record.isbuffactive()            ? activity
                                                            : inactive));
    // All three tiers are sent, also those not offered. Such a tier carries way 0, which is a
    // valid price as well, so only isactive tells the two apart.
    for (int tier = 1; tier <= 3; ++tier) {
        const std::optional<int> way = wayOf(member, technology, tier);
        auto &offer = *record.add_donatepb();
        offer.set_donatetype(tier);
        offer.set_researchway(way.value_or(0));
        offer.set_isactive(way.has_value());
    }
    return record;
}

// Adds experience to the alliance's shared progress and raises it by one level at most. With 90 of
// 100 and a gain of 30, the level goes up and 20 remain. The level must be below the highest
// beforehand, since the need for the next one is read without a test; donateTo and donateWisely
// both check this first.
void gainExperience(Player &member, std::int64_t technology, std::int64_t gained)
{
    Progress &progress = (*changeCommons(member).mutable_technologies())[technology];
    progress.set_exp(progress.exp() + gained);
    // Read for the level before the rise, as the same amount is then taken off the experience.
    const std::int64_t needed = *AllianceTechLT::getTechUpgradeCond(technology, progress.lv());
    if (progress.exp() < needed)
        return;
    progress.set_exp(progress.exp() - needed);
    progress.set_lv(progress.lv() + 1);
    // The others hear of a new level only, not of each donation. The donor is left out here;
    // donateTo sends him his own notice.
    for (Player *each : membersOf(member.world, allianceOf(member)))
        if (each->id != member.id)
            sendTechnologies(*each);
}

// The wait grows, and luck decides which larger donations are offered next. They stay until he makes them;
// only a price in gold may still change.
void rest(Player &player, std::int64_t technology, int tier)
{
    World &world = player.world;
    auto &donor = player.state<saved::Donor>();
    // A wait that still runs is lengthened, and one that is over starts from now: with 5 minutes
    // left a donation makes 25, with none left 20.
    donor.set_cooldownend(std::max(donor.cooldownend(), world.now()) + CooldownOfDonation);
    donor.set_blocked(donor.cooldownend() - world.now() >= FullCooldown);
    Offer &offer = (*donor.mutable_offers())[technology];
    // The offer just used is cleared before the rolls, so the same tier may come up again at once,
    // or be gone until a later donation.
    if (tier == 2)
        offer.clear_high();
    if (tier == 3)
        offer.clear_super();
    // An empty result differs from 0 as well, so the roll happens both when the tier isn't offered
    // and when it is offered at another price than 0. An offer at price 0 is kept.
    if (wayOf(player, technology, 2) != 0 && world.chance() < ChanceOfHigh)
        offer.set_high(world.dice(2));
    if (wayOf(player, technology, 3) != 0 && world.chance() < ChanceOfSuper)
        offer.set_super(world.dice(2));
}

// The checks run from membership to payment, and payment comes last, because after it nothing may
// fail any more. The changes follow, and the notice is built after them so that it shows the new
// level, offers and wait.
int donateTo(Player &player, const tutorial::AllianceTechnologyPB &order)
{
    const std::int64_t technology = order.technologyid();
    const int tier = order.curdonatetype(), way = order.researchway();
    if (!allianceOf(player))
        return Err_NotInAlliance;
    // The price that the player names must be the one stored for that tier. An offer that has
    // changed in the meantime is refused here rather than charged differently. The first test
    // keeps out technologies that the tables don't know.
    if (!AllianceTechLT::getBuffObjID(technology) || wayOf(player, technology, tier) != way ||
        cooldownOf(player).ismaxtime())
        return Err_COND_NOT_ENOUGH;
    // This also guards gainExperience, which needs a next level to exist.
    if (progressOf(player, technology).lv() >= AllianceTechLT::MaxLevel)
        return Err_MaxLv;
    const auto donation = AllianceTechLT::GetDonation(technology, tier);
    // The error depends on what he was short of: gold has its own code, and everything else shares
    // one.
    if (const IdValue price = donation.price(way); !player.pay({price}))
        return price.id == GOLD ? Err_Gold : Err_Resource;

    rest(player, technology, tier);
    gainExperience(player, technology, donation.AcquireExp);
    // The alliance's fund grows by the same number that the donor gets as his reward.
    player.give({donation.Reward, {ALLIANCE_FUND, donation.Reward.value}});
    player.did({Deed::Donated, technology});
    tutorial::AllianceTechnologyPB notice = recordOf(player, technology);
    *notice.mutable_timeinfo() = cooldownOf(player);
    player.send(CMD_ALLIANCE_MODULE, STC_ALLIANCE_TECHNOLOGY_DONATE_BACK, notice);
    return Err_None;
}

// To what lacks least for its next level.
void donateWisely(Player &member, std::int64_t experience)
{
    const auto [base, add] = AllianceTechLT::GetBaseAndAddTech();
    // Experience lacking for the next level, for each technology not yet at its highest. The map
    // is ordered by number, so among equals the lowest number wins below.
    std::map<std::int64_t, std::int64_t> missing;
    for (const auto &section : {base, add})
        for (const std::int64_t technology : section)
            if (const Progress progress = progressOf(member, technology);
                progress.lv() < AllianceTechLT::MaxLevel)
                missing[technology] =
                    *AllianceTechLT::getTechUpgradeCond(technology, progress.lv()) - progress.exp();
    // The recursion ends here, when the experience is used up or each technology is at its highest
    // level. The remainder may be negative, hence the comparison with zero.
    if (experience <= 0 || missing.empty())
        return;
    const auto [technology, lacks] =
        *std::ranges::min_element(missing, {}, &std::pair<const std::int64_t, std::int64_t>::second);
    // No more than what is lacking goes in, so a level is reached exactly. With 250 to give and
    // 100 lacking, 100 are given and the next call spreads 150, starting with a fresh search. With
    // 60 to give, all of it goes in and the next call gets -40 and stops.
    gainExperience(member, technology, std::min(experience, lacks));
    donateWisely(member, experience - lacks);
}

// The server's own people give a large donation a day, and a little more: together they reach a new level
// every few days.
void residentsDonate(World &world)
{
    constexpr double ExperienceADay = 50;
    constexpr std::int64_t FundForExperience = 10; // as with every donation
    for (const auto &record : alliancesByPower(world)) {
        const std::vector<Player *> residents = residentsWith(*membersOf(world, record.aid()).front());
        if (residents.empty())
            continue;
        // One resident stands for all: the fund and the experience are booked through him, in
        // amounts that grow with their number.
        Player &member = *residents.front();
        auto &commons = changeCommons(member);
        // On the first run there is no earlier time, so the span is zero. That run gives nothing
        // and only starts the clock.
        const double since = commons.has_donateduntil() ? commons.donateduntil() : world.now();
        commons.set_donateduntil(world.now());
        // Goes by the time passed, not by the number of runs, so a late run makes up for the gap.
        // Six residents give 50 * 6 / 24 = 12.5 in an hour, cut to 12, and the fund gets 120.
        const auto experience =
            std::int64_t(ExperienceADay * double(residents.size()) * (world.now() - since) / ONE_DAY_SEC);
        member.change(ALLIANCE_FUND, experience * FundForExperience);
        donateWisely(member, experience);
    }
}

// The price follows the seconds left. With the end cleared, cooldownOf reports no time and
// therefore no block, although the stored flag stays. The order doubles as the answer and carries
// the wait as it is now, paid or not.
int endCooldown(Player &player, tutorial::AllianceTechnologyListPB &order)
{
    const bool paid =
        player.pay({{GOLD, double(AllianceRules::GetRemoveCDPrice(cooldownOf(player).curlefttime()))}});
    if (paid)
        player.state<saved::Donor>().clear_cooldownend();
    *order.mutable_timeinfo() = cooldownOf(player);
    return paid ? Err_None : Err_Shop_Cond;
}

int activate(Player &player, std::int64_t technology, AllianceBuffKind kind)
{
    if (!allianceOf(player))
        return Err_NotInAlliance;
    // The boost's strength comes from the alliance's level at this moment; a later level doesn't
    // change one that already runs.
    const auto effect = AllianceTechLT::GetEffect(technology, progressOf(player, technology).lv(), kind);
    // Base technologies can't be switched on, since baseBonus already gives them to each member.
    if (!effect || AllianceTechLT::isBase(technology))
        return Err_NOT_USE;
    // Paid only after the technology has proved usable, so a refusal costs nothing.
    if (!payAsMember(player, AllianceTechLT::GetTechActivateConsume(technology, kind)))
        return Err_Not_Enough;
    startAllianceBuff(player, *effect,
                      ObjectLT::GetNeedTime(AllianceTechLT::getBuffObjID(technology, kind)).value_or(0));
    return Err_None;
}

int activateBoost(Player &player, tutorial::AllianceTechnologyPB &order)
{
    // Has to run before the order is overwritten, because it reads the technology and the kind
    // from it. The record that replaces them is sent back on failure, too.
    const int err = activate(player, order.technologyid(), AllianceBuffKind(order.activebufftype()));
    order = recordOf(player, order.technologyid());
    return err;
}

double baseBonus(const Player &player, int bonus)
{
    if (!allianceOf(player))
        return 0;
    // Only the base section counts here; the other technologies take effect as boosts once a
    // member activates them. The first match is returned, so two base technologies with the same
    // bonus wouldn't add up.
    for (const std::int64_t technology : AllianceTechLT::GetBaseAndAddTech().base)
        if (const auto effect = AllianceTechLT::GetEffect(technology, progressOf(player, technology).lv());
            effect && effect->id == bonus)
            return effect->value;
    return 0;
}
}

void sendTechnologies(Player &player)
{
    tutorial::AllianceTechnologyListPB list;
    const auto [base, add] = AllianceTechLT::GetBaseAndAddTech();
    // Without an alliance the list goes out empty, but still with the wait, which belongs to the
    // player and outlasts his membership.
    if (allianceOf(player))
        for (const auto &section : {base, add})
            for (const std::int64_t technology : section)
                *list.add_atechnologylist() = recordOf(player, technology);
    *list.mutable_timeinfo() = cooldownOf(player);
    player.send(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_TECHNOLOGY_BACK, list);
}

void allianceTechnologyRules(Handlers &on)
{
    on.bonus(baseBonus);
    on.every(ONE_HOUR_SEC, residentsDonate);
    on.on(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_TECHNOLOGY, sendTechnologies);
    on.order(CMD_TECHNOLOGY, CTS_REQUEST_ALLIANCE_DONATE, donateTo);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_ELIMINATE_DONATE_COOL_TIME, endCooldown);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_ACTIVE_ALLIANCE_TECHNOLOGY, activateBoost);
}
