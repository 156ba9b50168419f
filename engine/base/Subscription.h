#pragma once
#include <memory>
#include <utility>

// Something that goes on until its holder lets go of it: a timer, a listener, a request that waits.
// Whoever calls back keeps the other end and asks whether it is still wanted.
class Subscription
{
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> wanted) : wanted(std::move(wanted)) {}
    Subscription(Subscription &&) noexcept = default;
    Subscription &operator=(Subscription &&other) noexcept
    {
        std::swap(wanted, other.wanted);
        other.end();
        return *this;
    }
    ~Subscription() { end(); }

    void end()
    {
        if (wanted)
            *wanted = false;
        wanted.reset();
    }
    // Lets it go on by itself, with no holder.
    void detach() { wanted.reset(); }
    bool active() const { return wanted && *wanted; }

private:
    std::shared_ptr<bool> wanted;
};
