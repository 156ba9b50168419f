#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/widget/ProgressBar.h"
#include "game/model/reports/ReplayBout.h"
#include "game/screens/troops/TroopIcon.h"
#include <functional>
#include <string>

// Troops of one kind in a replay: where on the field they stand and how many are left. It shows one step at
// a time and says when it has.
class MailSoldiersNode : public LayoutNode
{
public:
    static constexpr double Height = 92;
    static constexpr double FieldLength = 200; // the viewer's side begins at 0, the opponent at its end
    using Done = std::function<void()>;
    // Or one of a monster's charges.
    MailSoldiersNode(const ReplayTroop &, bool opponent, std::int64_t monster = 0);

    void StarDisAction(std::int64_t way, Done); // they march so far
    void PlayerFightAciton(Done);
    void PlayHeroEffect();
    void StarHeroBloodAction(std::int64_t losses, Done);
    // After the fight and before it. What was under way is dropped, and nobody is told.
    void GotoFightEndData();
    void ReplayFightData();

    const ReplayTroop troop;
    const bool opponent;
    const std::string voice; // as it strikes
    double distance() const { return opponent ? FieldLength - NowLine : NowLine; }
    double left() const { return NowBlood; }
    bool stands() const { return NowBlood > 0; }

private:
    void jumpTo(double line, double count);
    // Brings a number to its stop in at most three frames.
    void countTo(double &number, double stop, double step, Done);
    void show();

    double NowLine = 0, NowBlood = 0; // from its own end of the field; how many are left
    Ref<Armature> effect;
    Part<TroopIcon> img_Head{this, "img_Head"};
    Part<Label> txt_SoldierName{this, "txt_SoldierName"}, fnt_SoldierDisT{this, "fnt_SoldierDisT"},
        fnt_HeroBlood{this, "fnt_HeroBlood"};
    Part<ProgressBar> img_LoadingBarImage{this, "img_LoadingBarImage"};
};
