/*
 * Shows which rights each post in an alliance has. The first page is a menu of posts, and choosing
 * one pushes the second page, which lists the rights with a yes or no mark for that post. The
 * marks are worked out from AllianceRights, and nothing is sent from here.
 */
#include "game/screens/alliance/manage/rightsPages.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/rules/alliance/AllianceRights.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class AlliancRightListCell : public LayoutNode
{
public:
    struct Row {
        std::string text;
        bool isTrue = false;
    };

    AlliancRightListCell() { UseCSBFile("lian_meng_tequan_huadong.csb"); }
    void setData(const Row &row)
    {
        lab_right->setText(row.text);
        img_mark->setPicture(row.isTrue ? "yes.png" : "no.png");
    }

private:
    Part<Label> lab_right{this, "lab_right"};
    Part<Sprite> img_mark{this, "img_mark"};
};
}

void AlianceRightController::loadView()
{
    setTitle(i18n("alliance_right_3"));
    std::vector<MenuEntry> menu;
    // From the lowest post up, the other way round than in the member list. Each entry keeps its
    // own copy of post, since it is tapped long after the loop has ended.
    for (const PositionNum post :
         {AORG_APOS_MEMBER, AORG_APOS_ELITE, AORG_APOS_VICEPRESIDENT, AORG_APOS_PRESIDENT})
        menu.push_back({DescriptionLT::GetName(post), DescriptionLT::GetIcon(post),
                        [post] { pushPage(AllianceRightInfoPage, post); }});
    load("alliance_menu_page.csb").part<MenuScrollView>("menu").setItemList(menu);
}

void AllianceRightInfoController::loadView()
{
    setTitle(i18n("alliance_right_3"));
    load("lian_meng_tequan_top.csb");
    part<Sprite>("img_post").setPicture(DescriptionLT::GetIcon(post));
    part<Label>("lab_post").setText(DescriptionLT::GetName(post));
    // The text's key is made from the right's value: "9" would give alliance_right_9, which also
    // titles the handover page. The check gets this post alone, without the post of a member the
    // right would be used on, unlike mayHim in the member windows.
    part<TableViewController>("list").setDelegateClass([this] {
        return rowsOf<AlliancRightListCell>(AllianceRights::rights(), [this](const auto &right) {
            return AlliancRightListCell::Row{i18n("alliance_right_" + std::string(right.value)),
                                             AllianceRights::operationPositionCheck(right.operation, post)};
        });
    });
}
