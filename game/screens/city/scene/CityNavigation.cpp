/*
 * Turns taps, tutorial steps and jump events into moves of the map and opens what they lead to. A
 * tap on an empty slot moves the map there, plays rings over it and then opens the building list,
 * while choice remembers how far this has come. The view from before is kept in savedOffset until
 * something is ordered, a jump replaces it or the player returns to the root. Each new move first
 * ends the one under way through endMove().
 */
#include "game/screens/city/scene/CityNavigation.h"
#include "engine/tree/Action.h"
#include "game/core/constants/citySlots.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/list/NewBuildingListViewController.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/ui/RequestDataControl.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include <algorithm>

namespace
{
constexpr double MoveTime = 0.3, PageDelay = 0.1;
// Tags for the running actions, so that a move and a waiting page can be stopped apart from each
// other.
enum Doing { Moving = 1, Opening };

// The slots' buttons at which the tutorial points.
constexpr std::pair<GuidePlace, int> GuideSlots[] = {{GuidePlace::FirstFarm, 7},
                                                     {GuidePlace::HeroesAltar, 18},
                                                     {GuidePlace::BesideTreasurer, 27},
                                                     {GuidePlace::Barracks, 30}};
}

CityNavigation::CityNavigation(CityMap &map) : map(map)
{
    for (const CityMap::Slot &slot : map.slots())
        if (slot.tag < CitySlot::NoticeBoard)
            slot.button->onTap([this, tag = slot.tag] { btnGroundCheck(tag); });
    for (const auto &[place, button] : GuideSlots) {
        const CityMap::Slot &slot = map.button(button);
        newGuideMgr().SetGuideWidget(place, *slot.button, [this, tag = slot.tag] { btnGroundCheck(tag); });
    }
    newGuideMgr().addModuleEventListener(this, [this](const GuideMove &move) { guideMoves(move); });

    ViewEvents &events = gViewEvent();
    events.on(this, event_navigation_controller_pop_to_root, [this] { focusOnBack(); });
    events.on(this, event_city_move_to_empty_block, [this](const CityPlace &to) { mapMoveToEmptyBlock(to); });
    events.on(this, event_city_move_to_buildpos, [this](const CityPlace &to) { mapMoveToBuildBlock(to); });
    events.on(this, event_build_preview, [this](const BuildPreview &shown) { previewBuildFun(shown); });
    events.on(this, event_cancel_preview, [this](const PreviewEnd &end) { cancelPreviewFun(end); });
}

// With an unknown tag nothing happens and `then` isn't called. Without a duration the map jumps,
// and `then` runs before this returns. Otherwise a shield lies over the map until the time is up,
// and is gone before `then` runs.
void CityNavigation::mapMoveToTag(int tag, double seconds, std::function<void()> then)
{
    const CityMap::Slot *slot = map.slot(tag);
    if (!slot)
        return;
    endMove();
    map.setOffset(map.offsetFor(slot->place(), map.size().center()), seconds);
    if (seconds <= 0)
        return then ? then() : void();

    shield = make<Node>();
    shield->setPosition(map.position());
    shield->setSize(map.size());
    shield->setTouchEnabled(true);
    addWidgetToCurWindow(shield, Layer::Topmost);
    run(sequence(wait(seconds), call([this, then] {
                     std::exchange(shield, {})->removeFromParent();
                     if (then)
                         then();
                 })),
        Moving);
}

// What the move was to lead to is forgotten, so the empty slots may be tapped again.
void CityNavigation::endMove()
{
    // Only an approach is forgotten. Once the list is open, choice is Open, and savedOffset stays
    // for the way back.
    stopActions(Moving);
    for (Ref<Node> *part : {&shield, &click})
        if (*part)
            std::exchange(*part, {})->removeFromParent();
    if (choice == Choice::Approaching) {
        choice = Choice::None;
        wantedKind = 0;
        savedOffset.reset();
    }
}

// --- Buildings

void CityNavigation::btnGroundCheck(int tag)
{
    // The tag must belong to a slot of the map. While a choice is under way, taps on empty slots
    // are ignored, but buildings still open.
    const CityMap::Slot &slot = *map.slot(tag);
    if (slot.node)
        openBuildingLayer(slot);
    else if (slot.site && choice == Choice::None)
        focusOnPoint(tag);
}

void CityNavigation::openBuildingLayer(const CityMap::Slot &slot)
{
    const ObjectId id = slot.node->id;
    // A building at level 0 or without a page doesn't react at all; a locked one lights up and
    // sounds, but shows only that it is locked.
    const BuildingItem *building = cityMgr().GetBuilding(id);
    const JumpPage *page = pageOf(id.ObjectID);
    if (!building || building->Lv == 0 || !page)
        return;
    slot.node->buildingHighLight();
    playSoundDeffect(std::to_string(id.ObjectID));
    if (building->state == BlockState::BuildingLock)
        return showLocked(id);
    if (requestDataControl().GetNeedDataLayer(id.ObjectID) ||
        gNavigationController()->isViewRepeat(page->name))
        return;
    slot.node->showSmithySignVisible(false);
    endMove();
    stopActions(Opening); // of two quick taps the second counts
    run(sequence(wait(PageDelay), call([page, id] { page->open(id, true); })), Opening);
}

