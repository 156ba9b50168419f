/*
 * Draws what stands on one map tile, and the signs on it, from the tile's block data. refreshLayer
 * is the way in: it stores the data, places the node, swaps the picture if it changed, and then
 * lets the parts for cities, fields or throne buildings add or drop their nodes. These parts
 * measure from the building's position and height, so they run after the picture is placed. Nodes
 * are kept between refreshes, so the same calls can be repeated with newer data. The name sign
 * lies on the map's plane and has to be moved and removed separately.
 */
#include "game/screens/map/CitiesLayer.h"
#include "engine/base/find.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/allies.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/screens/map/lands.h"
#include "game/screens/map/tileGeometry.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/throne/throneSigns.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

namespace
{
constexpr int Moving = 1; // the tag of what a monster does

// How far before the middle of its tile a picture ends, in tiles: the larger ones cover their neighbours.
double footOf(MapBlockCate cate)
{
    switch (cate) {
    case Block_Throne:
        return 1.5;
    case Block_City:
    case Block_ThroneBarracks:
        return 0.86;
    default:
        return 0.42;
    }
}

// Own, an ally's or a stranger's.
const char *plateOf(std::int64_t playerID)
{
    if (playerID == playerMgr().GetPlayerid())
        return "bg_word_buildingLV2.png";
    return isAlly(playerID) ? "bg_word_buildingLV5.png" : "bg_word_buildingLV1.png";
}

// Own, the own leader's, an ally's or a stranger's.
const char *signOfGatherer(std::int64_t playerID)
{
    if (playerID == playerMgr().GetPlayerid())
        return "icon_world_gather1.png";
    if (playerID == allianceBaseMgr().GetSelfAlliancePersinderID())
        return "icon_world_gather4.png";
    return isAlly(playerID) ? "icon_world_gather3.png" : "icon_world_gather2.png";
}

// Allies get the red of strangers here; only the plate behind the name sets them apart.
Color nameColor(std::int64_t playerID)
{
    return playerID == playerMgr().GetPlayerid() ? COLOR_LIGHT_BLUE : COLOR_LIGHT_RED;
}

// What flies up where this is gathered.
const char *dustOf(std::int64_t resource)
{
    static const std::map<std::int64_t, const char *> dust = {
        {SILVER, "YBLZ1"}, {FOOD, "LCLZ1"}, {WOOD, "MTLZ1"}, {STONE, "STLZ1"}, {GOLD, "ZYCJ_gold"}};
    // A resource that is not in the table still gets a cloud, the general one.
    const auto *found = findIn(dust, resource);
    return found ? *found : "TKLZ1";
}

Rect around(Vec2 middle, Size size)
{
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

void addParticles(Node &to, const char *name)
{
    auto particles = make<Particles>(name);
    particles->setPosition(to.size().center());
    to.addChild(std::move(particles));
}

// What a city's name begins with: "[WOLF] Mira".
std::string withAlliance(std::int64_t playerID, const std::string &name)
{
    // The name stays bare when the player's data has not arrived or he has no alliance tag.
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (!player || player->allianceTay.empty())
        return name;
    return i18n("alliance_player_tag", {{"tag", player->allianceTay}, {"name", name}});
}

// The level reads 1 as long as the city's data is not there, so the sign can be drawn before it
// arrives.
TileLabel::Text cityText(std::int64_t playerID, const std::string &name, const OtherCity *city)
{
    return {name, city ? city->cityLv : 1, plateOf(playerID), nameColor(playerID)};
}

// A monster's name would be written across what stands there.
bool hasRoomBelow(MapPoint tile)
{
    // These three neighbours lie nearer to the viewer. One of them being taken is enough to deny
    // the room.
    constexpr MapPoint below[] = {{1, 0}, {0, 1}, {1, 1}};
    return std::ranges::none_of(below, [tile](MapPoint way) { return CitiesLayer::isTaken(tile + way); });
}

// What a tile's sign says, and where it hangs.
std::pair<TileLabel::Text, Vec2> labelOf(const BlockData &tile)
{
    constexpr const char *Crimson = "bg_word_buildingLV3.png";
    constexpr Vec2 Beside{46, -34};
    // Turns tile heights into an offset downwards: below(0.92) hangs the sign 0.92 of a tile's
    // height under the node's position.
    const auto below = [](double tiles) { return Vec2{0, -TileSize.height * tiles}; };
    switch (tile.cate) {
    case Block_City: {
        const OtherCity *city = tile.GetCityData();
        const std::string name = city ? withAlliance(tile.playerID, city->cityName) : "";
        return {cityText(tile.playerID, name, city), below(0.92)};
    }
    // The sign belongs to the owner of the army in the camp, not to the tile's player. If his home
    // city is not known, his number stands in for the name.
    case Block_BeStationed: {
        const std::int64_t owner = tile.armyInfo.playerID;
        const OtherCity *home = otherMgr().getCityPoint(owner);
        return {cityText(owner, home ? home->cityName : std::to_string(owner), home), below(0.6)};
    }
    case Block_Monster:
        // Only the level is shown then, beside the monster instead of under it. This depends on
        // the neighbours, so refreshLabel has to run again when one of them comes or goes.
        if (!hasRoomBelow(tile.point))
            return {{.level = WorldMapLT::GetLV(tile.blockID), .plate = Crimson}, Beside};
        return {
            {DescriptionLT::GetName(tile.blockID), WorldMapLT::GetLV(tile.blockID), Crimson, COLOR_LIGHT_RED},
            below(0.56)};
    case Block_Throne:
    case Block_ThroneBarracks:
    case Block_NPCCity:
        // The sign hangs 0.28 tile heights under the picture's foot, for the throne at 1.5 + 0.28
        // = 1.78.
        return {{tile.cate == Block_Throne ? i18n("StarField_title") : DescriptionLT::GetName(tile.blockID),
                 0, Crimson, COLOR_TITLE_YELLOW},
                below(footOf(tile.cate) + 0.28)};
    default:
        // Fields show their level alone. The plate is replaced only while somebody gathers there,
        // and then it tells whose army that is.
        TileLabel::Text level{.level = WorldMapLT::GetLV(tile.blockID)};
        if (tile.gatherData)
            level.plate = plateOf(tile.gatherData->armyInfo.playerID);
        return {level, Beside};
    }
}
}

// The building becomes a child, but the sign does not: refreshLabel gives it a place in the plane
// of this node's parent, so whoever owns the map has to add it there.
CitiesLayer::CitiesLayer(MapBlockCate cate)
    : cate(cate), building(make<Sprite>("transparent.png")), sign(make<TileLabel>())
{
    addChild(building);
}

// A city's data sits on one of its four tiles. Half a tile height up from that tile's point lies
// the corner where the four meet, which is the city's middle.
Vec2 CitiesLayer::placeOf(const BlockData &tile)
{
    const Vec2 point = mapPosFromTilePos(tile.point);
    return tile.cate == Block_City ? point + Vec2{0, TileSize.height / 2} : point;
}

bool CitiesLayer::isTaken(MapPoint point)
{
    // A tile whose data is not loaded counts as free, and so does one that is only protected.
    const BlockPtr there = worldMapMgr().GetPointData(point);
    return there && there->cate != Block_Ldle && there->cate != Block_ProtectBlock;
}

int CitiesLayer::widthOf(const BlockPtr &tile)
{
    // A null tile is treated like empty land and is one tile wide.
    switch (tile ? tile->cate : Block_Ldle) {
    case Block_Throne:
        return 5;
    case Block_ThroneBarracks:
        return 3;
    case Block_City:
        return 2;
    default:
        return 1;
    }
}

std::string CitiesLayer::pictureOf(const BlockData &tile)
{
    switch (tile.cate) {
    case Block_City:
        return cityPicture(tile.GetCityData());
    case Block_BeStationed:
        return "30100.png";
    case Block_Throne:
        return "throne_palace.png";
    case Block_ThroneBarracks:
        return "throne_barracks.png";
    case Block_NPCCity:
        return "30700.png";
    case Block_Ldle:
        return "grove_1.png";
    default:
        return fieldAt(tile.point, DescriptionLT::GetIcon(tile.blockID));
    }
}

void CitiesLayer::refreshLayer(BlockPtr data)
{
    // This must be worked out before the new data replaces the old. The same point with another
    // blockID also counts, as when one monster follows another on a tile.
    const bool another = !tile || tile->point != data->point || tile->blockID != data->blockID;
    tile = std::move(data);
    setPosition(placeOf(*tile));
    // The picture is set only when its name differs from the one shown, so a refresh that changes
    // nothing leaves the sprite alone. The position below is set either way, since it depends on
    // the height of the picture now in place.
    if (std::string picture = pictureOf(*tile); picture != shown) {
        shown = std::move(picture);
        building->setPicture(shown);
    }
    // Pictures stand on their tile by their foot.
    building->setPosition(0, building->height() / 2 - TileSize.height * footOf(cate));
    // Nodes are reused, so a new monster must not inherit the fight of the last one. For the same
    // monster the running animation goes on, and a refresh in mid-fight doesn't break it off.
    if (cate == Block_Monster && another) {
        fought = false;
        standStill();
    }

    refreshLabel();
    if (cate == Block_City)
        showCity(tile->GetCityData());
    if (cate == Block_Resources)
        showGathering();
    effect(rally, tile->getDeclareInfo(), {0, cate == Block_Monster ? 100.0 : 120.0}, [] {
        auto swords = playing("Jijie");
        addParticles(*swords, "Jijie_Par02");
        return swords;
    });
    if (tile->isThroneFamily())
        showThrone();
}

// Needs a tile, so refreshLayer has to come first. The place is added to position() because the
// sign isn't a child and doesn't move along with this node.
void CitiesLayer::refreshLabel()
{
    const auto [text, place] = labelOf(*tile);
    sign->show(text);
    sign->setPosition(position() + place);
}

// Brings the node in line with wanted: it is removed when no longer needed, made once when needed,
// and moved to place on each call, as a new picture may have another height. The maker isn't
// called while the node exists. What can change during its life, such as a badge or a picture,
// must be set by the caller afterwards.
template <class Maker>
void CitiesLayer::effect(Ref<Node> &node, bool wanted, Vec2 place, Maker maker)
{
    if (!wanted && node)
        std::exchange(node, {})->removeFromParent();
    if (wanted && !node) {
        node = maker();
        addChild(node, 1);
    }
    if (node)
        node->setPosition(place);
}

// The id is kept in the node's name. If "sign_3" hangs there and id 5 comes, the names differ, the
// old node goes and effect makes a new one, which is then named "sign_5". With id 0 the old node
// goes in the same way and none follows.
template <class Id>
void CitiesLayer::signOf(Ref<Node> &node, Id id, Vec2 place, Ref<Node> (*maker)(Id))
{
    const std::string name = "sign_" + std::to_string(id);
    if (node && node->name() != name)
        std::exchange(node, {})->removeFromParent();
    effect(node, id != 0, place, [&] { return maker(id); });
    if (node)
        node->setName(name);
}

void CitiesLayer::showCity(const OtherCity *city)
{
    const double top = building->position().y + building->height() / 2;
    // Without city data neither the shield nor the fire is wanted, so those left by an earlier
    // city on this node go away.
    effect(shield, city && city->warFree, building->position(), [] { return playing("chenchimianzhan"); });
    constexpr Color Sooty{125, 105, 100};
    const bool burns = city && city->cityState == BlockState::Fired;
    // The colour is set both ways, because a sprite that once burned would otherwise stay dark on
    // its next tile.
    building->setColor(burns ? Sooty : White);
    effect(fire, burns, building->position(), [] {
        auto flames = playing("zhucposuu");
        for (const char *name : {"smoke_cuihui", "fire_cuihui", "lizi_cuihui"})
            addParticles(*flames, name);
        return flames;
    });
    showFlag();
    // This has to run before the crown is placed: a title sign lifts the crown from 26 to 110
    // above the city's top.
    showTitle();
    effect(crown, tile->playerID == playerMgr().GetPlayerid(), {0, top + (title ? 110 : 26)}, [] {
        auto sign = make<Sprite>("map_own.png");
        sign->setName("own_city");
        addParticles(*sign, "ownerPar");
        sign->run(forever(sequence(ease(Ease::SineInOut, moveBy(0.8, {0, 10})),
                                   ease(Ease::SineInOut, moveBy(0.8, {0, -10})))));
        return sign;
    });
}

// Of its ruler's alliance, on the city's left shoulder.
void CitiesLayer::showFlag()
{
    const PlayerData *ruler = otherMgr().GetPlayerData(tile->playerID);
    effect(flag, ruler && ruler->aid, {-TileSize.width * 0.5, TileSize.height * 0.35},
           [] { return getAllianceBadgeImage(0, 0, 60); });
    // The flag exists only if the ruler was found, so the pointer is valid here. The badge is set
    // at every refresh, not in the maker, as the alliance can change while the node stays.
    if (flag)
        static_cast<AllianceBadge &>(*flag).setBadge(ruler->AllHeraldryBottom, ruler->AllHeraldryTop);
}

// Takes effect at once, without new tile data. A later refresh shows the shield again if the
// city's data still says warFree.
void CitiesLayer::removeShield()
{
    if (shield)
        std::exchange(shield, {})->removeFromParent();
}

// Whom the king honours, and the king himself.
void CitiesLayer::showTitle()
{
    signOf(title, throneWarMgr().getTitleWithPlayId(tile->playerID),
           {0, building->position().y + building->height() / 2 + 20}, makeTitleSign);
}

void CitiesLayer::showGathering()
{
    // The name of the effect doubles as the node's name. An empty one means that nobody gathers,
    // and a different one that the resource has changed; in both cases the old particles go.
    const std::string dust = tile->gatherData ? dustOf(tile->lastResource.id) : "";
    if (gathering && gathering->name() != dust)
        std::exchange(gathering, {})->removeFromParent();
    effect(gathering, !dust.empty(), building->position() - Vec2{0, 30}, [&dust] {
        auto particles = make<Particles>(dust);
        particles->setName(dust);
        return particles;
    });
    // The sprite starts without a picture and gets it below at each refresh, since another
    // player's army may take over the field.
    effect(gatherer, tile->gatherData != nullptr, {-46, 34}, [] { return make<Sprite>(); });
    if (gatherer)
        static_cast<Sprite &>(*gatherer).setPicture(signOfGatherer(tile->gatherData->armyInfo.playerID));
}

void CitiesLayer::showThrone()
{
    if (!tile->throneData)
        return;
    const ThroneRecord &throne = *tile->throneData;
    // The same status field is read differently by kind: an NPC city turns grey at 1, while the
    // throne and its barracks wear the dome at 0.
    const bool guardian = cate == Block_NPCCity;
    building->setGrey(guardian && throne.status == 1);
    effect(shield, !guardian && throne.status == 0, building->position(), [this] {
        auto dome = playing("BL_Fangyuzhao", {}, cate == Block_Throne ? 2.3 : 1.3);
        dome->setName("shield");
        return dome;
    });
    const double top = building->position().y + building->height() / 2;
    signOf(holder, throne.occupant, cate == Block_Throne ? Vec2{-150, top - 30} : Vec2{0, top + 40},
           makeHolderSign);
    signOf(flag, cate == Block_Throne ? throne.flagID : 0, {70, top + 60}, makeKingdomFlag);
    // Until it may be attacked, or returns. At its foot the garden's trees would hide it.
    const auto time = throne.warTimeInfo;
    // The clock follows one time object, so a new object needs a new clock, even if it happens to
    // show the same time. The comparison is between pointers, not between seconds.
    if (std::exchange(counted, time) != time && countdown)
        std::exchange(countdown, {})->removeFromParent();
    // Once the time has run out, the next refresh removes the clock.
    effect(countdown, guardian && time && time->remaining() > 0, {0, top + 12}, [time] {
        auto clock = make<Label>("", "label");
        follow(*clock, time);
        return clock;
    });
}

// Stops all actions of the building, whatever their tag, so a leap from the fight ends here too.
void CitiesLayer::standStill()
{
    building->stopActions();
    MonsterAnimationManager::playMonsterAnimation(*building, MonsterAnimationManager::artOf(tile->blockID),
                                                  MonsterAnimationManager::State::idle);
}

void CitiesLayer::ChangeMonsterStatus(bool fights, bool towardsLeft)
{
    // A leap that is cut short leaves the building off its place, so refreshLayer puts it back
    // first. The tile is the same one, so that call doesn't start the idle animation, and
    // standStill must follow.
    if (!fights)
        return refreshLayer(tile), standStill();
    fought = true;
    // If this reports success, the animation is the whole fight. Otherwise the picture is moved by
    // hand below.
    if (MonsterAnimationManager::playMonsterAnimation(*building,
                                                      MonsterAnimationManager::artOf(tile->blockID),
                                                      MonsterAnimationManager::State::attack, towardsLeft))
        return;
    // Ends a leap that is still running; two at once would add up and carry the monster away.
    building->stopActions(Moving);
    // One round takes 0.68 seconds: 26 across and 10 up in 0.18, the same way back in 0.3, then a
    // rest of 0.2.
    const Vec2 leap{towardsLeft ? -26.0 : 26.0, 10};
    building->run(forever(sequence(ease(Ease::SineIn, moveBy(0.18, leap)),
                                   ease(Ease::SineOut, moveBy(0.3, leap * -1)), wait(0.2))),
                  Moving);
}

// The sign goes first and by itself, since fading this node would not reach it. The node follows
// after 1.5 seconds: one for the fall, half a one for the fade.
void CitiesLayer::fall()
{
    sign->removeFromParent();
    MonsterAnimationManager::playMonsterAnimation(*building, MonsterAnimationManager::artOf(tile->blockID),
                                                  MonsterAnimationManager::State::fall);
    run(sequence(wait(1), fadeOut(0.5), vanish()));
}

// The building's position is its middle, relative to this node, hence the sum. A picture 200 wide
// and 160 high gives a box of 150 by 120.
Rect CitiesLayer::body() const
{
    constexpr double Body = 0.75; // pictures have some air around
    return around(position() + building->position(), {building->width() * Body, building->height() * Body});
}

std::array<Rect, 2> CitiesLayer::boxes() const
{
    // The sign's position is already on the map's plane, so nothing is added to it.
    return {body(), around(sign->position(), sign->size())};
}
