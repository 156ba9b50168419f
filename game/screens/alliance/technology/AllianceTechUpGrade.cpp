/*
 * Shows a technology's progress and takes donations to it in three tiers. The constructor fills
 * the fixed parts with setUpTier, and refreshView redraws progress, costs and cooldown on each
 * event and on a timer. A tap goes to donate, which sends the donation only after the level, the
 * cooldown and the balance have passed. All of this reads the window's own copy of the technology,
 * which the donation event renews.
 */
#include "game/screens/alliance/technology/AllianceTechUpGrade.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/technology/technologyLook.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/numberColors.h"

namespace
{
constexpr int Common = 1, Tiers = 3;
}

AllianceTechUpGrade::AllianceTechUpGrade(const AllianceTechnology &shown)
    : WindowBase({.title = i18n("allianceTech"), .wType = WindowType::Custom, .Cheight = 562}),
      technology(shown)
{
    load("lian_meng_keji_shengji.csb");
    img_icon->setPicture(DescriptionLT::GetIcon(technology.technologyID));
    lab_name->setText(DescriptionLT::GetName(technology.technologyID));
    for (int tier = Common; tier <= Tiers; ++tier)
        setUpTier(tier);
    refreshView();

    gViewEvent().on(this, event_alliance_science_donate_refresh, [this] {
        // A donation can change the level, the experience and the tiers on offer, so the copy is
        // replaced before the redraw. If the manager has no such technology, the old copy stays in
        // use.
        if (const AllianceTechnology *fresh = allianceExtMgr().getAllianceTech(technology.technologyID))
            technology = *fresh;
        refreshView();
    });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshView(); });
    // The cooldown shows the time left, which changes without an event, so it is redrawn
    // regularly.
    every(1, [this] { refreshView(); });
}

Node &AllianceTechUpGrade::row(int tier)
{
    return part("tier_" + std::to_string(tier));
}

Button &AllianceTechUpGrade::button(int tier)
{
    return part<Button>("btn_donate_" + std::to_string(tier));
}

IdValue AllianceTechUpGrade::priceOf(int tier) const
{
    // The first tier is always priced by way 0. The others take the way from their own entry, tier
    // 2 from donatePB[1]. showCost asks for the price of all three tiers, so entries up to index 2
    // are needed even when a tier isn't offered.
    const int researchWay = tier == Common ? 0 : technology.donatePB[tier - 1].researchWay;
    return AllianceTechLT::GetDonation(technology.technologyID, tier).price(researchWay);
}

bool AllianceTechUpGrade::atTop() const
{
    return technology.lv >= AllianceTechLT::MaxLevel;
}

void AllianceTechUpGrade::setUpTier(int tier)
{
    const auto donation = AllianceTechLT::GetDonation(technology.technologyID, tier);
    row(tier).part<Label>("lab_tier").setText(tierName(tier));
    row(tier).part<Sprite>("img_reward").setPicture(DescriptionLT::GetIcon(donation.Reward.id));
    row(tier).part<Label>("lab_reward").setText(convertThousandToK(donation.Reward.value));
    row(tier).part<Label>("lab_gain").setText(convertThousandToK(double(donation.AcquireExp)));
    button(tier).onTap([this, tier] { donate(tier); });
}

void AllianceTechUpGrade::refreshView()
{
    showProgress();
    for (int tier = Common; tier <= Tiers; ++tier)
        showCost(tier);
    showCooldown();
}

void AllianceTechUpGrade::showProgress()
{
    const std::int64_t needed = expNeeded(technology);
    lab_level->setText(levelText(technology));
    // With 250 of 1000 the bar stands at 25 percent. At the top level it is simply full, whatever
    // experience is left over.
    bar_exp->setPercent(atTop() ? 100 : 100.0 * double(technology.curExp) / double(needed));
    lab_exp->setText(atTop() ? i18n("tech_max_level") : outOf(technology.curExp, needed));

    // At the top level, or where the table has no effect for the next one, lab_next stays empty.
    const auto next = AllianceTechLT::GetEffect(technology.technologyID, technology.lv + 1);
    lab_next_title->setText(atTop() ? i18n("alliance_tech_tip_3") : i18n("tech_next_lv"));
    lab_effect->setText(effectText(technology));
    img_arrow->setVisible(!atTop());
    lab_next->setText(atTop() || !next ? "" : convertPercent(next->value));
}

void AllianceTechUpGrade::showCost(int tier)
{
    // The first tier counts as offered even at the top level, while the others must be active and
    // the technology below the top.
    const bool offered = tier == Common || (technology.donatePB[tier - 1].isActive && !atTop());
    const IdValue price = priceOf(tier);
    const bool isShort = offered && double(AllianceExtLogic::GetBalance(price.id)) < price.value;
    auto &lab_cost = row(tier).part<Label>("lab_cost");
    lab_cost.setIcon(offered ? DescriptionLT::GetIcon(price.id) : "");
    lab_cost.setText(offered ? convertkDecimalStyle(std::int64_t(price.value)) : "???");
    lab_cost.setColor(isShort ? missingColor() : plainColor());
    button(tier).setPrice(offered && price.id == GOLD, "btn_quiet.png");
    // The first button stays enabled during the cooldown and at the top level, because its tap
    // leads to the explanation in donate or to the offer to clear the cooldown. The other two are
    // disabled in both cases.
    button(tier).setEnabled(tier == Common || (offered && !allianceExtMgr().getAllianceDonateIsMaxTime()));
}

void AllianceTechUpGrade::showCooldown()
{
    lab_cooldown->setText(getTimeStringBySeconds(allianceExtMgr().getAllianceTechTimer()));
    lab_cooldown->setColor(allianceExtMgr().getAllianceDonateIsMaxTime() ? missingColor() : plainColor());
}

void AllianceTechUpGrade::donate(int tier)
{
    // The order decides what the player hears: at the top level nobody is asked to pay for
    // clearing a cooldown, and the balance matters only once a donation is possible.
    if (atTop())
        return popUnlockTip(i18n("alliance_tech_tip_2"));
    if (allianceExtMgr().getAllianceDonateIsMaxTime())
        return offerToClearCooldown();
    if (const IdValue price = priceOf(tier); !checkEnough(price.id, price.value))
        return;
    const AllianceTechnology::Tier &offer = technology.donatePB[tier - 1];
    // Waiting begins after the last early return, so a refused tap never leaves the button
    // waiting.
    WaitingView::startWaiting(&button(tier));
    researchInstituteMgr().DonateAllianceTech(offer.donateType, technology.technologyID, offer.researchWay);
}

void AllianceTechUpGrade::offerToClearCooldown()
{
    // The price follows from the time left at the tap and goes into the question. The callback
    // captures nothing from the window, so it doesn't depend on the window still being there.
    const std::int64_t gold = AllianceExtLogic::GetRemoveCDPrice(allianceExtMgr().getAllianceTechTimer());
    askToPay(i18n("alliance_tech_tip_1", {{"num", gold}}), [] {
        WaitingView::startWaiting();
        allianceExtMgr().RemoveAllianceTechCD();
    });
}
