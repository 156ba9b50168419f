#pragma once
#include "engine/text/Label.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/TableViewController.h"

// One of the alliance's shops, by the currency that pays there: for loyalty what is always on sale and what
// the alliance has in stock, for the fund what can be put into that stock, and the goods for medals of
// honour.
class AllianceShopBaseController : public AlliancePage
{
public:
    explicit AllianceShopBaseController(std::int64_t currency);

private:
    void loadView() override;
    void showCatalogueTabs();
    void showBalance();
    void refresh();
    TableViewController::Rows GetAllResourceCell() const;

    const std::int64_t currency;
    int curTag = 1;     // of the catalogue
    const bool isDroit; // leaders buy there, the others mark what they wish for
    Part<TableViewController> list{this, "list"};
    Part<Label> lab_money_num{this, "lab_money_num"};
};
