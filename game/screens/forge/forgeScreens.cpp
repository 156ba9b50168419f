/*
 * Registers the smithy's pages and announces the effect of gems that are set or removed.
 * forgeScreens has to run before these pages are opened by their keys, and each run adds the gem
 * listener again.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/colors.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/screens/forge/ForgeController.h"
#include "game/screens/forge/craft/CraftController.h"
#include "game/screens/forge/dust/DustController.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/forge/fragments/DebrisManageControllers.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/ui/pages.h"
#include <optional>

namespace
{
// What a gem adds, or in red what it no longer does.
void tellOfGem(const GemChange &change)
{
    const EquipProperties bonuses = EquipGemLT::GetGemProperty(change.gem);
    if (bonuses.empty())
        return;
    // Only the first bonus is told, even if the gem has several. The test for an empty set above
    // has to come before this access.
    const auto &[bonus, value] = *bonuses.begin();
    bottomPopControl().setPopInfo(
        i18n("equipinfo_property_add"),
        i18n(change.isInlaid ? "bottom_pop_desc_equip_gem" : "bottom_pop_desc_down_gem",
             {{"name", DescriptionLT::GetName(bonus)}, {"count", std::int64_t(value)}}),
        change.isInlaid ? std::nullopt : std::optional(COLOR_RED), DescriptionLT::GetIcon(change.gem));
}
}

void forgeScreens()
{
    addPages({
        {"ForgeController", pageAbout<ForgeController>, Build_Cate::Build_Smithy},
        {CraftPage, plainPage<CraftController>},
        {DustPage, plainPage<DustController>},
        {DebrisManagePage, plainPage<DebrisManageControllers>, Build_Cate::DebrisManageControllers},
    });
    // The listener is a free function with no object behind it, so no owner has to end the
    // subscription.
    equipCardMgr().gemsChanged.add(tellOfGem).detach();
}
