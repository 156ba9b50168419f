#pragma once
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

class Label;

// News over the whole screen, which comes and goes with a movement. Once all is still, a tap on the layout's
// "panel_veil" closes it; its "img_light" turns.
class Celebration : public LayoutNode
{
protected:
    void load(const char *layout, const char *sound = nullptr);
    void closeOnBack();
    // The light takes the colour of the best thing of all that is shown: purple is felt before it is read.
    void shineFor(std::int64_t ObjectID);

    // All has arrived: from now on it can be closed.
    void settle() { isStill = true; }
    void close();
    // The same by itself after so many seconds, which the label counts.
    void closeAfter(int seconds, Label &);
    // The way out. It ends with the celebration's removal.
    virtual void leave() = 0;

    // A card that springs up, and leaves with all that belongs to it.
    static void springUp(Node &card, std::function<void()> then);
    void springAway(Node &card);
    // Lets a thing grow from nothing, a little too far, and back.
    static void popIn(Node &, double delay, std::function<void()> then = nullptr);
    static Ref<Particles> sparks(const char *name, Vec2 place);

private:
    int best = 0;
    bool isStill = false;
};
