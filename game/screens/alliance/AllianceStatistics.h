#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/LayoutNode.h"

// How an alliance has fought, and its places in the kingdom; noughts until the server has told.
class AllianceStatistics : public LayoutNode
{
public:
    AllianceStatistics() { UseCSBFile("alliance_statistics.csb"); }
    void setData(std::int64_t aid);
};

// The same as a page; without an alliance, of the player's own.
class AlianceStaAndPropertyController : public AlliancePage
{
public:
    explicit AlianceStaAndPropertyController(std::int64_t aid = 0);

private:
    void loadView() override;

    const std::int64_t aid;
    Part<AllianceStatistics> statistics{this, "statistics"};
};
