#include "game/core/net/CmdPB.h"
#include "engine/base/Log.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include <google/protobuf/message_lite.h>

namespace
{
std::int64_t targetID = 0;
}

void setTargetID(std::int64_t playerID)
{
    targetID = playerID;
}

void send(int module, int action)
{
    svrconn().sendcmd(CommandMessage(module, action, targetID));
}

void send(int module, int action, const google::protobuf::MessageLite &body)
{
    send(module, action, [&](CommandMessage &message) { message.WriteBinary(body.SerializeAsString()); });
}

void send(int module, int action, const std::function<void(CommandMessage &)> &writeBody)
{
    CommandMessage message(module, action, targetID);
    writeBody(message);
    svrconn().sendcmd(message);
}

bool decode(CommandMessage &message, google::protobuf::MessageLite &into)
{
    const std::string_view block = message.ReadBinary();
    if (!message.failed() && into.ParseFromArray(block.data(), int(block.size())))
        return true;
    logError(commandName(message.Cmd(), message.Action()) + " is no " + into.GetTypeName());
    screens().stopWaiting();
    return false;
}

void CmdHandler::add(int module, int action, std::function<void(CommandMessage &)> handler)
{
    handlers.push_back(svrconn().addcmdcallback(module, action, std::move(handler)));
}
