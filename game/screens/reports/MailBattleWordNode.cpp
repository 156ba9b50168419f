/*
 * Plays one fight of a replay step by step, as rows of troops, a battlefield and lines of story.
 * startFighting() sets everything back and tells the start; after that the owner calls upUIdate()
 * again and again, which walks through fight.roundData with round and record. The flag ready holds
 * the next step back until the callback of the last one has run. GotoFightEndData() sets skipping,
 * and from then on the steps write their lines without animation or waiting.
 */
#include "game/screens/reports/MailBattleWordNode.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/reports/WordFightLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/reports/ReportSidePanel.h"
#include "game/ui/widgets/textLabels.h"
#include <cmath>

namespace
{
// The one that the fight names; else the side's army of the fight's number, or its first.
ReportArmy armyIn(const ReportArmies &armies, std::int64_t player, ObjectId hero, int number)
{
    for (const ReportArmy &army : armies)
        if (army.id == player && army.heroID == hero)
            return army;
    // With 2 armies, fight number 1 takes the second and number 2 falls back to the first. A side
    // without armies yields an empty ReportArmy, which is why the result is a copy.
    return armies.empty() ? ReportArmy() : armies[number < int(armies.size()) ? number : 0];
}

std::string skillLine(const ReportArmy &army)
{
    const std::int64_t hero = army.heroID.ObjectID;
    const std::string talent = DescriptionLT::GetName(HeroLT::GetHeroTalentIDByStar(hero, army.startLv));
    if (talent.empty())
        return "";
    return i18n("word_Fight_Talent",
                {{"name", army.name}, {"hero", DescriptionLT::GetName(hero)}, {"talent", talent}});
}
}

MailBattleWordNode::MailBattleWordNode(Size size, const BattleReport &report, const ReplayBout &fight,
                                       int number)
    : fight(fight), viewerAttacked(report.attacked()), monster(report.monster())
{
    UseCSBFile("BattleCNode.csb", size);
    // The order matters: showSide() sets the names and heroes, SetUISoldierInfo() the rows, and
    // fillField() uses both heroes and rows.
    showSide(report, true, number);
    showSide(report, false, number);
    SetUISoldierInfo();
    fillField(report);
    story->setTouchEnabled(false);
    // Its upper edge cuts no line, and hides the tails of the one above.
    constexpr double Tails = 3;
    // The box shrinks to whole lines: a height of 100 with lines of 30 becomes 3 * 30 - 3 = 87.
    // The line height is measured on a blank paragraph of the story's own style and width.
    const double line = paragraph(" ", "story", story->width())->height();
    story->setSize(story->width(), std::floor(story->height() / line) * line - Tails);
}

void MailBattleWordNode::showSide(const BattleReport &report, bool own, int number)
{
    // Only the defending side can be the NPC; its name, hero and id then come from defInfo and not
    // from the army list.
    const bool attacks = own == viewerAttacked, isNPC = !attacks && report.isNPC;
    const ReportArmy army = attacks ? armyIn(report.atkArmyList, fight.atkPlayerID, fight.atkHeroID, number)
                                    : armyIn(report.defArmyList, fight.defPlayerID, fight.defHeroID, number);
    const std::int64_t hero = isNPC ? report.defInfo.heroID : army.heroID.ObjectID;
    // The assignment yields the member itself, so name refers to firstName or secondName and not
    // to a temporary.
    const std::string &name = (own ? firstName : secondName) = isNPC ? report.defInfo.name : army.name;
    const std::string side = own ? "1" : "2";
    part<Label>("fnt_PlayerN" + side).setText(name);
    part<Label>("fnt_PlayerNT" + side)
        .setText(isNPC && monster ? i18n("prison_lv", {{"lv", WorldMapLT::GetLV(monster)}})
                                  : heroNameOrNone(hero));
    // The index is 0 for the viewer and 1 for the opponent. A hero without debris is stored as 0,
    // and fillField() then puts none on the field.
    heroes[!own] = HeroLT::GetHeroDebris(hero) ? hero : 0;
    PlayerPortrait &portrait = part<PlayerPortrait>("portrait_" + side);
    if (hero && !isNPC)
        showHero(portrait, hero);
    else
        showFighter(portrait, isNPC ? report.defInfo.id : army.id);
    // The own line comes first, as the constructor shows that side first. If neither side has one,
    // heroSkills stays empty and tellStart() adds no line for it.
    if (const std::string line = isNPC ? "" : skillLine(army); !line.empty())
        heroSkills += (heroSkills.empty() ? "" : "\n") + line;
}

