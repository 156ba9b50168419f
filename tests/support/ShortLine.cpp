/*
 * Joins the client and a local world by two queues that are emptied once a frame. Messages are
 * encoded and decoded on the way, as on a real line. The server's queue comes first, so an answer
 * given at once reaches the client in the same frame.
 */
#include "support/ShortLine.h"
#include "engine/time/Scheduler.h"
#include "game/core/net/Svrconn.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"

ShortLine::ShortLine(const std::string &account) : player(*world.rolesOf(account)[0])
{
    player.toPhone = [this](const CommandMessage &message) { toPhone.push_back(message); };
    svrconn().overhear = [this](const CommandMessage &message) { toServer.push_back(message); };
    frames = scheduler().everyFrame([this](double) {
        world.tick();
        // The exchange empties the queue before the loop, so that requests sent meanwhile wait for
        // the next frame and don't disturb the iteration.
        for (const CommandMessage &message : std::exchange(toServer, {})) {
            CommandMessage heard = *CommandMessage::decode(message.encode());
            world.handle(player, heard);
        }
        for (const CommandMessage &message : std::exchange(toPhone, {})) {
            CommandMessage heard = *CommandMessage::decode(message.encode());
            svrconn().dispatchcmd(heard);
        }
    });
    otherMgr();
    // No login takes place, so the client is given its player and city directly.
    playerMgr().SetPayerid(player.id);
    cityMgr().AddData(player.cityNow());
}

ShortLine::~ShortLine()
{
    svrconn().overhear = nullptr;
}
