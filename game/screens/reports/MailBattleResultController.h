#pragma once
#include "engine/text/Label.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/reports/ArrowPager.h"
#include "game/ui/UIViewController.h"
#include <memory>

struct BattleRecordArrived;
class Wish;

// A battle: who won, both sides army by army, and the ways to their bonuses and to the replay.
class MailBattleResultController : public SimpleControllerBase
{
public:
    // One that was opened from the chat can't be shared again.
    explicit MailBattleResultController(BattleReportPtr report, bool fromChat = false)
        : report(std::move(report)), fromChat(fromChat)
    {
    }

private:
    void loadView() override;
    void addAnimation();
    Ref<ArrowPager> addSide(Node &holder, bool own);
    void setVS();
    void setCompare();
    void SendMailBattle();
    void battleReplayCallBack(const BattleRecordArrived &);
    void openShareLayer();

    const BattleReportPtr report;
    const bool fromChat;
    std::shared_ptr<Wish> awaitedReplay; // it opens however long it takes
    Ref<ArrowPager> myPages, enemyPages;
    Part<Node> winorlosebg{this, "winorlosebg"}, img_win{this, "img_win"}, img_fail{this, "img_fail"},
        panel_my{this, "panel_my"}, panel_enemy{this, "panel_enemy"};
    Part<Label> txt_time{this, "txt_time"}, lab_myArmyCount{this, "lab_myArmyCount"},
        lab_eneryArmyCount{this, "lab_eneryArmyCount"};
    Part<Button> img_fight_report{this, "img_fight_report"}, img_share{this, "img_share"},
        btn_vs{this, "btn_vs"};
};
