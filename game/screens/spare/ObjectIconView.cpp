/*
 * Draws an object's icon from its id, with pictures in Look that can replace those from the
 * tables. ObjectInfoSimpleView adds name and description beside such an icon, and
 * SimpleObjInfoWindow puts that in a window.
 */
#include "game/screens/spare/ObjectIconView.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/goods/frames.h"
#include "game/screens/goods/goodsLook.h"

ObjectIconView::ObjectIconView(const Look &look)
{
    UseCSBFile("object_icon.csb");
    setData(look);
}

void ObjectIconView::setData(const Look &look)
{
    // Without an id, everything stays as it was.
    if (!look.oid)
        return;
    const std::string large = getLargeIcon(look.oid), own = DescriptionLT::GetIcon(look.oid);
    // A large icon that differs from the object's own always wins. If they are the same, obj_icon
    // is used when given.
    img_object->setPicture(large != own || look.obj_icon.empty() ? large : look.obj_icon);
    const std::string ground = look.obj_bk.empty() ? getQualityFrame(look.oid) : look.obj_bk;
    const bool gem = ItemLibClassify::GetCateIDOID(look.oid) == GEM;
    // Gems show neither ground nor frame, whatever Look asks for. An empty ground is hidden too,
    // and its picture isn't set.
    img_obj_bk->setVisible(look.bkVisible && !ground.empty() && !gem);
    if (!ground.empty())
        img_obj_bk->setPicture(ground);
    // Unlike the ground, the frame has no default from the object's quality.
    img_frame->setVisible(!look.obj_frame.empty() && !gem);
    if (!look.obj_frame.empty())
        img_frame->setPicture(look.obj_frame);
}

// Look comes by value so that its id can be set here: oid decides, whatever id the caller left in
// it.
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
