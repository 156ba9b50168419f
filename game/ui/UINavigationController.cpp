/*
 * Keeps the open pages in a stack and decides what is in the scene. pushViewController takes the
 * covered page out without ending it, puts the new one on the stack and then loads it; each way of
 * closing goes through leave, which ends the page. refreshView takes the controller out of the
 * scene when the stack is empty, puts it back under its old parent when a page comes, and tells
 * the map whether to show. The free functions reach the same stack through a weak pointer that the
 * constructor sets.
 */
#include "game/ui/UINavigationController.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/phone/Phone.h"
#include "engine/time/fade.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/layers.h"
#include "game/core/gViewEvent.h"
#include "game/core/story.h"
#include "game/ui/TopLayer.h"
#include <algorithm>
#include <stdexcept>

namespace
{
Weak<UINavigationController> current;
constexpr int StackDepth = 5, BarDepth = 99, PageDepth = 2, UncoveredDepth = 0;
}

UINavigationController *gNavigationController()
{
    return current.get();
}

bool looksAtCity()
{
    const UINavigationController *pages = gNavigationController();
    return pages && pages->GetLayerLength() == 0 && !pages->isWorldMap();
}

bool isWindow(Node &overScene)
{
    const auto layer = Layer(overScene.order());
    if (layer < Layer::Suggestions || layer >= Layer::GuideWait || !overScene.isVisible())
        return false;
    bool takesAll = false;
    // One part that takes touches and is at least as high as the display is enough.
    overScene.forEach(
        [&](const Node &part) { takesAll |= part.isTouchEnabled() && part.height() >= display().height; });
    return takesAll;
}

Node *foremostWindow()
{
    Node *window = nullptr;
    // The last hit wins, as what is drawn later lies further in front.
    if (Node *scene = stage().scene())
        for (const Ref<Node> &child : scene->drawnOrder())
            if (isWindow(*child))
                window = child.get();
    return window;
}

bool closePage(const UIViewController &page)
{
    UINavigationController *pages = gNavigationController();
    return pages && pages->removeViewController(page);
}

UINavigationController::UINavigationController(MapHolder *mainLayer)
    : mainLayer(mainLayer), navigationBar(make<TopLayer>())
{
    current = Weak<UINavigationController>(this);
    setSize(display().size);
    setTouchEnabled(true); // nothing under an open page reacts
    addChild(navigationBar, BarDepth);
}

UINavigationController::~UINavigationController() = default;

UIViewController *UINavigationController::topViewController() const
{
    return viewControllers.empty() ? nullptr : viewControllers.back().page.get();
}

bool UINavigationController::getLayerIsOpend(std::string_view key) const
{
    return std::ranges::any_of(viewControllers, [key](const Entry &entry) { return entry.key == key; });
}

bool UINavigationController::isViewRepeat(std::string_view key) const
{
    return !viewControllers.empty() && viewControllers.back().key == key;
}

void UINavigationController::pushViewController(Ref<UIViewController> page, std::string key, bool isRoot)
{
    if (!page)
        throw std::invalid_argument("viewController must not be nil");
    stage().cancelTouches(); // a finger that is down meant what the page covers now
    if (isRoot)
        popToRootViewController();
    // Named after the pop to root, so a root without a key is "keys0"; over two open pages it
    // would be "keys2".
    if (key.empty())
        key = "keys" + std::to_string(viewControllers.size());
    if (UIViewController *covered = topViewController())
        covered->removeFromParent(false);
    // On the stack before it is loaded, so that a page opened from viewDidLoad lies above it, and
    // one that closes itself there is found.
    viewControllers.push_back({page, std::move(key)});
    fadeOver();
    page->setPosition(0, 0);
    tellOnce("page", className(*page));
    // A page that fails is shown as far as it came, so that the player can leave it.
    guarded([&] {
        page->loadView();
        page->bindWidget();
        page->translateWidget();
        // Set before viewDidLoad, or it would overwrite the title of a page opened from there.
        navigationBar->setTitle(page->title());
        page->viewDidLoad();
        page->viewDidAppear();
    });
    if (topViewController() == page.get()) // it may have opened another one, or left
        addChild(page, PageDepth);
    refreshView();
}

void UINavigationController::popViewController()
{
    if (viewControllers.empty()) {
        // With no page open, the way back on Android leads from the world map to the city.
        if (phone().isAndroid() && mainLayer && mainLayer->isWorldMap())
            mainLayer->EnterMainHome();
        return;
    }
    // Held here, because pop_back gives up the stack's hold on a page that leave still needs.
    const Ref<UIViewController> page = viewControllers.back().page;
    viewControllers.pop_back();
    if (UIViewController *uncovered = topViewController()) {
        // Back in the scene below the leaving page, which stays there until leave takes it out.
        addChild(uncovered, UncoveredDepth);
        navigationBar->setTitle(uncovered->title());
    }
    leave(*page);
    refreshView();
}

bool UINavigationController::removeViewController(const UIViewController &page)
{
    const auto entry =
        std::ranges::find(viewControllers, &page, [](const Entry &open) { return open.page.get(); });
    if (entry == viewControllers.end())
        return false;
    if (topViewController() == &page) {
        popViewController();
    } else {
        // A covered page isn't in the scene, so the title, the map and the uppermost page stay as
        // they are.
        const Ref<UIViewController> held = entry->page;
        viewControllers.erase(entry);
        leave(*held);
    }
    return true;
}

void UINavigationController::popToRootViewController()
{
    // Emptied first, so that a page asking from viewDidDisappear finds the stack empty, and what
    // it changes there can't disturb the loop.
    const auto all = std::exchange(viewControllers, {});
    for (const Entry &entry : all)
        leave(*entry.page);
    refreshView();
}

void UINavigationController::leave(UIViewController &page)
{
    tell("leaves " + className(page));
    fadeOver();
    guarded([&] { page.viewDidDisappear(); });
    // Removal ends the uppermost page; a covered one has no parent, so its cleanup is called by
    // hand.
    if (page.parent())
        return page.removeFromParent();
    page.cleanup(); // others covered it
    stage().outlive(&page);
}

void UINavigationController::refreshView()
{
    if (viewControllers.empty() && parent()) {
        oldParent = Weak<Node>(parent());
        stage().outlive(this);
        removeFromParent(false);
    } else if (!viewControllers.empty() && !parent()) {
        // If the old parent has gone meanwhile, the stack stays out of the scene.
        if (const Ref<Node> before = oldParent.lock())
            before->addChild(this, StackDepth);
    }
    if (mainLayer)
        mainLayer->SetMapLayerVisible(viewControllers.empty());
}

void UINavigationController::gotoWorldMapPos(std::optional<Vec2> tile, bool isChatJump)
{
    if (mainLayer)
        mainLayer->gotoWorldMapPos(tile, isChatJump);
}

void UINavigationController::gotoArmyPos(std::int64_t queueID)
{
    if (mainLayer)
        mainLayer->gotoArmyPos(queueID);
}

void UINavigationController::EnterMainHome(std::function<void()> then)
{
    if (mainLayer)
        mainLayer->EnterMainHome(std::move(then));
}

void UINavigationController::setRechargeEnabled(bool on)
{
    navigationBar->setRechargeEnabled(on);
}

void UINavigationController::onExit()
{
    gViewEvent().dispatch(event_navigation_controller_pop_to_root);
}

void UINavigationController::onCleanup()
{
    // Forgotten first, so that refreshView doesn't call on the map while the stack is being
    // cleaned up.
    mainLayer = nullptr;
    popToRootViewController();
}
