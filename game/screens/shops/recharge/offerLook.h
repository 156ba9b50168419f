#pragma once
#include <string>

// How the offer of an activity looks.
struct OfferLook {
    int activity = 0;
    const char *banner = "advertisement_recharge.png";
    const char *animation = nullptr;
    int hero = 0;
    const char *figure = nullptr, *figureMovement = nullptr;

    std::string name() const;
};

// The plain one for an activity that the game doesn't know.
OfferLook offerLook(int activityID);
