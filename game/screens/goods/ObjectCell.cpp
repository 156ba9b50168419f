/*
 * Draws one choice of a grid from its layout. setData sets each picture, text and visibility anew,
 * so a cell can take one choice after another without keeping traces of the last.
 */
#include "game/screens/goods/ObjectCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/rules/goods/frames.h"
#include "game/screens/goods/goodsLook.h"

ObjectCell::ObjectCell()
{
    UseCSBFile("object_cell.csb");
    btn_object->setPressFeedback(false);
}

void ObjectCell::setData(const ObjectChoice &choice)
{
    const std::int64_t id = choice.data.GoodID.ObjectID;
    const std::string quality = getQualityFrame(id);
    img_object->setPicture(DescriptionLT::GetIcon(id));
    img_obj_bk->setVisible(!quality.empty());
    if (!quality.empty())
        img_obj_bk->setPicture(quality);
    lab_obj_level->setText(getGoodsLevel(id));
    // A count of zero or less leaves the number blank.
    lab_obj_num->setText(choice.data.Count > 0 ? convertkDecimalStyle(choice.data.Count) : "");
    img_select->setVisible(choice.isSelected);
    btn_object->onTap(choice.btnlisten);
}
