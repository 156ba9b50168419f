#pragma once
#include "game/screens/mail/LoftPage.h"
#include "game/ui/widgets/MenuCell.h"

// The first page of the mail: its six sorts, each with the number of unread mails.
class MailMenuLayer : public LoftPage
{
    void loadView() override;
    void updateMailSort();

    Part<MenuScrollView> sorts{this, "sorts"};
};
