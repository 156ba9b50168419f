/*
 * Builds the city's land from its layout, keeps a slot for each numbered ground button and stands
 * the city's buildings on them. The list of slots is filled once, on construction; after that city
 * events add, remove or refresh the buildings in it, and touches search it for balloons. claims()
 * settles whether a finger sweeps over balloons, pinches or drags, and touch() acts on what it
 * settled. Zoom and offset are stored on leaving and taken up by the next map.
 */
#include "game/screens/city/scene/CityMap.h"
#include "engine/base/find.h"
#include "engine/effect/Parallax.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/citySlots.h"
#include "game/core/gViewEvent.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/scene/GetResourceCell.h"
#include "game/screens/city/scene/mapPieces.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr int SlotCount = 42;
// Fingers may pinch a little beyond the limits; let go, the map returns to them.
constexpr double Farthest = 0.5, Nearest = 1.1, FarthestPinch = 0.4, NearestPinch = 1.4, SnapTime = 0.6;
constexpr double WheelStep = 1.12;

Ref<Node> makeSky(double top)
{
    constexpr double Lag = 0.4;
    auto picture = make<Sprite>("city_sky.png");
    picture->setAnchor(0, 1);
    auto sky = make<Parallax>();
    sky->addLayer(std::move(picture), 0, {Lag, 1}, {0, top});
    return sky;
}
}

// The slots must exist before buildings are put on them, and the view comes last, since it may
// look up the castle's slot. The view is also stored on entering the background, where an app can
// be ended without onExit().
CityMap::CityMap(Size view) : scroll_content(unmirrored("changjing.csb"))
{
    setName("scroll_ground");
    setSize(view);
    setDirection(Direction::Both);
    setBounce(false);
    setZoomLimits(FarthestPinch, NearestPinch);
    initWidget();
    updateBuildingData(false);
    followCity();
    setLastPoints();

    gViewEvent().on(this, event_enter_background, [this] { recordLocation(); });
}

void CityMap::initWidget()
{
    scroll_content->setAnchor(0, 0);
    scroll_content->setPosition(0, 0);
    content().addChild(scroll_content);
    setContentSize(scroll_content->size());
    scroll_content->addChild(makeSky(scroll_content->height()), SkyDepth);
    scroll_content->addChild(signs, SignDepth);

    for (int number = 1; number <= SlotCount; ++number) {
        const Ref<Button> button(&scroll_content->part<Button>("btn_ground_" + std::to_string(number)));
        button->setOrder(depthAt(button->position()));
        button->setPressFeedback(false);
        Slot &added = places.emplace_back(Slot{.tag = button->tag(), .button = button});
        if (CitySlot::isInner(added.tag) || CitySlot::isOuter(added.tag)) {
            added.site = standing("city_slot.png", added.place());
            scroll_content->addChild(added.site, button->order());
        }
    }
}

// Null for an unknown tag. The pointer lasts as long as the map, as no slot is added after
// construction.
const CityMap::Slot *CityMap::slot(int tag) const
{
    return findBy(places, tag, &Slot::tag);
}

const CityMap::Slot *CityMap::slotOf(ObjectId building) const
{
    const auto found = std::ranges::find_if(
        places, [&](const Slot &each) { return each.node && each.node->id == building; });
    return found == places.end() ? nullptr : &*found;
}

// It reckons with the zoom of the moment, so set the zoom first. At zoom 0.5, place (1000, 600)
// and own point (400, 300) give (400 - 500, 300 - 300) = (-100, 0), which within() then fits to
// the edges.
Vec2 CityMap::offsetFor(Vec2 place, Vec2 point) const
{
    return within(ownPoint(point) - place * zoom());
}

// --- Buildings

void CityMap::followCity()
{
    // The slots are brought up to date first, so that slotOf() finds a building that has just been
    // added; for one that is gone it returns null.
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        updateBuildingData(true);
        if (const Slot *changed = slotOf({change.ObjectID, change.PrivateID}))
            changed->node->changeState();
        refreshBuildings();
    });
    if (const ObjectId city = cityMgr().GetCurrentCityID(); city.ObjectID)
        cityMgr().addObjectIDEventListener(this, city.ObjectID, city.PrivateID, [this](auto &) {
            updateBuildingData(false);
            for (const Slot &each : places)
                if (each.node)
                    each.node->changeState();
        });

    const auto refresh = [this] { refreshBuildings(); };
    timeQueueMgr().addModuleEventListener(this, [refresh](auto &) { refresh(); });
    gViewEvent().on(this, {event_Update_AllResource_back, event_call_buff_back, event_troop_cure_back},
                    refresh);
    gViewEvent().on(this, event_Update_Resource_back, [this](const ObjectId &building) {
        if (const Slot *changed = slotOf(building))
            changed->node->refresh();
    });
    every(10, refresh);
}

