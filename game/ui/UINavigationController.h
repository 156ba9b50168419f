#pragma once
#include "engine/base/className.h"
#include "game/core/ViewEvent.h"
#include "game/ui/UIViewController.h"
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TopLayer;

// What lies under the pages: the city or the world map.
class MapHolder
{
public:
    virtual void SetMapLayerVisible(bool) = 0;
    virtual bool isWorldMap() const = 0;
    // Back to the city; "then" runs when it stands.
    virtual void EnterMainHome(std::function<void()> then = nullptr) = 0;
    // Without a tile, the player's own city.
    virtual void gotoWorldMapPos(std::optional<Vec2> tile, bool isChatJump) = 0;
    virtual void gotoArmyPos(std::int64_t queueID) = 0;

protected:
    ~MapHolder() = default;
};

inline constexpr ViewEvent<> event_navigation_controller_pop_to_root;

// The stack of open pages under their top bar. Only the uppermost is in the scene; with the last one the
// whole stack leaves it, and the map shows again.
class UINavigationController : public Node
{
public:
    explicit UINavigationController(MapHolder *mainLayer = nullptr);
    ~UINavigationController() override;

    // The key names the page, so that others can ask whether it is open. As root, it takes the place of all.
    void pushViewController(Ref<UIViewController>, std::string key = "", bool isRoot = false);
    void popViewController();
    // Wherever it lies; false when it isn't open.
    bool removeViewController(const UIViewController &);
    void popToRootViewController();

    int GetLayerLength() const { return int(viewControllers.size()); }
    UIViewController *topViewController() const;
    bool getLayerIsOpend(std::string_view key) const;
    // It is the uppermost.
    bool isViewRepeat(std::string_view key) const;

    // The city and the map, when the main screen stands; else nothing happens.
    void gotoWorldMapPos(std::optional<Vec2> tile = std::nullopt, bool isChatJump = false);
    void gotoArmyPos(std::int64_t queueID);
    bool isWorldMap() const { return mainLayer && mainLayer->isWorldMap(); }
    void EnterMainHome(std::function<void()> then);

    // Off while a page shows the web.
    void setRechargeEnabled(bool);
    // Turns the back key off; every window that opens turns it on again.
    void SetAndroidReturnIsOff(bool off) { backKeyOff = off; }
    bool GetAndroidReturnIsOff() const { return backKeyOff; }

    void refreshView();

private:
    struct Entry {
        Ref<UIViewController> page;
        std::string key;
    };
    void leave(UIViewController &);
    void onExit() override;
    void onCleanup() override;

    MapHolder *mainLayer;
    Ref<TopLayer> navigationBar;
    std::vector<Entry> viewControllers;
    Weak<Node> oldParent;
    bool backKeyOff = false;
};

// The stack of the main screen; nothing before that stands.
UINavigationController *gNavigationController();

// The player looks at his city: no page is open, and he isn't on the map.
bool looksAtCity();
// A window, message or reward that takes all touches.
bool isWindow(Node &overScene);
Node *foremostWindow();

// A page that is done takes itself away, and leaves what lies over it. False when it isn't open any more.
bool closePage(const UIViewController &);
// Opens a page of that class over the others, under a key of its own.
template <class Page, class... Arguments>
void openAs(std::string key, Arguments &&...arguments)
{
    if (UINavigationController *pages = gNavigationController())
        pages->pushViewController(make<Page>(std::forward<Arguments>(arguments)...), std::move(key));
}
// The same, with its class as the key.
template <class Page, class... Arguments>
void openOver(Arguments &&...arguments)
{
    openAs<Page>(className(typeid(Page)), std::forward<Arguments>(arguments)...);
}
// The same, unless it is open already.
template <class Page, class... Arguments>
void openOnce(Arguments &&...arguments)
{
    const UINavigationController *pages = gNavigationController();
    if (pages && !pages->getLayerIsOpend(className(typeid(Page))))
        openOver<Page>(std::forward<Arguments>(arguments)...);
}
