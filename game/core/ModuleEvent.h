#pragma once
#include "engine/base/Listeners.h"
#include "game/core/constants/OperateType.h"
#include <functional>
#include <variant>

struct ModuleChange {
    OperateType type = OperateType::CHANGE;
};

// Whoever may have news; a test lets all of them speak.
inline Listeners<std::monostate> &everyModule()
{
    static Listeners<std::monostate> all;
    return all;
}

// Lets a manager tell that something in its data changed. A manager with more to tell brings a struct of
// its own: class TimeQueueMgr : public Manager, public ModuleEvent<QueueChange>
template <class Change = ModuleChange>
class ModuleEvent
{
public:
    [[nodiscard]] Subscription addModuleEventListener(std::function<void(const Change &)> listener)
    {
        return listeners.add(std::move(listener));
    }
    // For a page or widget: it listens until its clean-up.
    template <class Node>
    void addModuleEventListener(Node *node, std::function<void(const Change &)> listener)
    {
        node->keep(listeners.add(heldBy(node, std::move(listener))));
    }
    void dispatchModuleEvent(const Change &change = {}) const { listeners.tell(change); }

private:
    Listeners<Change> listeners;
    const Subscription everybody = everyModule().add([this](auto) { dispatchModuleEvent(); });
};
