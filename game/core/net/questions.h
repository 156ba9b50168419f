#pragma once
#include "game/core/ErrHandle.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include <functional>

// Commands that have an answer. Answers of one action come in the order of their questions, so each finds
// the one who asked. What nobody has asked for goes to the manager's handler.

// The plain form: a question without `answered` leaves the answer to the manager's handler, and only wants to
// hear when there will be none. The answer's action is known, if none is named.
bool ask(int module, int action, const Body &, Svrconn::Question, int reply = 0);
bool fetch(int module, int action, const Body &, Svrconn::Question, int reply = 0);

// How a question ends: in one of these ways, and only once.
template <class Reply>
struct Ends {
    std::function<void(const Reply &)> granted;
    // Unless something else is named, its text is shown.
    std::function<void(const Reply &)> refused = [](const Reply &reply) {
        ErrHandle::Handle(refusalOf(reply));
    };
    std::function<void()> lost; // the line fell, or the question never left
    int reply = 0;

    Svrconn::Question question() const
    {
        return {[ends = *this](CommandMessage &message) {
                    Reply reply;
                    if (!decode(message, reply)) {
                        if (ends.lost)
                            ends.lost();
                        return;
                    }
                    const int refusal = refusalOf(reply);
                    noteRefusal(refusal);
                    if (const auto &end = refusal == Err_None ? ends.granted : ends.refused)
                        end(reply);
                },
                lost};
    }
};

//   ask<tutorial::CollectSitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, site,
//                                {.granted = [this](auto &reply) { keep(reply); }});
template <class Reply>
bool ask(int module, int action, const google::protobuf::MessageLite &body, const Ends<Reply> &ends)
{
    return ask(module, action, body, ends.question(), ends.reply);
}

// The same for what changes nothing on the server: after a lost line it is asked again, and `lost` only hears
// when the player logs out.
template <class Reply>
bool fetch(int module, int action, const google::protobuf::MessageLite &body, const Ends<Reply> &ends)
{
    return fetch(module, action, body, ends.question(), ends.reply);
}
