#pragma once
#include "engine/text/Label.h"
#include "game/model/map/BlockData.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The throne or a barracks during the war: who holds it, what that earns them, and which armies stand in it.
class StarFieldArmyInfoController : public SimpleControllerBase
{
public:
    // With the armies, if they are known already.
    explicit StarFieldArmyInfoController(BlockPtr, const ThroneArmies *known = nullptr);

private:
    void loadView() override;
    void listen();
    void follow(const BlockData &);
    void showHolder();
    void showYield();
    void showArmies();
    void take(const ThroneArmies &);
    void explain() const;

    const ThroneRecord &record() const { return *tile->throneData; }
    bool isWar() const { return record().status == 1; }

    BlockPtr tile;
    std::vector<Garrison> garrisons;
    bool told = false; // of its armies

    Part<AllianceBadge> badge{this, "badge"};
    Part<Node> img_unheld{this, "img_unheld"};
    Part<Label> lab_occupant{this, "lab_occupant"}, lab_honor{this, "lab_honor"},
        lab_next_honor{this, "lab_next_honor"}, lab_revival{this, "lab_revival"}, lab_end{this, "lab_end"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
