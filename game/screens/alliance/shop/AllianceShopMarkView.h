#pragma once
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The members who had marked goods of the catalogue when the window opened.
class AllianceShopMarkView : public WindowBase
{
public:
    explicit AllianceShopMarkView(const AllianceOffer &);

private:
    TableViewController::Rows GetAllResourceCell() const;

    std::vector<std::int64_t> members;
    Part<TableViewController> list{this, "list"};
};
