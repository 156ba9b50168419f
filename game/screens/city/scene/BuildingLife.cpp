/*
 * Keeps three decorations in step with a building: its people or effects, the picture of a waiting
 * stock and the shine of a boost. refresh reads the building, works out whether the stock is full
 * and which stage of its look applies, and passes that on. Each of the three helpers compares what
 * is wanted with what is shown and returns early if they agree, so refresh can run often without
 * restarting an animation. EventTable says what a kind shows, and isWorking whether its work is
 * going on.
 */
#include "game/screens/city/scene/BuildingLife.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/research/TechnologyLogic.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/producers.h"
#include "game/screens/city/scene/mapPieces.h"
#include <algorithm>

namespace
{
using Kind = Build_Cate;

// A point of a building's shape (buildings.art), from the middle of its slot.
constexpr Vec2 onShape(double x, double y, double z = 0)
{
    // x and y run along the ground, z goes straight up. Points with x equal to y lie on the
    // vertical middle line, and those with x + y = 64 are level with the origin. The watchtower's
    // (32, 32, 66) gives 0 across and 66 * 3.3 = 217.8 up; the farmer's (50, 46) gives about 11.8
    // across and 47.2 down.
    constexpr double Unit = 3.3, Across = 0.8944, Down = 0.4472, Ground = 64;
    return {(x - y) * Across * Unit, ((Ground - x - y) * Down + z) * Unit};
}

// A row makes one figure for each of its places. makeOne chooses how by the type, and passes on
// neither the scale for People nor the movement for Sparks.
struct Activity {
    enum Type { Effect, People, Sparks };

