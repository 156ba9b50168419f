/*
 * Drives a scene through the stage with touches, keys and frames, and finds nodes by name or by
 * what a label says. Lookups by name search from the front to the back; a tap on a node first asks
 * obstacleTo() whether a touch at its middle would get there. The methods start from the stage's
 * current scene, so there has to be one: the constructor shows an empty one, and TearDown()
 * removes it after the picture is kept. Taps and drags let time pass themselves through advance().
 */
#include "phone/ScreenTest.h"
#include "engine/app/Display.h"
#include "engine/base/className.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/TextField.h"
#include "phone/places.h"
#include "phone/testFiles.h"
#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace
{

// Goes depth first from the child drawn last to the one drawn first, and looks at a node itself
// only after its children, so an inner node wins over an outer one of the same name. Hidden nodes
// are found too; who minds asks isShown().
Node *foremost(Node &node, std::string_view name)
{
    const auto children = node.drawnOrder();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node *found = foremost(**child, name))
            return found;
    return node.name() == name ? &node : nullptr;
}

// What a touch meets at that point: a node that takes it, or the one that it is meant for.
const Node *touched(Node &node, Vec2 point, const Node &meant)
{
    // A hidden node, or a clipping one that doesn't cover the point, shuts out all that is in it.
    if (!node.isVisible() || (node.clips() && !node.covers(point)))
        return nullptr;
    const auto children = node.drawnOrder();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const Node *found = touched(**child, point, meant))
            return found;
    // The meant node counts even if it takes no touches itself, so that a plain label can be
    // looked for, too.
    const bool takes = node.isTouchEnabled() && !node.passesTouches() && node.covers(point);
    return takes || &node == &meant ? &node : nullptr;
}

// Its name, or its class and where it stands.
std::string nameOf(const Node &node)
{
    if (!node.name().empty())
        return '"' + node.name() + '"';
    // The scene and its direct children end the chain. An unnamed node further down goes on to its
    // parent, until a name or one of those is reached.
    const bool isOutermost = !node.parent() || !node.parent()->parent();
    return className(node) + (isOutermost ? "" : " in " + nameOf(*node.parent()));
}

}

ScreenTest::ScreenTest() : scene(make<Node>())
{
    files().setSearchFolders({ASSETS});
    settings().set("cipher_key", "local");
    settings().set("web_host", "127.0.0.1:1"); // nobody answers there, whatever else runs on this machine
    scheduler().setUnixTime(scheduler().unixTime()); // the calendar follows the test's clock
    for (const char *sheet : {"ui", "icons"})
        pictures().load(sheet);
    // The scene takes its size from the display, so this comes first.
    display().fit({640, 960});
    scene->setSize(display().size);
    stage().show(scene);
}

void ScreenTest::TearDown()
{
    // The scene must still be on the stage for its picture, so this stands before show(nullptr).
    if (HasFailure() || std::getenv("KEEP_PICTURES"))
        keepPicture(testFile(HasFailure() ? "failures" : "pictures", ".png"));
    stage().show(nullptr);
}

void ScreenTest::keepPicture(const std::string &file)
{
    Canvas canvas(int(display().sizeInPixels.width), int(display().sizeInPixels.height));
    canvas.begin(Black);
    stage().draw(canvas, display().toPixels());
    canvas.save(file);
}

Node &ScreenTest::node(std::string_view name)
{
    if (Node *found = foremost(*stage().scene(), name))
        return *found;
    throw std::runtime_error("there is no node \"" + std::string(name) + "\" on the screen");
}

void ScreenTest::tap(Node &node)
{
    // A fatal failure by itself would only leave this method; the listener in main.cpp throws, so
    // that the calling test ends as well.
    ASSERT_EQ(obstacleTo(node), "") << nameOf(node) << " can't be tapped";
    tapAt(node.worldBox().center());
    advance(0.25); // what has come to light there takes no tap before
}

