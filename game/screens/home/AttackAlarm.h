#pragma once
#include "engine/tree/Node.h"
#include <map>

// Tells the player who marches on him, and when he will be there: as soon as the phone knows, halfway, and a
// minute before. Of one who has turned round nothing more is heard.
class AttackAlarm : public Node
{
public:
    AttackAlarm();

private:
    void look();
    bool warn();

    std::map<std::int64_t, std::int64_t>
        told; // by march: how many seconds were left when he last heard of it
};