    std::int64_t kind;
    Type type;
    const char *name;
    std::vector<Vec2> places;
    double scale = 1;
    const char *movement = "Animation1";
    int stage = 0; // the first of the building's looks that shows it
};

// Of two for a kind, the later one holds from its stage on.
const Activity EventTable[] = {
    {Kind::Build_Castle, Activity::People, "city_guard", {{-292, -122}, {-166, -186}}, 1, "stand"},
    {Kind::Build_Wall, Activity::People, "city_guard", {onShape(54, 13), onShape(54, 51)}, 1, "stand"},
    {Kind::Build_HeroExpAltar, Activity::Effect, "fire", {onShape(7.5, 49.5, 39), onShape(49.5, 7.5, 39)}},
    {Kind::Build_WarHalls, Activity::Effect, "fire", {onShape(10.5, 57.5, 17), onShape(50.5, 57.5, 17)}, 0.7},
    {Kind::Build_Storehouse, Activity::Effect, "jinku_tx", {onShape(40, 50, 16)}, 1.3},
    {Kind::Build_Watchtower, Activity::Effect, "shaota", {onShape(32, 32, 66)}, 2},
    {Kind::Build_Farm, Activity::People, "city_farmer", {onShape(50, 46)}, 1, "fight"},
    {Kind::Build_Loggingfield, Activity::People, "city_woodcutter", {onShape(38, 62)}, 1, "fight"},
    {Kind::Build_Quarry, Activity::People, "city_mason", {onShape(24, 58)}, 1, "fight"},
    {Kind::Build_Barrack, Activity::Effect, "bingying", {onShape(32, 54, 18)}, 1.2},
    {Kind::Build_ShootingRange, Activity::Effect, "bachangtexiao", {onShape(36, 66, 14)}},
    {Kind::Build_Hores, Activity::People, "city_rider", {onShape(42, 56)}, 1, "walk"},
    {Kind::Build_Siege, Activity::People, "city_builder", {onShape(36, 66)}, 1, "fight"},
    {Kind::Build_Hospital, Activity::Sparks, "zhiliaozhongTX", {onShape(32, 32, 36)}, 2.4},
    {Kind::Build_Institute, Activity::Effect, "zhihuiguang", {onShape(48, 27, 72)}, 1.4, "zhihuiguantx1"},
    {Kind::Build_Institute, Activity::Effect, "zhihuiguang", {onShape(48, 27, 88)}, 1.3, "zhihuiguantx2", 2},
    {Kind::Build_Smithy, Activity::Effect, "tiejiangpu", {onShape(49, 40, 24)}, 1.2},
    {Kind::Build_Smithy, Activity::Effect, "tiejiangpu1", {onShape(49, 40, 24)}, 1.2, "Animation1", 2},
    {Kind::Build_Smithy, Activity::Effect, "tiejiangpu1", {onShape(49, 40, 24)}, 1.2, "Animation2", 3},
    {Kind::Build_HeroCemetery, Activity::Effect, "mudi", {onShape(42, 36, 28)}, 1.6, "mudi"},
};

// Walks the whole table and keeps the last match, so the rows of a kind must stand in rising order
// of stage. For a smithy, stage 1 gives tiejiangpu, stage 2 tiejiangpu1 with Animation1, and stage
// 3 or more the same with Animation2. Stages begin at 0, so -1 matches no row and yields null.
const Activity *activityOf(std::int64_t kind, int stage)
{
    const Activity *found = nullptr;
    for (const Activity &row : EventTable)
        if (row.kind == kind && row.stage <= stage)
            found = &row;
    return found;
}

// Nothing for a kind that always does.
std::optional<bool> isWorking(std::int64_t kind)
{
    // The cemetery has no queue; it counts as working while there is a dead hero.
    if (kind == Kind::Build_HeroCemetery)
        return !heroMgr().GetHeroListByState(HeroState::Dead).empty();
    constexpr std::pair<std::int64_t, QueueType> queues[] = {
        {Kind::Build_Barrack, ArmyProQue},     {Kind::Build_Hores, HoresProQue},
        {Kind::Build_Siege, SiegeProQue},      {Kind::Build_ShootingRange, ShootingRangeProQue},
        {Kind::Build_Hospital, CureProQue},    {Kind::Build_Institute, TechProQue},
        {Kind::Build_Smithy, EquipMergeProQue}};
    const auto found = std::ranges::find(queues, kind, &std::pair<std::int64_t, QueueType>::first);
    // A kind without a queue gets an empty result, which the callers tell apart from false. For
    // the others the answer is the opposite of CheckQueue.
    return found == std::end(queues) ? std::nullopt : std::optional(!QueueLogic::CheckQueue(found->second));
}

// 2 of "20007_2".
int stageOf(const BuildingItem &building)
{
    // Level 0 is looked up as level 1. The id needs its underscore: without one, npos + 1 wraps to
    // 0 and the number is read from the start of the id.
    const std::string model = BuildLT::GetModelID(building.id.ObjectID, std::max(1, building.Lv));
    return std::atoi(model.substr(model.find('_') + 1).c_str());
}

Ref<Node> sparks(std::string_view name, Vec2 place, double scale)
{
    auto emitter = make<Particles>(name);
    emitter->setName(std::string(name));
    emitter->setPosition(place);
    emitter->setScale(scale);
    return emitter;
}

Ref<Node> makeOne(const Activity &row, std::size_t number, const char *movement)
{
    const Vec2 place = row.places[number];
    if (row.type == Activity::Sparks) {
        const Ref<Node> emitter = sparks(row.name, place, row.scale);
        // Starts invisible, so the first fade-in begins from nothing. The loop then takes 3
        // seconds.
        emitter->setOpacity(0);
        emitter->run(forever(sequence(fadeIn(1), wait(1), fadeOut(1))));
        return emitter;
    }
    constexpr int OutOfStep = 10; // frames
    const Ref<Armature> one = row.type == Activity::People ? townsman(row.name, place, movement)
                                                           : playing(row.name, place, row.scale, movement);
    // The first figure starts at frame 0 and the second at frame 10, so two guards at a gate don't
    // move as one.
    one->gotoFrame(int(number) * OutOfStep);
    return one;
}
}

BuildingLife::BuildingLife(ObjectId building) : building(building)
{
    // The activity lies at 1, the stock at 2 and the boost at 3, so the shine covers the other
    // two.
    addChild(activity, 1);
}

