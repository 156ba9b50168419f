/*
 * Adds the king's power and a count taken from his score to the showcase, and draws him as the
 * hero named by his portrait. Power comes from otherMgr and stays blank until the player is found
 * there, so each PlayerChange fills the labels again.
 */
#include "game/screens/rankings/ThroneHeroView.h"
#include "engine/base/whole.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/player/PlayerLT.h"

void ThroneHeroView::loadView()
{
    Showcase::loadView();
    part("panel_star").setVisible(false);
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &) { showSelected(); });
}

// "avatar_14001.png" shows the hero 14001; for any other name the default figure stands in.
std::int64_t ThroneHeroView::figureOf(const tutorial::RankingPB &king) const
{
    constexpr std::size_t Digits = 5, Ending = 4;
    const std::string portrait = PlayerLT::GetIcon(king.icon());
    std::int64_t hero = 0;
    // The size check keeps the unsigned subtraction from wrapping. "avatar_14001.png" has 16
    // characters, so substr starts at 7 and takes "14001".
    const bool namesHero = portrait.size() >= Digits + Ending &&
                           readCell(portrait.substr(portrait.size() - Digits - Ending, Digits), hero);
    return namesHero ? hero : 0;
}

void ThroneHeroView::showSelected()
{
    Showcase::showSelected();
    const PlayerData *king = otherMgr().GetPlayerData(selected().id());
    lab_power->setText(king ? convertkDecimalStyle(king->power) : "");
    lab_title->setText(i18n("as_king_num", {{"num", whole(selected().score())}}));
}
