/*
 * Takes over what the server sends about one building: level, state, place, uncollected goods and
 * running time.
 */
#include "game/model/city/BuildingItem.h"
#include "engine/base/find.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/rules/city/BuildLT.h"
#include "proto/BuildPB.pb.h"
#include <algorithm>

std::int64_t BuildingItem::GetResource(std::int64_t wanted) const
{
    return valueIn(resource, wanted);
}

std::int64_t BuildingItem::getCapacity() const
{
    return BuildLT::GetCapacity(id.ObjectID, Lv).value_or(0);
}

void BuildingItem::take(const tutorial::BuildingPB &sent)
{
    constexpr int FarBeyondAnyTable = 1000;
    // Keeps a level within 0 to 1000, so -3 becomes 0 and 5000 becomes 1000.
    Lv = std::clamp(sent.mapblock().lv(), 0, FarBeyondAnyTable);
    state = BlockState(sent.mapblock().blockstate());
    place = sent.mapblock().posinfo().x();
    SetResource(sent.resource());
    SetTimeInfo(TimeInfo(sent.timeinfo()));
}

void BuildingItem::SetResource(const tutorial::ResourceListPB &stored)
{
    resource.clear();
    // A resource that is listed twice is added up.
    for (const auto &part : stored.resourcelist())
        resource[part.key()] += std::int64_t(part.value());
}

void BuildingItem::SetTimeInfo(const TimeInfo &time)
{
    // A time that has already ended is replaced by an empty one, which is how an idle building
    // stands.
    timeQueueMgr().setTime(timeInfo, BuildingProQue, time.remaining() > 0 ? time : TimeInfo());
}
