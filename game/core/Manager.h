#pragma once
#include "game/core/ViewEvent.h"
#include <type_traits>
#include <utility>

// A feature's memory: what the server told about it, and what the player may ask of it. It is made when
// somebody first asks for it (sharedMgr) and stays. Its subscriptions and handlers are members, so that
// they end with it.
class Manager
{
public:
    virtual ~Manager() = default;
    Manager(const Manager &) = delete;
    Manager &operator=(const Manager &) = delete;

    // Forgets the current player; who listens goes on listening.
    virtual void Refresh() = 0;

protected:
    Manager() = default;
    // Says that the first data of this login is there; the login waits for ten managers.
    void reportInit();
};

// Keeps what has arrived in the place of what was known. False when both say the same: after a return the
// phone hears everything again, and only what has changed is news.
//   if (takeOver(sites, sitesOf(list)))
//       dispatchModuleEvent();
template <class T>
bool takeOver(T &known, std::type_identity_t<T> arrived)
{
    if (known == arrived)
        return false;
    known = std::move(arrived);
    return true;
}

// The manager has its first data.
struct InitNotice {
    const Manager *manager = nullptr;
};
inline constexpr ViewEvent<InitNotice> event_initnotice;
