#pragma once
#include "game/core/ErrHandle.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"

// Commands that have an answer. Answers of one action come in the order of their questions, so each finds
// the one who asked. What nobody has asked for goes to the manager's handler.

// The plain form: a question without `answered` leaves the answer to the manager's handler, and only wants to
// hear when there will be none. The answer's action is the next one, if none is named.
void ask(int module, int action, const WriteBody &, Svrconn::Question, int reply = 0);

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
};

//   ask<tutorial::CollectSitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, site,
//                                {.granted = [this](auto &reply) { keep(reply); }});
// The wait overlay ends with a lost line; otherwise it is left to those who hear the answer.
template <class Reply>
void ask(int module, int action, const google::protobuf::MessageLite &body, Ends<Reply> ends)
{
    ask(module, action, withBody(body),
        {[ends](CommandMessage &message) {
             Reply reply;
             if (!decode(message, reply)) {
                 if (ends.lost)
                     ends.lost();
             } else if (const auto &end = refusalOf(reply) == Err_None ? ends.granted : ends.refused) {
                 end(reply);
             }
         },
         ends.lost},
        ends.reply);
}
