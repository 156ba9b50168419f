/*
 * Stacks two pictures, a flag and an emblem, and scales them together to the node. setBadge()
 * brings both ids into their ranges before it stores them, so the getters give what is shown and
 * not what was asked for. Pictures and size don't depend on each other and can be set in either
 * order.
 */
#include "game/ui/widgets/AllianceBadge.h"
#include "game/rules/alliance/AllianceRights.h"
#include <algorithm>

namespace
{
constexpr double Side = 128;            // of a flag's picture
constexpr double EmblemAboveMiddle = 3; // the cloth's lower end is cut away
}

AllianceBadge::AllianceBadge()
{
    addChild(cloth);
    addChild(sign);
    setBadge(0, 0);
    setSize(Side, Side);
}

void AllianceBadge::setBadge(int flag_id, int badge_id)
{
    flag = AllianceRights::flag_range.orFirst(flag_id);
    emblem = AllianceRights::badge_range.orFirst(badge_id);
    cloth->setPicture(std::to_string(flag) + ".png");
    sign->setPicture(std::to_string(emblem) + ".png");
}

void AllianceBadge::setSize(Size size)
{
    Node::setSize(size);
    // The shorter side decides: a node of 96 by 64 gives 64 / 128 = 0.5, and the emblem then
    // stands 1.5 above the middle.
    const double scale = std::min(size.width, size.height) / Side;
    cloth->setScale(scale);
    cloth->setPosition(size.width / 2, size.height / 2);
    sign->setScale(scale);
    sign->setPosition(size.width / 2, size.height / 2 + EmblemAboveMiddle * scale);
}

Ref<AllianceBadge> getAllianceBadgeImage(int flag_id, int badge_id, double side)
{
    auto badge = make<AllianceBadge>();
    badge->setBadge(flag_id, badge_id);
    badge->setSize(side, side);
    badge->setAnchor(0.5, 0.5);
    return badge;
}
