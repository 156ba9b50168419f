/*
 * Drives the stage without a window. The constructor prepares files, sheets, display and an empty
 * scene; touches and keys then go straight to the stage, and advance() lets its time pass in
 * frames. Nodes are looked up by name from front to back.
 */
#include "support/ScreenTest.h"
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Widget.h"
#include <filesystem>

namespace
{

// A visible node is still hidden when one of its ancestors is. Being covered by another node
// doesn't count here.
bool isShown(const Node *node)
{
    for (; node; node = node->parent())
        if (!node->isVisible())
            return false;
    return true;
}

// Goes through the children from the last drawn to the first, and into each before looking at the
// node itself: among nested nodes of one name, the innermost is found.
Node *foremost(Node &node, std::string_view name)
{
    const auto children = node.drawnOrder();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node *found = foremost(**child, name))
            return found;
    return node.name() == name ? &node : nullptr;
}

}

ScreenTest::ScreenTest() : scene(make<Node>())
{
    files().setSearchFolders({ASSETS});
    settings().set("cipher_key", "local");
    scheduler().setUnixTime(scheduler().unixTime()); // the calendar follows the test's clock
    for (const char *sheet : {"ui", "icons"})
        pictures().load(sheet);
    display().fit({640, 960});
    scene->setSize(display().size);
    stage().show(scene);
}

void ScreenTest::TearDown()
{
    // The picture must be taken here, while the scene is still on the stage.
    if (HasFailure() || std::getenv("KEEP_PICTURES")) {
        const auto *info = testing::UnitTest::GetInstance()->current_test_info();
        const std::filesystem::path folder =
            std::filesystem::path(ASSETS).parent_path() / (HasFailure() ? "failures" : "pictures");
        std::filesystem::create_directories(folder);
        keepPicture(folder / (std::string(info->test_suite_name()) + "." + info->name() + ".png"));
    }
    stage().show(nullptr);
}

void ScreenTest::keepPicture(const std::string &file)
{
    // The canvas is measured in pixels, the nodes in the display's own units; toPixels() leads
    // from one to the other.
    Canvas canvas(int(display().sizeInPixels.width), int(display().sizeInPixels.height));
    canvas.begin(Black);
    stage().draw(canvas, display().toPixels());
    canvas.save(file);
}

Node &ScreenTest::node(std::string_view name)
{
    if (Node *found = foremost(*stage().scene(), name))
        return *found;
    // A reference can't be empty, so this throws; GoogleTest reports that as a failure of the
    // test.
    throw std::runtime_error("there is no node \"" + std::string(name) + "\" on the screen");
}

void ScreenTest::tap(std::string_view name)
{
    tapAt(node(name).worldBox().center());
}

void ScreenTest::tapAt(Vec2 point)
{
    stage().touch(TouchPhase::Began, 0, point);
    advance(0.05);
    stage().touch(TouchPhase::Ended, 0, point);
    advance(0.25); // until a click that waits for its button's feedback has come through
}

void ScreenTest::drag(std::string_view name, Vec2 way, double seconds)
{
    const Vec2 start = node(name).worldBox().center();
    stage().touch(TouchPhase::Began, 0, start);
    constexpr int steps = 10;
    // With the default 0.2 seconds each step takes 0.02, and a way of 100 gives moves to 10, 20
    // and so on up to 100. Each is reckoned from the start, so no rounding adds up.
    for (int i = 1; i <= steps; ++i) {
        advance(seconds / steps);
        stage().touch(TouchPhase::Moved, 0, start + way * (double(i) / steps));
    }
    stage().touch(TouchPhase::Ended, 0, start + way);
}

void ScreenTest::back()
{
    stage().key("back");
}

void ScreenTest::advance(double seconds)
{
    constexpr double frame = 1 / 60.0;
    // 0.02 seconds make one full frame and a shorter one of about 0.0033. The bound of 1e-9 keeps
    // a rounding remainder from becoming a frame of its own.
    for (double left = seconds; left > 1e-9; left -= frame)
        stage().advance(std::min(frame, left));
}

bool ScreenTest::shows(std::string_view name)
{
    Node *found = foremost(*stage().scene(), name);
    return found && isShown(found);
}

bool ScreenTest::enabled(std::string_view name)
{
    // A missing node throws here, whereas shows() just says false.
    return node<Widget>(name).isEnabled() && isShown(&node(name));
}

std::string ScreenTest::text(std::string_view name)
{
    std::string words;
    node(name).forEach([&](Node &each) {
        // Labels "Gold" and "12" below the node give "Gold 12".
        if (const auto *label = dynamic_cast<Label *>(&each))
            words += (words.empty() ? "" : " ") + label->text();
    });
    return words;
}
