#include "game/screens/alliance/manage/rightsPages.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceRights.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class AlliancRightListCell : public TableCell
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

TableViewController::Rows rightsOf(int post)
{
    TableViewController::Rows rows;
    for (const AllianceRights::Right &right : AllianceRights::rights())
        rows.push_back(tableRow<AlliancRightListCell>(
            AlliancRightListCell::Row{i18n("alliance_right_" + std::string(right.value)),
                                      AllianceRights::operationPositionCheck(right.operation, post)}));
    return rows;
}
}

AlianceRightController::AlianceRightController()
{
    setTitle(i18n("alliance_right_3"));
}

void AlianceRightController::viewDidLoad()
{
    std::vector<MenuEntry> menu;
    for (const int post : {AORG_APOS_MEMBER, AORG_APOS_ELITE, AORG_APOS_VICEPRESIDENT, AORG_APOS_PRESIDENT})
        menu.push_back({DescriptionLT::GetName(post), DescriptionLT::GetIcon(post),
                        [post] { pushPage("AllianceRightInfoController", post); }});
    load("alliance_menu_page.csb").part<MenuScrollView>("menu").setItemList(menu);
}

AllianceRightInfoController::AllianceRightInfoController(ObjectId post) : post(int(post.ObjectID))
{
    setTitle(i18n("alliance_right_3"));
}

void AllianceRightInfoController::viewDidLoad()
{
    load("lian_meng_tequan_top.csb");
    part<Sprite>("img_post").setPicture(DescriptionLT::GetIcon(post));
    part<Label>("lab_post").setText(DescriptionLT::GetName(post));
    TableViewController &list = part<TableViewController>("list");
    list.setDelegateClass([this] { return rightsOf(post); });
}