void MailBattleWordNode::SetUISoldierInfo()
{
    std::vector<ReplayTroop> troops = fight.armyDataList;
    // The sort is stable, so troops with equal keys keep the fight's order. Without a monster
    // every key is 0 and nothing moves.
    std::ranges::stable_sort(troops, {}, [this](const ReplayTroop &troop) {
        return isCharge(troop.key) ? WordFightLT::chargeOf(troop.key.troopID) : 0;
    });
    const auto attackers =
        std::ranges::count_if(fight.armyDataList, [](auto &troop) { return troop.key.attacks; });
    // Both counts and placed are indexed by key.attacks, 0 for defenders and 1 for attackers. With
    // 3 defenders and 5 attackers the content is 5 rows high, or as high as the view if that is
    // more.
    const int counts[] = {int(fight.armyDataList.size() - attackers), int(attackers)};
    const double width = scroll_troops->width();
    const double height =
        std::max(scroll_troops->height(), MailSoldiersNode::Height * std::max(counts[0], counts[1]));
    scroll_troops->setContentSize({width, height});
    scroll_troops->jumpToTop();
    int placed[] = {0, 0};
    for (const ReplayTroop &troop : troops) {
        const bool opponent = troop.key.attacks != viewerAttacked;
        // The opponent stands on the right, but on the left in a right-to-left layout.
        const bool onTheRight = opponent != layouts().isRightToLeft();
        const int place = placed[troop.key.attacks]++;
        const auto &row = rows[troop.key] =
            make<MailSoldiersNode>(troop, opponent, isCharge(troop.key) ? monster : 0);
        // Heights are measured from the bottom, so place 0 lands one row below the upper edge and
        // later rows go under it.
        row->setPosition(onTheRight ? width - row->width() : 0,
                         height - MailSoldiersNode::Height * (place + 1));
        scroll_troops->content().addChild(row);
    }
}

void MailBattleWordNode::fillField(const BattleReport &report)
{
    constexpr int ACity = -1;
    field = make<ReplayField>(panel_field->size());
    panel_field->addChild(field);
    constexpr const char *camps[] = {"report_camp_blue.png", "report_camp_red.png"};
    constexpr const char *walls[] = {"report_wall_blue.png", "report_wall_red.png"};
    // Comparing isOpponent with viewerAttacked picks the defender: the opponent if the viewer
    // attacked, else the viewer. That side alone can have a wall, and only in a city and when no
    // NPC defends.
    for (const bool isOpponent : {false, true}) {
        if (isOpponent && monster)
            field->addHome(isOpponent, "report_den.png");
        else if (isOpponent == viewerAttacked && report.blockID == ACity && !report.isNPC)
            field->addHome(isOpponent, walls[isOpponent]);
        else
            field->addHome(isOpponent, camps[isOpponent]);
        if (heroes[isOpponent])
            field->addHero(isOpponent, heroes[isOpponent]);
    }

    ReplayFigure::Rows sides[2];
    // Both sides are added with the same largest count, so it must be known before either is.
    // Starting from 1 keeps it above 0 when there are no troops.
    std::int64_t largest = 1;
    for (const ReplayTroop &troop : fight.armyDataList) {
        sides[troop.key.attacks != viewerAttacked].push_back(rows[troop.key]);
        largest = std::max(largest, troop.SolderCounts);
    }
    field->addTroops(sides[0], largest);
    if (!monster)
        field->addTroops(sides[1], largest);
    else if (!sides[1].empty())
        field->addMonster(sides[1], MonsterAnimationManager::artOf(monster));
}

MailSoldiersNode *MailBattleWordNode::rowOf(const TroopKey &key) const
{
    // Null when no row has this key; callers check before they use it.
    const auto *found = findIn(rows, key);
    return found ? found->get() : nullptr;
}

