/*
 * Registers the rules of the throne, one topic after another, with the handlers.
 */
#include "localserver/throne/war.h"

void throneRules(Handlers &on)
{
    for (const auto rules : {periodRules, garrisonRules, guardianRules, lookoutRules, dynastyRules,
                             warRewardRules, pretenderRules})
        rules(on);
}
