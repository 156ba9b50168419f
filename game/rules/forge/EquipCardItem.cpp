/*
 * Keeps one piece of equipment in step with the server's record and adds up what it brings. The
 * bonuses of the piece and its gems are summed in one place, and both the shares and the power are
 * worked out from that sum.
 */
#include "game/rules/forge/EquipCardItem.h"
#include "engine/base/find.h"
#include "game/core/text/NumberText.h"
#include "game/rules/heroes/heroBonuses.h"
#include "proto/EquipPB.pb.h"
#include <algorithm>

std::int64_t EquipCardItem::gemIn(int socket) const
{
    return valueIn(slot, socket);
}

bool EquipCardItem::hasGems() const
{
    return std::ranges::any_of(slot, [](const auto &socket) { return socket.second != 0; });
}

EquipProperties EquipCardItem::GetProperty() const
{
    EquipProperties sum = EquipGemLT::GetEquipProperty(id.ObjectID);
    // Empty sockets need no check: gem 0 has no bonuses to add.
    for (const auto &[socket, gem] : slot)
        for (const auto &[key, value] : EquipGemLT::GetGemProperty(gem))
            sum[key] += value;
    return sum;
}

std::map<int, EquipProperty> EquipCardItem::GetPropertyPer() const
{
    std::map<int, EquipProperty> properties;
    // Keys that match no hero property are left out, here and in power().
    for (const auto &[key, value] : GetProperty())
        if (const HeroProperty *property = heroMatchPropertyID(key))
            properties[key] = {key, value, roundTo(value / property->addition, 4)};
    return properties;
}

double EquipCardItem::power() const
{
    double sum = 0;
    for (const auto &[key, value] : GetProperty())
        if (const HeroProperty *property = heroMatchPropertyID(key))
            sum += value * property->power;
    return sum;
}

void EquipCardItem::update(const tutorial::EquipPB &data)
{
    lv = data.lv();
    status = data.status();
    // Cleared first, so that a record without a wearer takes the piece off its hero; of several
    // wearers the first counts.
    wearer.reset();
    if (const auto &wearers = data.belonglist().belonglist(); !wearers.empty())
        wearer = ObjectId(wearers[0].belongid());
    for (const auto &socket : data.gemslot())
        if (socket.index() >= 1 && socket.index() <= GemSockets)
            slot[socket.index()] = socket.gemid();
}
