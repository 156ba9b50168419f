#pragma once
#include "engine/base/Subscription.h"
#include "game/app/launcher/UpdateFolder.h"

// Looks while the game runs whether the player's server has newer packages, fetches them one after the other
// and offers a restart that brings them into use. Any failure ends it; the launcher goes on from there.
// The game doesn't start it today: packages are fetched at its start.
class CheckVersion
{
public:
    CheckVersion();

private:
    void _checkUpdate();
    void _downloadpkg(std::int64_t number);
    void _endUpdate();

    UpdateFolder folder;
    int sid = 1;
    std::int64_t newest = 0;
    Subscription request;
};
