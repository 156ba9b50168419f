/*
 * Shows one piece of equipment with its frame, post and level, and opens DebrisManageInfoLayer on
 * a tap.
 */
#include "game/screens/forge/fragments/RecommEquipCell.h"
#include "game/core/text/I18n.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"

void RecommEquipCell::setData(std::int64_t equipment)
{
    showFramed(*img_frame, equipment);
    showPost(*this, equipment);
    lab_level->setText(i18n("Goods_LV", {{"lv", EquipGemLT::GetEquipLV(equipment)}}));
    btn_piece->onTap([equipment] {
        // Only the type and id are set; debris stays 0, as sought() reads id for this type.
        make<DebrisManageInfoLayer>(DebrisInfo{.debrisType = DebrisManageType::recommEquip, .id = equipment})
            ->open();
    });
}
