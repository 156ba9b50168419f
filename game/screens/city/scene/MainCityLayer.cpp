/*
 * Puts the city's screen together: the map, and for the player's own city also navigation,
 * advisers, landmarks, greetings and squads. A city that is only looked at gets the map without
 * its signs, and no listeners from here. Both show fires and a red glow according to the city's
 * state; at home setCityState() runs again whenever the city reports a change.
 */
#include "game/screens/city/scene/MainCityLayer.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/city/extras/CityAdvisers.h"
#include "game/screens/city/extras/CityLandmarks.h"
#include "game/screens/city/extras/FestivalCannon.h"
#include "game/screens/city/extras/LoginGreetings.h"
#include "game/screens/city/extras/OnlineGift.h"
#include "game/screens/city/extras/SoldiersViewController.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/mapPieces.h"

namespace
{
// What the bars of the main screen cover.
constexpr double MainBottomOffY = 96, MainTopOffY = 40;
}

MainCityLayer::MainCityLayer(Use use)
{
    setName("panel_city");
    setSize(display().size);
    const double bottom = use == Home ? MainBottomOffY : 0, top = use == Home ? MainTopOffY : 0;
    // At home a height of 1000 leaves 1000 - 96 - 40 = 864 for the map, which starts at 96.
    scroll_ground = make<CityMap>(Size{width(), height() - bottom - top});
    scroll_ground->setPosition(0, bottom);
    addChild(scroll_ground);
    setCityState();
    use == Home ? bringToLife() : map().hideSigns();
}

void MainCityLayer::bringToLife()
{
    chestsMgr().ReqChestsData();
    playerMgr().RequestDailyLoginData();

    addChild(ways = make<CityNavigation>(map()));
    addChild(make<CityAdvisers>(map().ground()));
    addChild(make<CityLandmarks>(map()));
    addChild(make<FestivalCannon>(map()));
    addChild(make<LoginGreetings>());

    if (const ObjectId city = cityMgr().GetCurrentCityID(); city.ObjectID)
        cityMgr().addObjectIDEventListener(this, city.ObjectID, city.PrivateID,
                                           [this](auto &) { setCityState(); });
    after(0.5, [this] { OpenCityImage(); });
}

MainCityLayer::~MainCityLayer() = default;

void MainCityLayer::OpenCityImage()
{
    addChild(make<OnlineGift>(map()));
    const auto squads = make<SoldiersViewController>();
    map().ground().addChild(squads, SquadDepth);
    // The squads belong to the map's ground, so the handler keeps just a plain pointer to them.
    map().onNames = [squads = squads.get()](bool shown) { squads->setNameVisible(shown); };
}

void MainCityLayer::setCityState()
{
    constexpr int Fires = 13;
    const bool burns = cityMgr().city().state == BlockState::Fired;
    for (int number = 1; number <= Fires; ++number) {
        Node &anchor = map().ground().part("panel_fire_" + std::to_string(number));
        // May be called again in the same state: a fire that already burns is left alone. Each
        // starts at another frame, from 5 for the first to 65 for the last, so that they don't
        // flicker in step.
        if (!burns) {
            anchor.removeAllChildren();
        } else if (anchor.children().empty()) {
            const Ref<Armature> fire = playing("chenciranshao", anchor.size().center(), 1.5);
            fire->gotoFrame(number * 5);
            anchor.addChild(fire);
        }
    }
    burns ? addSceneFire() : removeSceneFire();
}

void MainCityLayer::addSceneFire()
{
    // A second overlay would deepen the red. One round takes 6.5 + 1.5 + 1.5 = 9.5 seconds.
    if (redOverlay)
        return;
    redOverlay = make<Panel>("sceneRed.png");
    redOverlay->setName("sceneRed");
    redOverlay->setSize(size());
    redOverlay->setOpacity(0);
    redOverlay->run(forever(sequence(wait(6.5), fadeIn(1.5), fadeOut(1.5))));
    addChild(redOverlay, 1);
}

void MainCityLayer::removeSceneFire()
{
    if (redOverlay)
        std::exchange(redOverlay, {})->removeFromParent();
}
