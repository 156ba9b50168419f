/*
 * Shows another player's city with one of two sets of buttons, for an ally or for a stranger. The
 * constructor fills in what both share, then bindAlly() or bindStranger() hooks up the buttons of
 * the panel that is visible. Actions that may be refused close the window themselves once their
 * checks are passed, so that a refusal leaves it open. City data can be absent, so it is fetched
 * and checked again at the tap.
 */
#include "game/screens/marches/tiles/OtherCityInfoLayer.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/alliance/embassy/SupportController.h"
#include "game/screens/city/trade/MarketHelpController.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/screens/throne/thronePages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/placing.h"
#include "game/ui/screenJumps.h"

namespace
{
bool isKing()
{
    return throneWarMgr().getThroneKingID() == playerMgr().GetPlayerid();
}
}

// The place isn't moved into the base: the second argument reads it too, and C++ doesn't fix which
// argument is evaluated first.
OtherCityInfoLayer::OtherCityInfoLayer(BlockPtr place, bool isGo)
    : TilePopup(place, cityFrame(440, !place->belongsToAlly() && hasFallen(*place)))
{
    loadTile("sjdt_tan_chu_kuang3.csb");
    const OtherCity *city = tile->GetCityData();
    const std::string name = city ? city->cityName : tileName(*tile);
    showPicture(cityPicture(city));
    showOwner(otherMgr().GetPlayerData(tile->playerID));
    lab_city_name->setText(i18n("city_name", {{"name", name}}));
    addTools(BookmarkRecord{tile->anchor(), name, tile->playerID}, isGo);

    const bool ally = tile->belongsToAlly();
    panel_ally->setVisible(ally);
    panel_other->setVisible(!ally);
    panel_fallen->setVisible(!ally && hasFallen(*tile));
    ally ? bindAlly() : bindStranger();
    // These need the city's data, so without it they are switched off, whichever panel they are
    // on.
    for (Button *button : {&*btn_help, &*btn_save, &*btn_attack})
        button->setEnabled(city != nullptr);
}

// --- An ally

void OtherCityInfoLayer::bindAlly()
{
    closeOn(*btn_data1, [this] { showProfile(); });
    closeOn(*btn_help, [this] { help(); });
    btn_save->onTap([this] { reinforce(); });
    // Label and action both ask isKing(), here and again in titleOrMail(), so the two have to
    // change together.
    btn_award->setText(isKing() ? i18n("btn_award") : i18n("player_info_btn_mail"));
    closeOn(*btn_award, [this] { titleOrMail(); });
}

void OtherCityInfoLayer::help() const
{
    if (cityMgr().city().IsBuildingExist(Build_Cate::Build_Market))
        return MarketHelpController::Show(tile->playerID, tile->point);
    noBuildPopWindow(Build_Cate::Build_Market);
}

void OtherCityInfoLayer::reinforce()
{
    if (!isUnlocked(Build_Cate::Build_Embassy))
        return;
    // Two different refusals: a city that is unknown or below Limit_Help_lv gets a tip over the
    // open window, while an embassy without capacity gets a notice after the window has closed.
    const OtherCity *city = tile->GetCityData();
    if (!city || city->cityLv < Limit_Help_lv)
        return popUnlockTip(
            i18n("tip_building_locked_1", {{"name", DescriptionLT::GetName(Build_Cate::Build_Embassy)}}),
            {Build_Cate::Build_Embassy, tile->cityID.PrivateID});
    closeWindow();
    if (city->embassyCapacity > 0)
        SupportController::Show(*city);
    else
        say(i18n("notice"), i18n("tip_embassy_capacity_not_enough"));
}

void OtherCityInfoLayer::titleOrMail() const
{
    // The king picks a title for the player, anybody else writes him a mail. A stranger's city
    // leads here only for the king, as its button is hidden from others.
    pushPage(isKing() ? TitleListPage : MailSendPage, PlayerNo(tile->playerID));
}

// --- A stranger

void OtherCityInfoLayer::bindStranger()
{
    closeOn(*btn_data, [this] { showProfile(); });
    closeOn(*btn_detect, [this] { scout(cityPicture(tile->GetCityData())); });
    btn_assembly->setEnabled(allianceBaseMgr().GetAllianceID() != 0);
    btn_assembly->onTap([this] { rally(); });
    btn_attack->onTap([this] { attack(); });
    closeOn(*btn_reward, [this] { titleOrMail(); });
    btn_levy->onTap([this] { levy(); });
    // Each button's own parent is closed up, after the button has been shown or hidden.
    for (Button *royal : {&*btn_reward, &*btn_levy}) {
        royal->setVisible(isKing());
        closeGaps(*royal->parent());
    }
}

void OtherCityInfoLayer::rally()
{
    if (!isUnlocked(Build_Cate::Build_WarHalls))
        return;
    closeWindow();
    rallyAgainst(tile);
}

void OtherCityInfoLayer::attack()
{
    if (!mayAttackPlayers())
        return;
    // The level is checked after mayAttackPlayers(), so only one of the refusals comes up. An
    // unknown city is refused like one below Limit_City_lv.
    if (const OtherCity *city = tile->GetCityData(); !city || city->cityLv < Limit_City_lv)
        return say(i18n("notice"), i18n("other_cityLv_Less"));
    closeWindow();
    marchTo(tile);
}

void OtherCityInfoLayer::levy() const
{
    // The rate is a fraction: 0.125 is shown as 12.5. The answer may come later, so the owner's ID
    // is captured by value and the window isn't needed for it.
    ask(i18n("notice"),
        i18n("tip_Throne_levy", {{"num", roundTo(WorldMapLT::getThronefiginfo().TaxRate * 100, 2)}}),
        [owner = tile->playerID] {
            WaitingView::startWaiting();
            throneWarMgr().ReqThroneWarTax(owner);
        });
}
