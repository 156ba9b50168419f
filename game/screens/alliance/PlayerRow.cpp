/*
 * Keeps a row in step with one player's record, and builds the tagged name for use elsewhere. The
 * row listens from its construction on, but does nothing until setPlayer has given it an id.
 */
#include "game/screens/alliance/PlayerRow.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"

PlayerRow::PlayerRow()
{
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        // An id of 0 means that no player is set yet; without this test, news about id 0 would
        // fill such a row.
        if (pid && change.PlayerID == pid)
            setPlayer(pid);
    });
}

void PlayerRow::setPlayer(std::int64_t id)
{
    // The id has to be stored before fill runs, because fill may ask for it through player().
    pid = id;
    fill(otherMgr().GetPlayerData(pid));
}

std::string nameWithTag(std::int64_t playerID)
{
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (!player)
        return std::to_string(playerID);
    if (player->allianceTay.empty())
        return player->playerName;
    return i18n("alliance_player_tag", {{"tag", player->allianceTay}, {"name", player->playerName}});
}
