/*
 * Drives a stack of pages through pushing, closing and the back key, and checks which page shows,
 * which hooks ran and whether the map is visible. The test pages write their hooks into one shared
 * string, so its text gives the order across pages. A stack without pages has no parent and leaves
 * the map visible; the first page puts it back into the scene and hides the map.
 */
#include "game/ui/UINavigationController.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/ui/WindowBase.h"
#include "phone/ScreenTest.h"
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace
{

// Shared by the pages of a test and outlives it, so the fixture empties it before the next one
// starts.
std::string calls;

class TitledPage : public UIViewController
{
public:
    explicit TitledPage(std::string name) { setTitle(std::move(name)); }

    void loadView() override { say("load"); }
    void bindWidget() override { say("bind"); }
    void translateWidget() override { say("translate"); }
    void viewDidLoad() override { say("loaded"); }
    void viewDidAppear() override { say("appeared"); }
    void viewDidDisappear() override { say("gone"); }

private:
    // An entry reads like "a:load " with a blank at its end, which is why the expected strings end
    // in a blank too.
    void say(const char *what) { calls += title() + ":" + what + " "; }
    void onEnter() override { say("enter"); }
    void onCleanup() override { say("cleanup"); }
};

struct Map : MapHolder {
    bool visible = true;

    void SetMapLayerVisible(bool shown) override { visible = shown; }
    bool isWorldMap() const override { return false; }
    void EnterMainHome(std::function<void()>) override {}
    void gotoWorldMapPos(std::optional<Vec2>, bool) override {}
    void gotoArmyPos(std::int64_t) override {}
};

struct NavigationTest : ScreenTest {
    NavigationTest()
    {
        // The order 5 given here must survive refreshView, which takes the empty stack out of the
        // scene: the first test finds it again after a push.
        scene->addChild(stack, 5);
        stack->refreshView();
        calls.clear();
        // The main screen's part: the key goes to the newest window, else to the newest page.
        key =
            stage().onKey([](std::string_view) { gViewEvent().backToWindow() || gViewEvent().backToPage(); });
    }
    // The body runs before the members are destroyed, so the stage lets go of the scene while the
    // map and the key's subscription still exist.
    ~NavigationTest() override { stage().show(nullptr); }

    // Declared before the stack, which gets its address: members are destroyed in reverse order,
    // so the fixture's reference to the stack goes first.
    Map map;
    Ref<UINavigationController> stack = make<UINavigationController>(&map);
    Subscription key;
};

}

TEST_F(NavigationTest, CallsThePagesHooksInOrderAndHidesTheMap)
{
    EXPECT_FALSE(stack->parent());
    stack->pushViewController(make<TitledPage>("a"), "A");
    EXPECT_EQ(calls, "a:load a:bind a:translate a:loaded a:appeared a:enter ");
    EXPECT_FALSE(map.visible);
    EXPECT_EQ(stack->order(), 5);
    EXPECT_EQ(text("lab_title"), "a");

    calls.clear();
    stack->pushViewController(make<TitledPage>("b"));
    EXPECT_TRUE(stack->getLayerIsOpend("A"));
    // The second page was pushed without a name and is found under a made-up one.
    EXPECT_TRUE(stack->getLayerIsOpend("keys1"));
    back();
    // The page below enters again before the upper one is gone, and it gets no second "appeared".
    EXPECT_EQ(calls, "b:load b:bind b:translate b:loaded b:appeared b:enter a:enter b:gone b:cleanup ");
    EXPECT_EQ(text("lab_title"), "a");
    EXPECT_FALSE(stack->getLayerIsOpend("keys1"));

    int backOnMap = 0;
    Subscription heard = gViewEvent().on(event_navigation_controller_pop_to_root, [&] { ++backOnMap; });
    back();
    EXPECT_TRUE(map.visible);
    EXPECT_FALSE(stack->parent());
    EXPECT_EQ(backOnMap, 1);
}

TEST_F(NavigationTest, ARootPageTakesThePlaceOfAll)
{
    for (const char *name : {"a", "b", "c"})
        stack->pushViewController(make<TitledPage>(name));
    calls.clear();
    stack->pushViewController(make<TitledPage>("root"), "Root", true);
    // Cuts the record at the new page's first entry: the old pages have all been cleaned up by
    // then, the lowest first.
    EXPECT_EQ(calls.substr(0, calls.find("root")), "a:gone a:cleanup b:gone b:cleanup c:gone c:cleanup ");
    EXPECT_EQ(stack->GetLayerLength(), 1);
}

TEST_F(NavigationTest, APageThatIsDoneLeavesWhatLiesOverIt)
{
    const auto done = make<TitledPage>("done");
    stack->pushViewController(done);
    stack->pushViewController(make<TitledPage>("over"));
    EXPECT_TRUE(closePage(*done));
    EXPECT_EQ(text("lab_title"), "over");
    EXPECT_EQ(stack->GetLayerLength(), 1);
    // The test's own reference keeps the page alive, so it can be asked to close again; false says
    // that it is no longer on the stack.
    EXPECT_FALSE(closePage(*done));
}

TEST_F(NavigationTest, APageThatClosesItselfLivesUntilTheNextFrameAlsoWhenOthersCoverIt)
{
    const auto push = [this](const char *name) {
        const auto page = make<TitledPage>(name);
        stack->pushViewController(page);
        // Only a weak reference leaves the lambda, otherwise the test itself would keep the page
        // alive.
        return Weak<TitledPage>(page);
    };
    const Weak<TitledPage> covered = push("covered"), top = push("top");
    closePage(*covered.get());
    EXPECT_TRUE(covered.get());
    closePage(*top.get());
    EXPECT_TRUE(top.get());
    advance(0.1);
    EXPECT_FALSE(covered.get());
    EXPECT_FALSE(top.get());
}

TEST_F(NavigationTest, APageThatFailsCanBeLeft)
{
    struct Broken : UIViewController {
        // The exception must not leave pushViewController, and the half-loaded page must still
        // have a working return button.
        void viewDidLoad() override { throw std::runtime_error("on purpose"); }
    };
    stack->pushViewController(make<TitledPage>("a"));
    stack->pushViewController(make<Broken>());
    tap("btn_return");
    EXPECT_EQ(text("lab_title"), "a");
    EXPECT_EQ(stack->GetLayerLength(), 1);
}

TEST_F(NavigationTest, TheTopBarLeadsToGold)
{
    int opened = 0;
    screens().openRecharge = [&] { ++opened; };
    stack->pushViewController(make<TitledPage>("a"));
    tap("btn_recharge");
    EXPECT_EQ(opened, 1);
}

TEST_F(NavigationTest, TheBackKeyClosesTheNewestWindowBeforeAnyPage)
{
    stack->pushViewController(make<TitledPage>("a"));
    auto first = make<WindowBase>(WindowFrame{.title = "First"}), second = make<WindowBase>();
    first->open();
    second->open();
    back();
    EXPECT_FALSE(second->parent());
    EXPECT_TRUE(first->parent());
    // A page that opens over a window takes the key from it for good.
    stack->pushViewController(make<TitledPage>("b"));
    // The key goes to page b although a window is open, so afterwards page a and the first window
    // remain.
    back();
    EXPECT_TRUE(first->parent());
    EXPECT_EQ(stack->GetLayerLength(), 1);
}
