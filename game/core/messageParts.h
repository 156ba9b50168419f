#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "proto/ObjectID.pb.h"
#include "proto/SingleDataPB.pb.h"

// What most messages are made of, and how to write it:
//     write(*order.mutable_heroid(), hero);
//     write(*order.mutable_item(), {{GOLD, 500}});
// ObjectId(message), MapPoint(message), countsOf(list) and pairsOf(list) read it.

inline void write(tutorial::ObjectIDPB &into, ObjectId id)
{
    into.set_objectid(int(id.ObjectID));
    into.set_privateid(id.PrivateID);
}

inline void write(tutorial::MapPoint &into, MapPoint point)
{
    into.set_x(point.x);
    into.set_y(point.y);
}

inline void write(tutorial::SingleDataPB &into, const ObjectCount &entry)
{
    into.set_key(entry.id);
    into.set_value(entry.count);
}

// Behind what the list holds already.
template <class List = PairList>
void write(google::protobuf::RepeatedPtrField<tutorial::SingleDataPB> &into, const List &entries)
{
    for (const auto &entry : entries)
        write(*into.Add(), entry);
}

inline PairList pairsOf(const google::protobuf::RepeatedPtrField<tutorial::SingleDataPB> &list)
{
    PairList pairs;
    for (const tutorial::SingleDataPB &entry : list)
        pairs.push_back({entry.key(), double(entry.value())});
    return pairs;
}
