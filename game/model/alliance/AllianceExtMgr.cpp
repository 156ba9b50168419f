#include "game/model/alliance/AllianceExtMgr.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"

AllianceExtMgr::AllianceExtMgr()
{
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
