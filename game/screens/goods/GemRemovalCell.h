#pragma once
#include "game/core/ObjectId.h"
#include "game/model/forge/EquipGemLT.h"
#include "game/screens/goods/GoodsRow.h"

// One way to take a gem out of a piece of equipment.
struct GemRemoval {
    int shopID = 0; // the goods that do it; 0: it costs nothing, and the gem breaks
    GemDown_Cate downCate = GemDown_Cate::Down_Normal;
    ObjectId equipid, gemoid;
    int slot = 0;
};

class GemRemovalCell : public GoodsRow
{
public:
    explicit GemRemovalCell(const GemRemoval &);
    // The bag has changed.
    void refreshNum();

private:
    void btnBuyCheck() override;

    GemRemoval removal;
};
