#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/MenuCell.h"

// The first page of the mail: its six sorts, each with the number of unread mails.
class MailMenuLayer : public SimpleControllerBase
{
    void loadView() override;
    void updateMailSort();

    Part<MenuScrollView> sorts{this, "sorts"};
};
