#pragma once
#include "engine/widget/ListView.h"

// The three draws of the altar, one under the other. It shows what each draw has brought.
class BuyHeroLayer : public ListView
{
public:
    explicit BuyHeroLayer(Size);
};
