#include "game/screens/alliance/PlayerRowCell.h"
#include "game/model/player/OtherMgr.h"

PlayerRowCell::PlayerRowCell()
{
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == pid)
            setPlayer(pid);
    });
}

void PlayerRowCell::setPlayer(std::int64_t id)
{
    pid = id;
    const PlayerData *known = otherMgr().GetPlayerData(pid);
    const PlayerData data = known ? *known : PlayerData{.playerName = std::to_string(pid)};
    portrait->setPlayer(pid);
    lab_name->setText(data.playerName);
    showPlayer(data);
}
