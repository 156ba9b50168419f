#pragma once
#include "game/core/ObjectId.h"
#include "game/model/map/MapPoint.h"
#include "proto/ObjectID.pb.h"
#include "proto/SingleDataPB.pb.h"

// How the orders of the map name a tile, and a city or hero.
inline void write(tutorial::MapPoint &into, MapPoint point)
{
    into.set_x(point.x);
    into.set_y(point.y);
}

inline void write(tutorial::ObjectIDPB &into, ObjectId id)
{
    into.set_objectid(int(id.ObjectID));
    into.set_privateid(id.PrivateID);
}
