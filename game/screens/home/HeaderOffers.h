#pragma once
#include "game/screens/home/HeaderColumn.h"
#include <vector>

// What is to be had for a time: offers of the store, events, presents for newcomers and a second builder.
class HeaderOffers : public Node
{
public:
    explicit HeaderOffers(HeaderColumn &);

private:
    void refreshTimes();
    void showPresents();
    void AddGoldAction(); // shows the store's offers by turns
    void showOffer();
    void btnRechargeCallback();
    void AddSoloAction();    // shows the event whose monsters are about
    void btnBuildCallback(); // hires a second builder

    HeaderColumn &column;
    HeaderEntry &gold, &events, &newcomers, &builder;
    std::vector<int> payGiftID; // the offers that take turns, the one that shows first
};
