#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/StateDefine.h"
#include "game/screens/city/scene/mapPieces.h"

class BuildingIcon;
class BuildingLife;
class GetResourceCell;
struct BuildingItem;

// A building on the city's map, its origin in the middle of its slot. It keeps only its id, and asks the city
// whenever it is told to look again.
class BuildingsLayer : public MapGroup, public Parts
{
public:
    // Its name and balloons go into `signs`, which lies before all buildings. With bEffect it has just come.
    BuildingsLayer(ObjectId building, Vec2 place, Node &signs, bool bEffect);
    ~BuildingsLayer() override;

    // The picture of a kind at a level, as large as on the map.
    static Ref<Sprite> makeModel(std::int64_t kind, int level);

    // The building's level or state may have changed.
    void changeState();
    // Stocks or queues have.
    void refresh();
    void setNameVisible(bool shown) { img_name_bg->setVisible(shown); }
    void showSmithySignVisible(bool shown) { img_bk->setVisible(shown); }
    void buildingHighLight();
    // Nothing unless it makes a resource and nobody builds on it.
    GetResourceCell *bubble() const { return harvest.get(); }

    const ObjectId id;

private:
    void onCleanup() override;
    void initWidget(const BuildingItem &);
    void showScaffold(bool shown);
    void showBubble(bool shown);
    void addLevelUpEffect();

    int buildLv = 0;
    BlockState state = BlockState::Normal_State;
    Ref<Node> body = make<Node>(), signs, scaffold;
    Ref<Sprite> model;
    Ref<BuildingLife> life;
    Ref<BuildingIcon> icon;
    Ref<GetResourceCell> harvest;
    Part<Node> img_name_bg{this, "img_name_bg"}, img_lock{this, "img_lock"}, Img_update{this, "Img_update"},
        img_bk{this, "img_bk"}, panel_res{this, "panel_res"}, armatureZZZ{this, "armatureZZZ"};
    Part<Label> lab_name{this, "lab_building"}, lab_lv{this, "lab_building_lv"};
};
