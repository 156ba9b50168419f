#pragma once
#include "game/screens/goods/ResourceUseLayer.h"
#include <functional>
#include <string>

// An action needs a thing: the window uses one that the player has, or buys one.
class PropWindow : public ResourceUseLayer
{
public:
    struct Prop {
        std::int64_t objID = 0;
        std::string title; // empty: "Use item"
        std::function<void()>
            useCallback;              // uses the one that the player has; without, it is used as from the bag
        std::function<void()> funUse; // buys one and uses it at once; without, it is only bought
        std::function<bool()> isOver; // it closes by itself once the action needs none any more
        bool waits = false;           // until the one that is bought is there
    };
    explicit PropWindow(const Prop &);
};
