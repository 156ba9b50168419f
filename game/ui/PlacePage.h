#pragma once
#include "game/ui/UIViewController.h"
#include <string_view>

// A page in a place that is worth seeing: some of it stays in view between the top bar and what the page
// shows. Where that begins with a list, its rows pass over the place on their way to the bar.
class PlacePage : public SimpleControllerBase
{
protected:
    PlacePage(std::string_view place, double view) : SimpleControllerBase(place), view(view) {}
    // As much as a tall screen can spare.
    explicit PlacePage(std::string_view place);

    Size room() const override;
    void onEnter() override;

private:
    const double view;
};
