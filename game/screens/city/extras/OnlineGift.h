#pragma once
#include "engine/text/Label.h"

class CityMap;

// The gift for being here: its box on the square, or the time until the next one.
class OnlineGift : public Node
{
public:
    explicit OnlineGift(CityMap &);

private:
    void refresh();

    Ref<Node> box, clock;
    Ref<Label> lab_time;
    bool isCounting = false;
};
