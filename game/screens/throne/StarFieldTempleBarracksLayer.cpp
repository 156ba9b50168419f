/*
 * Shows a building of the throne in a popup, with one panel for war and one for peace. The
 * constructor loads the layout, ties the buttons, subscribes and then draws once; after that,
 * events redraw just the parts they concern, and a timer the countdown. The show methods read
 * record(), the state of the tile. The armies are reached through showArmies, from the main button
 * in war or from a report of armies.
 */
#include "game/screens/throne/StarFieldTempleBarracksLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/alliance/board/InputAllianceDiscussController.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/screens/throne/StarFieldArmyInfoController.h"
#include "game/screens/throne/thronePages.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

StarFieldTempleBarracksLayer::StarFieldTempleBarracksLayer(BlockPtr place)
    : ThronePopup(std::move(place), 620)
{
    loadTile("throne_building.csb");
    showPicture(DescriptionLT::GetIcon(record().throneID));
    // The label hangs on the side where reading starts: on a scroll 400 wide, right to left gives
    // anchor 1 at x 400, otherwise anchor 0 at x 0.
    const double side = layouts().isRightToLeft() ? 1 : 0;
    lab_notice->setAnchor(side, 0);
    lab_notice->setPosition(side * scroll_notice->width(), 0);
    lab_notice->setName("lab_notice");
    lab_notice->setWidth(scroll_notice->width());
    scroll_notice->content().addChild(lab_notice);
    bindButtons();
    listen();
    show();
    throneWarMgr().ReqThroneDeathTroopReward(); // the rules list them
}

void StarFieldTempleBarracksLayer::bindButtons()
{
    btn_main->onTap([this] { mainButtonTapped(); });
    btn_rules->onTap([] { pushPage(HallOfFameRulePage, RulesOf::ThroneWar); });
    btn_rank->onTap([] {
        throneWarMgr().ReqThroneRankingAward();
        pushPage(RankHonorAndKillPage);
    });
    btn_mail->onTap([] { pushPage(MailToKingdomPage); });
    btn_assembly->onTap([this] {
        if (hasAlliance() && isUnlocked(Build_Cate::Build_WarHalls))
            rally();
    });
    btn_attack->onTap([this] { attack(); });
    btn_edit->onTap(
        [] { openOver<InputAllianceDiscussController>(allianceBaseMgr().GetAllianceID(), true); });
    closeOn(*btn_jumpToChat, [this] { shareToChat(*tile); });
}

void StarFieldTempleBarracksLayer::listen()
{
    every(1, [this] { showCountdown(); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == record().occupantKingID)
            showHolder();
    });
    // showButtons compares the player with GetSelfAlliancePersinderID, so alliance news can turn
    // the king's buttons on or off.
    allianceBaseMgr().addModuleEventListener(this, [this](auto &) { showButtons(); });
    gViewEvent().on(this, event_throne_mail_back, [this] { showButtons(); });
    gViewEvent().on(this, event_update_battle_notice, [this] { showNotice(); });
    gViewEvent().on(this, event_throne_invest_success, [this](const ThroneArmies &armies) {
        // StarFieldArmyInfoController copies the list in its constructor and does not keep the
        // pointer, which points at the event's own data.
        if (armies.throneID == record().throneID)
            showArmies(&armies);
    });
}

void StarFieldTempleBarracksLayer::show()
{
    showHolder();
    showButtons();
    showCountdown();
    showNotice();
}

void StarFieldTempleBarracksLayer::showHolder()
{
    const PlayerData *holder = otherMgr().GetPlayerData(record().occupantKingID);
    // The title of king is given only in peace and to a known holder; otherwise the line names the
    // occupant, or nobody() if holder is null.
    if (holder && !isWar())
        lab_holder->setText(labelled(DescriptionLT::GetName(ThroneWarMgr::King), holder->playerName));
    else
        lab_holder->setText(i18n("occupy_player", {{"name", holder ? holder->playerName : nobody()}}));
    lab_alliance->setText(labelled(i18n("player_info_btn_alliance"), allianceOf(holder)));
}

void StarFieldTempleBarracksLayer::showButtons()
{
    panel_war->setVisible(isWar());
    panel_peace->setVisible(!isWar());
    btn_main->setText(i18n(isWar() ? "Throne_war_state_1" : "Throne_war_state_2"));
    btn_assembly->setEnabled(!isOurs(record()));
    btn_attack->setText(i18n(isOurs(record()) ? "alliance_support" : "btn_title_attack"));
    btn_attack->setPicture(isOurs(record()) ? "btn_green.png" : "btn_danger.png");

    const std::int64_t self = playerMgr().GetPlayerid();
    // Reigning takes peace and the player's id as occupantKingID; isKing also needs
    // GetSelfAlliancePersinderID to give that id. One who reigns without it sees the count of
    // mails but cannot send any.
    const bool reigns = !isWar() && record().occupantKingID == self;
    const bool isKing = reigns && allianceBaseMgr().GetSelfAlliancePersinderID() == self;
    const int mailsLeft = record().curThroneMailCount;
    btn_edit->setVisible(isKing);
    // For the king, only a count of exactly 0 turns the button off; with 2 left, "(2)" follows its
    // text.
    btn_mail->setEnabled(isKing && mailsLeft != 0);
    btn_mail->setText(i18n("StrField_btn_Tell_World") +
                      (reigns ? "(" + std::to_string(mailsLeft) + ")" : ""));
}

void StarFieldTempleBarracksLayer::showCountdown()
{
    const std::int64_t seconds = secondsLeft(record().warTimeInfo);
    // In peace, time left means isProtected, and no time with no king means neverFought, which
    // hides the clock. War, and peace with a king but no time, take the vip_remaining_time title.
    const bool neverFought = !isWar() && !record().occupantKingID && seconds == 0;
    const bool isProtected = !isWar() && seconds > 0;
    lab_time_title->setText(neverFought
                                ? i18n("lab_startime")
                                : labelled(i18n(isProtected ? "lab_notoccupand" : "vip_remaining_time")));
    lab_time->setVisible(!neverFought);
    lab_time->setText(timeLeftText(seconds));
}

void StarFieldTempleBarracksLayer::showNotice()
{
    const std::string &notice = record().throneDeclaration;
    lab_notice->setText(notice.empty() ? i18n("default_battle_notice") : notice);
    // The height is read after setText, so the scrolled area fits the new text.
    scroll_notice->setContentSize({scroll_notice->width(), lab_notice->height()});
}

void StarFieldTempleBarracksLayer::mainButtonTapped()
{
    if (!isWar())
        return pushPage(TitleListPage);
    // The page opens before its armies are known; if the building is ours, they are then asked for
    // without a tap on the scout button.
    showArmies(nullptr);
    if (isOurs(record()))
        throneWarMgr().ReqGetThroneArmyInfo(record().throneID);
}

void StarFieldTempleBarracksLayer::showArmies(const ThroneArmies *known) const
{
    openOnce<StarFieldArmyInfoController>(tile, known);
}
