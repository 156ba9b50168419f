/*
 * Shows a figure's animation, or the infantry's for an unknown name, anchored at the feet instead
 * of the centre.
 */
#include "engine/anim/Figure.h"

namespace
{

AnimationPtr figure(std::string_view name)
{
    AnimationPtr found = animation("figures/" + std::string(name));
    return found ? found : animation("figures/infantry");
}

}

Figure::Figure(std::string_view name, bool moving) : Armature(figure(name))
{
    setAnchor(0.5, 0);
    if (moving)
        play("stand", Play::Loop);
}
