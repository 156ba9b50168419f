#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The altar's page: heroes are drawn here, and a second tab tells what the altar does for them.
class HeroAltarController : public BuildingBaseController
{
public:
    using BuildingBaseController::BuildingBaseController;

private:
    enum Tab { Draws = 1, Figures };

    void loadView() override;
    void showTab(int tab);

    Size tabSize;
    std::map<int, Ref<Node>> panels; // each made when it is first chosen
};
