#pragma once
#include "game/core/ObjectId.h"
#include "game/core/Wish.h"
#include "game/screens/city/scene/HarvestIcon.h"
#include <memory>

struct Harvest;

// The balloon over a building that has made enough to be worth a visit. The map hands it the finger that
// touches it or sweeps over it.
class GetResourceCell : public HarvestIcon
{
public:
    explicit GetResourceCell(ObjectId building);

    // Comes or goes by what the building holds.
    void refreshBuildResource();
    bool isAt(Vec2 point) const { return cover->isTouchEnabled() && covers(point); }
    // Asks for the harvest, once until it is answered, and not while the city has no room for it.
    void getResourceEvent();
    // Says so when the city has no room.
    void fingerLifted() const;
    void setHaveMove(bool pressed) { setPressed(pressed); }

private:
    void sendGetRes();
    bool isSending() const { return order && order->isUnderWay(); }
    void answered(const Harvest &);

    const ObjectId building;
    const std::int64_t resource;
    // Takes the finger before the map claims it: so a second quick tap isn't one on the building behind.
    const Ref<Node> cover = make<Node>();
    std::shared_ptr<Wish> order; // the latest
};