void MailBattleWordNode::startFighting()
{
    // The reset comes first because it empties the story that tellStart() writes to.
    ReplayFightData();
    field->begin();
    tellStart();
}

void MailBattleWordNode::ReplayFightData()
{
    for (const auto &[key, row] : rows)
        row->ReplayFightData();
    field->beginAnew();
    victory->setVisible(false);
    img_vs->stopActions();
    img_vs->setScale(1);
    story->removeAllItems();
    story->setTouchEnabled(false);
    round = record = 0;
    // Stopping the actions of img_vs also drops the call that would have set ready, so it is set
    // by hand; otherwise the next step would wait for ever.
    ready = true;
    draining = skipping = false;
}

void MailBattleWordNode::GotoFightEndData()
{
    for (const auto &[key, row] : rows)
        row->GotoFightEndData();
    showVictor();
    skipping = true;
    record = 0;
}

bool MailBattleWordNode::upUIdate()
{
    if (round >= fight.roundData.size())
        return false;
    const ReplayRound &now = fight.roundData[round];
    // A busy row still gives true, so the owner keeps calling. Skipping doesn't wait, as its steps
    // start no animation.
    if (!ready && !skipping)
        return true;
    if (now.battleCate == BattleRule_RoundEnd) {
        tellEnd();
        // When skipping, GotoFightEndData() has already shown the victor.
        if (!skipping)
            showVictor();
        nextRound();
        return false;
    }
    if (skipping) {
        GotoFightEndUpData(now);
    } else if (now.battleCate == BattleRule_RoundBegin) {
        // awaitRow() runs while the sequence is being built, so ready is false from here on and
        // set again after 0.3. The round may move on at once, because the next call waits for
        // ready.
        img_vs->run(sequence(scaleTo(0.2, 2), scaleTo(0.1, 1), call(awaitRow())));
        nextRound();
    } else if (now.battleCate == BattleRule_ArmyMove) {
        HeroByHeroMove(now);
    } else {
        HeroByHeroFighting(now);
    }
    return true;
}

void MailBattleWordNode::nextRound()
{
    ++round;
    record = 0;
    draining = false;
}

MailSoldiersNode::Done MailBattleWordNode::awaitRow()
{
    // This is one flag and no counter, so a step may hand out only one callback.
    ready = false;
    return [this] { ready = true; };
}

void MailBattleWordNode::HeroByHeroMove(const ReplayRound &marches)
{
    // The step that finds no action left just moves on: a march of 2 actions takes 3 steps.
    if (record == marches.recordList.size())
        return nextRound();
    if (record == 0)
        insertFightInfoData("", WordFightLT::GetWalkWord());
    PlayHeroFight(marches.recordList[record++]);
}

// First everybody strikes, then the losses are counted down.
void MailBattleWordNode::HeroByHeroFighting(const ReplayRound &blows)
{
    // With 2 actions, steps 1 and 2 strike, step 3 starts over and already counts down the first
    // loss, step 4 the second, and step 5 goes to the next round.
    if (record == blows.recordList.size()) {
        if (draining)
            return nextRound();
        draining = true;
        record = 0;
    }
    const ReplayAction &action = blows.recordList[record++];
    draining ? AllDelSolderBlood(action) : PlayHeroFight(action);
}

void MailBattleWordNode::PlayHeroFight(const ReplayAction &action)
{
    // Deaths are left to the countdown, which tells them when a row stops standing.
    if (action.actionCate == A_PersonDie)
        return;
    // An action whose actor has no troopID is shown on the target's row.
    MailSoldiersNode *row = rowOf(action.actor.troopID ? action.actor : action.target);
    if (!row)
        return;
    if (action.actionCate == A_Move)
        return row->StarDisAction(action.value, awaitRow());
    scroll_troops->reveal({row->position().x, row->position().y, row->width(), row->height()}, 0.2);
    tell(action);
    // Only the acting row gets the callback; the target's effect and the strike on the field don't
    // hold up the next step.
    row->PlayerFightAciton(awaitRow());
    if (MailSoldiersNode *target = rowOf(action.target)) {
        target->PlayHeroEffect();
        field->strike(*row, *target, action.value);
    }
}

