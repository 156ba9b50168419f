#pragma once
#include "engine/base/Log.h"
#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

// Where something stands, and which events lead it elsewhere:
//   machine.rows({{dial, {idle, hungUp}, ringing}, {hangUp, {}, hungUp}}); // {} is any state
//   machine.entering(ringing, [this] { ring(); });
// Events are handled at once, also one that is fired while another is being handled.
template <class State, class Event>
class StateMachine
{
public:
    struct Row {
        Event event;
        std::vector<State> from;
        State to;
    };
    using Step = std::function<void()>;

    StateMachine(std::string name, State first) : name(std::move(name)), current(first) {}

    void rows(std::initializer_list<Row> rows)
    {
        for (const Row &row : rows) {
            if (row.from.empty())
                anywhere[row.event] = row.to;
            for (State from : row.from)
                table[{row.event, from}] = row.to;
        }
    }
    // What is done when the state is entered from another one, and after an event that was allowed.
    void entering(State state, Step step) { entries[state] = std::move(step); }
    void after(Event event, Step step) { results[event] = std::move(step); }

    State state() const { return current; }

    // False, and nothing happens, when the present state has no row for the event.
    bool fire(Event event)
    {
        const auto row = table.find({event, current});
        const auto any = anywhere.find(event);
        if (row == table.end() && any == anywhere.end()) {
            logLine(name + ": event " + std::to_string(int(event)) + " is refused in state " +
                    std::to_string(int(current)));
            return false;
        }
        const State next = row != table.end() ? row->second : any->second;
        if (next != current) {
            current = next;
            run(entries, next);
        }
        run(results, event);
        return true;
    }

private:
    template <class Key>
    static void run(const std::map<Key, Step> &steps, Key key)
    {
        if (const auto step = steps.find(key); step != steps.end())
            step->second();
    }

    std::string name;
    State current;
    std::map<std::pair<Event, State>, State> table;
    std::map<Event, State> anywhere;
    std::map<State, Step> entries;
    std::map<Event, Step> results;
};
