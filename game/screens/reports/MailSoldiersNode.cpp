/*
 * Shows one row of replay troops and animates two numbers, the way it has marched and the count
 * still left. Marches and losses go through countTo, which changes a number frame by frame and
 * redraws after each change, then calls the caller's Done. Jumps go through jumpTo, which drops
 * what runs and sets both numbers at once.
 */
#include "game/screens/reports/MailSoldiersNode.h"
#include "engine/base/whole.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/reports/WordFightLT.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include <algorithm>

namespace
{
const char *attackSound(std::int64_t troopID)
{
    switch (TroopLT::GetTroopCate(troopID)) {
    case TroopType::Infantry:
        return Sound::Soldier;
    case TroopType::Ranged:
        return Sound::Archer;
    case TroopType::Cavalry:
        return Sound::Cavalry;
    default:
        return Sound::Catapult;
    }
}
}

MailSoldiersNode::MailSoldiersNode(const ReplayTroop &troop, bool opponent, std::int64_t monster)
    : troop(troop),
      opponent(opponent),
      voice(monster ? std::to_string(MonsterAnimationManager::artOf(monster))
                    : attackSound(troop.key.troopID))
{
    UseCSBFile(opponent ? "SoldiersLeft.csb" : "SoldiersRight.csb");
    txt_SoldierName->setText(monster ? WordFightLT::GetChargeName(troop.key.troopID) : troop.Name);
    monster ? img_Head->setMonster(monster) : img_Head->setTroop(troop.key.troopID);
    ReplayFightData();
}

void MailSoldiersNode::ReplayFightData()
{
    jumpTo(troop.line, double(troop.SolderCounts));
}

// The end comes from the troop's own totals and not from the steps played, so it is the same
// wherever the replay was broken off.
void MailSoldiersNode::GotoFightEndData()
{
    jumpTo(double(troop.line + troop.MoveValue),
           std::max(0.0, double(troop.SolderCounts - troop.BloodValue)));
}

// Stopping the actions also drops their Done. Scale and colour are put back because a blow or a
// loss cut short would leave the head enlarged or the number coloured.
void MailSoldiersNode::jumpTo(double line, double count)
{
    stopActions();
    img_Head->stopActions();
    img_Head->setScale(1);
    fnt_HeroBlood->setColor(COLOR_WHITE);
    NowLine = line;
    NowBlood = count;
    show();
}

// A way of 30 gives a step of 11, so the line goes 11, 22, 30 and rests 0.3 s before done.
void MailSoldiersNode::StarDisAction(std::int64_t way, Done done)
{
    countTo(NowLine, NowLine + double(way), std::abs(double(way)) / 3 + 1,
            [this, done] { run(sequence(wait(0.3), call(done))); });
}

void MailSoldiersNode::PlayerFightAciton(Done done)
{
    playSoundDeffect(voice);
    img_Head->run(sequence(scaleTo(0.01, 1.25), scaleTo(0.6, 1), call(std::move(done))));
}

void MailSoldiersNode::PlayHeroEffect()
{
    if (!effect) {
        effect = make<Armature>("zhanbaofenxi");
        effect->setPosition(img_Head->size().center());
        img_Head->addChild(effect, 1);
    }
    effect->play("Animation1", Play::Once);
}

void MailSoldiersNode::StarHeroBloodAction(std::int64_t losses, Done done)
{
    // Losing 60 of 100 gives a step of 21: 79, 58, 40. The step is at least 10, so a loss of 8
    // takes one frame.
    const double stop = std::max(0.0, NowBlood - double(losses));
    fnt_HeroBlood->setColor(COLOR_SERVER_FULL);
    countTo(NowBlood, stop, std::max(10.0, (NowBlood - stop) / 3 + 1), [this, done] {
        fnt_HeroBlood->setColor(COLOR_WHITE);
        done();
    });
}

// The number must be a member, as the action writes to it after this call has returned. The last
// step assigns stop itself, so the comparison of doubles below is exact.
void MailSoldiersNode::countTo(double &number, double stop, double step, Done done)
{
    run(sequence(wait(0.01), call([=, this, &number] {
                     number =
                         std::abs(stop - number) <= step ? stop : number + std::copysign(step, stop - number);
                     show();
                     number == stop ? done() : countTo(number, stop, step, done);
                 })));
}

void MailSoldiersNode::show()
{
    const auto left = whole(NowBlood);
    fnt_HeroBlood->setText(outOf(left, troop.SolderCounts));
    // With nobody left the bar is set to 0 without dividing.
    img_LoadingBarImage->setPercent(left > 0 ? 100 * NowBlood / double(troop.SolderCounts) : 0);
    img_Head->setGrey(!stands());
    fnt_SoldierDisT->setText(labelled(i18n("word_Fight_Distance"), std::to_string(whole(distance())) + "M"));
}
