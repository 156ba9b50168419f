#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/heroes/details/HeroInfoHeadLayer.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"

// All about one hero: what it is, its talents, and what its properties come to. For the player's own it also
// offers the ransom of one that is captured, and the revival of one that is dead.
class HeroInfoController : public SimpleControllerBase
{
public:
    // Another player's hero must have come from the server. Player 0 is the own.
    explicit HeroInfoController(ObjectId hero, std::int64_t playerId = 0);

private:
    void loadView() override;
    void addTalents();
    void addBottom(const HeroRecord &);
    void refreshView();
    void showProperties();
    void btnMoreInfo() const;
    const HeroRecord *curHero() const;

    const ObjectId heroID;
    const std::int64_t owner; // 0: the player
    double top = 0;           // of the properties
    Ref<HeroInfoHeadLayer> head;
    Ref<TableViewController> talents;
    Ref<Node> properties;
    Ref<CommonBottomLayer> bottom;
};
