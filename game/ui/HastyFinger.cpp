#include "game/ui/HastyFinger.h"
#include "engine/widget/CheckBox.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/player/PlayerMgr.h"

bool HastyFinger::Sight::isLike(const Sight &other) const
{
    return look == other.look && (!look.empty() || node.get() == other.node.get());
}

bool HastyFinger::Tap::isJustBefore(Vec2 other) const
{
    constexpr double NobodyReadsIn = 0.5, SameSpot = 80; // seconds, and the design's points
    return (other - point).length() < SameSpot && scheduler().now() < time + NobodyReadsIn;
}

std::vector<HastyFinger::Sight> HastyFinger::lookAround()
{
    const auto lookOf = [](const Node &node) {
        const auto *button = dynamic_cast<const Button *>(&node);
        const bool changesWithEachTap = dynamic_cast<const CheckBox *>(&node);
        const PicturePtr picture = button && !changesWithEachTap ? button->picture() : nullptr;
        return (button ? node.name() + '/' : "") + (picture ? picture->name : "");
    };
    std::vector<Sight> seen;
    for (const auto &[node, place] : stage().targets())
        if (!node->passesTouches())
            seen.push_back({node, lookOf(*node), place});
    return seen;
}

void HastyFinger::fingerDown(Vec2 point)
{
    const bool goesOn = latest.isJustBefore(point), hasWaited = Tap{latest.point, waited}.isJustBefore(point);
    const bool waits = !global().btnStatus; // the sign of it only lies over what he means
    if (waits && !goesOn)
        return;
    if (!goesOn)
        meant = {};
    if (!goesOn && !hasWaited)
        met = lookAround();
    else if (!waits && !isUnchanged(point))
        met.clear();
    latest = {point, scheduler().now()};
}

bool HastyFinger::isUnchanged(Vec2 point) const
{
    const auto isThere = [point](const Sight &each) { return each.place.contains(point); };
    const auto seen = lookAround();
    const auto now = std::ranges::find_if(seen, isThere), then = std::ranges::find_if(met, isThere);
    return now != seen.end() && then != met.end() && now->isLike(*then);
}

bool HastyFinger::means(const Widget &widget, Vec2 point)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    const bool hasPaidHere = gold < meant.gold && widget.covers(meant.point);
    const bool isButton = dynamic_cast<const Button *>(&widget);
    if (hasPaidHere || (!isUnchanged(point) && (isButton || meant.isJustBefore(point))))
        return false;
    meant = {point, scheduler().now(), gold};
    return true;
}
