/*
 * Builds the opening film's pictures on a city map and moves the view over them. Each row of a
 * table joins a picture's data with a function that fills the map. stage() tints what already lies
 * on the ground, puts up the sky, runs that function and sets the view to its start; look() then
 * slides and zooms the view by the share of the time gone. The fill functions share small helpers
 * that place people, smoke, lights and monsters in the map's coordinates.
 */
#include "game/screens/tutorial/moviePictures.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/tiles.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include <initializer_list>
#include <string>

namespace
{
// Where these stand in every city.
constexpr Vec2 Castle{1700, 2720};
constexpr Vec2 Homes[] = {{1280, 2210}, {1390, 2170}, {1630, 2320}, {1740, 2250}, {2010, 2970}};

// The depth comes from the position that the thing has now, so set the position before calling
// this.
void put(CityMap &map, const Ref<Node> &thing)
{
    map.ground().addChild(thing, depthAt(thing->position()));
}

// `size` is the width the light shall have on the map, whatever the picture measures: 900 from a
// picture 300 wide gives a scale of 3. The light is returned so that the caller can turn it or
// change its blending.
Ref<Sprite> shine(CityMap &map, const char *picture, Vec2 at, double size, Color color, int order = SignDepth)
{
    auto light = make<Sprite>(picture);
    light->setPosition(at);
    light->setScale(size / light->width());
    light->setColor(color);
    light->setOpacity(color.a);
    map.ground().addChild(light, order);
    return light;
}

struct Person {
    const char *figure;
    Vec2 at;
};

// They look at each other.
void gather(CityMap &map, const char *doing, std::initializer_list<Person> people)
{
    constexpr double Size = 0.6, Middle = 1400;
    int frame = 0;
    for (const auto &[figure, at] : people) {
        const Ref<Armature> one = townsman(figure, at, doing);
        one->setScale(Size);
        // Who stands right of the middle is mirrored: the king at 1385 isn't, the bowman at 1460
        // is.
        one->setFlipped(at.x > Middle);
        // They start at frames 7, 14, 21 and so on, or they would all move in step.
        one->gotoFrame(frame += 7);
        put(map, one);
    }
}

void smoke(CityMap &map, const char *kind, Vec2 at, double size = 1)
{
    const Ref<Armature> column = playing(kind, at, size);
    // The place gives the frame, so it is the same at every showing: x = 1250 starts at frame 50,
    // x = 1360 at frame 10.
    column->gotoFrame(int(at.x) % 150); // each by itself
    map.ground().addChild(column, SignDepth - 1);
}

void addGulls(CityMap &map)
{
    auto flock = make<Node>();
    int frame = 0;
    for (const Vec2 at : {Vec2{}, {110, 40}, {60, -65}, {210, 10}, {150, -90}, {290, 70}}) {
        const Ref<Armature> gull = playing("city_gull", at, 0.9);
        gull->gotoFrame(frame += 5);
        flock->addChild(gull);
    }
    // The gulls' places count from the flock, so one movement carries them all. It runs once and
    // ends at (350, 3850).
    flock->setPosition(2250, 3150);
    flock->run(moveBy(12, {-1900, 700}));
    map.ground().addChild(flock, SignDepth);
}

void showGoldenDays(CityMap &map)
{
    constexpr Vec2 Sun{1230, 3330};
    // One above the sky that stage() puts at SkyDepth + 1; any lower and the sky would hide the
    // sun.
    constexpr int BehindTheLand = SkyDepth + 2;
    const auto shineRays = [&](double strength, int order) {
        shine(map, "movie_sun.png", Sun, 3000, White.withAlpha(std::uint8_t(strength)), order)
            ->run(forever(rotateBy(200, 360)));
    };
    shineRays(200, BehindTheLand);
    shine(map, "guide_glow.png", Sun, 900, {255, 236, 170}, BehindTheLand);
    shine(map, "guide_glow.png", Sun, 300, {255, 255, 235}, BehindTheLand);
    // The same rays once more, but faint and above the land, so that the light seems to fall over
    // the city too. Both turn once in 200 seconds and so stay in line.
    shineRays(60, SignDepth);
    shine(map, "guide_glow.png", Sun, 1700, {255, 206, 120, 150});

    gather(map, "stand", {{"king", {1385, 2530}}});
    gather(map, "cheer",
           {{"city_herald", {1255, 2570}},
            {"city_farmer", {1130, 2440}},
            {"city_maid", {1190, 2390}},
            {"city_mason", {1270, 2350}},
            {"city_bowman", {1460, 2400}},
            {"city_treasurer", {1530, 2440}}});
    for (const Vec2 pole : {Vec2{1080, 2620}, {1300, 2640}, {1570, 2515}}) {
        const Ref<Armature> banner = playing("movie_banner", pole, 1.2);
        banner->gotoFrame(int(pole.x) % 90);
        put(map, banner);
    }
    for (const Vec2 home : Homes)
        smoke(map, "movie_hearth", home + Vec2{-30, 130});
    addGulls(map);
}

// Flames on a roof, and their smoke.
void setAblaze(CityMap &map, Vec2 roof, double size)
{
    // Every distance grows with `size`: at 2.4 the smoke starts 312 above the roof, at 1 only 130.
    smoke(map, "movie_smoke", roof + Vec2{20, 130 * size}, size);
    // Added to what lies below it, this dark brown can only brighten the picture, never cover it.
    shine(map, "guide_glow.png", roof, 320 * size, {84, 34, 8})->setBlend(Blend::Add);
    struct Flame {
        Vec2 aside;
        double part;
    };
    // Two smaller flames beside a full one. On a roof of size 2 they have the sizes 1.2, 1.44 and
    // 2.
    for (const auto &[aside, part] : {Flame{{-30, -34}, 0.6}, {{30, -22}, 0.72}, {{}, 1}}) {
        const Ref<Armature> flame = playing("fire", roof + aside * size, part * size);
        flame->gotoFrame(int(roof.x + aside.x) % 48);
        map.ground().addChild(flame, SignDepth);
    }
}

void addMonsters(CityMap &map)
{
    struct Monster {
        std::int64_t art;
        Vec2 at;
        double size;
    };
    for (const auto &[art, at, size] : {Monster{Dragon, {1394, 2965}, 2.1}, // on a tower
                                        {Skeletons, {1110, 2560}, 1},
                                        {Skeletons, {1180, 2330}, 1},
                                        {Ogre, {1250, 2430}, 1.25},
                                        {Wolf, {1420, 2330}, 1},
                                        {Demon, {1610, 2300}, 1.3},
                                        {Wolf, {1790, 2330}, 1},
                                        {Minotaur, {1960, 2390}, 1.3}}) {
        auto monster = standing(std::to_string(art) + "_00.png", at);
        monster->setScale(size);
        MonsterAnimationManager::playMonsterAnimation(*monster, art, MonsterAnimationManager::State::attack,
                                                      at.x > Castle.x);
        // The dragon sits high on a tower, so its position says nothing about the ground it stands
        // on; it goes above the buildings instead of being sorted among them.
        map.ground().addChild(monster, art == Dragon ? int(SignDepth) : depthAt(at));
    }
}

void showItsLastNight(CityMap &map)
{
    for (const Ref<Node> &each : map.ground().children())
        if (each->name().starts_with("panel_fire"))
            each->setVisible(false); // of a city that burns for a while; this one does down to its roofs
    // The castle must have its node here, and everything beside the guard must be an Armature: the
    // cast to a reference throws on anything else.
    Node &guard = map.landmark(CitySlot::Castle).node->part("city_guard");
    for (const Ref<Node> &each : guard.parent()->children()) {
        auto &fighter = dynamic_cast<Armature &>(*each);
        fighter.setFlipped(true);
        fighter.play("fight", Play::Loop);
    }
    // One below the castle's own depth, so that the castle stands dark before the glow.
    shine(map, "guide_glow.png", Castle + Vec2{0, 280}, 2000, {255, 80, 30, 170}, depthAt(Castle) - 1);
    struct Roof {
        Vec2 at;
        double size;
    };
    // Places are counted from the castle's: {0, 570} burns at (1700, 3290).
    for (const auto &[at, size] : {Roof{{306, 340}, 2.3},
                                   {{0, 570}, 2.4},
                                   {{-165, 410}, 1.7},
                                   {{165, 410}, 1.9},
                                   {{-60, 330}, 1.4},
                                   {{90, 300}, 1.2},
                                   {{0, 90}, 1.6}})
        setAblaze(map, Castle + at, size);
    // The castle has its own fires above, and an empty slot has nothing to burn. The tag varies
    // the size between 1.5, 1.8 and 2.1.
    for (const CityMap::Slot &slot : map.slots())
        if (slot.node && slot.tag != CitySlot::Castle)
            setAblaze(map, slot.place() + Vec2{0, 120}, 1.5 + slot.tag % 3 * 0.3);
    addMonsters(map);
}

void showTheRuin(CityMap &map)
{
    constexpr Vec2 Throne{1400, 2530};
    for (const CityMap::Slot &slot : map.slots())
        if (slot.node) {
            // The building is only hidden and stays in its slot; the ruin or rubble is a new node
            // on the ground at the same place.
            slot.node->setVisible(false);
            put(map,
                standing(slot.tag == CitySlot::Castle ? "movie_ruin.png" : "movie_rubble.png", slot.place()));
        }
    for (const Vec2 home : Homes)
        put(map, standing("movie_camp.png", home - Vec2{0, 10}));
    for (const Vec2 at : {Vec2{1560, 3060}, {1860, 2960}, {1720, 2640}})
        smoke(map, "movie_smoke", at, 2);
    put(map, standing("movie_throne.png", Throne));
    gather(map, "stand",
           {{"city_farmer", {1180, 2500}},
            {"city_maid", {1240, 2440}},
            {"city_mason", {1310, 2390}},
            {"princess", {1490, 2390}},
            {"city_guard", {1560, 2430}},
            {"city_bowman", {1620, 2480}}});

    auto beam = make<Sprite>("movie_beam.png");
    // Anchored at its foot, the beam tilts and stretches from there, and the foot stays at the
    // throne.
    beam->setAnchor(0.5, 0);
    beam->setPosition(Throne - Vec2{0, 50});
    beam->setRotation(-24);
    beam->setScale({1.8, 7});
    beam->setOpacity(120);
    map.ground().addChild(beam, SignDepth);
    shine(map, "guide_glow.png", Throne + Vec2{0, 30}, 900, {255, 226, 160, 150}, depthAt(Throne) - 1);
}

// The values go by position, so their order must follow the members of MoviePicture. In each row
// the second zoom is the larger one: the view draws nearer while the line is told.
constexpr MoviePicture Pictures[] = {
    {"movie_line_1",
     BlockState::Normal_State,
     "movie_golden.png",
     "movie_motes",
     {255, 224, 180},
     {1780, 3830},
     {1700, 3740},
     0.40,
     0.46,
     showGoldenDays},
    {"movie_line_2",
     BlockState::Fired,
     "movie_burning.png",
     "movie_embers",
     {128, 104, 168},
     {1640, 3640},
     {1660, 3620},
     0.54,
     0.58,
     showItsLastNight},
    {"movie_line_3",
     BlockState::Normal_State,
     "movie_dawn.png",
     "movie_motes",
     {160, 148, 180},
     {1640, 3480},
     {1560, 3400},
     0.58,
     0.64,
     showTheRuin},
};

// Overwrites the colour of the node and of everything below it, at any depth. Run after a fill, it
// would also take the colours of the suns, glows and fires.
void bathe(Node &all, Color light)
{
    all.setColor(light);
    for (const Ref<Node> &each : all.children())
        bathe(*each, light);
}
}

std::span<const MoviePicture> moviePictures()
{
    return Pictures;
}

// The order matters: the tint first, so that the sky and all that the fill adds keep their own
// colours. Nothing from an earlier picture is taken away here, so a map should be staged once.
void MoviePicture::stage(CityMap &map) const
{
    constexpr double Horizon = 3060;
    bathe(map.ground(), light);
    auto heaven = make<Sprite>(sky);
    // Anchored at its lower edge, the sky begins at the horizon and reaches up from there.
    heaven->setAnchor(0.5, 0);
    heaven->setPosition(Castle.x, Horizon);
    map.ground().addChild(heaven, SkyDepth + 1);
    fill(map);
    look(map, 0);
}

// `part` runs from 0 to 1, and nothing here holds it within these bounds.
void MoviePicture::look(CityMap &map, double part) const
{
    map.setZoom(zoom + (zoomAtLast - zoom) * part);
    // Puts the point looked at in the middle of the upper edge. Halfway through the first picture
    // that is (1740, 3785) at zoom 0.43; on a display of 640 by 1136 the offset is about (-428,
    // -492). The zoom must be set before, as it is read back here.
    map.setOffset(Vec2{display().size.width / 2, display().size.height} -
                  (from + (to - from) * part) * map.zoom());
}
