#pragma once
#include "game/screens/alliance/AllianceCardPage.h"
#include "game/ui/widgets/TableViewController.h"

// The home of the player's alliance: who it is, its gifts, and the way to all that it offers.
class AllianceViewController : public AllianceCardPage
{
public:
    AllianceViewController();

private:
    void loadView() override;
    void viewDidLoad() override;
    void refreshHeader();
    void showGifts();
    TableViewController::Rows GetAllResourceCell() const;

    Part<Button> btn_mail{this, "btn_mail"}, btn_apply{this, "btn_apply"}, btn_gift{this, "btn_gift"};
    Part<Label> lab_gift{this, "lab_gift"};
    Part<TableViewController> list{this, "list"};
};
