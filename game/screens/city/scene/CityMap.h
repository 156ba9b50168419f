#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "game/core/ObjectId.h"
#include "game/screens/city/scene/BuildingsLayer.h"
#include <functional>
#include <optional>
#include <vector>

// The city's land, which the player drags and pinches, with a slot for each building. It shows what the city
// has on them. A finger that comes down on a harvest doesn't drag: it collects all that it sweeps over.
class CityMap : public ScrollView
{
public:
    struct Slot {
        int tag = 0; // a CitySlot
        Ref<Button> button;
        Ref<BuildingsLayer> node; // nothing on an empty one
        Ref<Node> site;           // shown while nothing stands on one that could bear a building

        Vec2 place() const { return button->position(); }
    };

    explicit CityMap(Size);

    // Where all stands that scrolls.
    Node &ground() const { return *scroll_content; }
    // In the order of their buttons.
    const std::vector<Slot> &slots() const { return places; }
    const Slot *slot(int tag) const;
    // For what every city has: an unseen one stands in where the layout has lost it.
    const Slot &landmark(int tag) const { return slot(tag) ? *slot(tag) : nowhere; }
    const Slot *slotOf(ObjectId building) const;
    const Slot &button(int number) const { return places.at(std::size_t(number - 1)); }
    // With which this place of the map is at that point of the screen, or as near as the map's edges allow.
    Vec2 offsetFor(Vec2 place, Vec2 point) const;

    // A city to look at only has no balloons, arrows and names.
    void hideSigns() { signs->setVisible(false); }
    // While a finger is on the map, all that stands there tells its name.
    void setNameVisible(bool);
    std::function<void(bool shown)> onNames;

    bool claims(TouchPhase, const Touch &) override;
    bool touch(TouchPhase, const Touch &) override;
    bool turnWheel(Vec2 world, Vec2 notches) override;

private:
    void onExit() override;
    void initWidget();
    void followCity();
    void updateBuildingData(bool bEffect);
    void refreshBuildings();

    GetResourceCell *bubbleAt(Vec2 point) const;
    void sweep(TouchPhase, const Touch &);
    void snapZoom();

    void recordLocation() const;
    void setLastPoints();

    Ref<Node> scroll_content, signs = make<Node>();
    std::vector<Slot> places;
    const Slot nowhere{.button = make<Button>()};
    std::optional<int> sweeping; // the finger
    bool pinching = false;       // a finger that rests meanwhile taps nothing
};
