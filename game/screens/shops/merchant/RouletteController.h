#pragma once
#include "engine/widget/Button.h"
#include "game/model/events/RouletteSpin.h"
#include "game/screens/shops/merchant/ItemIconCellLayer.h"
#include "game/screens/shops/merchant/RouletteRewardWin.h"
#include "game/ui/PlacePage.h"
#include <map>
#include <optional>

// The goblin's lucky wheel. The server draws; a light runs round and rests on what was won.
class RouletteController : public PlacePage
{
public:
    RouletteController() : PlacePage("tournament.csb") {}

private:
    void loadView() override;
    void viewDidLoad() override;
    void onExit() override { stopSound(); }

    void dataArrived();
    void showCells();
    void showCounts();
    void highlight(int index);
    void showName(int index);

    void requestSpin(int type);
    void startSpin();
    void turn(double seconds);
    void stopSpin();
    void stopSound();
    void showReward();
    void lookAgain();

    std::map<int, Ref<ItemIconCellLayer>> cells; // by index
    std::optional<RouletteSpin> spin;
    double spun = 0; // seconds
    int lit = 1, sound = 0;
    Ref<RouletteRewardWin> card; // of a prize that isn't collected yet
    Part<Node> Panel_11{this, "Panel_11"}, cells_area{this, "cells_area"};
    Part<Label> lab_chips{this, "lab_chips"}, lab_gold{this, "lab_own_gold"}, lab_prize{this, "lab_prize"};
    Part<Button> btn_base{this, "btn_base"}, btn_ex{this, "btn_ex"};
};
