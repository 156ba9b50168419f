/*
 * Builds the ring of shortcut buttons for one building. The constructor asks functionList which
 * shortcuts the kind has, makes a button for each, lets refresh place and animate them, and then
 * registers with the guide. A tap runs the shortcut's action and afterwards the host's close
 * callback, at once for most buttons and after a short wait for btn_enter.
 */
#include "game/screens/spare/BuildingsButtonLayer.h"
#include "engine/tree/Action.h"
#include "engine/widget/Button.h"
#include "game/core/constants/Build_Cate.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/screens/city/pages/LookoutTowerController.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

namespace
{
using Kind = Build_Cate;
constexpr double Step = 96, RingHeight = 130, Arc = 20;

const char *enterIcon(std::int64_t kind)
{
    switch (kind) {
    case Kind::Build_Barrack:
    case Kind::Build_Hores:
    case Kind::Build_ShootingRange:
    case Kind::Build_Siege:
        return "icon_plan_expedition.png";
    case Kind::Build_Wall:
        return "icon_plan_defense.png";
    case Kind::Build_Hospital:
        return "status_heal.png";
    case Kind::Build_HeroExpAltar:
        return "Icon_hero_evenmore.png";
    case Kind::Build_Market:
        return "Icon_homepage_help.png";
    case Kind::Build_Watchtower:
        return "icon_course_of_study.png";
    default:
        return "btn_building_check.png";
    }
}
}

BuildingsButtonLayer::BuildingsButtonLayer(ObjectId building, std::function<void()> close)
    : building(building), close(std::move(close))
{
    const std::vector<Shortcut> shortcuts = functionList();
    // Without shortcuts the layer stays bare: no picture, no size and no guide step.
    if (shortcuts.empty())
        return;
    setPicture("bg_building_button.png");
    setSize(Step * double(shortcuts.size()) + 2 * Arc, RingHeight);
    for (const Shortcut &shortcut : shortcuts) {
        auto button = make<Button>(shortcut.icon, shortcut.action);
        button->setName(shortcut.name);
        button->setSize(Step - 16, Step - 16);
        addChild(std::move(button));
    }
    // Both calls work on children(), so they come after the buttons were added.
    refresh();
    offerToGuides();
}

std::vector<BuildingsButtonLayer::Shortcut> BuildingsButtonLayer::functionList()
{
    const std::int64_t kind = building.ObjectID;
    // The second test relies on the order of Build_Cate: RouletteControll and the kinds numbered
    // after it get no ring, even if they have a page.
    if (!pageOf(kind) || kind >= Kind::RouletteControll)
        return {};
    // Puts close behind an action. It takes its own copy of the callback, so the result doesn't
    // read it from this layer.
    const auto closing = [this](std::function<void()> action) {
        return [action, close = close] {
            action();
            close();
        };
    };
    const Shortcut info{"btn_info", "btn_building_plaint.png",
                        closing([this] { showBuildingInfo(building); })};
    const Shortcut upgrade{"btn_upgrade", "btn_building_jiantou.png",
                           closing([this] { openUpgradePage(building); })};
    // Not wrapped in closing, because btnEnterCallback calls close itself once the page is open.
    const Shortcut enter{"btn_enter", enterIcon(kind), [this] { btnEnterCallback(); }};
    const auto toPage = [&](Page<> page, const char *icon) {
        return Shortcut{page.name, icon, closing([page] { pushPage(page); })};
    };
    const auto enemies = [this] {
        openOver<LookoutTowerController>(building, LookoutTowerController::Enemies);
    };

    switch (kind) {
    case Kind::Build_HeroCemetery:
    case Kind::Build_Gold:
        return {info, enter};
    case Kind::Build_Smithy:
        return {info, upgrade, enter, toPage(CraftPage, "icon_plan_blacksmith.png")};
    case Kind::Build_Watchtower:
        return {info, upgrade, enter, {"btn_enemy", "Icon_prison_extortion.png", closing(enemies)}};
    case Kind::Build_GoblinShop:
        return {enter, toPage(GrowthPage, "Icon_activity_chongzhi.png"),
                toPage(BonusPage, "Icon_Market_bonus.png")};
    default:
        return {info, upgrade, enter};
    }
}

// Can be called again at any time: it stops running actions and starts each button anew, invisible
// and 20 above its place. Each one starts 0.05 seconds after the one before it and takes 0.15 to
// drop in.
void BuildingsButtonLayer::refresh()
{
    const std::size_t count = children().size();
    for (std::size_t index = 0; index < count; ++index) {
        Node &button = *children()[index];
        // The arc comes from lifting the two ends, which needs at least one button between them.
        const bool isRaised = count > 2 && (index == 0 || index == count - 1);
        // With four buttons the first sits at x = 20 + 96 * 0.5 = 68 and y = 55 + 20 = 75, the
        // second at 164 and 55.
        const Vec2 place{Arc + Step * (double(index) + 0.5), (RingHeight - Arc) / 2 + (isRaised ? Arc : 0)};
        button.stopActions();
        button.setOpacity(0);
        button.setPosition(place + Vec2{0, Arc});
        button.run(sequence(wait(0.05 * double(index)), together(fadeIn(0.15), moveTo(0.15, place))));
    }
}

// The page opens 0.1 seconds after the tap, and the ring closes only after that.
void BuildingsButtonLayer::btnEnterCallback()
{
    after(0.1, [this] {
        pageOf(building.ObjectID)->open(building, true);
        close();
    });
}

void BuildingsButtonLayer::offerToGuides()
{
    // The guide is given the third button, so kinds with only info and enter, such as Build_Gold,
    // neither set a target nor finish a step.
    if (children().size() < 3)
        return;
    // The way to what the guide asks for next.
    newGuideMgr().SetGuideWidget(GuidePlace::TrainAtOnce, *children()[2], [this] { btnEnterCallback(); });
    for (const GuidePlace place : {GuidePlace::HeroesAltar, GuidePlace::Barracks})
        newGuideMgr().stepDone(place);
}