// Takes away what the city no longer has, and puts up what is new. A building without a free slot isn't
// drawn.
void CityMap::updateBuildingData(bool bEffect)
{
    // All removals come before any addition. A building that has moved loses its node here and
    // gets a new one below, and two that have changed places both find their slots empty.
    for (Slot &each : places) {
        const BuildingItem *item = each.node ? cityMgr().GetBuilding(each.node->id) : nullptr;
        if (each.node && (!item || item->place != each.tag))
            std::exchange(each.node, {})->removeFromParent();
    }
    // A slot that is still taken keeps its node, so a building already standing isn't made twice.
    for (const auto &[id, item] : cityMgr().city().buildings) {
        auto *free = findBy(places, item.place, &Slot::tag);
        if (!free || free->node || free->tag >= CitySlot::NoticeBoard)
            continue;
        free->node = make<BuildingsLayer>(id, free->place(), *signs, bEffect);
        scroll_content->addChild(free->node, depthAt(free->place()));
    }
    for (const Slot &each : places)
        if (each.site)
            each.site->setVisible(!each.node);
}

void CityMap::refreshBuildings()
{
    for (const Slot &each : places)
        if (each.node)
            each.node->refresh();
}

// --- Fingers

bool CityMap::claims(TouchPhase phase, const Touch &finger)
{
    if (phase != TouchPhase::Moved)
        setNameVisible(stage().fingersOn(*this) > 0);
    // Decided anew whenever a finger comes down, and kept when one is lifted: the finger left over
    // from a pinch is still claimed and can't tap a button.
    if (phase == TouchPhase::Began)
        pinching = stage().fingersOn(*this) > 1;
    if (phase == TouchPhase::Began && !pinching) {
        sweeping.reset();
        if (bubbleAt(finger.point)) {
            stop();
            sweeping = finger.finger;
            sweep(phase, finger);
        }
    }
    if (sweeping || ScrollView::claims(phase, finger) || pinching)
        return true;
    snapZoom();
    return false;
}

bool CityMap::touch(TouchPhase phase, const Touch &finger)
{
    // Only the finger that began the sweep collects; the others are swallowed. Its Began was
    // already swept in claims().
    if (sweeping) {
        if (finger.finger == *sweeping && phase != TouchPhase::Began)
            sweep(phase, finger);
        return true;
    }
    const bool taken = ScrollView::touch(phase, finger);
    snapZoom();
    return taken;
}

void CityMap::setNameVisible(bool shown)
{
    for (const Slot &each : places)
        if (each.node)
            each.node->setNameVisible(shown);
    if (onNames)
        onNames(shown);
}

GetResourceCell *CityMap::bubbleAt(Vec2 point) const
{
    for (const Slot &each : places)
        if (GetResourceCell *bubble = each.node ? each.node->bubble() : nullptr;
            bubble && bubble->isAt(point))
            return bubble;
    return nullptr;
}

void CityMap::sweep(TouchPhase phase, const Touch &finger)
{
    // All balloons are let go first; those on the finger's way are pressed again by
    // getResourceEvent().
    for (const Slot &each : places)
        if (each.node && each.node->bubble())
            each.node->bubble()->setHaveMove(false);

    // Only a finger that came down and was lifted on the same balloon counts as a tap on it.
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) {
        sweeping.reset();
        const GetResourceCell *last = bubbleAt(finger.point);
        if (phase == TouchPhase::Ended && last && last == bubbleAt(finger.start))
            last->fingerLifted();
        return;
    }
    // A quick finger is far on from one event to the next, and has passed all in between.
    constexpr double Step = 20;
    // A way of 50 gives 1 + int(2.5) = 3 steps, so looks at a third, two thirds and the end. The
    // looks are always less than 20 apart, and a finger at rest gets one.
    const Vec2 way = finger.point - finger.previous;
    const int steps = 1 + int(way.length() / Step);
    for (int step = 1; step <= steps; ++step)
        if (GetResourceCell *bubble = bubbleAt(finger.previous + way * (double(step) / steps)))
            bubble->getResourceEvent();
}

// When the last finger has left.
void CityMap::snapZoom()
{
    // A zoom of 1.3 goes back to 1.1, and one of 0.42 up to 0.5; within the limits clamp() returns
    // the same number and nothing runs.
    const double allowed = std::clamp(zoom(), Farthest, Nearest);
    if (allowed != zoom() && stage().fingersOn(*this) == 0)
        setZoom(allowed, SnapTime);
}

bool CityMap::turnWheel(Vec2 world, Vec2 notches)
{
    // Held to the narrower limits at once, so the wheel needs no snapping back: from 1.0 one notch
    // leads to 1.12, cut to 1.1.
    setZoom(std::clamp(zoom() * std::pow(WheelStep, notches.y), Farthest, Nearest), 0, ownPoint(world));
    return true;
}

// --- The view between two runs

void CityMap::onExit()
{
    ScrollView::onExit();
    recordLocation();
}

void CityMap::recordLocation() const
{
    preferences().set("city_located_x", offset().x);
    preferences().set("city_located_y", offset().y);
    preferences().set("city_scale", zoom());
    preferences().flush();
}

// Who has no view of his own yet, or is still led by the tutorial, looks at the castle.
void CityMap::setLastPoints()
{
    // The three values are written together, so the scale stands for all of them. It is clamped
    // because it may have been stored in the middle of a pinch.
    const Preferences &saved = preferences();
    if (saved.has("city_scale") && newGuideMgr().getGuideIsFinish(op_RecommendTask)) {
        setZoom(std::clamp(saved.number("city_scale", Farthest), Farthest, Nearest));
        return setOffset(within({saved.number("city_located_x"), saved.number("city_located_y")}));
    }
    setZoom(Farthest);
    setOffset(offsetFor(landmark(CitySlot::Castle).place(), worldPoint({width() / 2, height() * 0.45})));
}
