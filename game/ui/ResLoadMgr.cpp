/*
 * Reads which picture sheets belong to which group, then loads and unloads sheets by group. The
 * set of shown groups is the shared state: a sheet goes only when no group left in it lists that
 * sheet. Requests in the background wait in a queue that step works off, one request at a time,
 * with its sheets read together.
 */
#include "game/ui/ResLoadMgr.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include <algorithm>
#include <sstream>

ResLoadMgr::ResLoadMgr()
{
    std::istringstream lines(files().read("atlas/groups.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        const auto colon = line.find(':');
        // A line without a colon is skipped; a group named on two lines gets the sheets of both.
        if (colon == line.npos)
            continue;
        std::istringstream names(line.substr(colon + 1));
        for (std::string sheet; names >> sheet;)
            imageResource[line.substr(0, colon)].push_back(sheet);
    }
}

const std::vector<std::string> &ResLoadMgr::sheets(std::string_view group) const
{
    static const std::vector<std::string> none;
    const auto *found = findIn(imageResource, group);
    return found ? *found : none;
}

void ResLoadMgr::loadUITexturePacker(std::string_view group)
{
    shown.emplace(group);
    for (const std::string &sheet : sheets(group))
        pictures().load(sheet);
}

// Groups are a set and not counted, so one unload lets go of a group that was loaded twice.
void ResLoadMgr::unloadUITexturePacker(std::string_view group)
{
    const auto found = shown.find(group);
    if (found == shown.end())
        return;
    // Erased before the search, or the group would find its own sheets still needed.
    shown.erase(found);
    for (const std::string &sheet : sheets(group)) {
        const bool needed = std::ranges::any_of(shown, [&](const std::string &other) {
            const auto &list = sheets(other);
            return std::ranges::find(list, sheet) != list.end();
        });
        if (!needed)
            pictures().unload(sheet);
    }
}

void ResLoadMgr::unloadTexture(const std::vector<std::string> &groups)
{
    for (const std::string &group : groups)
        unloadUITexturePacker(group);
}

void ResLoadMgr::ReloadBeginTexture(const std::vector<std::string> &groups,
                                    std::function<void()> finishCallback, Progress asyncCallback)
{
    auto request = std::make_shared<Request>();
    for (const std::string &group : groups) {
        // Counts as shown from now on, so that unloading another group spares the sheets they
        // share.
        shown.insert(group);
        const auto &list = sheets(group);
        request->sheets.insert(request->sheets.end(), list.begin(), list.end());
    }
    request->finishCallback = std::move(finishCallback);
    request->asyncCallback = std::move(asyncCallback);
    requests.push_back(std::move(request));
    if (!frames.active())
        frames = scheduler().everyFrame([this](double) { step(); });
}

void ResLoadMgr::step()
{
    if (requests.empty())
        return frames.end();
    const auto request = requests.front();
    const int total = int(request->sheets.size());
    if (request->loaded == total) {
        requests.pop_front();
        // With B and C left in the queue, waiting is 2; if the callback adds D, then B, C, D is
        // rotated by 2 to D, B, C. The min covers a callback that has called Refresh and left
        // fewer.
        const std::size_t waiting = requests.size();
        if (request->finishCallback)
            guarded(request->finishCallback);
        // What the callback has asked for comes next.
        std::rotate(requests.begin(), requests.begin() + long(std::min(waiting, requests.size())),
                    requests.end());
        return;
    }
    if (std::exchange(request->reading, true))
        return;
    // Holds the request weakly: once Refresh has cleared the queue, a late sheet finds nothing to
    // lock and calls nobody.
    const auto arrived = [total, waiting = std::weak_ptr(request)] {
        const auto request = waiting.lock();
        if (!request) // dropped meanwhile
            return;
        ++request->loaded;
        if (request->asyncCallback)
            request->asyncCallback(request->loaded, total);
    };
    for (const std::string &sheet : request->sheets)
        pictures().loadInBackground(sheet, arrived);
}

void ResLoadMgr::Refresh()
{
    requests.clear();
}
