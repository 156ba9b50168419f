/*
 * Builds the main screen and switches it between the city and the kingdom's map. The city stays in
 * the tree and is merely hidden, while the map is created by enterWorldMap() and dropped by
 * enterMainCity(). Jumps to a tile or a march go straight to the map if there is one; otherwise
 * they are noted and passed to the bottom bar, which enters the map later. isWorldMap() asks that
 * bar, not layerWorldMap, so the bar has to have switched before positions are worked out anew.
 */
#include "game/screens/home/MainLayer.h"
#include "engine/app/Display.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/model/login/RequestDatas.h"
#include "game/model/login/webSwitches.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/AllTimeQueueView.h"
#include "game/screens/home/MainHeaderLayer.h"
#include "game/screens/home/ResourceBarLayer.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/MapMarches.h"
#include "game/screens/tasks/empire/EmpireRecommendTaskCell.h"
#include "game/ui/ResLoadMgr.h"

namespace
{
MainLayer *shown = nullptr;
}

MainLayer *gMainLayer()
{
    return shown;
}

MainLayer::MainLayer()
{
    // From here on gMainLayer() answers, while the members below are still being filled; code that
    // runs from their constructors may find some of them empty.
    shown = this;
    setSize(display().size);
    playerMgr().sendDeviceType();
    if (!preferences().has("instant_setting")) // new players aren't asked before they spend gold
        preferences().set("instant_setting", "off");

    MainlayerHeader = make<MainHeaderLayer>(*this);
    addChild(MainlayerHeader, Header);
    navigation = make<UINavigationController>(this);
    addChild(navigation, Pages);
    layerMainCity = make<MainCityLayer>();
    addChild(layerMainCity, Map);
    navigation->refreshView();
    layerBottom = make<MainBottomLayer>(*this);
    addChild(layerBottom, Bars);
    resourceBar = make<ResourceBarLayer>();
    addChild(resourceBar, Bars);
    // Needs both bars: isWorldMap() asks layerBottom, and the position depends on the resource
    // bar's own size.
    placeResourceBar();

    after(0.1, [this] { doGuide(); });
    keep(RequestDatas());
    getOpenFacebook();
}

MainLayer::~MainLayer()
{
    // A newer layer may have registered itself before this one is destroyed, and its entry must
    // stay.
    if (shown == this)
        shown = nullptr;
}

// Nothing is drawn under an open page.
void MainLayer::drawChildren(Canvas &canvas, const Look &look)
{
    // The navigation has a parent only while a page is open. Then children of order 0 to 4 are
    // skipped, without touching their visible flags.
    for (const Ref<Node> &child : children())
        if (!navigation->parent() || child->order() >= Pages)
            child->visit(canvas, look);
}

void MainLayer::doGuide()
{
    timeQueueLayer = make<AllTimeQueueView>();
    timeQueueLayer->setPosition(0, timersFoot());
    addSoftly(timeQueueLayer, Timers);

    // It belongs to the header, and is hidden with it on the map.
    const auto taskBar = make<EmpireRecommendTaskCell>();
    taskBar->setPosition((width() - taskBar->width()) / 2, 144);
    taskBar->setOpacity(0);
    taskBar->run(fadeIn(0.5));
    MainlayerHeader->addChild(taskBar, -1);
    newGuideMgr().initGuide();
}

void MainLayer::addSoftly(const Ref<Node> &node, Depth depth)
{
    node->setOpacity(0);
    node->run(fadeIn(0.5));
    addChild(node, depth);
}

void MainLayer::placeResourceBar()
{
    const double above = isWorldMap() ? 0 : MainHeaderLayer::Height;
    resourceBar->setPosition((width() - resourceBar->width()) / 2,
                             height() - above - resourceBar->height() - 5);
}