void ScreenTest::tapText(const std::string &text)
{
    Node *label = labelWith(text);
    ASSERT_TRUE(label) << "nobody reads \"" << text << '"';
    tap(*label);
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
    // Kept from before the touch, as the node may move along with the finger.
    const Vec2 start = node(name).worldBox().center();
    stage().touch(TouchPhase::Began, 0, start);
    constexpr int steps = 10;
    for (int i = 1; i <= steps; ++i) {
        advance(seconds / steps);
        // Reckoned from the start each time, so that rounding doesn't add up: with a way of (0,
        // 200), step 3 of 10 lies 60 above the start.
        stage().touch(TouchPhase::Moved, 0, start + way * (double(i) / steps));
    }
    // No time passes between the last move and the lift, unlike in Hand::drag, which rests first.
    stage().touch(TouchPhase::Ended, 0, start + way);
}

void ScreenTest::type(Node &field, std::string_view keys)
{
    // A node that is no TextField ends in std::bad_cast here.
    auto &input = dynamic_cast<TextField &>(field);
    input.open();
    input.setText("");
    input.type(keys);
    input.close();
}

void ScreenTest::back()
{
    stage().key("back");
}

void ScreenTest::advance(double seconds)
{
    constexpr double frame = 1 / 60.0;
    // The last frame may be shorter: 0.03 seconds become one of 1/60 and one of about 0.0133. The
    // 1e-9 keeps what rounding leaves over from becoming a further, almost empty frame.
    for (double left = seconds; left > 1e-9; left -= frame)
        stage().advance(std::min(frame, left));
}

std::vector<Node *> ScreenTest::all(std::string_view name)
{
    std::vector<Node *> found;
    stage().scene()->forEach([&](Node &node) {
        if (node.name() == name && isShown(node))
            found.push_back(&node);
    });
    // Highest first, as y grows upwards; nodes at the same height keep the order in which forEach
    // met them.
    std::ranges::stable_sort(found, std::greater(), [](Node *node) { return node->worldBox().y; });
    return found;
}

Node *ScreenTest::labelWith(const std::string &text)
{
    Node *found = nullptr; // the foremost, roughly
    stage().scene()->forEach([&](Node &node) {
        const auto *label = dynamic_cast<Label *>(&node);
        // Each match replaces the one before, so the last one met is returned, or null if there is
        // none.
        if (label && label->text() == text && isShown(*label))
            found = &node;
    });
    return found;
}

std::string ScreenTest::obstacleTo(const Node &node)
{
    const Vec2 point = node.worldBox().center();
    if (!isShown(node))
        return "it is hidden";
    if (!Rect{0, 0, display().width, display().height}.contains(point))
        return "it lies outside the screen";
    const Node *found = touched(*stage().scene(), point, node);
    // Meeting something inside the node is as good as meeting the node: a label on a button is no
    // obstacle to the button.
    for (const Node *each = found; each; each = each->parent())
        if (each == &node)
            return "";
    // The node is shown and its middle is on the screen, so if nothing was met, a clipping
    // ancestor doesn't cover that point.
    return found ? nameOf(*found) + " is in the way" : "its list is scrolled elsewhere";
}

bool ScreenTest::shows(std::string_view name)
{
    // Only the foremost of that name is asked: if it is hidden, the answer is false, even if
    // another one further back is shown. A missing one is no error here, unlike in node().
    Node *found = foremost(*stage().scene(), name);
    return found && isShown(*found);
}

bool ScreenTest::enabled(std::string_view name)
{
    return node<Widget>(name).isEnabled() && isShown(node(name));
}

std::string ScreenTest::text(Node &node)
{
    std::string words;
    node.forEach([&](Node &each) {
        // Hidden labels count as well. Labels that say "Buy" and "20" give "Buy 20".
        if (const auto *label = dynamic_cast<Label *>(&each))
            words += (words.empty() ? "" : " ") + label->text();
    });
    return words;
}
