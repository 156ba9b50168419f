#include "game/app/ZalApp.h"
#include "engine/files/Settings.h"
#include "engine/tree/Stage.h"
#include "game/core/global.h"
#include "game/text/I18n.h"
#include "localserver/LocalServer.h"
#include "localserver/WebSide.h"
#include "support/LineServer.h"
#include "support/ScreenTest.h"

namespace
{
// The whole game against the real server, over real sockets, from its first screen on.
class GameWalk : public ScreenTest
{
protected:
    GameWalk()
    {
        settings().set("web_host", web.address().substr(7));
        i18n.load();
        ZalApp().run();
    }

    // Until the player sees a part of the screen; frames pass as on a phone.
    bool sees(std::string_view name)
    {
        return framesUntil([&] {
            advance(1 / 60.0);
            return shows(name);
        });
    }
    std::string sceneName() { return stage().scene()->name(); }

    LocalServer server;
    WebSide webSide{server};
    HttpServer web{[this](const HttpServer::Request &request) {
        return webSide.answer(request).value_or(HttpServer::Response{.status = 404});
    }};
};
}

TEST_F(GameWalk, LeadsFromTheLoginScreenIntoTheGame)
{
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(2);
    tap("btn_enter_game");
    ASSERT_TRUE(sees("lab_power_value"));
    EXPECT_EQ(sceneName(), "MainScene");
    EXPECT_EQ(text("lab_power_value"), "15,230");
}
