#pragma once
#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/base/Subscription.h"
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

// For a listener that is part of a node: the node lives at least until the listener returns, even when the
// listener itself takes it off the screen.
template <class Node, class... Event>
std::function<void(Event...)> heldBy(Node *node, std::function<void(Event...)> listener)
{
    return [node = Weak<Counted>(node), listener = std::move(listener)](Event... event) {
        if (const auto held = node.lock())
            listener(event...);
    };
}

// Who wants to hear of something, in the order in which they came. Each is told as long as its
// Subscription lives; whoever leaves while the others are being told is not called any more.
template <class Event>
class Listeners
{
public:
    using Listener = std::function<void(const Event &)>;

    [[nodiscard]] Subscription add(Listener listener)
    {
        clean();
        auto wanted = std::make_shared<bool>(true);
        entries.push_back(std::make_shared<Entry>(Entry{wanted, std::move(listener)}));
        return Subscription(std::move(wanted));
    }

    void tell(const Event &event) const
    {
        clean();
        const auto now = entries; // who comes while we speak hears the next one
        for (const auto &entry : now)
            if (*entry->wanted)
                guarded([&] { entry->listener(event); });
    }

    // Tells only the newest; false when there is nobody.
    bool tellLast(const Event &event) const
    {
        clean();
        if (entries.empty())
            return false;
        const auto entry = entries.back();
        guarded([&] { entry->listener(event); });
        return true;
    }

    bool empty() const
    {
        return std::none_of(entries.begin(), entries.end(), [](const auto &entry) { return *entry->wanted; });
    }

    // Nobody who is here now is told any more.
    void clear()
    {
        for (const auto &entry : entries)
            *entry->wanted = false;
        entries.clear();
    }

private:
    struct Entry {
        std::shared_ptr<bool> wanted;
        Listener listener;
    };
    void clean() const
    {
        std::erase_if(entries, [](const auto &entry) { return !*entry->wanted; });
    }

    mutable std::vector<std::shared_ptr<Entry>> entries;
};
