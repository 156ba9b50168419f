/*
 * Builds mails and player notices as protobuf messages and hands them to the client through
 * serverSays(), as if they had come from the server. arrives() returns the mail as the manager
 * holds it afterwards.
 */
#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/model/mail/MailMgr.h"
#include "game/samples/newMail.h"
#include "proto/MailPB.fwd.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/globalcmd.h"
#include "support/GameTest.h"
#include <string>

// The mail is taken by value, so the caller's sample keeps its own id.
inline tutorial::Mail numbered(std::int64_t id, tutorial::Mail mail)
{
    mail.set_mailid(id);
    return mail;
}

inline tutorial::MailList listOf(std::initializer_list<tutorial::Mail> mails)
{
    tutorial::MailList list;
    for (const tutorial::Mail &mail : mails)
        *list.add_mail() = mail;
    return list;
}

// The server sends a new mail.
inline MailPtr arrives(std::int64_t id, const tutorial::Mail &mail)
{
    // The bare call makes sure that the manager is there before the message comes.
    mailMgr();
    serverSays(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL, listOf({numbered(id, mail)}));
    return mailMgr().GetMailItem(id);
}

// The server tells who a player is.
inline void introduce(std::int64_t id, const std::string &name)
{
    tutorial::NotityPlayerListPB players;
    players.add_listdata()->set_playerid(id);
    players.mutable_listdata(0)->set_playername(name);
    serverSays(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
}
