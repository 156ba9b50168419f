#pragma once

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

// event_initnotice: the manager has its first data.
struct InitNotice {
    const Manager *manager = nullptr;
};
