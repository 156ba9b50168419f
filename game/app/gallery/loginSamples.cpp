/*
 * Shows the login screens without a server. A written list of four servers goes straight to the
 * server manager, and every page starts with the valley, over which its second step puts a login
 * layer, a window or a progress display.
 */
#include "engine/draw/Pictures.h"
#include "game/app/gallery/Samples.h"
#include "game/model/login/ServerMgr.h"
#include "game/screens/login/EnterGameView.h"
#include "game/screens/login/LoginAnimation.h"
#include "game/screens/login/MacEnterGameView.h"
#include "game/screens/login/SelectAccountWindow.h"
#include "game/screens/login/SelectServerWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{
void hearServers()
{
    // Each server has another Status, and LoginHistory is given for Oasis alone, so entries with
    // and without it are both in the list.
    serverMgr().listArrived(R"([
        {"ID": 1, "Name": "Oasis", "Status": 5, "LoginHistory": 2},
        {"ID": 2, "Name": "Caravan", "Status": 1},
        {"ID": 3, "Name": "Citadel", "Status": 2},
        {"ID": 4, "Name": "Mirage", "Status": 3}])");
}

void showValley()
{
    pictures().load("figures");                 // the guard is there at once
    gNavigationController()->setVisible(false); // pages come later
    addWidgetToCurWindow(make<LoginAnimation>(), Layer::Scene);
}

void showLogin()
{
    addWidgetToCurWindow(make<EnterGameView>(), Layer::Scene);
}

void showMaintenance()
{
    // The callback does nothing, and the text is filled in before the page goes into the window.
    const auto page = make<MaintenancePage>([] {});
    page->show({"The masons are at work", "We mend the roads and the wells. Your city is safe meanwhile.",
                "08:00~10:00"});
    addWidgetToCurWindow(page, Layer::Windows);
}

void chooseRole()
{
    // The third number of each role is the ID that hearServers gives the server of that name: role
    // 12 has 2, which is Caravan. Whoever changes one list must change the other.
    const LoginReply reply{.roles = {{11, 0, 1, "Oasis"}, {12, 0, 2, "Caravan"}, {13, 0, 3, "Citadel"}}};
    SelectAccountWindow::open(reply, 2, [](const LoginRole &) {});
}
}

Samples loginSamples()
{
    return {hearServers,
            {
                {"login", showValley, showLogin},
                {"login_servers", showValley,
                 [] { addWidgetToCurWindow(make<SelectServerWindow>([] {}), Layer::Windows); }},
                {"login_closed", showValley, showMaintenance},
                {"login_roles", showValley, chooseRole},
                {"login_developer", showValley,
                 [] { addWidgetToCurWindow(make<MacEnterGameView>(), Layer::Windows); }},
                {"login_progress", showValley,
                 [] {
                     // Text and numbers must be kept in step by hand: 4 of 10 is 40%.
                     LoadingIndicatorLayer::start(
                         {.text = "40%", .showtips = true, .CurNum = 4, .TotalNum = 10});
                 }},
            }};
}
