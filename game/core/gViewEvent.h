#pragma once
#include "engine/base/Listeners.h"
#include "game/core/constants/ViewEventEnum.h"
#include <array>
#include <typeinfo>

// Carries news from the managers to whatever is on the screen. Each event may bring a struct:
//   gViewEvent().dispatch(event_select_hero, HeroChoice{id});
//   gViewEvent().on(this, event_select_hero, [this](const HeroChoice &choice) { show(choice.hero); });
// A listener without a parameter hears the event whatever it brings.
class ViewEvent
{
public:
    // For a page or widget: it listens until its clean-up.
    template <class Node, class Listener>
    void on(Node *node, ViewEventEnum name, Listener listener)
    {
        node->keep(add(name, heldBy(node, accept(std::move(listener)))));
    }
    // For a page or widget that does one thing at several events.
    template <class Node, class Listener>
    void on(Node *node, std::initializer_list<ViewEventEnum> names, const Listener &listener)
    {
        for (const ViewEventEnum name : names)
            on(node, name, listener);
    }
    template <class Listener>
    [[nodiscard]] Subscription on(ViewEventEnum name, Listener listener)
    {
        return add(name, accept(std::move(listener)));
    }
    void dispatch(ViewEventEnum name) { tell(name, {}); }
    template <class Event>
    void dispatch(ViewEventEnum name, const Event &event)
    {
        tell(name, {&event, &typeid(Event)});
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

    bool heard(ViewEventEnum name) const;

private:
    struct Brought {
        const void *event = nullptr;
        const std::type_info *type = nullptr;
    };
    using Receiver = std::function<void(const Brought &)>;

    template <class Listener>
    static Receiver accept(Listener listener)
    {
        if constexpr (std::is_invocable_v<Listener>)
            return [listener = std::move(listener)](const Brought &) mutable { listener(); };
        else
            return accept(std::function(std::move(listener)));
    }
    template <class Result, class Parameter>
    static Receiver accept(std::function<Result(Parameter)> listener)
    {
        return [listener = std::move(listener)](const Brought &brought) {
            using Event = std::remove_cvref_t<Parameter>;
            check(brought, typeid(Event));
            listener(*static_cast<const Event *>(brought.event));
        };
    }
    // Throws when the event brings something else than its listener expects.
    static void check(const Brought &, const std::type_info &expected);

    Subscription add(ViewEventEnum, Receiver);
    void tell(ViewEventEnum, const Brought &) const;

    std::array<Listeners<Brought>, event_count> listeners;
    struct Front {
        int depth = 0;
        std::function<void()> close;
    };
    Listeners<Front *> windows; // each takes the place of what lies under it
};

ViewEvent &gViewEvent();
