#pragma once
#include "engine/base/Listeners.h"
#include "game/core/ViewEvent.h"
#include <functional>
#include <unordered_map>

inline constexpr ViewEvent<> event_back; // the back key, for the newest page

// Carries news from the managers to whatever is on the screen:
//   gViewEvent().dispatch(event_get_resource, Harvest{farm, wheat});
//   gViewEvent().on(this, event_get_resource, [this](const Harvest &harvest) { show(harvest); });
// A listener without a parameter hears the event whatever it brings.
class ViewEvents
{
public:
    // For a page or widget: it listens until its clean-up.
    template <class Node, class Event, class Listener>
    void on(Node *node, const Event &event, Listener listener)
    {
        node->keep(add(event, heldBy(node, accept(event, std::move(listener)))));
    }
    // For a page or widget that does one thing at several events.
    template <class Node>
    void on(Node *node, std::initializer_list<std::reference_wrapper<const AnyViewEvent>> events,
            const std::function<void()> &listener)
    {
        for (const AnyViewEvent &event : events)
            on(node, event, listener);
    }
    template <class Event, class Listener>
    [[nodiscard]] Subscription on(const Event &event, Listener listener)
    {
        return add(event, accept(event, std::move(listener)));
    }
    void dispatch(const ViewEvent<> &event) const { tell(event, nullptr); }
    template <class Brought>
    void dispatch(const ViewEvent<Brought> &event, const std::type_identity_t<Brought> &brought) const
    {
        tell(event, &brought);
    }
    // For tests: hears every event, whatever it brings.
    [[nodiscard]] Subscription onEach(std::function<void(const AnyViewEvent *)> listener)
    {
        return curious.add(std::move(listener));
    }

    // The phone's back key. It closes the window in front, which needn't be the newest, else the newest page.
    // A page that opens over windows takes the key from them for good.
    [[nodiscard]] Subscription addBackEventView(std::function<void()> page);
    template <class Node>
    void addBackEventView(Node *page, std::function<void()> close)
    {
        page->keep(addBackEventView(heldBy(page, std::move(close))));
    }
    template <class Node>
    void addBackSecondEventView(Node *window, std::function<void()> close)
    {
        window->keep(windows.add([window, close = heldBy(window, std::move(close))](Front *front) {
            int depth = window->order(); // or that of the layer in which it stands
            for (auto *layer = window->parent(); layer && layer->parent(); layer = layer->parent())
                depth = layer->order();
            if (depth >= front->depth)
                *front = {depth, close};
        }));
    }
    // False when there is nobody to hear it.
    bool backToWindow() const;
    bool backToPage() const;

    bool heard(const AnyViewEvent &) const;

private:
    using Receiver = std::function<void(const void *brought)>;

    template <class Brought>
    static Receiver accept(const ViewEvent<Brought> &,
                           std::type_identity_t<std::function<void(const Brought &)>> listener)
    {
        return [listener = std::move(listener)](const void *brought) {
            listener(*static_cast<const Brought *>(brought));
        };
    }
    static Receiver accept(const AnyViewEvent &, std::function<void()> listener)
    {
        return [listener = std::move(listener)](const void *) { listener(); };
    }

    Subscription add(const AnyViewEvent &, Receiver);
    void tell(const AnyViewEvent &, const void *brought) const;

    std::unordered_map<const AnyViewEvent *, Listeners<const void *>> listeners;
    Listeners<const AnyViewEvent *> curious;
    struct Front {
        int depth = 0;
        std::function<void()> close;
    };
    Listeners<Front *> windows; // each takes the place of what lies under it
};

ViewEvents &gViewEvent();
