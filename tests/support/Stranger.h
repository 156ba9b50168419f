/*
 * Connects to a server on this machine over a plain socket and exchanges whole command messages
 * with it. Every wait runs through one helper that polls the socket while it tests a condition.
 * Login and role check are each a request followed by the next message that arrives, whatever its
 * command is.
 */
#pragma once
#include "engine/net/Socket.h"
#include "phone/waitUntil.h"
#include "proto/CommandMessage.h"
#include "proto/LoginPB.pb.h"
#include "proto/globalcmd.h"
#include <functional>
#include <gtest/gtest.h>
#include <optional>
#include <string>

// A client of its own making, which may say to a server what the game never would.
class Stranger
{
public:
    explicit Stranger(int port)
    {
        socket.connectHost("127.0.0.1", port);
        // EXPECT only records a failure, so the object is still constructed when no connection
        // came about.
        EXPECT_TRUE(until([&] { return socket.getState() == SOCKETCONNECTED; }));
    }
    void say(const CommandMessage &message) { socket.send(message.encode()); }
    std::optional<CommandMessage> hear()
    {
        std::optional<CommandMessage> heard;
        // A message is looked for before the disconnect, so one that came just ahead of it is
        // still returned.
        until([&] { return (heard = next()) || thrownOut(); });
        return heard;
    }
    // Only what has arrived.
    std::optional<CommandMessage> next()
    {
        socket.poll();
        const auto frame = socket.next();
        return frame ? CommandMessage::decode(*frame) : std::nullopt;
    }
    bool thrownOut() const { return socket.getState() == SOCKETDISCONNECTED; }

    NCLogin::RolePB logIn(const std::string &account)
    {
        NCLogin::LoginPB body;
        body.set_accountid(account);
        CommandMessage request(CMD_GAME_LOGIN, CTS_ACTION_LOGIN);
        request.WriteBinary(body.SerializeAsString());
        say(request);
        // Parsing clears the body first, so nothing of the request is left in the reply.
        body.ParseFromString(std::string(hear()->ReadBinary()));
        return body.rsprolelist(0);
    }
    // Whether the server lets this role play.
    bool play(std::int64_t role, std::int64_t key)
    {
        CommandMessage request(CMD_QEL_GAME_PLAYER_CHECK, CTS_ACTION_PLAYER_CHECK_REQUEST);
        request.WriteInt(role);
        request.WriteInt(key);
        say(request);
        // The content isn't read: an empty message means no, any other yes.
        return !hear()->empty();
    }

private:
    bool until(const std::function<bool()> &isTrue)
    {
        return waitUntil([&] {
            socket.poll();
            return isTrue();
        });
    }
    Socket socket;
};
