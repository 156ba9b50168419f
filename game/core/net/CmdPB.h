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

// What a command carries: nothing, a message that stays where it is until it is sent, or single values that a
// function appends.
struct Body : std::function<void(CommandMessage &)> {
    using function::function;
    Body() = default;
    Body(const google::protobuf::MessageLite &);
};

// Gives the game server an order. False while the line is down: nothing has left, and the player is told so.
// Whoever holds his words keeps them then. While its answer is under way, the same order isn't sent again.
bool send(int module, int action, const Body & = {});
// Only asks what the server knows. What the line has swallowed is asked again once it is back.
bool fetch(int module, int action, const Body & = {});

// Whom all further commands concern: the player, once the game is entered.
void setTargetID(std::int64_t playerID);

// Commands other than the login's own go out only while this says yes.
void setGate(std::function<bool()> isOpen);
bool isGateOpen();
bool mayLeave(const CommandMessage &);

// False when the body isn't that message. It is logged, and counts as a refusal.
bool decode(CommandMessage &, google::protobuf::MessageLite &into);
// What follows the question that is being answered (see Wish) learns whether it was granted.
void noteRefusal(int err);

// The code with which the server refuses, or Err_None. A reply without any is always granted.
template <class Reply>
int refusalOf(const Reply &reply)
{
    if constexpr (requires { requires std::same_as<decltype(reply.result()), int>; })
        return reply.result();
    else if constexpr (requires { reply.err(); })
        return int(reply.err());
    else if constexpr (requires { reply.error(); })
        return int(reply.error());
    else
        return 0;
}

// What a manager hears from the server. It derives publicly from this and says in its constructor
//   on(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, &CityMgr::cityMoved);
// where cityMoved takes the reply (const tutorial::MoveCityPB &), the CommandMessage & itself if its body
// holds single values, or nothing. What is done in a word stands there itself:
//     on<tutorial::MoveCityPB>(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, [](const auto &reply) { ... });
// A reply that can't be decoded calls no handler.
class CmdHandler
{
protected:
    template <class Reply>
    void on(int module, int action, auto handler)
    {
        add(module, action, [handler = std::move(handler)](CommandMessage &message) {
            if (Reply reply; decode(message, reply)) {
                noteRefusal(refusalOf(reply));
                handler(reply);
            }
        });
    }
    template <class Reply, class Mgr>
    void on(int module, int action, void (Mgr::*handler)(const Reply &))
    {
        on<Reply>(module, action, std::bind_front(handler, static_cast<Mgr *>(this)));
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
    // A refusal shows its text and reaches no handler.
    template <class Reply>
    void onGranted(int module, int action, auto handler)
    {
        add(module, action, [handler = std::move(handler)](CommandMessage &message) {
            if (Reply reply; decode(message, reply) && isGranted(refusalOf(reply)))
                handler(reply);
        });
    }
    template <class Reply, class Mgr>
    void onGranted(int module, int action, void (Mgr::*handler)(const Reply &))
    {
        onGranted<Reply>(module, action, std::bind_front(handler, static_cast<Mgr *>(this)));
    }
    // For an answer that has nothing else to tell.
    template <class Reply>
    void onRefusal(int module, int action)
    {
        onGranted<Reply>(module, action, [](const Reply &) {});
    }

private:
    static bool isGranted(int err);
    void add(int module, int action, std::function<void(CommandMessage &)>);

    std::vector<Subscription> handlers;
};
