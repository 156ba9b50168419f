#pragma once
#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/tree/Action.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Parts that move about each other, and the named movements they know. It is made once from its file and
// shared by all that show it; it goes when the last of them has let go.
struct Animation {
    static constexpr int FramesPerSecond = 24;

    // How a part stands to its parent. Movements add to the place and turn, and multiply the rest.
    struct Pose {
        Vec2 at;
        double turn = 0; // degrees, clockwise
        Vec2 stretch{1, 1};
        double alpha = 1;
    };
    struct Part {
        std::string name, picture;
        int parent = -1; // always an earlier part
        Pose rest;
        Color color;
        Blend blend = Blend::Normal;
        int order = 0;
    };
    enum class Property { X, Y, Turn, Scale, ScaleX, ScaleY, Alpha };
    struct Key {
        double time, value;
    };
    struct Track {
        int part;
        Property property;
        Ease ease;
        std::vector<Key> keys;

        double at(double time) const;
    };
    struct Movement {
        std::string name;
        double seconds = 0;
        bool loops = false;
        std::vector<Track> tracks;
    };

    Size size;
    std::vector<std::string> sheets; // that hold its pictures
    std::vector<Part> parts;
    std::vector<Movement> movements;

    // "walk" also serves "walk_02" when there is none of that name. Anything else that is unknown gives the
    // first movement, and nothing when there is none.
    const Movement *movement(std::string_view name) const;
    // The parts' places at a moment, from the parts' space to the animation's centre.
    struct Placed {
        Affine at;
        double alpha;
    };
    void pose(const Movement *, double time, std::vector<Placed> &) const;
};
using AnimationPtr = std::shared_ptr<const Animation>;

// The animation that "animations/NAME.anim" describes. Nothing if there is none, which is logged once.
AnimationPtr animation(std::string_view name);
// Reads such a text; mistakes are logged with the file's name and line.
std::shared_ptr<Animation> readAnimation(const std::string &text, const std::string &file);
