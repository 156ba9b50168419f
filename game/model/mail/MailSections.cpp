/*
 * Builds what stands below a mail's text: goods under a head and, for a throne title, the bonuses
 * it brings. noticeLines starts from attachmentLines and appends to its result, so a title mail
 * without goods still gets its bonus lines. The download link is separate and depends on the
 * platform of the phone.
 */
#include "game/model/mail/MailSections.h"
#include "engine/phone/Phone.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/mail/MailItem.h"
#include "game/rules/player/PlayerLT.h"
#include "proto/MailPB.pb.h"
#include <cstdio>

namespace
{
std::string signedPercent(double fraction)
{
    // Fourteen digits hide the noise of binary fractions: 0.07 * 100 is 7.000000000000001 and
    // comes out as +7%.
    char text[32];
    std::snprintf(text, sizeof text, "%+.14g%%", fraction * 100);
    return text;
}

void addTitleBonuses(MailLines &lines, int titleID)
{
    // The head goes in before the lookup, so a title without a buff shows the head alone.
    lines.push_back({MailLine::Head, i18n("text_moreinfo_gain_name"), "", i18n("starField_kingAdd")});
    const std::optional<int> buff = PlayerLT::getBuffIdByTitleID(titleID);
    if (!buff)
        return;
    for (const auto &[bonus, fraction] : ObjectLT::GetBuffResult(*buff))
        if (bonus != PropertyAdditionID::ThroneWarTitleBuff)
            lines.push_back({MailLine::Text, DescriptionLT::GetName(bonus), "", signedPercent(fraction)});
}
}

MailLines attachmentLines(const MailItem &mail)
{
    // A ransom mail lists the price asked, read from the ransom data, in place of attachments.
    const bool isPrice = mail.messageType == MAIL_RANSOM;
    const ObjectCounts goods = isPrice ? countsOf(mail.message().ransom().item()) : mail.attachments();
    if (goods.empty())
        return {};
    const char *head = isPrice                                  ? "mail_ransom"
                       : mail.messageType == MAIL_ADD_EQUIPMENT ? "text_mail_equip_title"
                                                                : "mail_attachment";
    MailLines lines{{.kind = MailLine::Head, .title = i18n(head)}};
    for (const auto &[key, value] : goods)
        lines.push_back({.kind = MailLine::Goods, .right = convertkDecimalStyle(value), .key = key});
    return lines;
}

MailLines noticeLines(const MailItem &mail)
{
    MailLines lines = attachmentLines(mail);
    if (mail.messageType == MAIL_THRONE_TITLE_PLAYER)
        addTitleBonuses(lines, mail.message().throneconfer().titleid());
    return lines;
}

std::string downloadLink(const MailItem &mail)
{
    const tutorial::MailVersionPB &version = mail.message().version();
    const std::string &link = phone().isIos() ? version.iosdownloadlink() : version.androiddownloadlink();
    // The prefix must match exactly, in lower case; an unset link gives an empty string too.
    return link.starts_with("https://") ? link : "";
}
