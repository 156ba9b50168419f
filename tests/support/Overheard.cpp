/*
 * Records what the client sends through the connection's overhear callback, and speaks to the
 * client in the server's place. The record keeps the order of sending, which the searches rely on.
 */
#include "support/Overheard.h"
#include "game/core/net/Svrconn.h"
#include <algorithm>
#include <gtest/gtest.h>

Overheard::~Overheard()
{
    // The callback holds this object's address, so it must not outlive it.
    svrconn().overhear = nullptr;
}

void Overheard::listen()
{
    svrconn().overhear = [this](const CommandMessage &message) { sent.push_back(message); };
}

int Overheard::asked(int module, int action) const
{
    return int(std::ranges::count_if(sent, [&](const CommandMessage &message) {
        return message.Cmd() == module && message.Action() == action;
    }));
}

CommandMessage Overheard::last(int module, int action) const
{
    for (auto message = sent.rbegin(); message != sent.rend(); ++message)
        if (message->Cmd() == module && message->Action() == action)
            return *message;
    // This marks the failure but doesn't leave the function, so an empty message goes back.
    ADD_FAILURE() << "the client never sent " << commandName(module, action);
    return {};
}

void serverSays(int module, int action, const google::protobuf::MessageLite &message)
{
    // Encoded and decoded again, so that the client gets a message as it comes off a line.
    CommandMessage spoken(module, action);
    spoken.WriteBinary(message.SerializeAsString());
    CommandMessage heard = *CommandMessage::decode(spoken.encode());
    svrconn().dispatchcmd(heard);
}
