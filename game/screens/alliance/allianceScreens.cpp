/*
 * Registers the alliance pages in two groups, membership first, then shared activities.
 */
#include "game/screens/alliance/activitiesScreens.h"
#include "game/screens/alliance/membershipScreens.h"

void allianceScreens()
{
    membershipScreens();
    activitiesScreens();
}
