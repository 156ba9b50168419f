#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/WindowBase.h"

class herostateArmyInfocell;
struct MarchRecord;

// The march that a hero leads, and the troops in it.
class ShowheroState : public WindowBase
{
public:
    ShowheroState(ObjectId hero, const MarchRecord &);
    ~ShowheroState() override;

    // Shows the march as it is now, or closes when it is over.
    void follow();

private:
    void initData(const MarchRecord &);

    const ObjectId hero;
    Ref<herostateArmyInfocell> state;
};
