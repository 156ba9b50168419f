/*
 * Sets up a web view for one address. It passes on numbers only from pages on that address's host,
 * asks again after failures with growing pauses, and switches recharging off from entering the
 * scene until leaving it.
 */
#include "game/ui/WebPage.h"
#include "game/core/gNetAddress.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>
#include <cmath>

namespace
{
void letRecharge(bool on)
{
    if (gNavigationController())
        gNavigationController()->setRechargeEnabled(on);
}
}

WebPage::WebPage(Size size, std::string address, bool staysAtHome) : WebView(size)
{
    const auto isHome = [address](const std::string &url) { return gNetAddress::haveOneHost(url, address); };
    if (staysAtHome)
        onShouldStartLoading = isHome;
    setJavascriptInterfaceScheme(gNetAddress::PageWord);
    onJsCallback = [this, isHome](int number) {
        // Judged by the page that is seen, not the one still loading, as the tapped link stands on
        // the former.
        if (onNumber && isHome(shownUrl()))
            onNumber(number);
    };
    onDidFinishLoading = [this] { failures = 0; };
    onDidFailLoading = [this] { tryAgain(); };
    load(address);
}

void WebPage::tryAgain()
{
    constexpr int MostTries = 3;
    constexpr double LongestPause = 30;
    if (++failures >= MostTries && onUnreachable)
        return onUnreachable();
    // The pauses are 1, 2, 4, 8 and 16 seconds, then 30 each time. A finished load sets the count
    // back to 0.
    after(std::min(std::ldexp(1, failures - 1), LongestPause), [this] { load(url()); });
}

void WebPage::onEnter()
{
    WebView::onEnter();
    letRecharge(false);
}

void WebPage::onExit()
{
    letRecharge(true);
    WebView::onExit();
}
