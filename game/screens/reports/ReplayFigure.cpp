/*
 * Draws the troops of one type, or a monster, as a single figure that follows the numbers of its
 * rows. Each frame follow picks a goal from the current blow, the outcome or the foremost row,
 * moves the figure towards it, chooses the animation and lets men fall by what is left. stepTo and
 * end mostly set the state that the next frame reads. The rows must not be empty, and those of one
 * figure share a side and, unless it is a monster, a type.
 */
#include "game/screens/reports/ReplayFigure.h"
#include "engine/time/smooth.h"
#include "engine/tree/Action.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>
#include <span>

namespace
{
constexpr double Rear = 104;  // from the field's edge
constexpr double Front = 88;  // from its middle, so that there is room between
constexpr double Blow = 0.72; // seconds from one to the next
// Around the foremost.
constexpr Vec2 places[] = {{0, 0}, {-40, 14}, {-46, -13}, {-82, 2}, {-88, 24}};
}

ReplayFigure::ReplayFigure(Rows ofOneSide, ReplayGround ground, Place line, int count, std::int64_t monster)
    : rows(std::move(ofOneSide)),
      monster(monster),
      ground(ground),
      line(line),
      isOpponent(rows.front()->opponent),
      looksLeft(ReplayGround::outwards(isOpponent) > 0)
{
    setName(isOpponent ? "enemies" : "own");
    monster ? addMonster() : addMen(count);
    // Comes after the men or the beast are made, because it turns them and places the figure.
    beginAnew();
    everyFrame([this](double seconds) { follow(seconds); });
}

void ReplayFigure::addMen(int count)
{
    // The men are limited to the five places, however many are asked for.
    for (const Vec2 place : std::span(places).first(std::min<std::size_t>(count, std::size(places)))) {
        // The rows take turns: with two rows, five men are of rows 0, 1, 0, 1, 0.
        const std::int64_t troop = rows[men.size() % rows.size()]->troop.key.troopID;
        Man &man = men.emplace_back(make<Node>(), make<TroopFigure>(troop, isOpponent ? "_red" : "_blue"));
        // The places are laid out for men who look right, so x is mirrored for those who look
        // left.
        man.node->setPosition(looksLeft ? -place.x : place.x, place.y);
        man.node->addChild(make<Sprite>("report_foot.png"));
        man.node->addChild(man.figure);
        addChild(man.node, -int(place.y));
    }
}

void ReplayFigure::addMonster()
{
    beast = make<Sprite>();
    beast->setAnchor(looksLeft ? 0.25 : 0.75, 0.1); // its head reaches the men
    addChild(beast);
    play(MonsterAnimationManager::State::idle);
}

bool ReplayFigure::shoots() const
{
    const TroopType kind = TroopLT::GetTroopCate(rows.front()->troop.key.troopID);
    // Everything but infantry and cavalry shoots, traps included, and a monster never does.
    return !monster && kind != TroopType::Infantry && kind != TroopType::Cavalry;
}

bool ReplayFigure::moves() const
{
    return monster || TroopLT::GetTroopCate(rows.front()->troop.key.troopID) != TroopType::Trap;
}

// They are drawn looking to the left, but when they attack to the right.
void ReplayFigure::play(MonsterAnimationManager::State state)
{
    const bool isDrawnLeft = state == MonsterAnimationManager::State::idle;
    // The last argument is true when the drawn direction and the wanted one differ: idle for a
    // beast that looks right, attack for one that looks left.
    MonsterAnimationManager::playMonsterAnimation(*beast, monster, state, isDrawnLeft != looksLeft);
}

// The foremost of those who still stand.
const MailSoldiersNode &ReplayFigure::leader() const
{
    // The pair compares standing first, so a fallen row leads only if none stands. Distance is
    // measured from the viewer's end, so the opponent's is negated to make his most advanced row
    // the greatest.
    return **std::ranges::max_element(rows, {}, [](const auto &row) {
        return std::pair(row->stands(), row->opponent ? -row->distance() : row->distance());
    });
}

// Each side keeps to its half, also when its troops pursue the other's.
Vec2 ReplayFigure::placeOnField() const
{
    // The way runs from 0 to 2 across the field. An opponent at 150 has 1.5 and so has advanced
    // 0.5; on a field 800 wide, that puts him halfway between 296 and 88 from the middle, at 192,
    // before the line's own offset.
    const double way = leader().distance() / (MailSoldiersNode::FieldLength / 2);
    const double advanced = std::clamp(isOpponent ? 2 - way : way, 0.0, 1.0);
    const double rear = ground.size.width / 2 - Rear;
    if (outcome == Outcome::Won) // behind their hero
        return ground.at(isOpponent, 15 + 130 * line.depth + line.behind / 2, line.depth);
    return ground.at(isOpponent, rear + (Front - rear) * advanced + line.behind, line.depth);
}