void MainLayer::showToolbar(bool visible)
{
    constexpr int Sliding = 1;
    constexpr double Away = 600; // the longest list of running times, too: it may grow meanwhile
    const auto slide = [visible](Node *part, double foot) {
        if (!part)
            return;
        // Ends a slide that is still under way, so that two moves don't pull the same node to
        // different places.
        part->stopActions(Sliding);
        part->run(moveTo(0.5, {0, visible ? foot : -Away}), Sliding);
    };
    slide(layerBottom.get(), 0);
    slide(timeQueueLayer.get(), timersFoot());
}

// In the city they stand on the bar that names the next task.
double MainLayer::timersFoot() const
{
    return isWorldMap() ? 0 : 48;
}

void MainLayer::SetMapLayerVisible(bool visible)
{
    // While the map exists the city stays hidden even when a page closes and visible is true; only
    // the map comes back then.
    layerMainCity->setVisible(visible && !layerWorldMap);
    if (layerWorldMap)
        layerWorldMap->setVisible(visible);
}

void MainLayer::EnterMainHome(std::function<void()> then)
{
    layerBottom->EnterMainHome(std::move(then));
}

void MainLayer::gotoWorldMapPos(std::optional<Vec2> tile, bool isChatJump)
{
    if (!layerWorldMap) {
        // Kept in a member because the MapLayer that needs it is made only later, in
        // enterWorldMap().
        isHomeToWorld = isChatJump;
        return layerBottom->gotoMap(tile);
    }
    navigation->popToRootViewController();
    if (tile)
        layerWorldMap->jumpToTilePos(*tile, isChatJump);
    else
        layerWorldMap->jumpToHome();
}

void MainLayer::gotoArmyPos(std::int64_t queue)
{
    if (layerWorldMap)
        return layerWorldMap->gotoArmyPos(queue);
    queueID = queue;
    layerBottom->gotoMap(std::nullopt);
}

void MainLayer::enterWorldMap(std::optional<Vec2> tile)
{
    if (layerWorldMap) // two jumps met
        return gotoWorldMapPos(tile, isHomeToWorld);
    // Listens before the map is made, so its first drawing can't be missed. A queueID of 0 means
    // that no march was asked for.
    if (queueID)
        mapDrawn = gViewEvent().on(eveny_jiaochan_cityToMap, [this] {
            mapDrawn.end();
            // The march is forgotten in either case, but shown only if the player hasn't left the
            // map before it was drawn.
            if (const std::int64_t queue = std::exchange(queueID, 0); layerWorldMap)
                layerWorldMap->gotoArmyPos(queue);
        });
    layerWorldMap = make<MapLayer>(tile, isHomeToWorld);
    addChild(layerWorldMap, Map);
    layerMainCity->setVisible(false);
    MainlayerHeader->setVisible(false);
    placeResourceBar();
    showToolbar(true);
    throneWarMgr().ReqThroneWarTitleList();
}

bool MainLayer::isMapDrawn() const
{
    return !layerWorldMap || layerWorldMap->isDrawn();
}

void MainLayer::enterMainCity()
{
    // The member is emptied first, so whatever runs during the removal already finds no map. The
    // local Ref ends with this statement, before the map's textures are unloaded below.
    if (const auto map = std::exchange(layerWorldMap, {}))
        map->removeFromParent();
    showToolbar(true);
    layerMainCity->setVisible(true);
    MainlayerHeader->setVisible(true);
    placeResourceBar();
    resLoadMgr().unloadUITexturePacker("mapModuleRes");
}

void MainLayer::getOpenFacebook()
{
    // The second switch is asked for only after a yes to this one; otherwise isOpenRamadan stays
    // false. Both flags are set before their events go out, since listeners read them.
    facebook = askSwitch(gNetAddress::REQUEST_OPEN_FACEBOOK, [this](bool open) {
        isOpenFacebook = open;
        if (open)
            getRamadanOpen();
        gViewEvent().dispatch(event_is_open_facebook);
    });
}

void MainLayer::getRamadanOpen()
{
    ramadan = askSwitch(gNetAddress::REQUEST_OPEN_RAMADAN, [this](bool open) {
        isOpenRamadan = open;
        gViewEvent().dispatch(event_is_open_ramadan);
    });
}
