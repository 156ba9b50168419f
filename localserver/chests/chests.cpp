#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "proto/ChestPB.pb.h"

namespace
{
constexpr int Slots = 8, PermanentSlots = 4;

void chests(Player &player)
{
    tutorial::ChestDataPB reply;
    reply.set_firstfreecanopen(true);
    for (int slot = 0; slot < Slots; ++slot) {
        auto &chest = *reply.add_dropchestlist();
        chest.set_isunlock(slot < PermanentSlots);
        chest.set_slotcountdown(slot < PermanentSlots ? -1 : 0);
    }
    player.send(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, reply);
}
}

void chestsRules(Handlers &on)
{
    on.on(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, chests);
}
