/*
 * Registers the throne's two pages under their keys: the dynasty takes a player, the reward list
 * nothing.
 */
#include "game/screens/throne/ThroneRankAwardListLayer.h"
#include "game/screens/throne/TitleListController.h"
#include "game/screens/throne/thronePages.h"
#include "game/ui/pages.h"

void throneScreens()
{
    addPages({
        {TitleListPage, pageAbout<TitleListController>},
        {ThroneRankAwardListPage, plainPage<ThroneRankAwardListLayer>},
    });
}
