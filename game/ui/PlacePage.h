#pragma once
#include "game/ui/UIViewController.h"

// A page in a place that is worth seeing: some of it stays in view between the top bar and what the page
// shows.
class PlacePage : public SimpleControllerBase
{
protected:
    // As much as a tall screen can spare.
    explicit PlacePage(std::string_view place);
    PlacePage(std::string_view place, double view) : SimpleControllerBase(place), view(view) {}

    Size room() const override;
    void onEnter() override;

private:
    const double view;
};
