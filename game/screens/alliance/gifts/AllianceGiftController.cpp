/*
 * Shows the player's gift boxes under the alliance's gift level and its progress. loadView fills
 * the page from what the managers already hold, then subscribes: alliance changes redraw the
 * level, gift list changes refresh the rows. A recharge only requests the alliance's data anew,
 * and the level follows when these change. Two info buttons open tables built from the rules at
 * the moment of the tap.
 */
#include "game/screens/alliance/gifts/AllianceGiftController.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/screens/alliance/gifts/AllianceGiftCell.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MoreInformation.h"
#include <algorithm>

namespace
{
void explainLevels()
{
    InfoSection levels{
        i18n("store_dec"), i18n("details"), {i18n("level"), i18n("need_exp"), i18n("alliance_gift_boxes")}};
    // Levels count from 1, and the highest one is included. A level without an experience value
    // shows 0.
    for (int lv = 1; lv <= AllianceLT::GetMaxGiftLevel(); ++lv)
        levels.tbData.push_back(
            {lv, convertkDecimalStyle(AllianceLT::GetEXP(lv).value_or(0)), AllianceLT::GetGiftCount(lv)});
    make<MoreInformation>(MoreInformation::Contents{{.title = i18n("alliance_store")}, {levels}})->open();
}

void explainPacks()
{
    InfoSection packs{i18n("gift_dec"), i18n("details"), {i18n("recharge_num"), i18n("alliance_pack")}};
    // Packs without extra items are left out, which also makes front() valid below; of several
    // items only the first is named.
    for (const RechargePack &pack : RechargeLT::GetStandardPacks())
        if (!pack.ROther.empty())
            packs.tbData.push_back({rechargeMgr().priceText(pack.productID, pack.ROriginalAmount),
                                    DescriptionLT::GetName(pack.ROther.front().id)});
    make<MoreInformation>(MoreInformation::Contents{{.title = i18n("alliance_gift")}, {packs}})->open();
}
}

void AllianceGiftController::loadView()
{
    setTitle(i18n("alliance_store"));
    load("li_wu.csb");
    caption->setData(i18n("alliance_gift"), explainPacks);
    btn_store_info->onTap(explainLevels);
    btn_recharge->onTap([] { openPage(FirstPayPage); });
    // The list itself switches to this notice when it has no rows.
    list->setWhenEmpty(*nothing, {i18n("no_alliance_gift")});
    list->setDelegateClass([] { return rowsOf<AllianceGiftCell>(allianceExtMgr().GetAllianceGiftList()); });
    // Called once directly, because the listener below only reports later changes.
    showLevel();

    allianceBaseMgr().addModuleEventListener(this, [this](auto &) { showLevel(); });
    gViewEvent().on(this, event_refresh_alliance_giftlist, [this] { list->refreshWithLine(); });
    gViewEvent().on(this, event_refresh_recharge_person, [] { allianceBaseMgr().ReqAllianceInfoByAID(); });
}

// Writes the level, its number of gifts and the progress bar. Without alliance data the labels
// stay as they are.
void AllianceGiftController::showLevel()
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    if (!alliance)
        return;
    // Capped at the highest level in the rules, so the lookups below stay within the table: with
    // 10 levels, a gift level of 12 counts as 10.
    const int level = std::min(alliance->giftlevel, AllianceLT::GetMaxGiftLevel());
    lab_level->setText(ofLevel(i18n("prison_lv", {{"lv", level}}), i18n("alliance_store")));
    lab_gift_count->setText(labelled(i18n("alliance_gift_count"), AllianceLT::GetGiftCount(level)));

    const std::int64_t needed = AllianceLT::GetEXP(level).value_or(0);
    // A level that needs no experience, or has no value for it, has no progress to show. Leaving
    // here also avoids dividing by 0.
    bar_exp->setVisible(needed > 0);
    if (needed <= 0)
        return;
    // 250 of 1000 gives 25 percent.
    bar_exp->setPercent(100.0 * double(alliance->giftExp) / double(needed));
    lab_exp->setText(outOf(alliance->giftExp, needed));
}
