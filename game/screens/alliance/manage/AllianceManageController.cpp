#include "game/screens/alliance/manage/AllianceManageController.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"

namespace
{
struct Entry {
    const char *text, *icon, *page;
    PositionNum lowest, highest = AORG_APOS_PRESIDENT; // the posts that are offered it
};
constexpr Entry entries[] = {
    {"alliance_right_1", "icon_alliance_invite.png", "AllianceApplicationController",
     AORG_APOS_VICEPRESIDENT},
    {"alliance_right_2", "icon_alliance_screening.png", "AllianceShieldController", AORG_APOS_VICEPRESIDENT},
    {"alliance_right_3", "icon_alliance_privilege.png", "AlianceRightController", AORG_APOS_MEMBER},
    {"alliance_right_4", "icon_alliance_information.png", "AllianceInfoController", AORG_APOS_MEMBER},
    {"alliance_right_5", "icon_alliance_rename.png", "AllianceRenameController", AORG_APOS_PRESIDENT},
    {"alliance_right_9", "icon_alliance_assignment.png", "AllianceDemiseController", AORG_APOS_PRESIDENT},
    {"alliance_right_10", "icon_alliance_dismiss.png", "AllianceDismissController", AORG_APOS_PRESIDENT},
    {"alliance_right_11", "icon_alliance_quit.png", "AllianceExitController", AORG_APOS_MEMBER,
     AORG_APOS_VICEPRESIDENT},
    {"alliance_right_13", "icon_alliance_language.png", "AllianceSettingsController", AORG_APOS_PRESIDENT},
};
}

void AllianceManageController::loadView()
{
    setTitle(i18n("alliance_manage"));
    const int post = allianceBaseMgr().GetPost();
    std::vector<MenuEntry> menu;
    for (const Entry &entry : entries)
        if (post >= entry.lowest && post <= entry.highest)
            menu.push_back({i18n(entry.text), entry.icon, [page = entry.page] { pushPage(page); }});
    load("alliance_menu_page.csb").part<MenuScrollView>("menu").setItemList(menu);
}
