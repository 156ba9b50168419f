#pragma once
#include <functional>
#include <set>

// Waits for several things and acts once when all of them have happened.
template <class Event>
class CMPEventsTrigger
{
public:
    CMPEventsTrigger(std::set<Event> events, std::function<void()> action)
        : events(std::move(events)), missing(this->events), action(std::move(action))
    {
    }

    void notifyEvent(const Event &event)
    {
        if (missing.erase(event) && missing.empty())
            action();
    }
    // Waits for all of them again.
    void refreshEventsTrigger() { missing = events; }

private:
    std::set<Event> events, missing;
    std::function<void()> action;
};
