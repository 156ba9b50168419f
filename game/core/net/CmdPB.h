#pragma once
#include "engine/base/Subscription.h"
#include "proto/CommandMessage.h"
#include <concepts>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <vector>

namespace google::protobuf
{
class MessageLite;
}

// Sends a command to the game server: with no body, with a message, or with single values that
// `writeBody` appends. False while the line is down: nothing has left, and the player is told so. Whoever
// holds his words keeps them then.
using WriteBody = std::function<void(CommandMessage &)>;
bool send(int module, int action);
bool send(int module, int action, const google::protobuf::MessageLite &body);
bool send(int module, int action, const WriteBody &);
// For a message that stays where it is until it is sent.
WriteBody withBody(const google::protobuf::MessageLite &);

// Whom all further commands concern: the player, once the game is entered.
void setTargetID(std::int64_t playerID);

// Commands other than the login's own go out only while this says yes.
void setGate(std::function<bool()> isOpen);

// False when the body isn't that message. It is logged, and nobody waits for the answer any longer.
bool decode(CommandMessage &, google::protobuf::MessageLite &into);

// The code with which the server refuses, or Err_None. A reply without any is always granted.
template <class Reply>
int refusalOf(const Reply &reply)
{
    if constexpr (requires { requires std::same_as<decltype(reply.result()), int>; })
        return reply.result();
    else if constexpr (requires { reply.err(); })
        return int(reply.err());
    else
        return 0;
}

// What a manager hears from the server. It derives publicly from this and says in its constructor
//   on(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, &CityMgr::cityMoved);
// where cityMoved takes the reply (const tutorial::MoveCityPB &), the CommandMessage & itself if its body
// holds single values, or nothing. A reply that can't be decoded calls no handler.
class CmdHandler
{
protected:
    template <class Reply, class Mgr>
    void on(int module, int action, void (Mgr::*handler)(const Reply &))
    {
        add(module, action, [self = static_cast<Mgr *>(this), handler](CommandMessage &message) {
            if (Reply reply; decode(message, reply))
                (self->*handler)(reply);
        });
    }
    template <class Mgr>
    void on(int module, int action, void (Mgr::*handler)(CommandMessage &))
    {
        add(module, action, [self = static_cast<Mgr *>(this), handler](CommandMessage &message) {
            (self->*handler)(message);
        });
    }
    template <class Mgr>
    void on(int module, int action, void (Mgr::*handler)())
    {
        add(module, action,
            [self = static_cast<Mgr *>(this), handler](CommandMessage &) { (self->*handler)(); });
    }
    // The answer to something that the player has asked for. It ends the wait overlay; a refusal shows its
    // text and reaches no handler.
    template <class Reply, class Mgr>
    void onGranted(int module, int action, void (Mgr::*handler)(const Reply &))
    {
        add(module, action, [self = static_cast<Mgr *>(this), handler](CommandMessage &message) {
            if (Reply reply; decode(message, reply) && isGranted(refusalOf(reply), true))
                (self->*handler)(reply);
        });
    }
    // The same for what the player doesn't wait for: the overlay stays, as it is another answer's.
    template <class Reply, class Mgr>
    void onAccepted(int module, int action, void (Mgr::*handler)(const Reply &))
    {
        add(module, action, [self = static_cast<Mgr *>(this), handler](CommandMessage &message) {
            if (Reply reply; decode(message, reply) && isGranted(refusalOf(reply), false))
                (self->*handler)(reply);
        });
    }

private:
    static bool isGranted(int err, bool endsWait);
    void add(int module, int action, std::function<void(CommandMessage &)>);

    std::vector<Subscription> handlers;
};
