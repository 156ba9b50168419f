#include "localserver/events/endings.h"
#include "localserver/Handlers.h"

void closeWhatIsOver(Player &player)
{
    for (const Ending &ending : handlers().all<Ending>()) {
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
