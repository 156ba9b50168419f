#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/equipment.h"
#include "game/ui/WindowBase.h"
#include <optional>
#include <vector>

struct DebrisInfo {
    DebrisManageType debrisType = DebrisManageType::armDebris;
    std::int64_t debris = 0; // the fragment or shard
    std::int64_t id = 0;     // the kind of troops, the hero or the piece
    int rank = 1;
};

// A fragment, a shard or a recommended piece: what the player has of it, where more is found, and a button
// that leads there. Enough fragments unlock their troops here, and enough shards call their hero.
class DebrisManageInfoLayer : public WindowBase
{
public:
    explicit DebrisManageInfoLayer(const DebrisInfo &);

private:
    void upadteViewByType();
    void showFragment();
    void showShard();
    void showPiece();
    void recruitHeroEvent() const;

    void initSourceCell();
    Ref<Node> makeSourceCell(int source, Size);
    void updateSourceInfo(int source);
    void gotoEvent();
    bool isTroops() const { return info.debrisType == DebrisManageType::armDebris; }
    std::int64_t sought() const
    {
        return info.debrisType == DebrisManageType::recommEquip ? info.id : info.debris;
    }

    const DebrisInfo info;
    std::vector<int> sources; // of troops' fragments ranks of chests, else a sourceType each
    std::optional<int> selected;
    Part<Panel> img_frame{this, "img_frame"};
    Part<Label> lab_name{this, "lab_name"}, lab_own{this, "lab_own"};
    Part<Node> lab_unlock{this, "lab_unlock"}, Panel_4{this, "Panel_4"};
    Part<Button> btn_action{this, "btn_action"}, btn_go{this, "btn_go"};
    Part<ListView> list_text{this, "list_text"}, list_materials{this, "list_materials"};
};
