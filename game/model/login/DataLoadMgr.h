#pragma once
#include "engine/base/Listeners.h"
#include "game/core/CMPEventsTrigger.h"
#include "game/core/ModuleMgr.h"
#include <functional>
#include <set>

// Watches over the first data of a login: what the player owns, then what ten managers ask for. The loading
// screen stays until all of it is there, or until it is clear that it won't come.
class DataLoadMgr : public Manager
{
public:
    DataLoadMgr();
    void Refresh() override;

    enum Event {
        GAMEDATAREADY,
        GAMEDATAFAILED, // refused twice, or a minute without an answer
    };
    [[nodiscard]] Subscription addEventListener(std::function<void(const Event &)> listener)
    {
        return listeners.add(std::move(listener));
    }

    // The first requests go out now.
    void CheckEventError();

    // A library of the player's store is there, or was refused: true to ask for it once more.
    void libraryArrived() { waitOn(); }
    bool askAgain(int library);
    // All libraries are there: the managers may ask for the rest.
    void ItemCenterCallBack();

private:
    void waitOn();
    void end(Event);

    CMPEventsTrigger<const Manager *> managers;
    std::set<int> refused; // libraries
    Subscription notices, patience;
    Listeners<Event> listeners;
};

inline constexpr auto &dataLoadMgr = sharedMgr<DataLoadMgr>;
