#pragma once
#include "engine/base/Subscription.h"
#include <functional>
#include <map>
#include <string>

// Fetches voice messages from the web side of the player's server. They lie in a folder of their own, where
// nothing else is looked for. The names are those that ChatLogic::voiceOf has let through.
class DownloaderManager
{
public:
    static std::string pathOf(const std::string &file);

    // Gives the download's number. One that fails leaves no file.
    int download(const std::string &file, std::function<void(bool stored)> downLoadCallBack);

private:
    std::map<int, Subscription> downloaders; // that still run
    int index = 10;
};

DownloaderManager &downloaderManager();
