#include "localserver/Handlers.h"
#include "engine/base/Log.h"
#include "localserver/Player.h"

Handlers::Handlers()
{
    for (const auto feature : {
             nothingYetRequests, // first, so that a feature takes the place of an empty answer
             storeRequests,      playerRequests, buffRequests,     mapRequests,     bookmarkRequests,
             searchRequests,     questRequests,  guideRequests,    chestRequests,   timeRequests,
             allianceRequests,   shopRequests,   commentRequests,  chatRequests,    cityRequests,
             buildingRequests,   troopRequests,  exteriorRequests, rankingRequests, researchRequests,
         })
        feature(*this);
}

void Handlers::answer(int module, int request, int reply)
{
    table[{module, request}] = [module, reply](Player &player, CommandMessage &) {
        player.send(module, reply, [](CommandMessage &body) { body.WriteBinary(""); });
        return true;
    };
}

bool Handlers::handle(Player &player, CommandMessage &message) const
{
    const auto found = table.find({message.Cmd(), message.Action()});
    if (found == table.end()) {
        logOnce("server: nobody answers " + commandName(message.Cmd(), message.Action()));
        return true;
    }
    return found->second(player, message);
}
