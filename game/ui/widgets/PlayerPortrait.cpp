/*
 * Shows a face on its ground, chosen by player, by portrait number or by picture names. The three
 * setters run into one another and end in setPictures(), which forgets the player; a remembered
 * player is set again when news of him comes in.
 */
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/player/PlayerLT.h"

PlayerPortrait::PlayerPortrait()
{
    addChild(frame);
    addChild(picture);
    setPortrait(1);
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (player && change.PlayerID == player)
            setPlayer(player);
    });
}

void PlayerPortrait::setPlayer(std::int64_t playerID)
{
    const PlayerData *known = otherMgr().GetPlayerData(playerID);
    setPortrait(playerID == playerMgr().GetPlayerid() ? playerMgr().GetIcon() : known ? known->icon : 1);
    // Has to come last, because setPortrait() sets player to 0 by way of setPictures(), and the
    // listener would then pass over his changes.
    player = playerID;
}

void PlayerPortrait::setPortrait(int portrait)
{
    setPictures(PlayerLT::GetIconBg(portrait), PlayerLT::GetIcon(portrait));
}

void PlayerPortrait::setPictures(const std::string &ground, const std::string &face)
{
    player = 0;
    frame->setPicture(ground);
    picture->setPicture(face);
}

void PlayerPortrait::setSize(Size size)
{
    constexpr double Inside = 0.9;
    Node::setSize(size);
    frame->setSize(size);
    frame->setPosition(size.center());
    // In a node of 92 the face is 82.8 wide, which leaves a rim of the frame around it.
    picture->setSize(size.width * Inside, size.height * Inside);
    picture->setPosition(size.center());
}
