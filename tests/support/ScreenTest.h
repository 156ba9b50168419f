#pragma once
#include "engine/tree/Node.h"
#include <gtest/gtest.h>

// A phone without a window: the test is the player's hands and eyes. Nodes are named as in their layouts.
// The last screen of a failing test is kept as a picture in the build folder's "failures"; with KEEP_PICTURES
// set, those of the others in "pictures".
class ScreenTest : public testing::Test
{
protected:
    ScreenTest();
    void TearDown() override;

    void tap(std::string_view name);
    void tapAt(Vec2 point);
    // From the middle of the node, in steps as a finger does it.
    void drag(std::string_view name, Vec2 way, double seconds = 0.2);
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
    bool shows(std::string_view name);
    bool enabled(std::string_view name);
    std::string text(std::string_view name);

    void keepPicture(const std::string &file);

    Ref<Node> scene;
};
