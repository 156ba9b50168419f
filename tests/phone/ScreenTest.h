#pragma once
#include "engine/tree/Node.h"
#include <gtest/gtest.h>
#include <string>
#include <string_view>
#include <vector>

// A phone without a window: the test is the player's hands and eyes. Nodes are named as in their layouts.
// The last screen of a failing test is kept as a picture in the build folder's "failures"; with KEEP_PICTURES
// set, those of the others in "pictures".
class ScreenTest : public testing::Test
{
protected:
    ScreenTest();
    void TearDown() override;

    // The middle of a node. What no finger can reach fails the test, which says what is in the way.
    void tap(Node &);
    void tap(std::string_view name) { tap(node(name)); }
    void tapText(const std::string &text);
    void tapAt(Vec2 point);
    // From the middle of the node, in steps as a finger does it.
    void drag(std::string_view name, Vec2 way, double seconds = 0.2);
    // In place of what the field holds.
    void type(std::string_view field, std::string_view keys) { type(node(field), keys); }
    void type(Node &field, std::string_view keys);
    void back();
    // Frames of a sixtieth of a second.
    void advance(double seconds);

    // The foremost node of that name in the scene; a missing one fails the test.
    Node &node(std::string_view name);
    template <class T>
    T &node(std::string_view name)
    {
        return dynamic_cast<T &>(node(name));
    }
    // The nth of those of that name that are shown, from the top of the screen, counted from 0.
    template <class T = Node>
    T &nth(std::string_view name, std::size_t n)
    {
        return dynamic_cast<T &>(*all(name).at(n));
    }
    std::vector<Node *> all(std::string_view name);
    Node *labelWith(const std::string &text);

    bool shows(std::string_view name);
    bool enabled(std::string_view name);
    std::string text(std::string_view name) { return text(node(name)); }
    std::string text(Node &);
    // Why a finger doesn't reach the middle of a node; empty if it does.
    static std::string obstacleTo(const Node &);

    void keepPicture(const std::string &file);

    Ref<Node> scene;
};
