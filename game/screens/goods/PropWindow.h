#pragma once
#include "game/screens/goods/ResourceUseLayer.h"
#include <functional>
#include <string>

class Button;

// An action needs a thing: the window uses one that the player has, or buys one.
class PropWindow : public ResourceUseLayer
{
public:
    struct Prop {
        std::int64_t objID = 0;
        std::string title; // empty: that something is used
        std::function<void()>
            useCallback;              // uses the one that the player has; without, it is used as from the bag
        std::function<void()> funUse; // buys one and uses it at once; without, it is only bought
        std::function<bool()> isOver; // it closes by itself once the action needs none any more
    };
    explicit PropWindow(const Prop &);
};

// Some actions take one that the player has at once, without the window: their button names it before, and he
// reads afterwards what it was. Who has none is offered one.
void nameTaken(Button &, std::int64_t thing);
bool takeOne(std::int64_t thing, const std::function<void()> &use); // false: he has none
