/*
 * Fills a cell with the frame, icon and count of one hero's shards, and opens
 * DebrisManageInfoLayer for them on a tap.
 */
#include "game/screens/forge/fragments/HeroDebrisCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/model/goods/BagMgr.h"
#include "game/rules/goods/frames.h"
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"

void HeroDebrisCell::setData(const HeroLT::Shard &shard)
{
    img_frame->setPicture(getheroQualityFrame(shard.rank));
    img_icon->setPicture(DescriptionLT::GetIcon(shard.debris));
    lab_count->setText(convertNumberWithUnit(bagMgr().GetCountByOID(shard.debris)));
    // The shard is captured by copy, because the reference ends with setData while the tap comes
    // later.
    btn_shard->onTap([shard] {
        make<DebrisManageInfoLayer>(
            DebrisInfo{DebrisManageType::heroDebris, shard.debris, shard.id, shard.rank})
            ->open();
    });
}
