/*
 * Shows the reels as rows on a turning drum, with a fixed set of views that is used again and
 * again. Everything visible follows from two values, the reel it rested at and the steps turned
 * since; turnTo draws that state, and the animations do no more than call it with growing steps. A
 * spin runs from spin through stopAt to slowDown, which makes the chosen reel the new resting
 * point and sets the steps back to 0.
 */
#include "game/screens/events/wheel/ReelColumn.h"
#include "engine/tree/Action.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/events/WheelLogic.h"
#include "game/screens/events/prizeCells.h"

namespace
{
// Seconds for one step: 0.06 while fast, and about 0.26 on average while slowing down.
constexpr double ReelPrizeSide = 74, FastStep = 0.06, SlowStep = 115.0 / 300 / 1.5;
constexpr int Rows = WheelLogic::WheelSingleNumber, startRunTime = 10;
constexpr double Narrowing = 0.3; // of a row that is seen from its edge

// The rows on their drum, in equal turns from the middle one. The last is where the lowest row goes before it
// comes back at the top.
struct RowPlace {
    double scaleY, posY;
} constexpr WheelDataCofig[Rows + 1] = {{0, 274},     {0.31, 263},  {0.67, 206},  {0.91, 113}, {1, 0},
                                        {0.91, -113}, {0.67, -206}, {0.31, -263}, {0, -274},   {0, -274}};
}

WheelSingleLayer::WheelSingleLayer()
{
    UseCSBFile("wheel_single_layer.csb");
    setAnchor(0.5, 0.5);
    for (const char *name : {"place_1", "place_2", "place_3", "place_4"}) {
        Node &place = part(name);
        // One gold only fills the cell until refreshLayer puts the reel's own prize in.
        place.addChild(cells.emplace_back(prizeCell({GOLD, 1}, ReelPrizeSide)));
        cells.back()->setPosition(place.size().center());
    }
}

void WheelSingleLayer::refreshLayer(const Reel &reel)
{
    lab_point->setText(std::to_string(reel.point));
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // A reel with fewer than four prizes leaves the remaining cells hidden, and prizes after
        // the fourth are not shown.
        cells[i]->setVisible(i < reel.wheelRewardList.size());
        if (cells[i]->isVisible())
            showPrize(*cells[i], reel.wheelRewardList[i].reward, ReelPrizeSide);
    }
}

void WheelSingleLayer::setTappable(bool on)
{
    for (const auto &cell : cells)
        cell->setBtnEnable(on);
}

ReelColumn::ReelColumn(Size size, std::vector<Reel> all, int chosen) : reels(std::move(all))
{
    setName("reels");
    setSize(size);
    // Without reels no rows are made, and turnTo then has nothing to move.
    for (int row = 0; row < Rows && !reels.empty(); ++row)
        addChild(rows.emplace_back(Row{make<WheelSingleLayer>()}).view);
    rest(chosen);
}

void ReelColumn::rest(int reel)
{
    stopActions();
    restedAt = reel;
    turnTo(0);
}

int ReelColumn::centre() const
{
    return WheelLogic::GetWheelID(int(reels.size()), restedAt, WheelLogic::CentreRow - int(turned));
}

void ReelColumn::turnTo(double steps)
{
    turned = steps;
    // The whole steps choose a row's place and the rest moves it towards the next: at 2.25 steps
    // the first view is a quarter of the way from place 2 to place 3.
    const int whole = int(steps);
    for (int first = 0; Row & each : rows) {
        const int row = (first++ + whole) % Rows;
        const RowPlace from = WheelDataCofig[row], to = WheelDataCofig[row + 1];
        const double scaleY = std::lerp(from.scaleY, to.scaleY, steps - whole);
        each.view->setPosition(size().center() + Vec2{0, std::lerp(from.posY, to.posY, steps - whole)});
        // A row at 0.67 of its height is drawn at 1 - 0.3 * 0.33, about 0.9 of its width.
        each.view->setScale({1 - Narrowing * (1 - scaleY), scaleY});
        each.view->setTappable(std::abs(row - WheelLogic::CentreRow) <= 1);
        // Place and whole steps grow together, so a view keeps its reel on the way down; the
        // difference changes only when it wraps to the top, where its scale is 0 and the change is
        // not seen.
        const int wheelID = WheelLogic::GetWheelID(int(reels.size()), restedAt, row - whole);
        const Reel *reel = WheelLogic::getWheelDataByID(reels, wheelID);
        each.view->setVisible(reel && scaleY > 0);
        // The view is filled again only when its reel changes, not on each frame.
        if (reel && std::exchange(each.wheelID, wheelID) != wheelID)
            each.view->refreshLayer(*reel);
    }
}

void ReelColumn::spin()
{
    constexpr double Longest = 60;
    // The speed is even, 60 / 0.06 = 1000 steps in all, unless stopAt or rest cuts it short.
    run(during(Longest, [this, from = turned](double part) { turnTo(from + part * Longest / FastStep); }));
}

void ReelColumn::stopAt(int reel, std::function<void()> stopped)
{
    // The fast part ends on a whole step, so a row stands exactly in the centre when slowDown
    // counts from it. From 7.4 it runs to 17, which is 9.6 steps at the speed of the spin.
    const double from = turned, to = std::floor(turned) + startRunTime;
    stopActions();
    run(sequence(
        during((to - from) * FastStep, [=, this](double part) { turnTo(std::lerp(from, to, part)); }),
        call([=, this] { slowDown(reel, stopped); })));
}

void ReelColumn::slowDown(int reel, std::function<void()> stopped)
{
    const int steps = WheelLogic::runCount(int(reels.size()), centre(), reel);
    const auto move = [this, steps, from = turned](double part) {
        turnTo(from + steps * eased(Ease::ExponentialOut, part));
    };
    run(sequence(during(steps * SlowStep, move), call([=, this] {
                     // The same picture is now counted from the new reel. This does not go through
                     // rest, which would stop the sequence that is running here; the caller hears
                     // of it last, when centre() already gives the new reel.
                     restedAt = reel;
                     turnTo(0);
                     stopped();
                 })));
}
