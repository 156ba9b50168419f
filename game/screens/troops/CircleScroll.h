#pragma once
#include "engine/tree/Action.h"
#include "engine/widget/Widget.h"
#include <functional>
#include <string_view>
#include <vector>

// The rim of a large wheel, on which things stand one above the other. The player turns it or taps one of
// them, and it comes to rest with one in its middle; the others shrink and fade. Positions count from 1.
class CircleScroll : public Widget
{
public:
    static constexpr double radius = 650, each_angle = 360.0 / 25;

    CircleScroll(Size view, std::string_view background = "");

    void pushItem(Ref<Node>);
    // Hears of every turn to an item and of every rest, also at the same item.
    void setSelectCallBack(std::function<void(int position)> listener) { selected = std::move(listener); }
    void rotationToIndex(int position);

    bool touch(TouchPhase, const Touch &) override;
    bool turnWheel(Vec2 world, Vec2 notches) override;
    bool clips() const override { return true; }

private:
    void rotationTo(double seconds, int position);
    ActionPtr turning(double seconds);
    void rotationBy(double step);
    void AdjusPos();
    void pickAt(Vec2 point);
    void itemRefresh(double degrees);
    // Right to left the wheel comes in from the other side.
    double mirrored(double x) const;

    std::vector<Ref<Node>> item_nodes;
    std::function<void(int)> selected;
    double angle = 0, aim = 0; // where it is turned to, and where it is going
};
