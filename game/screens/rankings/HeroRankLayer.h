#pragma once
#include "game/screens/rankings/Showcase.h"

class HeroEquipSlots;

// The strongest heroes of the kingdom, with what they wear. The hero manager has their records.
class HeroRankLayer : public Showcase
{
public:
    explicit HeroRankLayer(Rows best);
    ~HeroRankLayer() override;

private:
    void loadView() override;
    void showSelected() override;

    Ref<HeroEquipSlots> equipment;
};
