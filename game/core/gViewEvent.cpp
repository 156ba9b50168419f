/*
 * Files listeners under the address of their event, so an event has to be one and the same object
 * for sender and listener. Pages wait for the back key as listeners of event_back, while windows
 * are kept apart and compete by depth.
 */
#include "game/core/gViewEvent.h"
#include "engine/base/find.h"

ViewEvents &gViewEvent()
{
    static ViewEvents instance;
    return instance;
}

Subscription ViewEvents::add(const AnyViewEvent &event, Receiver receiver)
{
    return listeners[&event].add(std::move(receiver));
}

void ViewEvents::tell(const AnyViewEvent &event, const void *brought) const
{
    curious.tell(&event);
    if (const auto *those = findIn(listeners, &event))
        those->tell(brought);
}

Subscription ViewEvents::addBackEventView(std::function<void()> page)
{
    windows.clear();
    return on(event_back, std::move(page));
}

bool ViewEvents::backToWindow() const
{
    Front front;
    // Each window puts itself into front unless a deeper number stands there already, so at equal
    // depth the one told last wins. Closing waits until all have answered, because it may change
    // the list.
    windows.tell(&front);
    if (front.close)
        front.close();
    return bool(front.close);
}

bool ViewEvents::backToPage() const
{
    const auto *pages = findIn(listeners, &event_back);
    return pages && pages->tellLast({});
}

bool ViewEvents::heard(const AnyViewEvent &event) const
{
    const auto *those = findIn(listeners, &event);
    return those && !those->empty();
}
