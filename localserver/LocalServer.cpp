/*
 * Runs the lines to the phones from serve(), once a frame: it takes their frames, passes requests
 * to the world and sends the answers. A line connects, names its account in logIn and is bound to
 * a player in checkRole; only then do its requests reach World::handle. Phone::player and
 * Player::toPhone point at each other and must be set and cleared together. Answers and hang-ups
 * share the queue underWay, which keeps them in order even when delayed. Only the list of orders
 * is locked, so other threads hand in their work through later().
 */
#include "localserver/LocalServer.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "localserver/Entrance.pb.h"
#include "localserver/Handlers.h"
#include "proto/LoginPB.pb.h"
#include <map>

namespace
{
// The troubles of the lines and of the clock; features bring their own.
const std::map<std::string, void (*)(LocalServer &, std::int64_t)> ownTroubles{
    {"login_error", [](LocalServer &server, std::int64_t code) { server.trouble.loginError = int(code); }},
    {"silent", [](LocalServer &server, std::int64_t on) { server.trouble.silent = on; }},
    {"hangup", [](LocalServer &server, std::int64_t on) { server.trouble.hangsUp = on; }},
    {"slow", [](LocalServer &server, std::int64_t seconds) { server.trouble.slow = double(seconds); }},
    {"maintenance", [](LocalServer &server, std::int64_t on) { server.trouble.maintenance = on; }},
    {"refuse", [](LocalServer &server, std::int64_t on) { server.trouble.refusesRole = on; }},
    {"drop", [](LocalServer &server, std::int64_t) { server.dropLines(); }},
    {"kick", [](LocalServer &server, std::int64_t player) { server.kick(player); }},
    {"skip", [](LocalServer &server, std::int64_t seconds) { server.world.skip(double(seconds)); }},
};
}

LocalServer::LocalServer(int port, const std::string &worldFile) : world(worldFile), lines(port)
{
    lines.onConnected = [this](FrameServer::Client client) {
        phones[client].patience = scheduler().now() + ONE_MINUTE_SEC;
    };
    lines.onFrame = [this](FrameServer::Client client, std::string_view frame) { received(client, frame); };
    lines.onGone = [this](FrameServer::Client client) {
        // After a kick this line has no player any more, so its end can't cut off the newer line
        // that took him over.
        if (Player *player = phones[client].player)
            player->toPhone = nullptr;
        phones.erase(client);
    };
    frame = scheduler().everyFrame([this](double) { serve(); });
}

void LocalServer::serve()
{
    world.tick(); // first, so that requests meet the world as it is by now
    lines.poll();
    dropSilent();
    deliver();
    std::vector<std::function<void()>> now;
    {
        // The orders are taken out under the lock but run without it, so an order may call later()
        // itself without a deadlock; what it adds waits for the next frame.
        std::lock_guard lock(guard);
        now.swap(orders);
    }
    for (const auto &order : now)
        order();
}

void LocalServer::later(std::function<void()> order)
{
    {
        std::lock_guard lock(guard);
        orders.push_back(std::move(order));
    }
    // Ends a wait() in progress, so that the order needn't wait for the timeout.
    lines.wake();
}

void LocalServer::received(FrameServer::Client client, std::string_view frame)
{
    if (trouble.hangsUp)
        return lines.drop(client);
    // A hang-up is already queued for this line, an entry without a frame, so whatever it still
    // sends is ignored.
    if (std::ranges::any_of(underWay, [&](const Said &said) { return said.client == client && !said.frame; }))
        return;
    auto message = CommandMessage::decode(frame);
    if (!message)
        return refuse(client, "a frame that is no message");
    // Comes after the decoding: even a silent server closes a line whose frame is no message.
    if (trouble.silent)
        return;
    if (message->Cmd() == CMD_GAME_LOGIN && message->Action() == CTS_ACTION_LOGIN)
        return logIn(client, *message);
    if (message->Cmd() == CMD_QEL_GAME_PLAYER_CHECK && message->Action() == CTS_ACTION_PLAYER_CHECK_REQUEST)
        return checkRole(client, *message);

    const std::string name = commandName(message->Cmd(), message->Action());
    Player *player = phones[client].player;
    if (!player)
        return refuse(client, name + " before the login");
    // A line may speak only for the player that checkRole bound to it, whatever id the message
    // carries.
    if (message->TargetID() != player->id)
        return refuse(client, name + " in the name of player " + std::to_string(message->TargetID()));
    if (!world.handle(*player, *message))
        refuse(client, name + " with a body that can't be read");
}

