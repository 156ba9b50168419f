#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Subscription.h"
#include <deque>
#include <optional>
#include <string>

// News of what the player has brought about, at the foot of the main screen: two lines, one piece of news
// after the other, every three seconds, and none over a celebration. On other screens nothing is told, also
// not later.
class BottomPopControl
{
public:
    static constexpr double Rhythm = 3;

    void setPopInfo(const std::string &title, const std::string &text, std::optional<Color> = {},
                    const std::string &picture = "");
    // Danger comes before all other news, in red and with a horn.
    void alarm(const std::string &title, const std::string &text);
    // Some stand there, or will in a moment.
    bool hasNews() const { return cycle.active(); }
    // Nobody who waits is shown any more.
    void stopBottomPop();

private:
    struct News {
        std::string title, text;
        std::optional<Color> color; // of both lines
        std::string picture;
        bool isAlarm = false;
    };
    void add(News);
    void showNext();

    std::deque<News> waiting;
    Subscription cycle;
};

BottomPopControl &bottomPopControl();
