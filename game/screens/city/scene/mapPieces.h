#pragma once
#include "engine/tree/Sprite.h"
#include "game/ui/effects/nodeEffects.h"
#include <string_view>

// What covers what on the city's map. Between these, all that stands on the ground has its depthAt().
enum CityDepth { SkyDepth = -10001, AmbientDepth = -3000, AdviserDepth = 1, SquadDepth = 16, SignDepth = 90 };
inline int depthAt(Vec2 place)
{
    return 1 - int(place.y);
}

// Things that stand together on the map, all within so many points of their origin. Most of the map is out of
// view, and what stands there is passed over at one look.
class MapGroup : public Node
{
public:
    explicit MapGroup(double reach) : reach(reach) {}

private:
    void drawChildren(Canvas &, const Look &) override;

    const double reach;
};

// A picture with its foot at a place.
Ref<Sprite> standing(std::string_view picture, Vec2 place = {});
// A person, as small as people are in the city.
Ref<Armature> townsman(std::string_view figure, Vec2 place, std::string_view doing = "stand");
// The city looks the same in all languages.
Ref<Node> unmirrored(std::string_view layout);
