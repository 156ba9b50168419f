#include "game/screens/goods/ObjectCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/goods/frames.h"
#include "game/screens/goods/goodsLook.h"

ObjectCell::ObjectCell()
{
    UseCSBFile("object_cell.csb");
    btn_object->setPressFeedback(false);
}

void ObjectCell::setData(const ObjectChoice &choice)
{
    setVisible(choice.data.has_value());
    if (!choice.data)
        return;
    const std::int64_t id = choice.data->GoodID.ObjectID;
    const std::string quality = getQualityFrame(id);
    img_object->setPicture(DescriptionLT::GetIcon(id));
    img_obj_bk->setVisible(!quality.empty());
    if (!quality.empty())
        img_obj_bk->setPicture(quality);
    lab_obj_level->setText(getGoodsLevel(id));
    lab_obj_num->setText(choice.data->Count > 0 ? std::to_string(choice.data->Count) : "");
    img_select->setVisible(choice.isSelected);
    btn_object->onTap([this, chosen = choice.btnlisten] {
        if (chosen)
            chosen();
        setSelectedImg();
    });
}

ObjectIconView::ObjectIconView(const Look &look)
{
    UseCSBFile("object_icon.csb");
    setData(look);
}

void ObjectIconView::setData(const Look &look)
{
    if (!look.oid)
        return;
    const std::string large = getLargeIcon(look.oid), own = DescriptionLT::GetIcon(look.oid);
    img_object->setPicture(large != own || look.obj_icon.empty() ? large : look.obj_icon);
    const std::string ground = look.obj_bk.empty() ? getQualityFrame(look.oid) : look.obj_bk;
    const bool gem = ItemLibClassify::GetCateIDOID(look.oid) == GEM;
    img_obj_bk->setVisible(look.bkVisible && !ground.empty() && !gem);
    if (!ground.empty())
        img_obj_bk->setPicture(ground);
    img_frame->setVisible(!look.obj_frame.empty() && !gem);
    if (!look.obj_frame.empty())
        img_frame->setPicture(look.obj_frame);
}

ObjectInfoSimpleView::ObjectInfoSimpleView(std::int64_t oid, ObjectIconView::Look look)
{
    UseCSBFile("object_info.csb");
    look.oid = oid;
    auto icon = make<ObjectIconView>(look);
    icon->setAnchor(0.5, 0.5);
    icon->setPosition(panel_object_icon->size().center());
    panel_object_icon->addChild(std::move(icon));
    lab_object_name->setText(DescriptionLT::GetName(oid));
    lab_desc->setText(DescriptionLT::GetDes(oid));
}

SimpleObjInfoWindow::SimpleObjInfoWindow(const std::string &title, std::int64_t oid)
    : WindowBase({.title = title, .wType = WindowType::Custom, .Cheight = 300})
{
    addToWindowCenter(make<ObjectInfoSimpleView>(oid));
}
