/*
 * Fills an alliance's card and keeps the leader's name up to date. The alliance holds just the
 * leader's id, and the name comes from the player records, so showLeader runs both with the card
 * and whenever that player changes.
 */
#include "game/screens/alliance/AllianceCardPage.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/allianceTexts.h"

AllianceCardPage::AllianceCardPage()
{
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == presidentID)
            showLeader();
    });
}

void AllianceCardPage::showCard(const AllianceInfo &alliance, const std::string &name,
                                const std::string &members)
{
    badge->setBadge(alliance.bottomUrl, alliance.topUrl);
    lab_name->setText(name);
    lab_power->setText(factLine("alliance_power", convertNumberWithUnit(double(alliance.power))));
    lab_member->setText(factLine("alliance_member", members));
    lab_language->setText(languageLine(alliance.language));
    // Has to be stored before showLeader, which looks the leader up by it; the listener compares
    // against it too.
    presidentID = alliance.presidentID;
    showLeader();
}

void AllianceCardPage::showLeader()
{
    // While the leader's record is not there the label stays as it is, and a later change fills it
    // in.
    if (const PlayerData *leader = otherMgr().GetPlayerData(presidentID))
        lab_leader->setText(factLine("alliance_leader", leader->playerName));
}
