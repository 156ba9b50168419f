/*
 * Runs the game against a local server that lives in the test. The constructor wires the web side,
 * settings and texts; then a start function picks the account and runs the app, and enterGame()
 * goes on into the city. Answers come over sockets in real time, so the taps by name or text first
 * wait until their target is free of obstacles, and then leave the touch itself to ScreenTest.
 */
#include "support/GameWalk.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/ZalApp.h"
#include "game/core/Launcher.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/AlertView.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/screenJumps.h"
#include "localserver/tutorial/tutorial.h"
#include "phone/testFiles.h"
#include "proto/globalcmd.h"
#include <fstream>

GameWalk::GameWalk(const char *webHost)
    : web([this](const HttpServer::Request &request) {
          return webSide.answer(request).value_or(HttpServer::Response{.status = 404});
      })
{
    // Appends to the file, so that one walk doesn't wipe out what another has written; endl
    // flushes each line, so a crash loses none. The shared pointer keeps the stream open as long
    // as the callback lives.
    svrconn().overhear = [file = std::make_shared<std::ofstream>(testFile("requests"), std::ios::app)](
                             const CommandMessage &request) {
        *file << commandName(request.Cmd(), request.Action()) << std::endl;
    };
    settings().set("web_host", webHost ? webHost : web.address().substr(7));
    preferences().set("RechargePopNum", std::string("2")); // no offer greets the player
    i18n.load();
    Launcher.init();
    drawAlerts();
    // Known sheets aren't read at the login: that takes real time, and a walk's clock is much faster.
    for (const char *group : {"main", "general"})
        resLoadMgr().loadUITexturePacker(group);
    // For the others, such as the map's, the clock stands still.
    stillWhileReading = scheduler().everyFrame([](double) { pictures().awaitReaders(); });
}

void GameWalk::startAs(const std::string &account)
{
    settings().set("open_id", account);
    ZalApp().run();
    toDoMgr().tipTag = false; // the adviser would step in between two taps
}

void GameWalk::startAsTaughtNewcomer()
{
    // Done on the server before the login, so that the client finds the guides finished from the
    // start.
    server.world.transaction([this] { finishAllGuides(*server.world.rolesOf("newcomer").front()); });
    startAs("newcomer");
}

void GameWalk::enterGame()
{
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5); // the screen has arrived
    bool isGreeted = false;
    // Subscribed before the tap, or a quick greeting could be missed. The wait needs both, as the
    // scene and the greeting may come in either order.
    const Subscription greeting = gViewEvent().on(event_GameNotice_Back, [&] { isGreeted = true; });
    tap("btn_enter_game");
    ASSERT_TRUE(waitUntil([&] { return sceneName() == "MainScene" && isGreeted; }));
    advance(0.1); // the greeting opens
    popToMain();
}

void GameWalk::tapSlot(int tag)
{
    popToMain();
    const MainCityLayer &city = gMainLayer()->city();
    city.navigation().mapMoveToTag(tag);
    advance(0.25); // each slot comes to the same place, which takes no hasty tap
    // Worked out after the map has moved, since the move changes where the slot lies on the
    // screen. The point is 30 units above the slot's place, in the ground's own measure.
    tapAt(city.map().ground().worldPoint(city.map().slot(tag)->place() + Vec2{0, 30}));
}

void GameWalk::tapBuilding(std::int64_t kind)
{
    const BuildingItem *building = cityMgr().GetCurrentCityItem()->GetHighestBuilding(kind);
    ASSERT_TRUE(building) << "the city has no " << kind;
    tapSlot(building->place);
}

bool GameWalk::sees(std::string_view name)
{
    // One reachable node of the name is enough, even if others of that name are covered.
    const auto isReached = [](const Node *node) { return obstacleTo(*node).empty(); };
    return waitUntil([&] { return std::ranges::any_of(all(name), isReached); });
}

void GameWalk::tap(std::string_view name)
{
    // When the wait runs out, the tap is tried all the same; a missing node then throws in node().
    sees(name);
    ScreenTest::tap(name);
}

void GameWalk::tapText(const std::string &text)
{
    waitUntil([&] {
        // Looked up anew at each try, as the label may come late or be replaced meanwhile.
        const Node *label = labelWith(text);
        return label && obstacleTo(*label).empty();
    });
    ScreenTest::tapText(text);
}

bool GameWalk::reads(const std::string &text)
{
    // Unlike sees(), this is content with a label that something covers.
    return waitUntil([&] { return labelWith(text) != nullptr; });
}

void GameWalk::closeRewards()
{
    ASSERT_TRUE(sees("PopWindown"));
    advance(2);
    back();
    advance(0.6);
}

std::string GameWalk::sceneName() const
{
    return stage().scene()->name();
}
