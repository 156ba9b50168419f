#pragma once
#include "engine/base/Listeners.h"
#include "engine/time/Scheduler.h"
#include <functional>
#include <memory>
#include <optional>
#include <vector>

// All that is asked of the server in one go: with a tap, as a page opens, or while a message of the server is
// heard. A wait, and whatever is to happen afterwards, belong to it: it is over when each of its questions is
// answered, refused or lost.
class Wish
{
public:
    bool isPayment = false; // given with a tap on a price

    // The one to which belongs what is asked now. Another begins with each frame and each message.
    static std::shared_ptr<Wish> now() { return current ? current : current = std::make_shared<Wish>(); }
    static void beginNext() { current.reset(); }

    bool isUnderWay() const { return open > 0; }
    // When its orders, which change something on the server, were answered, refused or lost.
    std::optional<double> answered() const
    {
        return isOrder && !isUnderWay() ? std::optional(ended) : std::nullopt;
    }
    void whenOver(std::function<void(bool isGranted)> then) { followers.push_back(std::move(then)); }
    // Who asked has gone elsewhere, or has waited for too long.
    void giveUp() { tell(false); }

    // For the questions themselves.
    void add(bool asOrder = false)
    {
        ++open;
        isOrder = isOrder || asOrder;
    }
    void end(bool isGranted)
    {
        allGranted = allGranted && isGranted;
        if (--open == 0) {
            ended = scheduler().now();
            tell(allGranted);
        }
    }

private:
    void tell(bool isGranted)
    {
        for (const auto &follower : std::exchange(followers, {}))
            guarded([&] { follower(isGranted); });
    }

    static inline std::shared_ptr<Wish> current;
    int open = 0;
    double ended = 0;
    bool isOrder = false, allGranted = true;
    std::vector<std::function<void(bool)>> followers;
};

// What a page does once the server has granted what it asks for here; after a refusal or a lost line it does
// nothing:
//   mailMgr().SendMail(letter);
//   whenGranted(this, [this] { closePage(*this); });
inline void whenGranted(std::function<void()> then)
{
    Wish::now()->whenOver([then = std::move(then)](bool isGranted) {
        if (isGranted)
            then();
    });
}
template <class Asker>
void whenGranted(Asker *asker, std::function<void()> then)
{
    whenGranted(heldBy(asker, std::move(then)));
}
// Or once it won't come any more, too.
template <class Asker>
void whenOver(Asker *asker, std::function<void()> then)
{
    Wish::now()->whenOver([then = heldBy(asker, std::move(then))](bool) { then(); });
}
