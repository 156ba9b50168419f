/*
 * Turns the letters of scouts, watchtower, gatherers, allies and fallen troops into the texts and
 * lines of their pages. message() puts together heading, text and time where a page has its own,
 * and lines() hands the matching part of the letter's data to a builder from reportLines. For
 * scouting and warnings a level of the player's goes along.
 */
#include "game/screens/reports/reportPages.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/reports/reportLines.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "proto/MailPB.pb.h"

MailMessage MailInvestigateController::message() const
{
    return {i18n("text_email_system"), mail->tabSubTitle + "\n" + mail->content, mail->sendTime,
            i18n("mail_investigate_message")};
}

MailLines MailInvestigateController::lines() const
{
    // The level is asked for whenever the lines are built, so an old letter is read with the
    // scouting technology of that moment.
    return scoutLines(mail->message().investigate(),
                      researchInstituteMgr().GetTechnologyLevel(InvestigateTec));
}

MailEarlywarnController::MailEarlywarnController(MailPtr mail)
    : MailReportPage(std::move(mail), "mail_earlywarn")
{
    // Read once as the page is made, so that the text and the lines go by the same level of the
    // tower.
    watchtower = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Watchtower);
}

MailMessage MailEarlywarnController::message() const
{
    // The letter's own text is shown only if this level of the tower tells of the attacker; below
    // that a general notice stands in its place.
    const std::string text =
        isTold(Warning::Attacker, watchtower) ? mail->content : i18n("mail_earlywarn_notice");
    return {.title = mail->tabTitle,
            .content = labelled(mail->tabSubTitle, "\n" + text),
            .sendTime = mail->sendTime,
            .hint = i18n("mail_ealywarn_message"),
            .latest = [letter = mail] {
                // The march is looked up anew at each call, so the remaining time is that of the
                // moment. Without a march the text says that it is gone. The lambda holds the
                // letter itself and doesn't need the page.
                const auto way = wayOfWarned(*letter);
                return way ? i18n("text_email_earlywarn_coming",
                                  {{"time", getShortTimeString(way->remaining())}})
                           : i18n("text_email_earlywarn_gone");
            }};
}

MailLines MailEarlywarnController::lines() const
{
    return alertLines(mail->message().earlywarn(), watchtower);
}

MailLines MailGatherController::lines() const
{
    return gatherLines(mail->message().gatherdata());
}

MailMessage MailHelpController::message() const
{
    return {mail->tabTitle, mail->tabSubTitle + "\n" + mail->content, mail->sendTime};
}

MailLines MailHelpController::lines() const
{
    // Help travels in the same part of the message as a warning, but another builder reads it.
    return helpLines(mail->message().earlywarn());
}

MailLines MailTroopDeathController::lines() const
{
    return troopDeathLines(mail->message().deathtroop());
}
