#include "localserver/marches/marches.h"

void marchesRules(Handlers &on)
{
    for (const auto rules : {armyRules, orderRules, monsterRules, fieldRules, campRules, siegeRules,
                             allyRules, rallyRules, scoutRules, warriorRules, neighbourRules})
        rules(on);
}
