/*
 * Fetches a voice file over HTTP into the voice folder, and keeps each running request in a map
 * under its number so that the request lives until its answer has come.
 */
#include "game/model/chat/DownloaderManager.h"
#include "engine/files/Files.h"
#include "engine/net/Http.h"
#include "game/core/gNetAddress.h"
#include "game/core/global.h"

DownloaderManager &downloaderManager()
{
    static DownloaderManager instance;
    return instance;
}

std::string DownloaderManager::pathOf(const std::string &file)
{
    return files().writable("voice/" + file);
}

int DownloaderManager::download(const std::string &file, std::function<void(bool)> downLoadCallBack)
{
    constexpr std::uint64_t LargestVoice = 2 << 20;
    HttpRequest request;
    request.url = gNetAddress::secured("http://" + global().DN + "/qelphp/cache/audio/" + urlEncode(file));
    request.saveTo = pathOf(file);
    request.mostBytes = LargestVoice;
    const int number = index++;
    downloaders[number] = httpSend(std::move(request), [=, this](const HttpResponse &response) {
        // Taking the entry out, instead of erasing it, keeps its Subscription alive until the
        // callback has returned.
        const auto ended = downloaders.extract(number);
        downLoadCallBack(response.ok());
    });
    return number;
}
