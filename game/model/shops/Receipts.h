#pragma once
#include "engine/base/Subscription.h"
#include "game/core/Manager.h"
#include <map>
#include <string>

// What the player has paid for and the server hasn't confirmed yet. A receipt lies on the phone, with its
// address, until the server has taken it; the server credits each one once, however often it comes.
class Receipts : public Manager
{
public:
    // They belong to whoever paid, not to whoever plays.
    void Refresh() override {}

    void add(const std::string &address, const std::string &confirmation);
    void sendAll();

private:
    void send(const std::string &entry);

    std::map<std::string, Subscription> requests; // by entry
    Subscription nextTry;
};

Receipts &receipts();
