/*
 * Builds the menu for managing an alliance from a fixed table, offering each post only its own
 * entries. The post is read once, when the page loads.
 */
#include "game/screens/alliance/manage/AllianceManageController.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"

namespace
{
// Both bounds are inclusive; without a highest post the entry reaches up to the president.
struct Entry {
    const char *text, *icon;
    void (*open)();
    PositionNum lowest, highest = AORG_APOS_PRESIDENT; // the posts that are offered it
};
// Taking the page as a template argument gives each one a plain function, whose pointer fits into
// the constexpr table.
template <const auto &Page>
void open()
{
    pushPage(Page);
}
// Quitting ends at the vice president, so the president is offered handing over or dismissing
// instead.
constexpr Entry entries[] = {
    {"alliance_right_1", "icon_alliance_invite.png", open<AllianceApplicationPage>, AORG_APOS_VICEPRESIDENT},
    {"alliance_right_2", "icon_alliance_screening.png", open<AllianceShieldPage>, AORG_APOS_VICEPRESIDENT},
    {"alliance_right_3", "icon_alliance_privilege.png", open<AllianceRightPage>, AORG_APOS_MEMBER},
    {"alliance_right_4", "icon_alliance_information.png", open<AllianceInfoPage>, AORG_APOS_MEMBER},
    {"alliance_right_5", "icon_alliance_rename.png", open<AllianceRenamePage>, AORG_APOS_PRESIDENT},
    {"alliance_right_9", "icon_alliance_assignment.png", open<AllianceDemisePage>, AORG_APOS_PRESIDENT},
    {"alliance_right_10", "icon_alliance_dismiss.png", open<AllianceDismissPage>, AORG_APOS_PRESIDENT},
    {"alliance_right_11", "icon_alliance_quit.png", open<AllianceExitPage>, AORG_APOS_MEMBER,
     AORG_APOS_VICEPRESIDENT},
    {"alliance_right_13", "icon_alliance_language.png", open<AllianceSettingsPage>, AORG_APOS_PRESIDENT},
};
}

void AllianceManageController::loadView()
{
    setTitle(i18n("alliance_manage"));
    const int post = allianceBaseMgr().GetPost();
    std::vector<MenuEntry> menu;
    for (const Entry &entry : entries)
        if (post >= entry.lowest && post <= entry.highest)
            menu.push_back({i18n(entry.text), entry.icon, entry.open});
    load("alliance_menu_page.csb").part<MenuScrollView>("menu").setItemList(menu);
}
