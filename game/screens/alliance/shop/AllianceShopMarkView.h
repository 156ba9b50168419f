#pragma once
#include "game/screens/alliance/shop/AllianceGoodsWindow.h"
#include "game/ui/widgets/TableViewController.h"

// The members who had marked goods of the catalogue when the window opened.
class AllianceShopMarkView : public AllianceGoodsWindow
{
public:
    explicit AllianceShopMarkView(const AllianceOffer &);

private:
    TableViewController::Rows GetAllResourceCell() const;

    std::vector<std::int64_t> members;
    Part<TableViewController> list{this, "list"};
};
