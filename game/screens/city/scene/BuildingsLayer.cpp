/*
 * Puts one building on the city map and keeps its look in step with the data. The body, with
 * picture, life and scaffold, sits in this node; name, level and balloons sit in a second group,
 * signs, which hangs in the front node at the same place. changeState takes in a new state or
 * level and ends in refresh, which can also run by itself to update the marks for upgrades,
 * idleness and waiting goods.
 */
#include "game/screens/city/scene/BuildingsLayer.h"
#include "engine/tree/Action.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/scene/BuildingIcon.h"
#include "game/screens/city/scene/BuildingLife.h"
#include "game/screens/city/scene/GetResourceCell.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>

namespace
{
using Kind = Build_Cate;
constexpr double CastleScale = 2.1; // of a scaffold or a celebration
constexpr double Reach = 440;       // of the highest tower, and of a balloon over it

// Between its new looks a building grows a little with each level. The gate has to fit its wall.
double growthOf(std::int64_t kind, int level)
{
    // With 10 levels, level 1 gives 0.92 + 0.014 = 0.934 and level 10 gives 1.06. A kind with a
    // top level of 1 or less stays at 1, which also keeps a zero out of the division.
    constexpr double Smallest = 0.92, Growth = 0.14;
    const int top = BuildLT::GetBuildingMaxLevel(kind);
    return kind == Kind::Build_Wall || top <= 1 ? 1 : Smallest + Growth * level / top;
}
}

BuildingsLayer::BuildingsLayer(ObjectId building, Vec2 place, Node &front, bool bEffect)
    : MapGroup(building.ObjectID == Kind::Build_Castle ? CastleScale * Reach : Reach),
      id(building),
      signs(make<MapGroup>(Reach)),
      life(make<BuildingLife>(building)),
      icon(make<BuildingIcon>(building))
{
    setName("building_" + std::to_string(id.ObjectID));
    setPosition(place);
    addChild(body);
    body->addChild(life, 1);
    const Ref<Node> plates = unmirrored("building_signs.csb");
    plates->setPosition(0, 0);
    signs->addChild(plates);
    signs->setPosition(place);
    front.addChild(signs, depthAt(place));
    // Comes after the plates are in signs and before the first use of panel_res and lab_name.
    bind(*signs);
    panel_res->addChild(icon, 1);
    lab_name->setText(DescriptionLT::GetName(id.ObjectID));

    // The building must already be known to CityMgr when its layer is made.
    const BuildingItem &item = *cityMgr().GetBuilding(id);
    // With bEffect the level starts at 0, so changeState sees a rise and celebrates it; otherwise
    // the levels agree and nothing plays. The state is set beforehand too, so a building that is
    // already under construction makes no sound on creation.
    buildLv = bEffect ? 0 : item.Lv;
    state = item.state;
    changeState();
}

BuildingsLayer::~BuildingsLayer() = default;

void BuildingsLayer::onCleanup()
{
    // signs hangs under another parent and wouldn't leave with this node.
    signs->removeFromParent();
}

Ref<Sprite> BuildingsLayer::makeModel(std::int64_t kind, int level)
{
    Ref<Sprite> picture = standing(BuildLT::GetPicture(kind, std::max(1, level)) + ".png");
    picture->setName("building");
    picture->setScale(kind == Kind::Build_Castle ? 1.5 : 1.65);
    return picture;
}

void BuildingsLayer::changeState()
{
    const BuildingItem *item = cityMgr().GetBuilding(id);
    if (!item)
        return;
    using enum BlockState;
    if (std::exchange(state, item->state) == Normal_State && state == UnderConstruction)
        playSoundDeffect(Sound::BUILD);
    // Replaces the model, so it has to come before the setGrey below.
    initWidget(*item);
    if (std::exchange(buildLv, item->Lv) < item->Lv)
        addLevelUpEffect();

    const bool isLocked = state == BuildingLock;
    img_lock->setVisible(isLocked);
    model->setGrey(isLocked);
    showSmithySignVisible(id.ObjectID == Kind::Build_Smithy && !isLocked &&
                          !newGuideMgr().getGuideIsFinish(op_Forge));
    showScaffold((state == UnderConstruction || state == Demolishing) &&
                 id.ObjectID != Kind::Build_HeroCemetery);
    showBubble(state == Normal_State && BuildingLogic::BuildToResource(id.ObjectID));
    // Comes last, because it reads the state, the level and the harvest balloon settled above.
    refresh();
}

