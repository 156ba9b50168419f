#pragma once
#include "game/core/constants/map.h"
#include "localserver/marches/Battle.h"
#include <vector>

class World;

// The mails that tell what armies did. None of them changes troops or stores, and those for players who
// have no box, such as the kingdom's settlers, are left out.

// To every player of both sides.
void sendBattleReports(World &, const Battle &);

// What stands on a tile.
struct Sighting {
    MapPoint point;
    MapBlockCate tile = Block_City;
    std::int64_t owner = 0;
    PairList resources;
    std::vector<Fighter> armies; // the owner's with his traps, and those of his allies
    bool hidden = false;         // by a boost: the scouts see nothing
};
// The owner learns that he was spied on.
void sendScoutReport(Player &scout, const Sighting &);

// Armies march on the player. The first one leads.
void sendAlert(Player &to, const std::vector<Fighter> &, MapPoint from, MapPoint target);

// An ally's troops or resources have arrived, or (forRally) his troops for the player's rally.
void sendHelpReport(Player &to, const Fighter &, MapPoint from, const PairList &resources = {},
                    bool forRally = false);
void sendHelpWithdrawn(Player &to, std::int64_t helper);

// A rally was called (MAIL_ALLIANCE_DECLARE) or called off (MAIL_CANCEL_ALLIANCE_DECLARE). The sides need no
// armies.
void sendRallyNotice(Player &to, MessageType, const BattleSide &attack, const BattleSide &defence);

void sendGatherReport(Player &to, int blockID, MapPoint, const PairList &gathered);
