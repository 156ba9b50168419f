/*
 * Mails a player what he has earned but not taken when something ends, by asking each registered
 * ending for its leftovers. Leaving an alliance closes the ordinary endings as well as the
 * farewells.
 */
#include "localserver/events/endings.h"
#include "localserver/Handlers.h"
#include <map>

namespace
{
template <class Kind>
void closeAll(Player &player)
{
    for (const Ending &ending : handlers().all<Kind>()) {
        // Adds up equal goods, so 2 and 3 of one thing arrive as a single 5.
        std::map<std::int64_t, double> left;
        for (const IdValue &part : ending.close(player))
            left[part.id] += part.value;
        PairList goods;
        for (const auto &[thing, count] : left)
            goods.push_back({thing, count});
        if (!goods.empty())
            sendGiftMail(player, ending.letter, goods);
    }
}
}

void closeWhatIsOver(Player &player)
{
    closeAll<Ending>(player);
}

void closeWhatHeLeaves(Player &player)
{
    closeAll<Ending>(player);
    closeAll<Farewell>(player);
}
