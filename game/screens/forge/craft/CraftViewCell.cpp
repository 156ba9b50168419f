/*
 * Fills one row of the design list from a DesignEntry and opens CraftLayer for it on a tap.
 * setData() stores the id that btnClickCheck() later hands on, so it has to run before a tap means
 * anything.
 */
#include "game/screens/forge/craft/CraftViewCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/screens/forge/craft/CraftLayer.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/numberColors.h"

namespace
{
constexpr std::int64_t NearlyDone = 3; // seconds that are worth no bar

std::string materialsText(std::int64_t design)
{
    std::vector<std::string> materials;
    for (const IdValue &material : EquipGemLogic::GetMaterials(design))
        materials.push_back(severalOf(DescriptionLT::GetName(material.id), std::int64_t(material.value)));
    return labelled(i18n("equip_mater_lab"), listed(materials));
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
    lab_level->setText(labelled(i18n("level"), entry.retData.heroLevel));
    lab_material->setText(materialsText(design));

    // All three must hold, and a design without slots passes the last. The result changes only
    // words and colours; the button opens the page either way.
    const bool can = entry.retData.silverEnough && entry.retData.othersMet &&
                     std::ranges::all_of(entry.cond, &ForgeSlot::isHeld);
    lab_state->setText(i18n(can ? "can_craft" : "can_not_craft"));
    lab_state->setColor(can ? goodColor() : missingColor());
    btn_craft->setText(i18n(can ? "craft" : "btn_tittle_look"));
    btn_craft->setPicture(can ? "btn_green.png" : "btn_quiet.png");

    // Gives three looks: without a job the state is shown, with more than 3 seconds left the bar,
    // and with 3 or fewer neither of them.
    const auto time = equipCardMgr().GetForgeTime(design);
    lab_state->setVisible(!time);
    lb_time->setVisible(time && time->remaining() > NearlyDone);
    lb_time->setTimeInfo(time);
}

void CraftViewCell::btnClickCheck() const
{
    openOver<CraftLayer>(design);
}
