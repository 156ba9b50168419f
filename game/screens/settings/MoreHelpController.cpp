/*
 * Builds the menu of further pages from one fixed table. GetAllResourceCell walks canshowList,
 * keeps what canShow allows and lays the cells out as a grid; a tap runs the entry's listener.
 * onEnter asks for the e-mail rewards again, and the events heard in loadView rebuild the rows, so
 * entries come and go with the state. The free functions beside it open buildings according to
 * their state and hand the player's data to the help desk.
 */
#include "game/screens/settings/MoreHelpController.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/text/Label.h"
#include "game/core/Launcher.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/GetRechargeHelpShift.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/settings/SharedMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/screens/settings/DiscussCourseController.h"
#include "game/screens/settings/logOut.h"
#include "game/screens/settings/settingsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/SingleTableCon.h"

namespace
{

// loadView loads the pack and onCleanup unloads it under this one name; the two calls must stay
// paired.
constexpr const char *Pictures = "moreModule";

// May be null, which the callers take as having no such building.
const BuildingItem *buildingOf(std::int64_t kind)
{
    return cityMgr().city().GetHighestBuilding(kind);
}

// 0 stands both for no building and for one that hasn't reached its first level.
int levelOf(std::int64_t kind)
{
    const BuildingItem *building = buildingOf(kind);
    return building ? building->Lv : 0;
}

// Three cases: from level 1 the building's page opens, at level 0 a message says that it is
// unfinished, and without a building the window for a missing one appears. The two keys are the
// texts for the last two cases.
void openBuilding(std::int64_t kind, const char *missing, const char *unfinished)
{
    const BuildingItem *building = buildingOf(kind);
    if (building && building->Lv > 0)
        return pageOf(kind)->open(building->id);
    if (building)
        return say(i18n(unfinished));
    noBuildPopWindow(kind, i18n(missing));
}

void openForge()
{
    // The castle is checked before the smithy: at castle level 1 the tip asks for level 2, whether
    // or not a smithy stands.
    constexpr int CastleLevel = 2;
    if (levelOf(Build_Cate::Build_Castle) < CastleLevel)
        return popUnlockTip(
            i18n("build_unlock_cond",
                 {{"name", DescriptionLT::GetName(Build_Cate::Build_Castle)}, {"lv", CastleLevel}}),
            {1, 1});
    openBuilding(Build_Cate::Build_Smithy, "tip_smithy_null", "tip_smithy_building");
}

// An entry's name is its text key and also what canShow goes by, so renaming one of those tested
// there means changing both places. The listeners capture nothing, which lets the table be
// constexpr. The cells are made in the table's order.
constexpr MoreHelpEntry canshowList[] = {
    {"more_help_msgback", "icon_feedback.png", askForHelp},
    {"btn_guide", "icon_more_course.png", [] { pushPage(TutorialPage); }},
    {"more_help_perinfo", "icon_player_info.png", [] { pushPage(PlayerInfoPage); }},
    {"more_help_equipcraft", "icon_blacksmith.png", openForge},
    {"more_help_technology", "icon_academy.png",
     [] { openBuilding(Build_Cate::Build_Institute, "tip_institute_null", "tip_institute_building"); }},
    {"send_to_friend", "icon_invite_code.png", [] { pushPage(FBSharedPage); }},
    {"more_help_rank", "icon_top_ten.png", [] { pushPage(RankingsPage); }},
    {"Exterior_title", "icon_portrait.png", [] { pushPage(ExteriorPage); }},
    {"more_help_blacklist", "icon_block_list.png", [] { pushPage(BlackListPage); }},
    {"wall_achievement", "icon_achievement_more.png", [] { pushPage(WallPage); }},
    {"more_help_setting", "icon_settings.png", [] { pushPage(ExchangeGiftPage); }},
    {"more_help_loginout", "icon_loginout.png", logOut},
    {"discuzz", "icon_bbs.png",
     [] { addWidgetToCurWindow(make<DiscussCourseController>(), Layer::Windows); }},
    {"more_help_googlerank", "icon_crown.png",
     [] { phone().outside.showLeaderboard("Powers_Vrex", playerMgr().GetGoodsCount(POWER)); }},
    {"bunding_mail_title", "icon_accountBinding.png", [] { pushPage(BundingEmailPage); }},
};

// A name without a rule here is shown. The conditions are read at each call, so a rebuilt list
// follows them.
bool canShow(std::string_view name)
{
    const bool ownChannel = Launcher.CHID == LauncherCHID::default_;
    // The main layer can be null, so it is tested before its flag is read.
    if (name == "send_to_friend")
        return gMainLayer() && gMainLayer()->isOpenFacebook && ownChannel;
    if (name == "more_help_googlerank")
        return !phone().isAndroid();
    // Drops out once the reward is claimed, as the page has nothing more to offer.
    if (name == "bunding_mail_title")
        return ownChannel && shareMgr().isGetEmailStatue() &&
               shareMgr().getBundingEmailStatus() != SharedMgr::Claimed;
    return true;
}

}

MoreHelpCell::MoreHelpCell()
{
    UseCSBFile("geng_duo_bang_zu.csb");
    panel_entry->setPressFeedback(false);
}

void MoreHelpCell::setData(const MoreHelpEntry &entry)
{
    lab_name->setText(i18n(entry.name));
    img_icon->setPicture(entry.icon);
    panel_entry->onTap(entry.listener);
}

void MoreHelpController::loadView()
{
    setTitle(i18n("more_help_title"));
    resLoadMgr().loadUITexturePacker(Pictures);
    load("menu_page.csb");
    // Rows are made inside this function, so refreshWithLine gets a list that canShow has judged
    // anew.
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    gViewEvent().on(this, {event_is_open_facebook, event_request_bunding_email_data_success},
                    [this] { list->refreshWithLine(); });
}

// Also on the way back from a page: the address may be bound by now.
void MoreHelpController::onEnter()
{
    shareMgr().requestBundingEmailRewardList();
}

void MoreHelpController::onCleanup()
{
    resLoadMgr().unloadUITexturePacker(Pictures);
}

TableViewController::Rows MoreHelpController::GetAllResourceCell() const
{
    TableViewController::Rows cells;
    for (const MoreHelpEntry &entry : canshowList)
        if (canShow(entry.name))
            cells.push_back(tableRow<MoreHelpCell>(entry));
    return gridRows(std::move(cells),
                    {.numofLines = 3, .cellHeight = 180, .cellWidth = 130, .cellPositionY = -10});
}

// The values go by position and not by name, so their order and number must stay as they are.
// Numbers and flags are turned into text on the way.
void askForHelp()
{
    const PlayerMgr &player = playerMgr();
    // Serves three fields. With 0.5 the flag is "true", being above 0, while the amount in the
    // last field is cut to a whole number and reads "0".
    const double paid = rechargeMgr().GetRechargeExp();
    const auto flag = [](bool on) { return std::string(on ? "true" : "false"); };
    phone().outside.openHelpDesk({
        global().openid,
        std::to_string(player.GetPlayerid()),
        player.GetName(),
        std::to_string(levelOf(Build_Cate::Build_Castle)),
        flag(VipLogic::IsVipActive()),
        std::to_string(player.GetKingdom()),
        flag(paid > 0),
        "", // an e-mail address
        flag(false),
        GetRechargeHelpShift(paid),
        preferences().text("curIpValue", "0.0.0.0"),
        std::to_string(std::int64_t(paid)),
    });
}
