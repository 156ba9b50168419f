/*
 * Fills one row of the mail list from a mail's id and its tick. The row looks the mail up afresh
 * each time it gets data, then shows either the battle panel or a line of text, and last the icon,
 * which decides where the title stands. Nothing is kept between two fillings but the title's place
 * from the layout, so a row can be filled again with another mail.
 */
#include "game/screens/mail/MailCellLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/text/Utf8.h"
#include "game/core/constants/colors.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/mail/openMail.h"

namespace
{
// The first match wins: a mail with attachments shows the envelope, closed while they are still to
// be taken, even if it is also a battle report or went to the whole alliance. Null means that the
// row has no picture.
const char *iconOf(const MailItem &mail)
{
    if (!mail.attachments().empty())
        return mail.attachmentStatus == UNPROCESSOR ? "icon_mail_close.png" : "icon_mail_open.png";
    if (mail.mailType == MASS_MAIL)
        return "btn_alliance_noraml.png";
    if (const BattleReportPtr battle = mail.battleResult())
        return battle->win ? "icon_mail_win.png" : "icon_mail_lose.png";
    return nullptr;
}
}

// Widths are estimates, 5 for a letter below 0x80 and 10 for others. Thirty Chinese letters pass
// 210 when 22 are counted, 220, and the break goes in after the 23rd. In Latin text it goes after
// the last blank up to that point, or after the letter itself if there is none. One break at most
// is added, and a subject that has one already is left alone.
std::string withRowBreak(const std::string &subject)
{
    constexpr int Widest = 210;
    if (subject.find('\n') != std::string::npos)
        return subject;
    std::u32string letters = decodeUtf8(subject);
    int width = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const bool narrow = letters[i] < 0x80;
        const bool joined = !narrow && letters[i] < 0x2070; // Arabic, and the marks around names
        // A joined letter puts the break off until a letter comes that may be parted from its
        // neighbour.
        if (width > Widest && !joined) {
            const std::size_t blank = narrow ? letters.rfind(U' ', i) : letters.npos;
            return encodeUtf8(letters.insert((blank == letters.npos ? i : blank) + 1, 1, U'\n'));
        }
        width += narrow ? 5 : 10;
    }
    return subject;
}

MailCellLayer::MailCellLayer()
{
    UseCSBFile("you_jian_huadong.csb");
    besideIcon = lab_tittle->position();
}

void MailCellLayer::setData(const MailRow &row)
{
    const MailPtr mail = mailMgr().GetMailItem(row.mailID);
    // The mail may be gone by the time its row is drawn; the row then hides itself, and shows
    // again when it gets a mail that exists.
    setVisible(mail != nullptr);
    if (!mail)
        return;
    const BattleReportPtr battle = mail->battleResult();
    panel_battle->setVisible(battle != nullptr);
    lab_content->setVisible(!battle);
    if (battle)
        showBattle(*battle);
    else
        lab_content->setText(phone().isAndroid() ? withRowBreak(mail->tabSubTitle) : mail->tabSubTitle);
    lab_tittle->setText(mail->tabTitle);
    lab_time->setText(mail->sendTime);
    img_read->setVisible(mail->mailStatus != READ_MAIL);
    showIcon(*mail);
    btn_check->setChecked(row.select);
    btn_check->onChange(row.checklisten);
    // The row is a reference from the caller, so the tap keeps a copy of the id.
    body->onTap([id = row.mailID] { openMail(id); });
}

void MailCellLayer::showIcon(const MailItem &mail)
{
    const char *icon = iconOf(mail);
    img_gift->setVisible(icon);
    if (icon)
        img_gift->setPicture(icon);
    // Without a picture the title moves into its place: a picture 60 wide frees 68, to the left,
    // or to the right where the text runs that way. The move starts from the stored place, so
    // repeated filling doesn't add up.
    const double freed = icon ? 0 : img_gift->width() + 8;
    lab_tittle->setPosition(besideIcon + Vec2{layouts().isRightToLeft() ? freed : -freed, 0});
}

void MailCellLayer::showBattle(const BattleReport &battle)
{
    const std::int64_t me = playerMgr().GetPlayerid();
    // A throne building as defender counts as the player's own side too, unless attacked() holds.
    // As the attacker's colour needs !defended, no more than one of the two names turns green.
    const bool defended =
        battle.defInfo.id == me || (isThroneBuilding(battle.defInfo.id) && !battle.attacked());
    const auto colorOf = [](bool own) { return own ? COLOR_NEW_LABEL_GREEN_COLOR : COLOR_NEW_DETAIL_COLOR; };
    lab_place->setText(
        labelled(i18n("own_position"),
                 i18n("text_player_name_pos",
                      {{"name", battle.placeName()}, {"X", battle.pos.x}, {"Y", battle.pos.y}})));
    lab_atkinfo->setText(i18n("offensive_player", {{"name", battle.atkInfo.name}}));
    lab_atkinfo->setColor(colorOf(!defended && battle.atkInfo.id == me));
    lab_definfo->setText(i18n("defenders_player", {{"name", battle.defenderName()}}));
    lab_definfo->setColor(colorOf(defended));
}
