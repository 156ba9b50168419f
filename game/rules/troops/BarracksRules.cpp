#include "game/rules/troops/BarracksRules.h"
#include "game/core/constants/objectCateID.h"
#include <cmath>

PairList BarracksRules::discounted(PairList cost, double bonus)
{
    for (IdValue &part : cost)
        if (part.id != SLAVE_COUNT)
            part.value = std::ceil(part.value * (1 / (1 + bonus)));
    return cost;
}

QueueType BarracksRules::GetQueueType(TroopType type)
{
    switch (type) {
    case TroopType::Infantry:
        return ArmyProQue;
    case TroopType::Cavalry:
        return HoresProQue;
    case TroopType::Ranged:
        return ShootingRangeProQue;
    case TroopType::Siege:
        return SiegeProQue;
    case TroopType::Trap:
        return TrapProQue;
    }
    return NoDefineQue;
}
