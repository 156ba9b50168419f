#include "game/screens/throne/ThroneRankAwardListLayer.h"
#include "game/screens/throne/TitleListController.h"
#include "game/ui/pages.h"

void throneScreens()
{
    addPages({
        {"TitleListController", pageAbout<TitleListController>},
        {"ThroneRankAwardListLayer", plainPage<ThroneRankAwardListLayer>},
    });
}
