#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// What members and visitors have written to an alliance, the newest first.
class AllianceReviewController : public AlliancePage
{
public:
    // With the player through whom the way led here, if there is one. Without an alliance, the own one's
    // board.
    explicit AllianceReviewController(std::int64_t aid = 0, std::int64_t playerID = 0);

private:
    void viewDidLoad() override;
    void reload();
    void askToWrite();
    void write() const;
    TableViewController::Rows GetAllResourceCell() const;

    const std::int64_t aid;
    const bool opens; // a tap on an entry offers what can be done about it
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
