#pragma once
#include "game/ui/UIViewController.h"

// A page in a place that is worth seeing: some of it stays in view between the top bar and what the page
// shows.
class PlacePage : public SimpleControllerBase
{
protected:
    PlacePage(std::string_view place, double view) : SimpleControllerBase(place), view(view) {}
    // Leaves in view what a tall screen can spare. Where such a page begins with a list, the rows pass over
    // it on their way to the bar.
    explicit PlacePage(std::string_view place);

    Size room() const override;
    void onEnter() override;

private:
    const double view;
    bool rowsPass = false;
};
