#pragma once
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"

// The designs of the smithy, by post and by kind of equipment; what can be made stands first.
class CraftController : public SmithyPage
{
public:
    explicit CraftController(EquipCate = EquipCate::Weapon, City_Position = City_Position::Commander);

private:
    void loadView() override;
    void onEnter() override;
    TableViewController::Rows GetAllResourceCell() const;
    void markJobs();
    void addGuide();

    const EquipCate firstKind;
    const City_Position firstPost;
    Part<TabBarThreeBtnLayer> hero_tabs{this, "hero_tabs"};
    Part<TabBarFiveBtnLayer> slot_tabs{this, "slot_tabs"};
    Part<TableViewController> list{this, "list"};
};
