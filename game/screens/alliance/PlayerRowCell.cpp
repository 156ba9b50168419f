/*
 * Fills the portrait and name that such rows share, then leaves the rest to showPlayer.
 */
#include "game/screens/alliance/PlayerRowCell.h"
#include "game/model/player/OtherMgr.h"

void PlayerRowCell::fill(const PlayerData *known)
{
    // showPlayer takes a reference, so a missing record is replaced by one with just the id as its
    // name: player 4711 is called "4711".
    const PlayerData data = known ? *known : PlayerData{.playerName = std::to_string(player())};
    portrait->setPlayer(player());
    lab_name->setText(data.playerName);
    // Comes last, so that shownName() already gives the new name inside showPlayer.
    showPlayer(data);
}
