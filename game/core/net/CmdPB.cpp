#include "game/core/net/CmdPB.h"
#include "engine/base/Log.h"
#include "game/core/net/answers.h"
#include "game/core/net/questions.h"
#include "proto/globalcmd.h"
#include <google/protobuf/message_lite.h>

namespace
{
std::int64_t targetID = 0;
std::function<bool()> gate;

bool ask(int module, int action, const Body &body, Svrconn::Question question, int reply, Svrconn::Kind kind)
{
    CommandMessage message(module, action, targetID);
    if (body)
        body(message);
    return svrconn().ask(message, reply ? reply : answerTo(module, action), std::move(question), kind);
}
}

bool isGateOpen()
{
    return !gate || gate();
}

bool mayLeave(const CommandMessage &message)
{
    if (isLogin(message.Cmd()) || isGateOpen())
        return true;
    logLine(commandName(message.Cmd(), message.Action()) + " is held back: the line is down");
    return false;
}

void setGate(std::function<bool()> isOpen)
{
    gate = std::move(isOpen);
}

void setTargetID(std::int64_t playerID)
{
    if (std::exchange(targetID, playerID) != playerID)
        svrconn().forgetMissed();
}

Body::Body(const google::protobuf::MessageLite &message)
    : function([&message](CommandMessage &command) {
          mustCarry(command.Cmd(), command.Action(), message.GetTypeName());
          command.WriteBinary(message.SerializeAsString());
      })
{
}

bool send(int module, int action, const Body &body)
{
    return ask(module, action, body, {});
}

bool fetch(int module, int action, const Body &body)
{
    return fetch(module, action, body, {});
}

bool ask(int module, int action, const Body &body, Svrconn::Question question, int reply)
{
    return ask(module, action, body, std::move(question), reply, Svrconn::Kind::Order);
}

bool fetch(int module, int action, const Body &body, Svrconn::Question question, int reply)
{
    return ask(module, action, body, std::move(question), reply, Svrconn::Kind::Fetch);
}

bool decode(CommandMessage &message, google::protobuf::MessageLite &into)
{
    mustCarry(message.Cmd(), message.Action(), into.GetTypeName());
    const std::string_view block = message.ReadBinary();
    if (!message.failed() && into.ParseFromArray(block.data(), int(block.size())))
        return true;
    logError(commandName(message.Cmd(), message.Action()) + " is no " + into.GetTypeName());
    svrconn().noteRefusal();
    return false;
}

void noteRefusal(int err)
{
    if (err != Err_None)
        svrconn().noteRefusal();
}

bool CmdHandler::isGranted(int err)
{
    noteRefusal(err);
    if (err != Err_None)
        ErrHandle::Handle(err);
    return err == Err_None;
}

void CmdHandler::add(int module, int action, std::function<void(CommandMessage &)> handler)
{
    handlers.push_back(svrconn().addcmdcallback(module, action, std::move(handler)));
}
