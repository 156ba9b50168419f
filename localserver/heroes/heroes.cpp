#include "localserver/Handlers.h"

namespace
{
void firstHeroes(Player &player, Start)
{
    for (const int kind : {12001, 10011, 10001}) {
        auto &hero = player.addThing(kind, player.world.newID());
        auto &property = *hero.mutable_herodata()->mutable_baseproperty();
        property.set_lv(5);
        property.set_startlevel(1);
        *hero.mutable_herodata()->mutable_object() = hero.objectid();
        for (int slot = 1; slot <= 6; ++slot)
            hero.mutable_herodata()->add_equipslot()->set_slottype(slot);
        hero.mutable_herodata()->mutable_skilllist()->set_skillpoint(4);
    }
    auto &commander = *player.city().mutable_cityposition()->add_positionlist();
    commander.set_position(1);
    *commander.add_heroid() = player.things().rbegin()->objectid();
}
}

void heroesRules(Handlers &on)
{
    on.newRole(firstHeroes);
    on.answer(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME, STC_REQUEST_TAVERNLOTTERY_TIME_BACK);
}
