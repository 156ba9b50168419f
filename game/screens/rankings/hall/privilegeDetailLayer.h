#pragma once
#include "engine/widget/ListView.h"
#include "game/screens/rankings/hall/HallPage.h"

// The bands of the hall of fame, one at a time: what each takes and what it brings.
class privilegeDetailLayer : public HallPage
{
public:
    explicit privilegeDetailLayer(int level = 1) : level(level) {}

private:
    void loadView() override;
    void turn(int step);
    void setLayerData();

    int level;
    Part<ListView> sections{this, "sections"};
};