void LocalServer::logIn(FrameServer::Client client, CommandMessage &message)
{
    NCLogin::LoginPB request, reply;
    if (message.empty() || !readBody(message, request))
        return refuse(client, "a login that can't be read");
    // The mark is set before the outcome is known, so a line gets one login even when that one is
    // answered with an error.
    if (std::exchange(phones[client].hasNamed, true))
        return refuse(client, "a second login");

    reply.set_accountid(request.accountid());
    reply.set_thissvrzoneid(World::Kingdom);
    // Maintenance wins over a loginError that is set as well.
    reply.set_errorcode(trouble.maintenance ? 4 : trouble.loginError);
    std::vector<Player *> roles;
    const auto admit = [&] {
        roles = world.rolesOf(request.accountid());
        for (Player *role : roles)
            role->state<saved::Entrance>().set_server(request.thissvrzoneid());
    };
    // With an error already set, the account isn't looked up, and the reply goes out without
    // roles.
    if (reply.errorcode() == 0 && !world.transaction(admit))
        return refuse(client, "an account that can't be stored");
    if (reply.errorcode() == 0 && roles.empty())
        reply.set_errorcode(3);
    if (roles.size() > 1)
        phones[client].patience += ONE_HOUR_SEC; // he may think about which
    for (const Player *player : roles) {
        auto &role = *reply.add_rsprolelist();
        role.set_roleid(player->id);
        role.set_validatekey(player->validatekey());
        // The list already counts this role, so the first gets Kingdom itself, the second Kingdom
        // + 1, the third Kingdom + 2.
        role.set_svrzoneid(World::Kingdom + reply.rsprolelist_size() - 1);
        role.set_svrzonename(player->name()); // tells the roles apart: they live in the same kingdom
    }
    CommandMessage answer(CMD_GAME_LOGIN, STC_ACTION_LOGIN_BACK);
    answer.WriteBinary(reply.SerializeAsString());
    say(client, answer);
}

void LocalServer::checkRole(FrameServer::Client client, CommandMessage &message)
{
    Player *player = world.find(message.ReadInt());
    const std::int64_t key = message.ReadInt();
    CommandMessage answer(CMD_QEL_GAME_PLAYER_CHECK, STC_ACTION_PLAYER_CHECK_BACK);
    // A missing player, a short message, a wrong key and the trouble all get the same answer. The
    // line stays open and unbound, and may ask again while its patience lasts.
    if (!player || message.failed() || player->validatekey() != key || trouble.refusesRole)
        return say(client, answer); // without its byte it is a no

    // Whoever plays this role on another line is kicked first; asking again on the same line kicks
    // nobody.
    if (player->toPhone && phones[client].player != player)
        kick(player->id);
    // The line may have held another role, which must stop talking to it. When it is the same
    // role, toPhone is set anew below.
    if (Player *former = std::exchange(phones[client].player, player))
        former->toPhone = nullptr;
    world.transaction([&] { player->did({Deed::LoggedIn}); });
    player->forgetHeard();
    player->toPhone = [this, client](const CommandMessage &notice) { say(client, notice); };
    answer.WriteByte(1);
    say(client, answer);
}

void LocalServer::say(FrameServer::Client client, const CommandMessage &message)
{
    if (!trouble.silent)
        underWay.push_back({scheduler().now() + trouble.slow, client, message.encode()});
    else if (Player *player = phones[client].player)
        player->forgetHeard();
    // Without slowness the message is due at once and leaves within this call, unless an earlier
    // one still waits.
    deliver();
}

void LocalServer::hangUp(FrameServer::Client client)
{
    underWay.push_back({scheduler().now() + trouble.slow, client, std::nullopt});
    deliver();
}

void LocalServer::deliver()
{
    // Stops at the first entry that isn't due, so nothing overtakes. With slow at 5, a message
    // said at second 100 is due at 105; if slow then drops to 0, one said at 101 still waits
    // behind it until 105.
    for (; !underWay.empty() && underWay.front().arrives <= scheduler().now(); underWay.pop_front())
        if (const Said &said = underWay.front(); said.frame)
            lines.send(said.client, *said.frame);
        else
            lines.drop(said.client);
}

void LocalServer::refuse(FrameServer::Client client, const std::string &why)
{
    logError("server: line " + std::to_string(client) + " is closed: " + why);
    // Takes effect at once, unlike hangUp, so messages still delayed in underWay don't go out
    // first.
    lines.drop(client);
}

void LocalServer::dropLines()
{
    for (const auto &[client, phone] : phones)
        lines.drop(client);
}

// Each line that stays takes the place of another. Where many wait for nothing, the oldest go at once.
void LocalServer::dropSilent()
{
    // Lines with a player don't count. With 203 waiting, the countdown passes 203, 202 and 201, so
    // the first three in the order of the map go and 200 stay, unless their patience is over.
    constexpr std::ptrdiff_t Many = 200;
    auto waiting = std::ranges::count_if(phones, [](const auto &entry) { return !entry.second.player; });
    for (const auto &[client, phone] : phones)
        if (!phone.player && (waiting-- > Many || phone.patience < scheduler().now()))
            lines.drop(client);
}

void LocalServer::kick(std::int64_t id)
{
    for (auto &[client, phone] : phones)
        if (phone.player && phone.player->id == id) {
            say(client, CommandMessage(CMD_MANAGER_NOTIFY_CLIENT_KICKEDOFF, 0));
            // Unbound before the line ends, so the player is free for a new line at once, while
            // the farewell queued above still goes out ahead of the hang-up.
            std::exchange(phone.player, nullptr)->toPhone = nullptr;
            hangUp(client);
        }
}

void LocalServer::makeTrouble(const std::string &what, std::int64_t value)
{
    // The server's own switches win over a feature's of the same name and run outside a
    // transaction, while a feature's runs inside one. An unknown name does nothing.
    if (const auto make = valueIn(ownTroubles, what))
        make(*this, value);
    else if (const Handlers::Trouble make = handlers().troubleNamed(what))
        world.transaction([&] { make(world, value); });
}

bool LocalServer::knowsTrouble(const std::string &what)
{
    return ownTroubles.contains(what) || handlers().troubleNamed(what);
}
