#include "game/core/screens.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/WindowBase.h"
#include "game/ui/effects/CloudLayer.h"
#include "support/EveryButton.h"
#include <string>
#include <vector>

namespace
{
// A question, a refusal or the news that the line has fallen may come at any time.
struct MessagesInFront : EveryButton {
    // Why no finger reaches one that comes now; empty if it does.
    std::string obstacleToMessage()
    {
        if (newGuideMgr().isGuideing() || CloudLayer::isShown())
            return ""; // what the guide says comes first, and clouds pass by
        for (const Ref<Node> &child : stage().scene()->children())
            if (dynamic_cast<WindowBase *>(child.get()) && child->isVisible() && !foremostWindow())
                return "no window is said to be open";
        WaitingView::stopWaiting(); // no answer comes
        const std::string words = "This is what you must know";
        say(words);
        advance(0.1);
        const Node *message = labelWith(words);
        return message ? obstacleTo(*message) : "there is none";
    }
};
}

TEST_P(MessagesInFront, AreInReachOverAllThatAPageOpens)
{
    for (const std::string &page : samples()) {
        open(page, 0.6);
        std::vector<Way> ways;
        goOn({}, ways);
        EXPECT_EQ(obstacleToMessage(), "") << "over " << page;
        for (const Way &way : ways) {
            open(page, 0.6);
            const auto there = buttons();
            if (way.front() >= there.size())
                continue;
            const std::string name = there[way.front()]->name();
            tapAt(there[way.front()]->worldBox().center());
            advance(0.6);
            EXPECT_EQ(obstacleToMessage(), "") << "over what " << name << " of " << page << " opens";
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, MessagesInFront, MessagesInFront::all(), MessagesInFront::nameOf);
