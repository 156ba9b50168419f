#include "game/core/gViewEvent.h"
#include <stdexcept>

ViewEvent &gViewEvent()
{
    static ViewEvent instance;
    return instance;
}

Subscription ViewEvent::add(ViewEventEnum name, Receiver receiver)
{
    return listeners.at(name).add(std::move(receiver));
}

void ViewEvent::tell(ViewEventEnum name, const Brought &brought) const
{
    listeners.at(name).tell(brought);
}

void ViewEvent::check(const Brought &brought, const std::type_info &expected)
{
    if (!brought.type || *brought.type != expected)
        throw std::logic_error(std::string("a view event brings ") +
                               (brought.type ? brought.type->name() : "nothing") +
                               " where its listener expects " + expected.name());
}

Subscription ViewEvent::addBackEventView(std::function<void()> page)
{
    windows.clear();
    return on(event_back, std::move(page));
}

bool ViewEvent::backToWindow() const
{
    Front front;
    windows.tell(&front);
    if (front.close)
        front.close();
    return bool(front.close);
}

bool ViewEvent::backToPage() const
{
    return listeners[event_back].tellLast({});
}

bool ViewEvent::heard(ViewEventEnum name) const
{
    return !listeners.at(name).empty();
}
