#pragma once
#include "proto/CommandMessage.h"
#include "proto/globalcmd.h"
#include <google/protobuf/message_lite.h>
#include <string>
#include <vector>

// What the client says to the game server, while this lives.
class Overheard
{
public:
    Overheard() { listen(); }
    ~Overheard();
    // Anew, after others have.
    void listen();

    // How often the client has sent this, and each time with what.
    int asked(int module, int action) const;
    template <class Request>
    std::vector<Request> requests(int module, int action) const
    {
        std::vector<Request> found;
        for (CommandMessage message : sent)
            if (message.Cmd() == module && message.Action() == action)
                found.emplace_back().ParseFromString(std::string(message.ReadBinary()));
        return found;
    }
    // The latest; that there is none fails the test.
    CommandMessage last(int module, int action) const;
    template <class Request>
    Request request(int module, int action) const
    {
        Request message;
        message.ParseFromString(std::string(last(module, action).ReadBinary()));
        return message;
    }

    std::vector<CommandMessage> sent;
};

// The game server speaks to the client.
void serverSays(int module, int action, const google::protobuf::MessageLite &);
