/*
 * Fills a row with the name, count and icon of one thing, all but the count found by its key.
 */
#include "game/screens/mail/MailResourceCell.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/ui/placing.h"

MailResourceCell::MailResourceCell(std::int64_t key, const std::string &value)
{
    UseCSBFile("zen_ca_bao_gao_huadong1.csb");
    lab_name->setText(DescriptionLT::GetName(key));
    lab_count->setText(value);

    auto icon = make<ItemCellLayer>(Reward{key});
    // Troops show their head instead of the usual item picture: key 12 would load "12_head.png".
    if (ItemLibClassify::GetCateIDOID(key) == ARMY)
        icon->part<Sprite>("img_icon").setPicture(std::to_string(key) + "_head.png");
    fitInto(*img_item, icon);
}
