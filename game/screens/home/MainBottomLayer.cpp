/*
 * Switches the main screen between city and map behind clouds, and wires the buttons that open
 * pages. A change runs from btnHomeCallback to changeView once the clouds have had time to gather,
 * then to showCity, or to loadMap and, when the textures are there, showMap. Two flags guard this
 * path: cloudsGather until changeView starts, loadResourceFinish from then until the new view
 * stands. Calls made meanwhile can still alter target, which is read when the map opens.
 */
#include "game/screens/home/MainBottomLayer.h"
#include "engine/tree/Action.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/boosts/boostsPages.h"
#include "game/screens/chat/ChatStrip.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/home/AdviserRhythm.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/bottomBadges.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/reports/LoseReportLayer.h"
#include "game/screens/settings/settingsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/effects/CloudLayer.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

using enum MainCityViewType;

MainBottomLayer::MainBottomLayer(MainLayer &layer) : mainLayer(layer)
{
    UseCSBFile("main_bottom.csb");
    addPages();
    countNews(*this);
    auto chat = make<ChatStrip>();
    Node &place = part("Panel_chat");
    chat->setPosition((place.width() - chat->width()) / 2, 0);
    place.addChild(std::move(chat));
    adviser = make<AdviserRhythm>();
    addChild(adviser);

    gViewEvent().on(this, event_tiaozhuang_world_change,
                    [this](const MapPlace &place) { tiaozhuangEnable(place); });
    // What a lost battle advises
    const auto advise = [this](const ViewEvent<> &event, void (*open)()) {
        gViewEvent().on(this, event, [this, open] { EnterMainHome(open); });
    };
    advise(event_Jump_To_Equip, [] { openBuildingLayerByObjID(Build_Cate::Build_Smithy); });
    advise(event_Jump_To_Hero, [] { openPage(HeroesPage); });
    advise(event_Jump_To_Arm, [] { openPage(DebrisManagePage); });

    global().inMainCity = true; // also after the line was lost on the map
    playBackgroudMusic();
}

void MainBottomLayer::addPages()
{
    const auto home = [this] { btnHomeCallback(); };
    btn_home->onTap(home);
    // One button serves both tutorial places, since it leads to the map from the city and back
    // again.
    for (const GuidePlace place : {GuidePlace::MapButton, GuidePlace::CityButton})
        newGuideMgr().SetGuideWidget(place, *btn_home, home);

    const auto openBag = [] { openPage(ShopBagPage); };
    btn_items->onTap(openBag);
    newGuideMgr().SetGuideWidget(GuidePlace::BagButton, *btn_items, openBag);

    part<Widget>("btn_alliance").onTap(jumpToAlliance);
    for (const auto &[button, page] : {std::pair{"btn_quest", TasksPage},
                                       {"btn_mail", MailMenuPage},
                                       {"btn_chest", ChestsPage},
                                       {"btn_buff", BuffShopPage},
                                       {"btn_more", MoreHelpPage}})
        part<Widget>(button).onTap([page] { openPage(page); });
}

void MainBottomLayer::btnHomeCallback(std::optional<Vec2> tile)
{
    // Stored before the guard, so the latest call decides the tile even while the clouds gather. A
    // call without a tile clears an earlier one.
    target = tile;
    // The exchange returns the old value: the first call goes on, and later ones stop here until
    // the delayed step resets the flag.
    if (std::exchange(cloudsGather, true))
        return;
    CloudLayer::show();
    after(CloudLayer::moveTime, [this] {
        cloudsGather = false;
        changeView();
    });
}

void MainBottomLayer::gotoMap(std::optional<Vec2> tile)
{
    if (isMap()) // it still loads
        target = tile;
    else
        btnHomeCallback(tile);
}

void MainBottomLayer::EnterMainHome(std::function<void()> then)
{
    if (!isMap())
        return then ? then() : void();
    // Must be set before the change begins; showCity picks it up at the end.
    openView = std::move(then);
    btnHomeCallback();
}

void MainBottomLayer::changeView()
{
    // Claims the change in one step. If the flag was already false, a map is still loading: this
    // change is dropped, and openView with it, so that it can't open at some later return.
    if (!std::exchange(loadResourceFinish, false)) {
        openView = nullptr;
        return; // the clouds leave with the change that is under way
    }
    // viewType still names the view that is being left, so isMap() here means that the city comes
    // next. These lines must run before showCity or loadMap, which flip it.
    global().inMainCity = isMap();
    playerMgr().setMainCityViewType(isMap() ? 0 : 1);
    if (!isMap() && !newGuideMgr().getGuideIsFinish(op_World))
        newGuideMgr().ReqCreateNewResource();
    if (isMap())
        showCity();
    else
        loadMap();
    playBackgroudMusic();
}

void MainBottomLayer::showCity()
{
    setViewType(kViewCity);
    popToMain();
    mainLayer.enterMainCity();
    adviser->startTodoScheduler();
    loadResourceFinish = true;
    CloudLayer::hide();
    if (newGuideMgr().isWaitingFor(GuidePlace::CityButton))
        newGuideMgr().doNextStep();
    // Emptied before the call, so the function runs once and may itself ask for another change,
    // which loadResourceFinish already allows.
    if (const auto open = std::exchange(openView, nullptr))
        open();
}

void MainBottomLayer::loadMap()
{
    loadResourceFinish = false;
    // Set before the textures arrive: from here on gotoMap takes the map as chosen and merely
    // changes the target.
    setViewType(kViewMap);
    resLoadMgr().ReloadBeginTexture({"mapModuleRes"},
                                    heldBy(this, std::function<void()>([this] { showMap(); })));
}

void MainBottomLayer::showMap()
{
    popToMain();
    // The target is read now, not when loading began, so a jump made in between still counts.
    mainLayer.enterWorldMap(target);
    loadResourceFinish = true;
    openClouds();
    if (newGuideMgr().isWaitingFor(GuidePlace::MapButton))
        newGuideMgr().doNextStep();
}

// Over what has come by then, when the line is slow.
void MainBottomLayer::openClouds(int glances)
{
    // Looks every 0.2 seconds with glances from 0 to 10: the eleventh look, after about 2.2
    // seconds, parts the clouds whether or not the map is drawn.
    constexpr int Patience = 10;
    after(0.2, [this, glances] {
        if (cloudsGather)
            return; // the player goes home already
        if (glances == Patience || mainLayer.isMapDrawn())
            CloudLayer::hide();
        else
            openClouds(glances + 1);
    });
}

void MainBottomLayer::tiaozhuangEnable(const MapPlace &place)
{
    mainLayer.gotoWorldMapPos(place.point, place.isMarked);
}

void MainBottomLayer::setViewType(MainCityViewType type)
{
    viewType = type;
    // The button shows where it leads, not where the player is: home on the map, the world in the
    // city.
    img_home->setPicture(isMap() ? "icon_home_normal.png" : "icon_word_normal.png");
    lab_world->setText(i18n(isMap() ? "main_Bottom_main" : "main_Bottom_world"));
    if (isMap())
        backKey = gViewEvent().addBackEventView([this] { btnHomeCallback(); });
    else
        backKey.end();
}
