/*
 * Lays out one cell for each offered kind in a vertical scroll area and turns the scroll offset
 * into a chosen entry. choose() sets the offset for an entry, turned() reads it back as a count of
 * entries, and moved() uses that count to place, shrink and fade the cells. Once the player isn't
 * dragging, moved() passes the kind nearest the middle line to the listener. show() then redraws
 * the cells' backgrounds and locks.
 */
#include "game/screens/city/list/BuildingWheel.h"
#include "engine/layout/Layouts.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr double Spacing = 170, TurnTime = 0.15;
// For each point of distance from the middle line.
constexpr double Shift = 0.1, Shrink = 0.001, Fade = 0.7;
}

class NewBuildingCell : public LayoutNode
{
public:
    explicit NewBuildingCell(std::int64_t kind) : bID(kind)
    {
        UseCSBFile("jian_zhu_lie_biao_cell.csb");
        setName("offer_" + std::to_string(bID));
        setAnchor(0.5, 0.5);
        showBuilding(part("panel_icon"), bID, 1);
    }
    void show(bool isChosen)
    {
        const bool isLock = !BuildingLogic::HasPreposition(bID, 1);
        part("panel_icon").setGrey(isLock);
        part("img_lock").setVisible(isLock);
        img_bg->setPicture(isChosen ? "btn_build_select.png"
                           : isLock ? "btn_icon_disable.png"
                                    : "btn_build_normal.png");
    }

    const std::int64_t bID;
    Part<Panel> img_bg{this, "img_bg"};
};

BuildingWheel::BuildingWheel(Size size, const std::vector<BuildingLogic::Offer> &offers, Listener chosen)
    : chosen(std::move(chosen))
{
    setName("wheel");
    setSize(size);
    setBounce(false);
    setLongestStep(Spacing);
    setStep(Spacing);
    // As long as it takes the first and the last entry to reach the line.
    const double length = size.height + Spacing * (double(offers.size()) - 1);
    // Half a window stays free above the first entry and below the last. With a height of 600 and
    // 3 offers the length is 940, and the entries lie at 640, 470 and 300.
    setContentSize({size.width, length});
    for (const BuildingLogic::Offer &offer : offers) {
        auto cell = make<NewBuildingCell>(offer.BuildID);
        cell->setPosition(0, length - size.height / 2 - Spacing * double(cells.size()));
        cell->img_bg->setTapSound("-");
        // cells.size() is taken before the cell is pushed, so it is the cell's own index.
        cell->img_bg->onTap([this, entry = cells.size()] { choose(entry, TurnTime); });
        content().addChild(cell);
        cells.push_back(std::move(cell));
    }
}

BuildingWheel::~BuildingWheel() = default;

void BuildingWheel::show(std::int64_t chosenKind)
{
    for (const Ref<NewBuildingCell> &cell : cells)
        cell->show(cell->bID == chosenKind);
}

double BuildingWheel::turned() const
{
    return (offset().y - leastOffset().y) / Spacing;
}

void BuildingWheel::choose(std::size_t entry, double seconds)
{
    // The inverse of turned(): entry 2 lies 340 above the least offset, and 340 / 170 gives 2
    // again.
    setOffset({0, leastOffset().y + Spacing * double(entry)}, seconds);
}

void BuildingWheel::moved()
{
    const double inwards = layouts().isRightToLeft() ? 1 : -1;
    for (std::size_t entry = 0; entry < cells.size(); ++entry) {
        Node &cell = *cells[entry];
        const double distance = std::abs(double(entry) - turned()) * Spacing;
        cell.setPosition(width() / 2 + inwards * distance * Shift, cell.position().y);
        // One entry off the line, at distance 170, a cell is moved 17 sideways, scaled to 0.83 and
        // has opacity 136. The scale stops at 0 from distance 1000 on.
        cell.setScale(std::max(0.0, 1 - distance * Shrink));
        cell.setOpacity(255 - distance * Fade);
    }
    const auto nearest = std::size_t(std::lround(turned()));
    // onLine changes last in the condition, so a drag leaves it alone and the listener hears of
    // each new entry once. It starts empty, which differs from every index, so the first entry is
    // reported too.
    if (!isDragged() && nearest < cells.size() && std::exchange(onLine, nearest) != nearest)
        chosen(cells[nearest]->bID);
}
