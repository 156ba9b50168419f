/*
 * Stages a fight: rows of troops are grouped into figures, heroes walk in and out, and each blow
 * becomes steps, shots and a number that rises. The rows keep the counts; strike looks up the
 * figures that stand for two rows and lets the blow land a moment later. Armies and heroes are
 * added first, then come begin, the strikes and end. Delayed calls run as actions of the field
 * itself, so stopActions in end and beginAnew cancels those still waiting.
 */
#include "game/screens/reports/ReplayField.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/troops.h"
#include "game/core/text/NumberText.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/shots.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <cmath>
#include <functional>

namespace
{
constexpr double Impact = 0.4;             // seconds after a blow has begun
constexpr double HeroHeight = 1.2;         // of a soldier
constexpr double FromMiddle = 58;          // from there stands who is struck,
constexpr double Reach = 104, Range = 262; // and as far from him who strikes

TroopType typeOf(const Ref<MailSoldiersNode> &row)
{
    return TroopLT::GetTroopCate(row->troop.key.troopID);
}
}

ReplayField::ReplayField(Size size) : ground(size), air(make<Node>())
{
    setSize(size);
    // Figures are ordered by their negative height on the field, so 1000 keeps the air in front
    // and the homes' -1000 keeps them behind.
    addChild(air, 1000);
}

// Makes one figure for each troop type among the rows. The largest count must be above zero, since
// each line's share is divided by it.
void ReplayField::addTroops(const ReplayFigure::Rows &rows, std::int64_t largest)
{
    constexpr double Opening = 50; // the lines stand further apart in front, where the blows fall
    std::vector<ReplayFigure::Rows> lines;
    for (const Ref<MailSoldiersNode> &row : rows) {
        const auto same =
            std::ranges::find(lines, typeOf(row), [](const auto &line) { return typeOf(line.front()); });
        // A new line gets its row right away, so none is ever empty and front() is valid in the
        // searches and in isTrap.
        ReplayFigure::Rows &line = same == lines.end() ? lines.emplace_back() : *same;
        line.insert(line.begin(), row); // the best are told last
    }
    const auto isTrap = [](const ReplayFigure::Rows &line) {
        return typeOf(line.front()) == TroopType::Trap;
    };
    // The other lines keep their order, and traps take the last places and so the greatest depth.
    std::ranges::stable_partition(lines, std::not_fn(isTrap)); // which lie before the men's feet
    // Fewer lines get more men each: five for up to two lines, three for up to four, otherwise
    // two.
    const double count = double(lines.size()), men = count <= 2 ? 5 : count <= 4 ? 3 : 2;
    for (int i = 0; ReplayFigure::Rows & line : lines) {
        const auto &strongest =
            std::ranges::max(line, {}, [](const auto &row) { return row->troop.SolderCounts; });
        // The second of four lines has depth 1.5 / 4 = 0.375 and stands 50 * 0.075 = 3.75 behind.
        // If its strongest row has a quarter of the largest count, the root gives 0.5, and 3 * 0.5
        // rounds up to two men. The root and the rounding keep small troops in sight.
        const double depth = (i + 0.5) / count;
        const double share = double(strongest->troop.SolderCounts) / double(largest);
        const double behind = isTrap(line) ? -Opening : Opening * (depth - 0.3);
        addFigure(std::move(line), {depth, behind}, int(std::ceil(men * std::sqrt(share))));
        ++i;
    }
}

// All charges share one figure, which has no men because the beast is drawn in their stead.
void ReplayField::addMonster(const ReplayFigure::Rows &charges, std::int64_t monster)
{
    addFigure(charges, {}, 0, monster);
}

void ReplayField::addFigure(ReplayFigure::Rows rows, ReplayFigure::Place place, int men, std::int64_t monster)
{
    addChild(troops.emplace_back(make<ReplayFigure>(std::move(rows), ground, place, men, monster)));
}

void ReplayField::addHero(bool isOpponent, std::int64_t kind)
{
    const Hero &hero = heroes.emplace_back(isOpponent, make<Figure>(std::to_string(kind)));
    addChild(hero.figure);
    keepAway(hero);
}

void ReplayField::addHome(bool isOpponent, std::string_view picture)
{
    auto home = make<Sprite>(picture);
    const int side = ReplayGround::outwards(isOpponent);
    home->setFlipped(side < 0);
    // The picture grows with the field up to a limit: a height of 280 gives 0.8, and from 420 on
    // it stays at 1.2.
    home->setScale(std::min(1.2, height() / 350));
    // Anchored at its outer edge, the home reaches 14 past the field's side.
    home->setAnchor(side > 0 ? 1 : 0, 0);
    home->setPosition(side > 0 ? width() + 14 : -14, height() * 0.26);
    addChild(home, -1000);
}

ReplayFigure *ReplayField::figureOf(const MailSoldiersNode &row) const
{
    const auto found = std::ranges::find_if(troops, [&](const auto &each) { return each->standsFor(row); });
    return found == troops.end() ? nullptr : found->get();
}

// Hides a hero beyond his side's edge and turns him to the field, which also undoes the turn of a
// beaten hero in end.
void ReplayField::keepAway(const Hero &hero)
{
    hero.figure->stopActions();
    hero.figure->setVisible(false);
    hero.figure->setFlipped(ReplayGround::outwards(hero.isOpponent) > 0);
    hero.figure->setPosition(ground.at(hero.isOpponent, width() / 2 + 60, 1));
}

