#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// What lies in the stores: food, wood, stone, ore and silver. A tap leads to where there is more of it.
class ResourceBarLayer : public LayoutNode
{
public:
    // What is still on its way to the bar isn't counted yet, where somebody tells how much that is.
    explicit ResourceBarLayer(std::function<std::int64_t(int resource)> onItsWay = nullptr);

    // Where gains of a resource fly to; nothing for anything else.
    Node *getResImg(int resource);
    // A harvest comes in piece by piece: so much of all of it has arrived.
    void showFlyResource(int resource, std::int64_t maxValue, std::int64_t curValue);
    // While such pieces set out, the bar shows no other news.
    void holdCounts(double seconds);

private:
    struct Resource {
        Resource(Parts *, int id, const char *picture, const char *button, const char *icon,
                 const char *count);

        void show(std::int64_t amount);

        int id;
        std::int64_t shown = 0;
        const char *picture;
        Part<Panel> button;
        Part<Node> icon;
        Part<Label> count;
    };
    void refreshResource();
    void getMore(Resource &);

    std::function<std::int64_t(int resource)> coming;
    Resource resources[5];
    int harvests = 0; // that hold the counts
};
