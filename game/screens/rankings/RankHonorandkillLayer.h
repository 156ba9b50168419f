#pragma once
#include "game/screens/rankings/RankPage.h"

// The way into the two rankings of the throne war.
class RankHonorandkillLayer : public RankPage
{
    void loadView() override;
};
