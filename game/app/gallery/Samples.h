#pragma once
#include "engine/base/Ref.h"
#include "game/core/constants/queues.h"
#include "proto/TimeInfoPB.fwd.h"
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <vector>

namespace google::protobuf
{
class MessageLite;
}

class CommandMessage;
class UIViewController;

// What a feature brings to "kingdom --page" and to the tests that look at every screen.
struct Samples {
    // Gives the sample player what this feature keeps. All features' run, before any page opens.
    void (*give)() = nullptr;

    // A page or window, and what opens it, one step after the other.
    struct Page {
        template <class... Steps>
        Page(const char *name, Steps... steps) : name(name), steps{steps...}
        {
        }
        void open() const;

        const char *name;
        std::vector<void (*)()> steps;
    };
    std::vector<Page> pages;
};

// What a page is about. A test may have changed it away; then the page doesn't open.
template <class Pointer>
Pointer present(Pointer thing)
{
    return thing ? thing : throw std::runtime_error("the sample player has nothing to show here");
}

// The managers hear this as if the server had sent it.
void hear(int module, int action, const google::protobuf::MessageLite &);
// A test may read and change it before.
extern std::function<void(CommandMessage &)> onHearing;
// Once more the latest of each kind, as after a dropped line, or one of them, changed perhaps.
void hearAgain();
void hearAgain(CommandMessage);
void forgetHeard();
void forgetHeard(int module);

using Goods = std::vector<std::pair<std::int64_t, std::int64_t>>; // how much of each
// Into the sample player's bag, as the server tells it.
void giveGoods(const Goods &);
template <int id, int count = 1>
void giveThings()
{
    giveGoods({{id, count}});
}
// The server has told the sample player of his times so long ago: a test that comes later finds the same
// ones.
extern std::int64_t sampleAge; // in seconds
// What was to come in so many seconds then; less than 0 for what was over.
std::int64_t fromNow(std::int64_t seconds);
void fillTime(tutorial::TimeInfoPB &, int id, QueueType, int left, int whole);
void push(Ref<UIViewController>);
// Of the page in front.
void showTab(int tab);
template <int tab>
void showTab()
{
    showTab(tab);
}
