#pragma once
#include "game/screens/reports/MailBattleWordNode.h"
#include "game/ui/UIViewController.h"
#include <vector>

// A battle played again, fight by fight. One button starts, skips, goes on and begins anew; two arrows slide
// to the other fights.
class BattlefieldReportController : public SimpleControllerBase
{
public:
    BattlefieldReportController(BattleReportPtr report, std::vector<ReplayBout> fights)
        : report(std::move(report)), fights(std::move(fights)), blocks(this->fights.size())
    {
    }
    void mainButton();

private:
    // What a tap on the main button finds.
    enum class WordFightType { Null, StarFight, NextFight, ReplayFight };

    void loadView() override;
    void onCleanup() override { timer.end(); }
    void makeBlock(int fight);
    void setState(WordFightType);
    void showFightNumber();

    void start();
    void skip();
    void replayAll();
    void arrow(int by);
    void slideTo(int fight);
    void GotoNextFighting();
    bool isLast() const { return current + 1 == int(fights.size()); }

    const BattleReportPtr report;
    const std::vector<ReplayBout> fights;
    std::vector<Ref<MailBattleWordNode>> blocks; // each is made when its fight is first shown
    int current = 0;
    WordFightType state = WordFightType::Null;
    bool sliding = false;
    Subscription timer;
    Part<Node> holder{this, "Node_1"};
    Part<Button> btn_StarFight{this, "btn_StarFight"}, img_LastFightBt{this, "img_LastFightBt"},
        img_NextFightBt{this, "img_NextFightBt"};
    Part<Label> fnt_FightCounts{this, "fnt_FightCounts"};
};
