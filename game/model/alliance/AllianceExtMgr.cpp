/*
 * Joins the alliance's activities into one manager: it offers their technology bonuses to the
 * boosts and clears their data. An ending membership clears four of the activities and tells the
 * views, while Refresh clears all eight silently.
 */
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"

AllianceExtMgr::AllianceExtMgr()
{
    // Only the first technology that gives the bonus counts. Those that are switched on come as boosts.
    buffMgr().addShare(&BonusParts::allianceTechnology, [this](int bonus, auto &) {
        // The search ends at the first match and adds nothing up: with 5 before 3 for the same
        // bonus, the result is 5.
        for (const auto &technology : getAllianceTechList())
            if (const auto effect = AllianceTechLT::GetEffect(technology.technologyID, technology.lv);
                effect && effect->id == bonus && AllianceTechLT::isBase(technology.technologyID))
                return effect->value;
        // Must stay a double, as both returns of the lambda need the same type.
        return 0.0;
    });
    for (const auto *end :
         {&event_beremove_alliance, &event_bedismiss_alliance, &event_alliance_quit_success})
        endings.push_back(gViewEvent().on(*end, [this] { forgetAlliance(); }));
}

void AllianceExtMgr::forgetAlliance()
{
    if (getAllianceTechList().empty() && getAllianceHelpNum() == 0)
        return;
    AllianceHelp::forget();
    AllianceWars::forget();
    AllianceGifts::forget();
    AllianceTechnologies::forget();
    // Told only after all four are cleared, so that no listener reads a half-cleared state.
    for (const auto *news : {&event_refresh_alliance_helplist, &event_declaredata_back,
                             &event_refresh_alliance_giftlist, &event_alliance_science_donate_refresh})
        gViewEvent().dispatch(*news);
}

void AllianceExtMgr::Refresh()
{
    AllianceHelp::forget();
    AllianceSupply::forget();
    AllianceWars::forget();
    AllianceShop::forget();
    AllianceGifts::forget();
    AllianceWelfare::forget();
    AllianceTechnologies::forget();
    RedPackets::forget();
}
