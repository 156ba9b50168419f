#pragma once
#include "engine/base/Geometry.h"
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// One element of a layout file as it was read: what it is, where it wants to stand, and what stands in it.
struct LayoutPart {
    enum class Flow { Free, Row, Column };

    // A width or height: points, a share of the room, or what the contents need.
    struct Length {
        enum { Natural, Points, Share } unit = Natural;
        double value = 0;
    };

    std::string kind;
    std::vector<std::pair<std::string, std::string>> attributes;
    std::vector<LayoutPart> parts;

    Length width, height;
    std::optional<double> x, y;
    std::optional<Vec2> anchor;
    // "at": which side of the room it keeps to; -1 left or bottom, 0 middle, 1 right or top.
    std::optional<int> sideX, sideY;
    Vec2 shift;
    Flow flow = Flow::Free;
    double gap = 0, grow = 0;
    double left = 0, top = 0, right = 0, bottom = 0; // padding
    int align = 0;    // of the contents, across their flow: -1 start, 0 middle, 1 end
    int justify = -1; // along it

    std::string_view text(std::string_view attribute, std::string_view otherwise = "") const;
    double number(std::string_view attribute, double otherwise = 0) const;
    bool flag(std::string_view attribute, bool otherwise = false) const;
    bool has(std::string_view attribute) const { return text(attribute, "\1") != "\1"; }
};

// Reads what the asset builder wrote; nothing for a damaged file, which is logged.
std::shared_ptr<const LayoutPart> readLayout(const std::string &file);
