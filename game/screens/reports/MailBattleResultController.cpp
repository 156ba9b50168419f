/*
 * Shows the result of a battle: a win or loss animation, a pager of armies for each side, and
 * buttons for the bonuses, sharing and the replay. loadView() builds both pagers and then compares
 * the armies in view; in an ordinary battle the pagers also get setCompare() as a callback, to
 * keep the bonus button on the right pair. The replay is requested by battleRecordID and comes
 * back as an event, which counts only while awaitedReplay is set.
 */
#include "game/screens/reports/MailBattleResultController.h"
#include "engine/anim/Armature.h"
#include "game/core/Wish.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/screens/chat/MailBattleShareLayer.h"
#include "game/screens/reports/BattlefieldReportController.h"
#include "game/screens/reports/MailArmyLayer.h"
#include "game/screens/reports/MailCombatContrast.h"
#include "game/screens/reports/MailMonsterLayer.h"
#include "game/screens/reports/MailThroneArmyLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "proto/BattleRecord.pb.h"

namespace
{
// Nothing when that side has no such army, or the army no bonuses.
const ReportArmy *withBonuses(const ReportArmies &armies, int page)
{
    // The size is checked before the index is used, so a side without armies gives null.
    return page < int(armies.size()) && !armies[page].heroBuff.empty() ? &armies[page] : nullptr;
}
}

void MailBattleResultController::loadView()
{
    setTitle(i18n("mail_battleresult"));
    load("battle_report.csb");
    img_win->setVisible(report->win);
    img_fail->setVisible(!report->win);
    txt_time->setText(report->sendTime);
    addAnimation();
    // The result is copied into the callback, which then needs neither the report nor this
    // controller.
    after(0.1, [won = report->win] { playSoundDeffect(won ? Sound::Victory : Sound::Lose); });

    myPages = addSide(*panel_my, true);
    enemyPages = addSide(*panel_enemy, false);
    // setVS() ends in setCompare(), which asks both pagers for their page, so both must be stored
    // by now.
    setVS();

    img_share->setVisible(!fromChat);
    img_share->onTap([this] { openShareLayer(); });
    img_fight_report->setVisible(report->hasReplay());
    img_fight_report->onTap([this] { SendMailBattle(); });
    gViewEvent().on(this, event_battle_record_data_back,
                    [this](const BattleRecordArrived &record) { battleReplayCallBack(record); });
}

void MailBattleResultController::addAnimation()
{
    const auto add = [this](const char *name, Play how) {
        auto animation = make<Armature>(name);
        animation->setPosition(winorlosebg->size().center());
        animation->play("Animation1", how);
        winorlosebg->addChild(std::move(animation));
    };
    add(report->win ? "zhanbao_win" : "zhanbao_iose", report->win ? Play::Loop : Play::Once);
    add("zhanbao_Par", Play::AsMade);
}

Ref<ArrowPager> MailBattleResultController::addSide(Node &holder, bool own)
{
    const int armies = int((own ? report->myArmyList() : report->enemyArmyList()).size());
    // A throne battle has at most one page a side, made from the whole side: 5 armies give one
    // page, none gives no page.
    if (report->isThroneBattle())
        return ArrowPager::fill(holder, std::min(armies, 1),
                                [this, own](int) { return make<MailThroneArmyLayer>(report, own); });
    return ArrowPager::fill(
        holder, armies,
        [this, own](int army) -> Ref<Node> {
            if (!own && report->monster())
                return make<MailMonsterLayer>(report);
            return make<MailArmyLayer>(report, own, army);
        },
        [this] { setCompare(); });
}

void MailBattleResultController::setVS()
{
    const auto count = [this](const ReportArmies &armies) {
        // A throne battle counts two list entries as one and rounds up: 5 entries show as 3, 4 as
        // 2.
        return std::to_string(report->isThroneBattle() ? (armies.size() + 1) / 2 : armies.size());
    };
    lab_myArmyCount->setText(count(report->myArmyList()));
    lab_eneryArmyCount->setText(count(report->enemyArmyList()));
    setCompare();
}

void MailBattleResultController::setCompare()
{
    const ReportArmy *own = withBonuses(report->myArmyList(), myPages->page());
    const ReportArmy *enemy = withBonuses(report->enemyArmyList(), enemyPages->page());
    // The button works only when both pointers are set, which lets the tap dereference them. The
    // tap captures this very pair and so is set anew at every comparison.
    btn_vs->setEnabled(own && enemy);
    btn_vs->onTap([=] { openOver<MailCombatContrast>(*own, *enemy); });
}

void MailBattleResultController::SendMailBattle()
{
    // The wish is stored before the request goes out, as an answer that finds none is ignored.
    awaitedReplay = Wish::now();
    WaitingView::startWaiting(nullptr, 10);
    mailMgr().GetMailBattleRecord(report->battleRecordID);
}

void MailBattleResultController::battleReplayCallBack(const BattleRecordArrived &record)
{
    // The event may carry the record of another battle, hence the check of the key.
    if (record.MailBattleData.recordkey() != report->battleRecordID || !awaitedReplay)
        return;
    std::exchange(awaitedReplay, nullptr)->giveUp(); // who has tapped again waits for no second answer
    std::vector<ReplayBout> fights = ThisFightAllData(record.MailBattleData);
    if (fights.empty())
        return popUnlockTip(i18n("word_Fight_NoWordFight"));
    openOver<BattlefieldReportController>(report, std::move(fights));
}

void MailBattleResultController::openShareLayer()
{
    chatMgr().sendBattleShareNum();
    make<MailBattleShareLayer>(*report)->open();
}
