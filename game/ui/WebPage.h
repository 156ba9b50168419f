#pragma once
#include "game/ui/WebView.h"
#include <functional>
#include <string>

// One of the game's own web pages. Nothing can be bought while it is shown. One that doesn't come is asked
// for again, ever more rarely.
class WebPage : public WebView
{
public:
    WebPage(Size, std::string address, bool staysAtHome = false); // or may its links lead to other sites?

    // Links such as "game:go.29" tell the game a number, unless a stranger's page holds them.
    std::function<void(int number)> onNumber;
    static constexpr int CloseNumber = 10000;
    // It has failed three times in a row. Without a listener it goes on.
    std::function<void()> onUnreachable;

private:
    void onEnter() override;
    void onExit() override;
    void tryAgain();

    int failures = 0;
};