// --- Empty slots

void CityNavigation::focusOnPoint(int tag)
{
    // The order matters. The offset is read before the map moves, and choice and savedOffset are
    // set after mapMoveToTag(), because its endMove() would wipe them if an approach were already
    // marked.
    const Vec2 before = map.offset();
    mapMoveToTag(tag, MoveTime, [this, tag] { showClick(tag); });
    choice = Choice::Approaching;
    savedOffset = before;
}

void CityNavigation::showClick(int tag)
{
    // The rings are kept in click so that endMove() can take them away. On an inner slot their
    // scale is 3.6 by 1.8, elsewhere 3 by 1.5.
    const Ref<Armature> rings = playing("Click", map.slot(tag)->place());
    rings->setScale(Vec2{3, 1.5} * (CitySlot::isInner(tag) ? 1.2 : 1));
    rings->onComplete([this, tag](auto &) { openBuildingList(tag); });
    map.ground().addChild(click = rings, SignDepth);
}

void CityNavigation::openBuildingList(int tag)
{
    if (!map.parent()->isVisible()) // the player has gone elsewhere meanwhile
        return endMove();
    // Set before endMove(), which would otherwise take this for an unfinished approach and clear
    // wantedKind and savedOffset, both still needed. The wanted kind is handed over once and is 0
    // for the next list.
    choice = Choice::Open;
    endMove();
    gNavigationController()->pushViewController(
        make<NewBuildingListViewController>(tag, std::exchange(wantedKind, 0)),
        "NewBuildingListViewController", true);
}

void CityNavigation::focusOnBack()
{
    // Goes back only after cancelPreviewFun() has set choice to None, and only once, as the offset
    // is taken out. After an order there is none, and the view stays at the new building.
    if (choice == Choice::None && savedOffset)
        map.setOffset(map.within(*std::exchange(savedOffset, std::nullopt)), MoveTime);
}

void CityNavigation::previewBuildFun(const BuildPreview &shown)
{
    // The old preview goes even when the new position has no slot. The new one takes the button's
    // order, and so its depth among the buildings.
    const CityMap::Slot *slot = map.slot(shown.pos);
    if (preview)
        std::exchange(preview, {})->removeFromParent();
    if (!slot)
        return;
    preview = BuildingsLayer::makeModel(shown.buildID, 1);
    preview->setName("preview");
    preview->setPosition(slot->place());
    map.ground().addChild(preview, slot->button->order());
}

void CityNavigation::cancelPreviewFun(const PreviewEnd &end)
{
    if (preview)
        std::exchange(preview, {})->removeFromParent();
    choice = Choice::None;
    if (end.isBuild)
        savedOffset.reset();
}

// --- Jumps

void CityNavigation::mapMoveToEmptyBlock(const CityPlace &to)
{
    for (const BuildingItem *building : cityMgr().city().GetBuildings(to.ObjectID))
        if (building->Lv == 0 && building->isBusy()) // what the player wants rises already
            return mapMoveToBuildBlock({to.isInside, to.ObjectID, building->id.PrivateID});
    // The first empty slot on the wanted side, inner or outer, in the order of the buttons.
    const auto free = std::ranges::find_if(map.slots(), [&](const CityMap::Slot &slot) {
        return !slot.node && (to.isInside ? CitySlot::isInner(slot.tag) : CitySlot::isOuter(slot.tag));
    });
    if (free == map.slots().end())
        return say(i18n("tip_no_empty_block"));
    popToMain();
    // Stays set through the move and the rings until openBuildingList() passes it on.
    wantedKind = to.ObjectID;
    btnGroundCheck(free->tag);
}

void CityNavigation::mapMoveToBuildBlock(const CityPlace &to)
{
    const ObjectId building{to.ObjectID, to.PrivateID};
    const CityMap::Slot *slot = map.slotOf(building);
    const JumpPage *page = pageOf(to.ObjectID);
    if (!slot || !page)
        return;
    // A jump to a building is meant to last, so the earlier view is dropped. The move has no
    // duration and is done before the page opens.
    savedOffset.reset();
    mapMoveToTag(slot->tag);
    if (!requestDataControl().GetNeedDataLayer(to.ObjectID))
        page->open(building, true);
    playSoundDeffect(std::to_string(to.ObjectID));
}

void CityNavigation::guideMoves(const GuideMove &move)
{
    // The move waits for the zoom, since offsetFor() reckons with the zoom at the time of the
    // call: 0.3 + 0.1 = 0.4 seconds, or none if the map is already at 0.7. The step is copied into
    // the wait, as the reference may not last that long.
    constexpr double CloseUp = 0.7;
    for (const auto &[place, button] : GuideSlots)
        if (place == move.place) {
            map.setZoom(CloseUp, MoveTime);
            after(map.zoom() == CloseUp ? 0 : MoveTime + PageDelay,
                  [this, tag = map.button(button).tag, move] { mapMoveToTag(tag, MoveTime, move.callback); });
        }
}
