#pragma once
#include "engine/tree/Node.h"

class CityMap;

// What belongs to every city: its clouds, gulls, fountains and waves, the notice board with the operators'
// news, the flag that leads to the hall of fame, and the caravan.
class CityLandmarks : public Node
{
public:
    explicit CityLandmarks(CityMap &);

private:
    static void askForHallOfFame();
};
