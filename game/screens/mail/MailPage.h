#pragma once
#include "engine/widget/ListView.h"
#include "game/model/mail/MailItem.h"
#include "game/model/mail/MailSections.h"
#include "game/screens/mail/LoftPage.h"
#include "game/screens/mail/MailMessageLayere.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <string>
#include <vector>

// What the pages of single mails share: a list of lines, and a button that takes what came with the mail or,
// when there is nothing to take, deletes it.
class MailPage : public LoftPage
{
protected:
    MailPage(MailPtr, const char *titleKey);

    // For the loaded layout, which has a "list" and a "bottom". A further button may stand beside the first.
    void addMailButton(std::vector<CommonBottomLayer::Entry> more = {});
    void addLines(const MailLines &);

    MailPtr mail;
    Part<ListView> list{this, "list"};

private:
    void btnClick();
    void labelButton();

    Part<CommonBottomLayer> bottom{this, "bottom"};
    bool takes = false; // what the first button says and does; else it deletes
};

// A notice or a small report: its text on paper, and its lines below. Names that come late are filled in.
class MailReportPage : public MailPage
{
protected:
    using MailPage::MailPage;
    void loadView() override;

    virtual MailMessage message() const;
    virtual MailLines lines() const = 0;

private:
    void showMessage();

    Ref<MailMessageLayere> block;
    std::string shown;
};
