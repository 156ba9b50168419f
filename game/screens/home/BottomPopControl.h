#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Subscription.h"
#include <deque>
#include <optional>
#include <string>

// News of what the player has brought about, at the foot of the main screen: two lines, one piece of news
// after the other, every three seconds. On other screens nothing is told, also not later.
class BottomPopControl
{
public:
    void setPopInfo(const std::string &title, const std::string &text, std::optional<Color> = {},
                    const std::string &picture = "", double higher = 0);
    // Nobody who waits is shown any more.
    void stopBottomPop();

private:
    void showNext();

    struct News {
        std::string title, text;
        std::optional<Color> color; // of both lines
        std::string picture;
        double higher = 0; // than the others
    };
    std::deque<News> waiting;
    Subscription cycle;
};

BottomPopControl &bottomPopControl();