void ReplayFigure::lookLeft(bool left)
{
    for (const Man &man : men)
        man.figure->setFlipped(left);
}

// The place holds as goal for 0.72 s, after which follow leads the figure back to where its rows
// stand.
void ReplayFigure::stepTo(Vec2 place, bool strikes)
{
    blowPlace = place;
    blowTime = Blow;
    isStriking = strikes;
    // Without this, a second blow during the first would find Fight already set, and act would not
    // start the animation again.
    doing = TroopFigure::Doing::Stand; // a blow begins anew
}

void ReplayFigure::end(bool victorious)
{
    outcome = victorious ? Outcome::Won : Outcome::Lost;
    blowTime = 0;
    // Winners keep their direction and losers turn round.
    lookLeft(looksLeft == victorious);
}

void ReplayFigure::beginAnew()
{
    outcome = Outcome::Open;
    blowTime = pushed = 0;
    lookLeft(looksLeft);
    // The figure is put in place before follow(0), which moves nothing at zero seconds but still
    // sets position, scale and animation and raises the fallen.
    stand = placeOnField();
    follow(0);
}

void ReplayFigure::follow(double seconds)
{
    using enum TroopFigure::Doing;
    blowTime = std::max(0.0, blowTime - seconds);
    // The push fades by time and not by frame count: after 0.1 s about 41 % of it is left.
    pushed *= std::exp(-9 * seconds);
    const double back = looksLeft ? 1 : -1;
    // The goal of the beaten is always 60 behind where they stand now, so they never reach it and
    // keep leaving at 60 * 4 = 240 a second.
    const Vec2 goal = blowTime > 0               ? blowPlace
                      : outcome == Outcome::Lost ? stand + Vec2{back * 60, 0}
                                                 : placeOnField();
    const Vec2 way = goal - stand;
    // The others cover a part of the remaining way, about 18 % in a frame of 1/60 s, so they slow
    // down as they arrive. The limit of 1 keeps a long frame from overshooting.
    stand += way * std::min(1.0, seconds * (outcome == Outcome::Lost ? 4 : 11));
    // The push is added to the drawn position alone, so a recoil does not shift where the figure
    // stands.
    setPosition(stand + Vec2{back * pushed, 0});
    setScale((beast ? 2 : 1) * ground.scaleAt(stand.y));
    setOrder(-int(stand.y));

    // A rest of up to 8 does not count as walking, or the men would go on stepping while the
    // figure settles.
    const bool walks = way.length() > 8, strikes = blowTime > 0 && isStriking;
    act(strikes ? Fight : walks ? Walk : outcome == Outcome::Won ? Cheer : Stand);
    if (walks || blowTime > 0)
        keepSmooth();
    letFall();
}

void ReplayFigure::act(TroopFigure::Doing now)
{
    // Called each frame, but an animation starts only on a change and so is not set back to its
    // beginning.
    if (std::exchange(doing, now) == now)
        return;
    for (const Man &man : men)
        man.figure->play(now);
    if (beast && !isDown)
        play(now == TroopFigure::Doing::Fight ? MonsterAnimationManager::State::attack
                                              : MonsterAnimationManager::State::idle);
}

// As many stand as are left of them, and one as long as there is anybody.
void ReplayFigure::letFall()
{
    constexpr double Flat = 84, Fall = 0.3;
    double left = 0, all = 0;
    for (const auto &row : rows) {
        left += row->left();
        all += double(row->troop.SolderCounts);
    }
    const double share = all > 0 ? left / all : 0;
    // With five men and 130 of 400 left, 1.625 rounds to two standing. With 1 of 1000 left it
    // rounds to none, and the lower limit keeps one.
    double place = 0, standing = left > 0 ? std::max(1.0, std::round(share * double(men.size()))) : 0;
    for (Man &man : men) {
        // Men fall from the end of the list, so the foremost stands longest.
        const bool falls = place++ >= standing;
        // Only a change starts anything. Rotation and opacity are reset in both directions, so men
        // who fell stand upright again when the replay starts over.
        if (std::exchange(man.fell, falls) == falls)
            continue;
        man.node->stopActions();
        man.node->setRotation(0);
        man.node->setOpacity(255);
        if (falls)
            man.node->run(sequence(ease(Ease::SineIn, rotateTo(Fall, looksLeft ? Flat : -Flat)), wait(0.5),
                                   fadeOut(0.5)));
    }
    if (beast && std::exchange(isDown, left <= 0) != isDown) {
        beast->stopActions();
        beast->setOpacity(255);
        if (!isDown)
            play(MonsterAnimationManager::State::idle);
        else if (!MonsterAnimationManager::playMonsterAnimation(*beast, monster,
                                                                MonsterAnimationManager::State::fall))
            beast->run(fadeOut(0.6));
    }
}
