#pragma once
#include "game/screens/mail/MailPage.h"

// What the player's scouts saw; the better the scouting, the more.
class MailInvestigateController : public MailReportPage
{
public:
    explicit MailInvestigateController(MailPtr mail)
        : MailReportPage(std::move(mail), "text_email_investigate_report")
    {
    }

private:
    MailMessage message() const override;
    MailLines lines() const override;
};

// An army marches on the player's city; the higher the watchtower, the more is known of it.
class MailEarlywarnController : public MailReportPage
{
public:
    explicit MailEarlywarnController(MailPtr);

private:
    MailMessage message() const override;
    MailLines lines() const override;

    int watchtower = 0;
};

// What an army brought home from a field.
class MailGatherController : public MailReportPage
{
public:
    explicit MailGatherController(MailPtr mail) : MailReportPage(std::move(mail), "mail_gather") {}

private:
    MailLines lines() const override;
};

// The troops and resources that an ally has sent.
class MailHelpController : public MailReportPage
{
public:
    explicit MailHelpController(MailPtr mail) : MailReportPage(std::move(mail), "mail_help") {}

private:
    MailMessage message() const override;
    MailLines lines() const override;
};

// Troops that died in the city and in its embassy.
class MailTroopDeathController : public MailReportPage
{
public:
    explicit MailTroopDeathController(MailPtr mail)
        : MailReportPage(std::move(mail), "mail_Troop_Death_title")
    {
    }

private:
    MailLines lines() const override;
};
