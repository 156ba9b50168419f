/*
 * Asks the web side about one feature and passes on true only when the response is OK and its body
 * is the JSON number 1.
 */
#include "game/model/login/webSwitches.h"
#include "engine/net/Http.h"
#include "game/model/player/PlayerMgr.h"
#include <nlohmann/json.hpp>

Subscription askSwitch(gNetAddress::Switch feature, std::function<void(bool open)> answered)
{
    const PlayerMgr &player = playerMgr();
    return httpPost(gNetAddress::HTTP_OFFLINESOMEFUN(feature, player.GetPlayerid(), player.GetKingdom()), {},
                    [answered = std::move(answered)](const HttpResponse &answer) {
                        // The false keeps parse from throwing: unreadable text gives a value that
                        // is no number, and so counts as closed.
                        const auto body = nlohmann::json::parse(answer.body, nullptr, false);
                        answered(answer.ok() && body.is_number() && body == 1);
                    });
}
