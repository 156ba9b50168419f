/*
 * Lays out the skins of one kind in a horizontal strip and keeps track of which is nearest the
 * middle. The scroll offset decides: choose() only sets it, while moved() derives the chosen index
 * from it and calls back when that changes. Every move also rescales and fades the cells by their
 * distance from the middle.
 */
#include "game/screens/player/SkinStrip.h"
#include "engine/tree/Sprite.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/goods/frames.h"
#include <algorithm>
#include <cmath>

namespace
{

Ref<Node> makeSkin(const ExteriorRow &skin, ExteriorKind kind, Size room)
{
    auto cell = make<Node>();
    cell->setAnchor(0.5, 0.5);
    cell->setSize(room);
    const auto add = [&](const std::string &picture, double size) {
        auto sprite = make<Sprite>(picture);
        // The longer side is brought to the wanted size: 200 by 100 for a size of 100 gives 0.5.
        // The 1.0 prevents division by zero for an empty picture.
        sprite->setScale(size / std::max({sprite->width(), sprite->height(), 1.0}));
        sprite->setPosition(room.width / 2, room.height / 2);
        cell->addChild(sprite);
        return sprite;
    };
    const double size = std::min(room.width, room.height);
    if (kind == ExteriorKind::IconType)
        add(getheroQualityFrame(skin.Quality.value_or(0)), size);
    add(DescriptionLT::GetIcon(skin.Id), kind == ExteriorKind::IconType ? size * 0.8 : size);
    const Ref<Node> lock = add("bg_lock.png", 30);
    lock->setName("lock");
    lock->setPosition(room.width / 2 + size / 2 - 18, room.height / 2 - size / 2 + 18);
    return cell;
}

}

SkinStrip::SkinStrip(Size view, ExteriorKind kind) : kind(kind)
{
    setSize(view);
    setClipping(true);
    setDirection(Direction::Horizontal);
    setBounce(false);
    setStep(slot());
    setTapSound("-");
    const auto &skins = PlayerLT::getExterList(kind);
    count = int(skins.size());
    // One view's width beyond the steps lets the first and last skins reach the middle. Five skins
    // of 116 in a view of 600 give 1064, so the offset can go to -464, exactly four slots.
    setContentSize({slot() * (count - 1) + view.width, view.height});
    middle = std::min(2, count - 1);
    for (int i = 0; i < count; ++i) {
        const ExteriorRow &skin = skins[std::size_t(i)];
        const Ref<Node> cell = makeSkin(skin, kind, {slot() - 14, view.height});
        cell->setPosition(view.width / 2 + i * slot(), view.height / 2);
        content().addChild(cell);
        locks.emplace_back(&cell->part("lock"));
        const Exterior *state = buffMgr().getExteriorInfoList(skin.Id);
        if (state && state->status == 3)
            middle = i;
    }
    refreshLocks();
    choose(middle);
}

void SkinStrip::refreshLocks()
{
    // Locks and skins are paired by index, so the list must keep the order it had in the
    // constructor.
    const auto &skins = PlayerLT::getExterList(kind);
    for (std::size_t i = 0; i < locks.size(); ++i) {
        const Exterior *state = buffMgr().getExteriorInfoList(skins[i].Id);
        locks[i]->setVisible(!state || !state->status);
    }
}

double SkinStrip::slot() const
{
    return kind == ExteriorKind::CityType ? 193 : 116;
}

int SkinStrip::nearest() const
{
    // An offset of -250 with slots of 116 gives 2.16, hence skin 2.
    return std::clamp(int(std::lround(-offset().x / slot())), 0, std::max(0, count - 1));
}

void SkinStrip::choose(int skin, double seconds)
{
    setOffset({-std::clamp(skin, 0, std::max(0, count - 1)) * slot(), 0}, seconds);
    arrange();
}

void SkinStrip::moved()
{
    ScrollView::moved();
    arrange();
    if (middle == nearest())
        return;
    middle = nearest();
    // The copy keeps the function alive even if the callback sets another one.
    if (const auto call = chose)
        call();
}

void SkinStrip::arrange()
{
    for (const Ref<Node> &cell : content().children()) {
        const double distance = std::abs(offset().x + cell->position().x - width() / 2);
        // A neighbour 116 away is scaled to 0.884 and has an opacity of about 174; from about 365
        // on, a cell is invisible.
        cell->setScale(std::max(0.0, 1 - distance * 0.001));
        cell->setOpacity(std::max(0.0, 255 - distance * 0.7));
    }
}

// Beside the middle, a tap brings the next one there. The city's pictures are too large for that.
void SkinStrip::tapped(const Touch &touch)
{
    // With slots of 116, a tap must land more than 58 from the middle. However far out it is, the
    // strip moves by one skin, and choose() stops it at the ends.
    const double beside = ownPoint(touch.point).x - width() / 2;
    if (kind != ExteriorKind::CityType && std::abs(beside) > slot() / 2 && maySendTap(touch))
        choose(middle + (beside > 0 ? 1 : -1), 0.2);
}
