#pragma once
#include "engine/base/Geometry.h"
#include "game/core/constants/StateDefine.h"
#include <span>

class CityMap;

// One of the opening film's pictures: the old capital at a time, while a line of the story is told.
struct MoviePicture {
    const char *line;
    BlockState city;       // its state
    const char *sky, *air; // the air: particles that drift over all
    Color light;           // that lies on all
    // What the eye sees in the middle of the upper edge, and how near, at first and at last.
    Vec2 from, to;
    double zoom, zoomAtLast;
    void (*fill)(CityMap &);

    void stage(CityMap &) const;
    void look(CityMap &, double part) const; // of its time
};

std::span<const MoviePicture> moviePictures();