void MailBattleWordNode::AllDelSolderBlood(const ReplayAction &action)
{
    // A hit costs the target its troops; otherwise the actor bears the loss. A move costs nothing
    // and is passed over.
    const TroopKey &victim = action.isHit() ? action.target : action.actor;
    MailSoldiersNode *row = action.actionCate == A_Move ? nullptr : rowOf(victim);
    if (!row)
        return;
    // stood is taken before the countdown starts, so a row that was down already isn't told dead
    // again. done must run in either case, or ready would stay false and the replay stand still.
    row->StarHeroBloodAction(action.value, [this, row, victim, stood = row->stands(), done = awaitRow()] {
        if (stood && !row->stands())
            tellDeath(victim);
        done();
    });
}

void MailBattleWordNode::GotoFightEndUpData(const ReplayRound &now)
{
    // Only rounds of battle are written out, one action a step; a march or a round's beginning is
    // passed in a single step.
    if (now.battleCate == BattleRule_RoundBattle && record < now.recordList.size())
        tell(now.recordList[record++]);
    else
        nextRound();
}

void MailBattleWordNode::tellStart()
{
    insertFightInfoData("",
                        monster ? WordFightLT::GetHuntStartWord(nameOf(true))
                                : WordFightLT::GetFightStartWord(firstName, secondName),
                        true);
    insertFightInfoData("", heroSkills);
}

void MailBattleWordNode::tell(const ReplayAction &action)
{
    if (action.isHit())
        insertFightInfoData(isCharge(action.actor) ? "" : nameOf(action.actor.attacks),
                            monster ? WordFightLT::GetHuntingWord(monster, action)
                                    : WordFightLT::GetFightingWord(action, nameOf(action.target.attacks)));
    else if (action.actionCate == A_PersonDie)
        tellDeath(action.actor);
}

void MailBattleWordNode::tellDeath(const TroopKey &troop)
{
    // For a charge troopID goes to the charge phrase and isn't looked up as a troop's name.
    if (isCharge(troop))
        return insertFightInfoData("", WordFightLT::GetChargeBrokenWord(monster, troop.troopID));
    insertFightInfoData(nameOf(troop.attacks),
                        WordFightLT::GetFightDeadWord(DescriptionLT::GetName(troop.troopID)));
}

void MailBattleWordNode::tellEnd()
{
    // A winArmy of 0 means the attackers won, so nameOf() is given true for it. In a hunt another
    // value means that it was lost. Without a winner no line is written, but the story can be
    // scrolled all the same.
    if (fight.winArmy)
        insertFightInfoData("", monster && *fight.winArmy
                                    ? WordFightLT::GetHuntLostWord()
                                    : WordFightLT::GetFightEndWord(nameOf(*fight.winArmy == 0)));
    story->setTouchEnabled(true);
}

void MailBattleWordNode::showVictor()
{
    if (!fight.winArmy)
        return;
    // If the viewer attacked and winArmy is 0, both sides of the comparison are true and the
    // viewer has won.
    const bool opponentWon = (*fight.winArmy == 0) != viewerAttacked;
    field->end(opponentWon);
    part<Panel>("img_victor").setPicture(opponentWon ? "ribbon_red.png" : "ribbon.png");
    part<Label>("lab_victor").setText(opponentWon ? secondName : firstName);
    victory->setVisible(true);
    // A growth still running from an earlier call would fight with the new one over the scale.
    victory->stopActions();
    victory->setScale(0.2);
    victory->run(ease(Ease::BackOut, scaleTo(0.35, 1)));
}

void MailBattleWordNode::insertFightInfoData(const std::string &speaker, const std::string &text,
                                             bool highlight)
{
    if (text.empty())
        return;
    const Ref<Label> line =
        paragraph(speaker.empty() ? text : labelled(speaker, text), "story", story->width());
    line->setColor(highlight ? COLOR_FIRSTLINE_YELLOW : COLOR_CONTENT_YELLOW);
    story->addItem(line);
    story->jumpToBottom();
}