bool BuildingLife::isIdle() const
{
    // isWorking has three answers, and just a plain false gets past this test. An empty answer
    // differs from false too, so a farm isn't idle. The cemetery is ruled out by its kind, because
    // without dead heroes it does answer false.
    if (building.ObjectID == Kind::Build_HeroCemetery || isWorking(building.ObjectID) != false)
        return false;
    // For the hospital, the smithy and the institute an empty queue isn't enough: there must be
    // something to do as well. The troop buildings that get this far are idle on the empty queue
    // alone.
    if (building.ObjectID == Kind::Build_Hospital)
        return HospitalLogic::GetHospitalInfo().InjuredCount > 0;
    if (building.ObjectID == Kind::Build_Smithy)
        return EquipGemLogic::GetCanEquip();
    return building.ObjectID != Kind::Build_Institute || TechnologyLogic::IsCanTechnology();
}

void BuildingLife::refresh()
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    if (!item)
        return;
    const bool stands = item->state == BlockState::Normal_State;
    const bool isFull = stands && BuildingLogic::isCanReceiveRes(building.ObjectID, building.PrivateID, 0.5);
    // In a state other than Normal_State a building gets stage -1, which clears its activity. The
    // cemetery keeps its stage in whatever state it is.
    const bool isAlive = stands || building.ObjectID == Kind::Build_HeroCemetery;
    addAnimation(isFull, isAlive ? stageOf(*item) : -1);
    updateResourceExterior(isFull);
    addBuffEffect();
}

// Workers rest beside a stock that nobody has fetched.
void BuildingLife::addAnimation(bool isAtRest, int stage)
{
    const Activity *row = activityOf(building.ObjectID, stage);
    // Comparing with false spares the kinds with an empty answer, such as the castle and the farm,
    // which keep their row though they have no queue.
    if (row && isWorking(building.ObjectID) == false)
        row = nullptr;
    const char *movement = !row ? "" : isAtRest ? "stand" : row->movement;
    // The key joins name and movement, so a farmer who stops, city_farmerfight becoming
    // city_farmerstand, counts as a change. So does an institute that reaches stage 2, where the
    // name stays and the movement differs.
    const std::string wanted = row ? std::string(row->name) + movement : "";
    // exchange stores the new key and hands back the old one. If they are equal, the figures run
    // on untouched.
    if (std::exchange(shown, wanted) == wanted)
        return;
    activity->removeAllChildren();
    for (std::size_t number = 0; row && number < row->places.size(); ++number)
        activity->addChild(makeOne(*row, number, movement));
}

void BuildingLife::updateResourceExterior(bool isFull)
{
    constexpr double FadeTime = 0.4;
    // img_gain itself records whether the stock is shown, so there is no separate flag to keep in
    // step.
    if (building.ObjectID == Kind::Build_Villa || isFull == bool(img_gain))
        return;
    // The member is emptied at once, while the node stays in the tree to fade and then vanish. A
    // stock that fills up again within those 0.4 seconds gets a new picture.
    if (!isFull)
        return std::exchange(img_gain, {})->run(sequence(fadeOut(FadeTime), vanish()));
    img_gain = standing("city_stock_" + std::to_string(building.ObjectID) + ".png");
    img_gain->setName("img_gain");
    img_gain->setOpacity(0);
    img_gain->run(fadeIn(FadeTime));
    addChild(img_gain, 2);
}

void BuildingLife::addBuffEffect()
{
    const Producer *producer = producerOf(&Producer::kind, building.ObjectID);
    // A kind without a producer entry counts as not boosted.
    const bool isBoosted = producer && buffMgr().GetBuff(producer->output);
    if (isBoosted == bool(boost))
        return;
    if (!isBoosted)
        return std::exchange(boost, {})->removeFromParent();
    boost = sparks("Buff_Jz02_Lines", {}, 2);
    // As a child it also takes on its parent's scale of 2.
    boost->addChild(sparks("Buff_Jz02_Particle", {}, 1));
    addChild(boost, 3);
}
