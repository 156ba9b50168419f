#pragma once
#include "localserver/LocalServer.h"
#include "localserver/web/HttpServer.h"
#include "localserver/web/WebSide.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include <string>
#include <string_view>

// The whole game, from its login screen on, against the real local server over real sockets. Answers take
// real time: a test waits until the player sees something.
class GameWalk : public ScreenTest
{
protected:
    // With a host, the game plays on the server whose web side is there, and not on the walk's own.
    explicit GameWalk(const char *webHost = nullptr);

    // A part of the screen comes where the player can see and touch it.
    bool sees(std::string_view name);
    // A text comes, anywhere on the screen.
    bool reads(const std::string &text);
    // Once nothing is in the way any more, such as the overlay of an answer that is awaited.
    using ScreenTest::tap;
    void tap(std::string_view name);
    void tapText(const std::string &text);
    // Waits for the popup that shows what the player has got, and closes it.
    void closeRewards();
    std::string sceneName() const;

    // As the accounts' service knows the player; "second" has two roles.
    void startAs(const std::string &account);
    // A castle of level 1, but no guide will show.
    void startAsTaughtNewcomer();
    // Through the login screen and into the city, once the day's greeting has come and is closed.
    void enterGame();
    // Closes all pages, scrolls the city to a slot and taps it.
    void tapSlot(int tag);
    // The same for the highest building of a kind; then its page is open.
    void tapBuilding(std::int64_t kind);

    LocalServer server;
    WebSide webSide{server};
    HttpServer web;
    Subscription stillWhileReading;
};
