#pragma once
#include "engine/widget/ScrollView.h"
#include <functional>
#include <string>

// A web page on the screen, as plain as the game's own pages are. Its links lead on in the same view, but for
// those of one scheme, which are the game's business; so are its pictures ("game:castle.png").
class WebView : public ScrollView
{
public:
    explicit WebView(Size);

    void load(std::string url);
    // After a failure it waits a moment first.
    void reload();
    const std::string &url() const { return address; }
    // Of the page that is seen, which stays while the next one loads.
    const std::string &shownUrl() const { return shownAddress; }

    std::function<bool(const std::string &url)> onShouldStartLoading; // false refuses it
    std::function<void()> onDidFinishLoading, onDidFailLoading;
    // The number in links such as "game:go.29".
    void setJavascriptInterfaceScheme(std::string word) { scheme = std::move(word); }
    std::function<void(int number)> onJsCallback;

private:
    void show(const std::string &html);
    void follow(const std::string &link);
    Ref<Node> pictureOf(const std::string &link, double width) const;

    std::string address, shownAddress, scheme;
    bool failed = false;
    Subscription request, pause;
};
