/*
 * Picks today's change for gathering, or the one shared by every producer's output bonus; other
 * bonuses get 0.
 */
#include "game/rules/events/todaysShare.h"
#include "game/core/text/NumberText.h"
#include "game/rules/Realm.h"
#include "game/rules/city/producers.h"

double todaysShare(const Realm &realm, int bonus)
{
    if (bonus == PropertyAdditionID::Gathering)
        return roundTo(realm.todaysChange(Get_Gathering), 2);
    return findBy(producers, bonus, &Producer::output) ? roundTo(realm.todaysChange(Get_PutResource), 2) : 0;
}
