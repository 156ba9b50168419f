/*
 * Lists an alliance's members under a heading for each post. The rows are built from the sorted
 * member list whenever the table asks, which happens again when the member list or the shown
 * alliance changes. A row's button either opens the window for managing the member or starts a
 * mail to him, depending on the type the page was opened with.
 */
#include "game/screens/alliance/members/AllianceMemberController.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/members/memberWindows.h"
#include "game/screens/mail/mailPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/Countdown.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
// The name of a post, with the way to its rights.
class AlliacneMemberTitleCell : public SubTitleBase
{
public:
    void setData(int post)
    {
        SubTitleBase::setData(DescriptionLT::GetName(post),
                              [post] { pushPage(AllianceRightInfoPage, PositionNum(post)); });
    }
};

std::string timeSince(const std::string &loginTime)
{
    // Measured against the server's time, so the device's clock doesn't matter. From 1000 to 1600
    // seconds, 600 are turned into text; if either time can't be converted, the text is empty.
    const auto then = convertToSecondByTimeStr(loginTime);
    const auto now = convertToSecondByTimeStr(activityMgr().getServerTimeStr());
    return then && now ? convertTimeToTimeBeforeString(*now - *then) : "";
}
}

AllianceMemInfoCell::AllianceMemInfoCell()
{
    UseCSBFile("alliance_member_row.csb");
    btn_action->onTap([this] { act(); });
}

void AllianceMemInfoCell::setData(const Row &data)
{
    // Kept because act needs the member and the type later, when the button is tapped.
    row = data;
    const bool manages = row.layerTypeCate == member_manage;
    btn_action->setText(manages ? i18n("btn_title_manage") : i18n("player_info_btn_mail"), "button_small");
    // The own row keeps its button, but nobody can manage or write to himself.
    btn_action->setEnabled(row.pinfo.pid != playerMgr().GetPlayerid());
    // The last login is shown only for members of the player's own alliance.
    lab_time->setVisible(row.pinfo.aid == allianceBaseMgr().GetAllianceID());
    setPlayer(row.pinfo.pid);
}

void AllianceMemInfoCell::showPlayer(const PlayerData &data)
{
    lab_power->setText(convertThousandToK(double(data.power)));
    // The login time is copied into the callback, which is used after this call, when data may be
    // gone.
    follow(*lab_time, [login = data.loginTime] { return timeSince(login); });
}

void AllianceMemInfoCell::act() const
{
    // Opens for whatever post the player has; the window itself works out which of its actions he
    // may take.
    if (row.layerTypeCate == member_manage)
        make<AllianceManagePopWin>(shownName(), row.pinfo)->open();
    else
        pushPage(MailSendPage, PlayerNo(player()));
}

// An aid of 0 is replaced by the player's alliance once, here, so the page keeps to that alliance
// even if he changes his. Inside the initializer aid means the parameter, not the field.
AllianceMemberController::AllianceMemberController(std::int64_t aid, AllianceMemInfoCell::Type type)
    : aid(aid ? aid : allianceBaseMgr().GetAllianceID()), layerType(type)
{
    setTitle(i18n("alliance_member_title"));
}

void AllianceMemberController::viewDidLoad()
{
    load("menu_page.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    gViewEvent().on(this, event_refresh_alliancemember_list, [this] { list->refreshWithLine(); });
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &change) {
        // Changes of other alliances don't concern this list.
        if (change.aid == aid)
            list->refreshWithLine();
    });
}

TableViewController::Rows AllianceMemberController::GetAllResourceCell() const
{
    // Sorted once, before the members are split by post, rather than anew for each post.
    const MemberList members = AllianceLogic::GetMemberSortByTime(AllianceLogic::GetAllianceMemberList(aid));
    TableViewController::Rows rows;
    for (const int post : {AORG_APOS_PRESIDENT, AORG_APOS_VICEPRESIDENT, AORG_APOS_ELITE, AORG_APOS_MEMBER}) {
        // A post without members gets its heading as well. One president, no vice, two elites and
        // five members make 4 headings and 8 rows, 4 * 73 + 8 * 100 = 1092 high.
        rows.push_back(tableRow<AlliacneMemberTitleCell>(post, {.cellHeight = 73}));
        for (const auto &member : AllianceLogic::GetMembersByPost(post, members))
            rows.push_back(tableRow<AllianceMemInfoCell>(AllianceMemInfoCell::Row{*member, layerType},
                                                         {.cellHeight = 100, .objID = member->pid}));
    }
    return rows;
}
