/*
 * Fills the chest slots with one made-up answer from the server and opens the chest screens on it.
 * winChests() holds a table of slots in different states, turns each row into a record of the
 * message and passes it to hear() once the manager exists.
 */
#include "game/app/gallery/Samples.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/screens/chests/ChestsInfoLayer.h"
#include "game/screens/chests/ChestsViewController.h"
#include "proto/ChestPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
void winChests()
{
    // The first chest's countdown is a moment, 4000 seconds from now, while waiting chests hold a
    // bare number such as 21600. Do not wrap those in fromNow().
    const DropChest slots[] = {{133032, fromNow(4000), true, true, -1},
                               {133031, 0, true, true, -1},
                               {133043, 21600, false, true, -1},
                               {0, 0, false, true, -1},
                               {133021, 4320, false, true, fromNow(200000)},
                               {133054, 43200, false, false, fromNow(5400)},
                               {},
                               {}};
    tutorial::ChestDataPB data;
    data.set_firstfreecanopen(true);
    data.set_integralchest(7);
    data.set_coolingcountdown(fromNow(4000));
    data.set_isactive(true);
    // Empty rows are sent too, so the list has eight records and each slot keeps its place in it.
    for (const DropChest &slot : slots) {
        auto &record = *data.add_dropchestlist();
        record.set_chestid(int(slot.chestID));
        record.set_countdown(slot.countdown);
        record.set_isactivate(slot.isActivate);
        record.set_isunlock(slot.isUnlock);
        record.set_slotcountdown(slot.slotCountDown);
    }
    chestsMgr();
    hear(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, data);
}
}

Samples chestsSamples()
{
    return {winChests,
            {
                {"chests_page", [] { push(make<ChestsViewController>()); }},
                {"chests_opening", [] { make<ChestsInfoLayer>(1)->open(); }},
                {"chests_rented", [] { make<ChestsInfoLayer>(5)->open(); }},
                {"chests_help", [] { push(make<ChestsViewController>()); }, showChestsHelp},
            }};
}
