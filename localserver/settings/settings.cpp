#include "localserver/Handlers.h"
#include "localserver/mail/mail.h"
#include "localserver/settings/settings.pb.h"
#include "localserver/web/webText.h"
#include <nlohmann/json.hpp>

namespace
{
Player *asker(World &world, const std::vector<std::string> &fields, std::size_t place)
{
    return place < fields.size() ? world.find(std::atoll(fields[place].c_str())) : nullptr;
}

bool hasTaken(const Player &player, const std::string &present)
{
    return std::ranges::count(player.state<saved::WebPresents>().taken(), present) > 0;
}

// False when the player has had it already.
bool take(Player &player, const std::string &present, const PairList &goods)
{
    if (hasTaken(player, present))
        return false;
    player.state<saved::WebPresents>().add_taken(present);
    sendGiftMail(player, WebGift, goods);
    return true;
}

HttpServer::Response giftCode(World &world, const HttpServer::Request &request)
{
    enum Status { Unknown = 1, Used = 2, Granted = 3 };
    constexpr const char *Code = "OASISWELCOME";
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 2);
    if (!player || fields.size() < 4 || fields[3] != Code)
        return json({{"status", int(Unknown)}});
    return json({{"status", int(take(*player, Code, {{GOLD, 500}}) ? Granted : Used)}});
}

// Three friends have come with this player's code; any code of a friend is good once.
HttpServer::Response invitations(World &world, const HttpServer::Request &request)
{
    enum Status { Used = 1, Sent = 2, Taken = 3 };
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 2);
    if (!player)
        return json({{"status", 0}});
    if (fields[0] == "send")
        return json({{"status", int(take(*player, "friend", {{GOLD, 100}, {46005, 2}}) ? Sent : Used)}});
    if (fields[0] == "receive")
        return json({{"status", int(take(*player, "first tier", {{GOLD, 200}}) ? Sent : Taken)}});
    return json({{"result", "success"},
                 {"code", "OASIS" + fields[2]},
                 {"invitecount", 3},
                 {"InviteLevel", {"342,100", "46005,2"}},
                 {"list",
                  {{{"num", 1},
                    {"name", "1"},
                    {"status", hasTaken(*player, "first tier") ? 2 : 1},
                    {"reward", {"342,200"}}},
                   {{"num", 5}, {"name", "2"}, {"status", 0}, {"reward", {"342,1000", "96500,3"}}}}}});
}

// Everybody has an address here, and the reward waits until it is taken.
HttpServer::Response emailBinding(World &world, const HttpServer::Request &request)
{
    enum Status { Waits = 1, Sent = 2, Taken = 3 };
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 3);
    if (!player)
        return json({{"status", 0}});
    if (fields[1] == "receive")
        return json(
            {{"status", int(take(*player, "email", {{GOLD, 500}, {46005, 3}, {96500, 2}}) ? Sent : Taken)}});
    return json(
        {{"reward", "342,500,46005,3,96500,2"}, {"status", int(hasTaken(*player, "email") ? Taken : Waits)}});
}
}

void settingsRules(Handlers &on)
{
    on.web("/qelphp/PackageCode.php", giftCode);
    on.web("/qelphp/getcode.php", invitations);
    on.web("/qelphp/getbind.php", emailBinding);
}
