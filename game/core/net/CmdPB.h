#pragma once
#include "engine/base/Subscription.h"
#include "proto/CommandMessage.h"
#include "proto/globalcmd.h"
#include <cstdint>
#include <functional>
#include <type_traits>
#include <vector>

namespace google::protobuf
{
class MessageLite;
}

// Sends a command to the game server: with no body, with a message, or with single values that
// `writeBody` appends.
void send(int module, int action);
void send(int module, int action, const google::protobuf::MessageLite &body);
void send(int module, int action, const std::function<void(CommandMessage &)> &writeBody);

// Whom all further commands concern: the player, once the game is entered.
void setTargetID(std::int64_t playerID);

// Commands other than the login's own go out only while this says yes.
void setGate(std::function<bool()> isOpen);

// False when the body isn't that message. It is logged, and nobody waits for the answer any longer.
bool decode(CommandMessage &, google::protobuf::MessageLite &into);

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
            if (Reply reply; decode(message, reply) && isGranted(reply.err()))
                (self->*handler)(reply);
        });
    }

private:
    static bool isGranted(int err);
    void add(int module, int action, std::function<void(CommandMessage &)>);

    std::vector<Subscription> handlers;
};