void BuildingsLayer::initWidget(const BuildingItem &item)
{
    // The inner max keeps the upper bound from falling below 1, as clamp requires bounds in order.
    // Level 0 gets the picture of level 1, while the label shows the real number.
    const int level = std::clamp(item.Lv, 1, std::max(1, BuildLT::GetBuildingMaxLevel(id.ObjectID)));
    if (model)
        model->removeFromParent();
    model = makeModel(id.ObjectID, level);
    body->addChild(model);
    body->setScale(growthOf(id.ObjectID, level));
    lab_lv->setText(std::to_string(item.Lv));

    // Balloons rise from the roof, but not so far that they seem to be another building's.
    constexpr double Lowest = 90, Highest = 210;
    // The part of the picture above its anchor. A picture 200 high, anchored at 0.1 and scaled by
    // 1.65, gives 297; 0.7 of that is 207.9, just under Highest.
    const double roof = model->height() * (1 - model->anchor().y) * model->scale().y;
    const double middle = panel_res->parent()->height() / 2;
    panel_res->setPosition(panel_res->position().x, middle + std::clamp(roof * 0.7, Lowest, Highest));
}

void BuildingsLayer::refresh()
{
    using enum OperateState;
    const auto next = BuildingLogic::IsCanUpgradeBuilding(id.ObjectID, false, id.PrivateID).state;
    Img_update->setVisible(state == BlockState::Normal_State && (next == NotCond || next == QueueFull));
    const bool isOpen = state == BlockState::Normal_State || state == BlockState::UnderConstruction;
    // A building going up for the first time is at level 0 and doesn't seem asleep.
    armatureZZZ->setVisible(isOpen && buildLv > 0 && life->isIdle());
    life->refresh();
    icon->refresh();
    if (harvest)
        harvest->refreshBuildResource();
}

void BuildingsLayer::showScaffold(bool shown)
{
    // The reference itself tells whether the scaffold stands, so a repeated call changes nothing.
    if (shown == bool(scaffold))
        return;
    if (!shown)
        return std::exchange(scaffold, {})->removeFromParent();
    scaffold = unmirrored("building_scaffold.csb");
    scaffold->setPosition(0, 0);
    scaffold->addChild(standing("city_scaffold.png", scaffold->size().center()), -1);
    scaffold->setScale(id.ObjectID == Kind::Build_Castle ? CastleScale : 1);
    body->addChild(scaffold, 2);
}

void BuildingsLayer::showBubble(bool shown)
{
    if (shown == bool(harvest))
        return;
    if (!shown)
        return std::exchange(harvest, {})->removeFromParent();
    harvest = make<GetResourceCell>(id);
    panel_res->addChild(harvest);
}

void BuildingsLayer::addLevelUpEffect()
{
    // A second rise during the first celebration would otherwise leave two effects under one name.
    if (Node *before = find("buildLvUp"))
        before->removeFromParent();
    const Ref<Armature> effect =
        playing("jianzhushengji", {0, 110}, id.ObjectID == Kind::Build_Castle ? 2 * CastleScale : 2);
    effect->setName("buildLvUp");
    // Holds a bare pointer, since a Ref inside the effect's own callback would keep the effect
    // alive.
    effect->onComplete([effect = effect.get()](auto &) { effect->removeFromParent(); });
    addChild(effect, 3);
    // The building is squashed to 0.8 of its height and springs back in 0.4 seconds, going a
    // little past full size on the way.
    setScale({1, 0.8});
    run(ease(Ease::BackOut, scaleTo(0.4, 1)));
    playSoundDeffect(Sound::BUILDING_UPGRADE);
    letSee(*effect);
}

void BuildingsLayer::buildingHighLight()
{
    // Made from the picture the model has at this moment, which a later changeState may replace.
    addHighLightSprite(*model, model->picture()->name);
}
