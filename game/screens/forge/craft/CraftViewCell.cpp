#include "game/screens/forge/craft/CraftViewCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/screens/forge/craft/CraftLayer.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/numberColors.h"

namespace
{
constexpr std::int64_t NearlyDone = 3; // seconds that are worth no bar

std::string materialsText(std::int64_t design)
{
    std::string list;
    for (const IdValue &material : EquipGemLogic::GetMaterials(design)) {
        const std::string name = DescriptionLT::GetName(material.id);
        list += (list.empty() ? "" : ", ") + (name.empty() ? "没有描述" : name) + " x" +
                std::to_string(std::int64_t(material.value));
    }
    return i18n("equip_mater_lab") + " " + list;
}
}

CraftViewCell::CraftViewCell()
{
    UseCSBFile("craft_cell.csb");
    btn_craft->onTap([this] { btnClickCheck(); });
}

void CraftViewCell::setData(const DesignEntry &entry)
{
    design = entry.equipID;
    showPost(*this, design);
    showFramed(*img_frame, design);
    lab_name->setText(DescriptionLT::GetName(design));
    lab_level->setText(i18n("level") + ": " + std::to_string(entry.retData.heroLevel));
    lab_material->setText(materialsText(design));

    const bool can = entry.retData.silverEnough && entry.retData.othersMet &&
                     std::ranges::all_of(entry.cond, &ForgeSlot::isHeld);
    lab_state->setText(i18n(can ? "can_craft" : "can_not_craft"));
    lab_state->setColor(can ? goodColor() : missingColor());
    btn_craft->setText(i18n(can ? "craft" : "btn_tittle_look"));
    btn_craft->setPicture(can ? "btn_green.png" : "btn_quiet.png");

    const auto time = equipCardMgr().GetForgeTime(design);
    lab_state->setVisible(!time);
    lb_time->setVisible(time && time->remaining() > NearlyDone);
    lb_time->setTimeInfo(time);
}

void CraftViewCell::btnClickCheck() const
{
    openOver<CraftLayer>("CraftLayer", design);
}
