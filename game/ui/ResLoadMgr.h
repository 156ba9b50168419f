#pragma once
#include "engine/base/Subscription.h"
#include "game/core/ModuleMgr.h"
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Brings the game's pictures in and lets them go, by groups such as "heroModule". A page loads its groups
// when it is built and releases them when it goes; what another group needs, or a screen still shows, stays.
class ResLoadMgr : public Manager
{
public:
    ResLoadMgr();

    void loadUITexturePacker(std::string_view group);
    void unloadUITexturePacker(std::string_view group);

    // Loads several groups beside the running game, their sheets side by side. Requests wait for each other.
    using Progress = std::function<void(int loaded, int total)>;
    void ReloadBeginTexture(const std::vector<std::string> &groups, std::function<void()> finishCallback,
                            Progress asyncCallback = nullptr);
    // Drops all requests; none of their callbacks is called any more.
    void Refresh() override;

    // Came with the game's design; nothing depends on it today.
    void unloadTexture(const std::vector<std::string> &groups);
    bool isLoading() const { return !requests.empty(); }

private:
    struct Request {
        std::vector<std::string> sheets;
        int loaded = 0;
        bool reading = false;
        std::function<void()> finishCallback;
        Progress asyncCallback;
    };
    const std::vector<std::string> &sheets(std::string_view group) const;
    void step();

    std::map<std::string, std::vector<std::string>, std::less<>> imageResource;
    std::set<std::string, std::less<>> shown;      // the groups that are loaded
    std::deque<std::shared_ptr<Request>> requests; // the first one runs
    Subscription frames;
};

inline constexpr auto &resLoadMgr = sharedMgr<ResLoadMgr>;
