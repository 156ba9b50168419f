/*
 * Shows one piece of equipment with its sockets, and leads from each socket to the page that fills
 * or empties it. loadView wires the buttons once; loadGemInfo draws the sockets, and does so again
 * when equipCardMgr reports a change to this piece. The piece is looked up by its id at each use
 * and not kept, so the code that reads it has to cope with its being gone. Without a post the page
 * also offers to break the piece down.
 */
#include "game/screens/forge/gems/SettingGemsViewController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/EquipCell.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/forge/gems/GemDownItemsController.h"
#include "game/screens/forge/gems/SelectGemController.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/UnlockTip.h"

namespace
{
std::string needsText(std::int64_t equipment)
{
    // The needs are joined with nothing between them, so any line break has to come from the text
    // itself. A piece without needs gets a text of its own.
    std::string text;
    for (const IdValue &need : EquipGemLT::GetEquipLimit(equipment))
        text += i18n("equip_need",
                     {{"name", DescriptionLT::GetName(need.id)}, {"value", std::int64_t(need.value)}});
    return text.empty() ? i18n("equip_not_need") : text;
}
}

SettingGemsViewController::SettingGemsViewController(ObjectId equipment, std::optional<City_Position> post)
    : equipment(equipment), pos(post)
{
}

void SettingGemsViewController::loadView()
{
    setTitle(i18n("btn_setting_gems"));
    load("wu_qi_xiang_qian.csb");
    std::vector<CommonBottomLayer::Entry> buttons{
        {i18n("buy_gems"), [] { openGetMore(GEM_GET_MORE_SHOP_ITEM); }, "btn_gold.png"}};
    // Breaking down is offered only when the page was opened without a post. It has to stay the
    // second entry, because the buttons are addressed by number, from 1.
    if (!pos)
        buttons.push_back(
            {i18n("equip_decomposition"), [this] { decompositionButtonCallBack(); }, "btn_quiet.png"});
    bottom->setButtons(buttons);
    bottom->button(2).setEnabled(EquipGemLogic::GetColor(equipment.ObjectID) != Colors::ORANGE);

    constexpr double Large = 1.2, RoomForLarge = 240;
    // The sockets grow by a fifth where their parent is at least 240 high; at 239 they keep their
    // size.
    if (panel_sockets->parent()->height() >= RoomForLarge)
        panel_sockets->setScale(Large);
    for (int socket = 1; socket <= GemSockets; ++socket) {
        Node &place = socketPlace(socket);
        place.part<Panel>("img_socket").onTap([this, socket] { showGemInfo(socket); });
        // Both buttons share one handler, which goes by the state of the socket when tapped and
        // not by which button it was.
        for (const char *button : {"btn_add", "btn_remove"})
            place.part<Button>(button).onTap([this, socket] { setButtonCallBack(socket); });
    }
    // The tutorial's tap takes the same path as a real one. SelectGemController reports this step
    // as done when it loads.
    newGuideMgr().SetGuideWidget(GuidePlace::FirstSocket, socketPlace(1).part("btn_add"),
                                 [this] { setButtonCallBack(1); });

    if (const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment))
        showHeader(*piece);
    auto properties = make<EquipCompareLayer>(panel_property->size(), std::nullopt, pos);
    properties->setCompareEquipInfo(equipment);
    panel_property->addChild(properties);
    loadGemInfo();
    equipCardMgr().addObjectIDEventListener(this, equipment.ObjectID, equipment.PrivateID,
                                            [this](const auto &) { loadGemInfo(); });
}

Node &SettingGemsViewController::socketPlace(int socket)
{
    return part("panel_socket_" + std::to_string(socket));
}

void SettingGemsViewController::showHeader(const EquipCardItem &piece)
{
    auto cell = make<EquipCell>();
    cell->setData({.ObjectID = equipment});
    cell->setGemViewEnabled(false);
    cell->fillSlot(*panel_equip);
    showPost(*this, equipment.ObjectID);
    lab_name->setText(DescriptionLT::GetName(equipment.ObjectID));
    lab_cate->setText(i18n("equip_cate", {{"cate", postNameOf(equipment.ObjectID)}}));
    lab_need->setText(needsText(equipment.ObjectID));
    // A wearer whose name is empty is shown like no wearer.
    const std::string wearer = piece.wearer ? DescriptionLT::GetName(piece.wearer->ObjectID) : "";
    lab_wearer->setText(wearer.empty() ? i18n("no_equip_wearer") : labelled(i18n("equip_wearer"), wearer));
    lab_desc->setText(DescriptionLT::GetDes(equipment.ObjectID));
}

void SettingGemsViewController::loadGemInfo()
{
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment);
    for (int socket = 1; socket <= GemSockets; ++socket) {
        Node &place = socketPlace(socket);
        // A socket is in one of three states: missing, which shows the lock; open but empty, which
        // shows btn_add; or filled, which shows btn_remove with the gem's icon and level. Each
        // part is set on every pass, so nothing is left over from the state before. If the piece
        // is gone, all sockets show as locked.
        const bool exists = piece && piece->slot.contains(socket);
        const std::int64_t gem = exists ? piece->gemIn(socket) : 0;
        place.part<Sprite>("img_gem").setPicture(gem ? DescriptionLT::GetIcon(gem) : "");
        place.part("btn_add").setVisible(exists && !gem);
        place.part("btn_remove").setVisible(gem != 0);
        place.part("img_lock").setVisible(!exists);
        place.part<Label>("lab_gem_level")
            .setText(gem ? "Lv" + std::to_string(EquipGemLT::GetGemLV(gem)) : "");
    }
}

void SettingGemsViewController::setButtonCallBack(int socket)
{
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment);
    // A tap does nothing when the socket is locked or the piece is gone.
    if (!piece || !piece->slot.contains(socket))
        return;
    // An empty socket gives 0 and leads to the choice of a gem. There pos is passed on even when
    // it is empty, and SelectGemController then takes the post for which the piece is made.
    if (const std::int64_t gem = piece->gemIn(socket))
        openOver<GemDownItemsController>(equipment, gem, socket);
    else
        openOver<SelectGemController>(equipment, socket, pos);
}

void SettingGemsViewController::showGemInfo(int socket)
{
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment);
    // A missing piece and an empty socket both give 0, and then no tip appears.
    if (const std::int64_t gem = piece ? piece->gemIn(socket) : 0)
        popUnlockTip(nameWithLevel(gem) + "\n" + DescriptionLT::GetDes(gem), {socket});
}

void SettingGemsViewController::decompositionButtonCallBack()
{
    // A piece on the march is refused before the question is put, so the player never confirms in
    // vain.
    if (EquipGemLogic::isOnTheMarch(equipment))
        return popUnlockTip(i18n("unload_break_equip_hero_tip"), {1});
    screens().showMessage({.title = i18n("equip_destroy_title"),
                           .content = i18n("equip_destroy_warm"),
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n("btn_disintegrate"),
                           .callback = heldBy(this, std::function([this] { destroyEquip(); })),
                           .rBtnTitle = i18n("btn_title_cancel")});
}

// Reached only through the confirmation in decompositionButtonCallBack. The page closes as soon as
// the order is given, since what it shows is being destroyed.
void SettingGemsViewController::destroyEquip()
{
    equipCardMgr().DisintegrateEquip(equipment);
    closePage(*this);
}
