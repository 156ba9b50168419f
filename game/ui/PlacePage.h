#pragma once
#include "game/ui/UIViewController.h"

// A page in a place that is worth seeing: some of it stays in view between the top bar and what the page
// shows.
class PlacePage : public SimpleControllerBase
{
protected:
    PlacePage(std::string_view place, double view) : SimpleControllerBase(place), view(view) {}

    Size room() const override
    {
        const Size whole = SimpleControllerBase::room();
        return {whole.width, whole.height - view};
    }

private:
    const double view;
};
