#pragma once
#include "engine/text/Label.h"
#include "game/screens/forge/EquipCompareLayer.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <optional>

// One piece with its three sockets: gems go in and come out here. Opened from a hero, it tells which of its
// properties count at the hero's post; opened from the smithy, it can be broken down.
class SettingGemsViewController : public SmithyPage
{
public:
    explicit SettingGemsViewController(ObjectId equipment, std::optional<City_Position> post = {});

private:
    void loadView() override;
    void showHeader(const EquipCardItem &);
    void loadGemInfo();
    void setButtonCallBack(int socket);
    void showGemInfo(int socket);
    void decompositionButtonCallBack();
    void destroyEquip();
    Node &socketPlace(int socket);

    const ObjectId equipment;
    const std::optional<City_Position> pos;
    Part<Node> panel_equip{this, "panel_equip"}, panel_sockets{this, "panel_sockets"},
        panel_property{this, "panel_property"};
    Part<Label> lab_name{this, "lab_name"}, lab_cate{this, "lab_cate"}, lab_need{this, "lab_need"},
        lab_wearer{this, "lab_wearer"}, lab_desc{this, "lab_desc"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
