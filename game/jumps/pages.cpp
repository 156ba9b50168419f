/*
 * Finds the page that belongs to a kind of building, a module or a name, and pushes it onto the
 * navigation stack. Ids are looked up in the table of their own sort, names in all three tables
 * one after the other. Both ways end in JumpPage::open, which makes the page, or tells the player
 * that it isn't open yet if the row has no maker.
 */
#include "game/jumps/pages.h"
#include "game/building/BuildingPage.h"
#include "game/city/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/items/BuffShopController.h"
#include "game/items/ShopBagviewController.h"
#include "game/player/PlayerMgr.h"
#include "game/profile/ExteriorController.h"
#include "game/profile/GainViewController.h"
#include "game/profile/PlayerInfoController.h"
#include "game/profile/PlayerReviewController.h"
#include "game/research/AcademyViewController.h"
#include "game/screens/UINavigationController.h"
#include "game/settings/BlackListController.h"
#include "game/settings/BundingEmailController.h"
#include "game/settings/MoreHelpController.h"
#include "game/settings/SettingAndExchangeGiftController.h"
#include "game/sharing/FBSharedController.h"
#include "game/text/I18n.h"
#include "game/tips/UnlockTip.h"
#include <span>

namespace
{

// For a kind whose own page isn't there yet.
Ref<UIViewController> building(ObjectId id)
{
    return make<BuildingPage>(id);
}

// Several kinds share the name "BarrackViewController"; a search by name finds the Build_Barrack
// row, which has the same maker as the others. Rows with nullptr keep the id and name known, so
// that a jump there ends in the notice. To open such a page, its maker has to be put here.
constexpr JumpPage buildingsID[] = {
    {Build_Cate::Build_Castle, "MainBuildViewController", building},
    {Build_Cate::Build_Wall, "CityWallController", building},
    {Build_Cate::Build_Barrack, "BarrackViewController", building},
    {Build_Cate::Build_Hospital, "HospitalViewController", building},
    {Build_Cate::Build_Embassy, "EmbassyController", building},
    {Build_Cate::Build_Prison, "PrisonViewController", building},
    {Build_Cate::Build_Villa, "SilverHomeViewController", building},
    {Build_Cate::Build_Smithy, "ForgeController", building},
    {Build_Cate::Build_Storehouse, "StoreHouseViewController", building},
    {Build_Cate::Build_Institute, "AcademyViewController",
     [](ObjectId building) -> Ref<UIViewController> { return make<AcademyViewController>(building); }},
    {Build_Cate::Build_Watchtower, "LookoutTowerController", building},
    {Build_Cate::Build_HeroCemetery, "CemeteryController", building},
    {Build_Cate::Build_HeroExpAltar, "HeroAltarController", building},
    {Build_Cate::Build_Altar, "BuildingHieronController", building},
    {Build_Cate::Build_WarHalls, "PalaceOfWarController", building},
    {Build_Cate::Build_Market, "MarketController", building},
    {Build_Cate::Build_Hores, "BarrackViewController", building},
    {Build_Cate::Build_ShootingRange, "BarrackViewController", building},
    {Build_Cate::Build_Siege, "BarrackViewController", building},
    {Build_Cate::Build_Farm, "FarmViewController", building},
    {Build_Cate::Build_Loggingfield, "WoodHomeViewController", building},
    {Build_Cate::Build_Quarry, "StoneHomeViewController", building},
    {Build_Cate::Build_Ore, "MineHomeViewController", building},
    {Build_Cate::Build_Gold, "GoldOreController", nullptr},
    {Build_Cate::Build_GoblinShop, "GoblinShopController", nullptr},
    {Build_Cate::RouletteControll, "RouletteController", nullptr},
    {Build_Cate::ChestsViewController, "ChestsViewController", nullptr},
    {Build_Cate::DebrisManageControllers, "DebrisManageControllers", nullptr},
    {Build_Cate::FindMonsterController, "FindMonsterController", nullptr},
    {Build_Cate::ChatController, "ChatController", nullptr},
    {Build_Cate::VIPController, "VIPController", nullptr},
    {Build_Cate::HeroViewController, "HeroViewController", nullptr},
};

// These ids are searched apart from those of the buildings, so a number may occur in both tables.
// Within this one it must be unique, AllianceCreatePage included, as the first match wins.
// "HeroViewController" and "ChatController" also stand in buildingsID, which is searched first by
// name: a maker added only here would serve modulePage but not openPage or pushPage.
constexpr JumpPage modules[] = {
    {std::int64_t(module_hero), "HeroViewController", nullptr},
    {std::int64_t(module_task), "TaskViewController", nullptr},
    {std::int64_t(module_talk), "ChatController", nullptr},
    {std::int64_t(module_alliance), "AllianceViewController", nullptr},
    {AllianceCreatePage, "AllianceCreateController", nullptr},
};

// For pages that need no argument; the id they are opened with is ignored.
template <class Page>
Ref<UIViewController> simple(ObjectId)
{
    return make<Page>();
}
// An id of 0, which is what the default argument holds, stands for the player's own page. Any
// other is taken as the player to show.
template <class Page>
Ref<UIViewController> ofPlayer(ObjectId player)
{
    return make<Page>(player.ObjectID ? player.ObjectID : playerMgr().GetPlayerid());
}

// Those that nothing but their name leads to.
constexpr JumpPage others[] = {
    {0, "BuffShopController", simple<BuffShopController>},
    {0, "ShopBagviewController", simple<ShopBagviewController>},
    {0, "MoreHelpController", simple<MoreHelpController>},
    {0, "SettingAndExchangeGiftController", simple<SettingAndExchangeGiftController>},
    {0, "BlackListController", simple<BlackListController>},
    {0, "FBSharedController", simple<FBSharedController>},
    {0, "BundingEmailController", simple<BundingEmailController>},
    {0, "PlayerInfoController", ofPlayer<PlayerInfoController>},
    {0, "ExteriorController", simple<ExteriorController>},
    {0, "GainViewController", simple<GainViewController>},
    {0, "PlayerReviewController", ofPlayer<PlayerReviewController>},
};

// Gives a pointer into one of the tables, which last as long as the program, so callers may keep
// it. The rows of others all have the id 0 and are not searched this way.
const JumpPage *find(std::span<const JumpPage> pages, std::int64_t id)
{
    const auto found = std::ranges::find(pages, id, &JumpPage::id);
    return found == pages.end() ? nullptr : &*found;
}

// Names are compared by their text. The first row found decides, even if it has no maker and a
// later table has the same name.
void open(std::string_view name, ObjectId argument, bool isRoot)
{
    for (const auto pages : {std::span<const JumpPage>(buildingsID), std::span<const JumpPage>(modules),
                             std::span<const JumpPage>(others)})
        if (const auto page = std::ranges::find(pages, name, &JumpPage::name); page != pages.end())
            return page->open(argument, isRoot);
    // Reached only when no table knows the name; the player reads the same notice as for a page
    // without a maker.
    sayNotOpenYet();
}

}

const JumpPage *buildingPage(std::int64_t id)
{
    return find(buildingsID, id);
}

const JumpPage *modulePage(std::int64_t moduleID)
{
    return find(modules, moduleID);
}

void JumpPage::open(ObjectId building, bool isRoot) const
{
    // Inside this method make is the maker of the row, which hides the function template make used
    // above. It must be checked before the call below, as many rows have none.
    if (!make)
        return sayNotOpenYet();
    // Without a navigation stack nothing happens, and the page isn't even made. The name goes
    // along with the page.
    if (UINavigationController *stack = gNavigationController())
        stack->pushViewController(make(building), name, isRoot);
}

void openPage(std::string_view name, ObjectId argument)
{
    // If the page is open already, the argument is not looked at: the page keeps what it shows.
    // Without a navigation controller the call still goes on, so that an unknown name or a page
    // without a maker brings up the notice.
    if (!gNavigationController() || !gNavigationController()->getLayerIsOpend(name))
        open(name, argument, true);
}

void pushPage(std::string_view name, ObjectId argument)
{
    // Doesn't ask whether such a page is open, so the info of one player can lie over that of
    // another.
    open(name, argument, false);
}

void sayNotOpenYet()
{
    popUnlockTip(i18n("page_not_open_yet"));
}