// Two actions run side by side: one moves the hero, the other changes his animation when the time
// is over. Earlier actions are stopped first, or an unfinished walk would pull him elsewhere. The
// text in then is kept as a pointer until that moment, so it must be a literal or live as long.
void ReplayField::walk(const Hero &hero, double seconds, Vec2 place, const char *then)
{
    Figure &figure = *hero.figure;
    figure.stopActions();
    figure.setVisible(true);
    figure.play("walk", Play::Loop);
    figure.run(during(seconds, [this, &figure, from = figure.position(), place](double part) {
        figure.setPosition(from + (place - from) * part);
        // Scale and order follow his height at every step, so that he passes correctly before and
        // behind the troops.
        figure.setScale(HeroHeight * ground.scaleAt(figure.position().y));
        figure.setOrder(-int(figure.position().y));
    }));
    figure.run(sequence(wait(seconds), call([&figure, then] { figure.play(then, Play::Loop); })));
}

// They step before their men and raise their weapons.
void ReplayField::begin()
{
    heroesInFront = true;
    for (const Hero &hero : heroes)
        walk(hero, 0.7, ground.at(hero.isOpponent, 66, 1), "cheer");
    // If a blow falls before the 1.9 s are over, it has already sent the heroes away and this call
    // does nothing.
    run(sequence(wait(1.9), call([this] { toTheirPosts(0.6); })));
}

void ReplayField::toTheirPosts(double seconds)
{
    // The exchange clears the flag, so the heroes are sent off once, whether by the timer or by
    // the first blow.
    if (std::exchange(heroesInFront, false))
        for (const Hero &hero : heroes)
            walk(hero, seconds, ground.at(hero.isOpponent, width() / 2 - 40, 0.45), "stand");
}

// The victim steps near the middle and the striker stands off towards his own side, 104 away or
// 262 if he shoots. A figure that cannot move stays, and a striker who can move goes to it
// instead. Rows without a figure show nothing.
void ReplayField::strike(const MailSoldiersNode &actor, const MailSoldiersNode &target, std::int64_t losses)
{
    ReplayFigure *striker = figureOf(actor), *victim = figureOf(target);
    if (!striker || !victim)
        return;
    toTheirPosts(0.3);
    const Vec2 there = victim->moves() ? ground.at(target.opponent, FromMiddle, 1.1) : victim->position();
    const Vec2 way{ReplayGround::outwards(actor.opponent) * (striker->shoots() ? Range : Reach), 0};
    const Vec2 here = striker->moves() ? there + way : striker->position();
    victim->stepTo(there, false);
    striker->stepTo(here, true);
    if (striker->shoots())
        shootThrice(actor.troop.key.troopID, here, there);
    // The figure is captured by pointer, which stays valid because the field holds its figures in
    // troops.
    run(sequence(wait(Impact), call([=, this] { land(*victim, losses); })));
}

void ReplayField::shootThrice(std::int64_t troop, Vec2 from, Vec2 to)
{
    // Slingers are excepted by name, so they throw stones as siege troops do.
    const bool isArrow = troop != Slingers && TroopLT::GetTroopCate(troop) == TroopType::Ranged;
    for (int shot = 0; shot < 3; ++shot)
        run(sequence(wait(Impact - ShotTime + 0.05 * shot), call([=, this] {
                         const Vec2 height{0, 40.0 + 8 * shot};
                         shoot(*air, isArrow ? "fx_arrow.png" : "fx_stone.png", from + height, to + height);
                     })));
}

void ReplayField::land(ReplayFigure &victim, std::int64_t losses)
{
    const Vec2 place = victim.position() + Vec2{0, 55};
    victim.recoil();
    Ref<Armature> flash = playing("zhanbaofenxi", place);
    flash->run(sequence(wait(0.5), vanish()));
    air->addChild(std::move(flash));
    // A blow without losses still shows the flash and the recoil, but no number.
    if (losses <= 0)
        return;
    auto number = make<Label>("-" + convertkDecimalStyle(losses), TextStyle{.size = 34, .outlineWidth = 3});
    number->setColor(COLOR_SERVER_FULL);
    number->setAnchor(0.5, 0.5);
    number->setPosition(place + Vec2{0, 70});
    number->setScale(0.4);
    // Growing, waiting and fading take 0.88 s, while the rise beside them takes 0.9 s, so the
    // number climbs until it is gone.
    number->run(sequence(ease(Ease::BackOut, scaleTo(0.18, 1)), wait(0.35), fadeOut(0.35), vanish()));
    number->run(moveBy(0.9, {0, 46}));
    air->addChild(std::move(number), 1);
}

void ReplayField::end(bool opponentWon)
{
    // Blows still waiting to land are dropped, or they would push the figures and show losses
    // after the outcome.
    stopActions();
    // One comparison serves both sides: a figure has won if it is the opponent's exactly when the
    // opponent won.
    for (const Ref<ReplayFigure> &each : troops)
        each->end(each->isOfOpponent() == opponentWon);
    if (!opponentWon)
        air->addChild(playing("Firework_huodong", {width() / 2, height() * 0.7}, 0.7), -1);
    for (const Hero &hero : heroes)
        if (hero.isOpponent == opponentWon)
            walk(hero, 0.5, ground.at(hero.isOpponent, -30, 1), "cheer");
        else {
            // The beaten hero turns to face outwards, against the direction keepAway gave him, and
            // leaves.
            hero.figure->setFlipped(ReplayGround::outwards(hero.isOpponent) < 0);
            walk(hero, 0.8, ground.at(hero.isOpponent, width() / 2 + 60, 0), "stand");
        }
}

void ReplayField::beginAnew()
{
    // The actions stop before the air is cleared, so no delayed shot or hit can fill it again.
    stopActions();
    air->removeAllChildren();
    heroesInFront = false;
    for (const Ref<ReplayFigure> &each : troops)
        each->beginAnew();
    for (const Hero &hero : heroes)
        keepAway(hero);
}
