#pragma once
#include "engine/tree/Node.h"
#include "game/core/ObjectId.h"
#include <string>

// What goes on at a building: guards and workers, fires, the signs of work while there is some, the stock
// that piles up before a field, and the shine of a boost.
class BuildingLife : public Node
{
public:
    explicit BuildingLife(ObjectId building);

    // Only what is no longer true is taken away; the rest runs on undisturbed.
    void refresh();
    // It could work, and doesn't.
    bool isIdle() const;

private:
    void addAnimation(bool isAtRest, int stage);
    void updateResourceExterior(bool isFull);
    void addBuffEffect();

    const ObjectId building;
    Ref<Node> activity = make<Node>(), img_gain, boost;
    std::string shown; // what the activity is made of
};
