#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/reports/ReplayField.h"
#include "game/ui/widgets/LayoutNode.h"
#include <map>
#include <string>

// One fight of a replay: the two who fight it, their troops on the field and in rows, and the story. The
// viewer's side is the first. Its page gives it the beat.
class MailBattleWordNode : public LayoutNode
{
public:
    // The fight outlives the block; its number counts from 0.
    MailBattleWordNode(Size, const BattleReport &, const ReplayBout &, int number);

    void startFighting();
    // Takes a step, unless a row still shows the last one. False when all is told.
    bool upUIdate();
    // The rows show the end at once, and each further step only writes a line.
    void GotoFightEndData();
    // As it was before the start.
    void ReplayFightData();

private:
    void showSide(const BattleReport &, bool own, int number);
    void SetUISoldierInfo();
    void fillField(const BattleReport &);
    MailSoldiersNode *rowOf(const TroopKey &) const;
    const std::string &nameOf(bool attacker) const
    {
        return attacker == viewerAttacked ? firstName : secondName;
    }

    void nextRound();
    void HeroByHeroMove(const ReplayRound &);
    void HeroByHeroFighting(const ReplayRound &);
    void PlayHeroFight(const ReplayAction &);
    void AllDelSolderBlood(const ReplayAction &);
    void GotoFightEndUpData(const ReplayRound &);
    // For a row to call when it has shown its step; until then no other is taken.
    MailSoldiersNode::Done awaitRow();

    bool isCharge(const TroopKey &troop) const { return monster && !troop.attacks; }
    void tellStart();
    void tell(const ReplayAction &);
    void tellDeath(const TroopKey &);
    void tellEnd();
    void showVictor();
    void insertFightInfoData(const std::string &speaker, const std::string &text, bool highlight = false);

    const ReplayBout &fight;
    const bool viewerAttacked;
    const std::int64_t monster; // that is hunted; else 0
    std::string firstName, secondName, heroSkills;
    std::int64_t heroes[2] = {}; // the viewer's, and the other
    std::map<TroopKey, Ref<MailSoldiersNode>> rows;
    std::size_t round = 0, record = 0;
    bool ready = true, draining = false, skipping = false; // a round of blows is gone through twice
    Ref<ReplayField> field;
    Part<Node> img_vs{this, "img_vs"}, panel_field{this, "panel_field"}, victory{this, "victory"};
    Part<ScrollView> scroll_troops{this, "scroll_troops"};
    Part<ListView> story{this, "scroll_Fighting"};
};
