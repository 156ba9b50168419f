#pragma once
#include "engine/widget/Panel.h"
#include "game/core/ObjectId.h"
#include <functional>
#include <vector>

// A building's shortcuts in an arc beside it: what it is, its next level, its page, and what else its kind
// leads to. Each does its work and then lets the host close the ring.
class BuildingsButtonLayer : public Panel
{
public:
    BuildingsButtonLayer(ObjectId building, std::function<void()> close);

    // The buttons appear one after the other.
    void refresh();

private:
    struct Shortcut {
        const char *name, *icon;
        std::function<void()> action;
    };
    std::vector<Shortcut> functionList();
    void btnEnterCallback();
    void offerToGuides();

    const ObjectId building;
    const std::function<void()> close;
};
