#include "game/model/mail/MailMgr.h"
#include "engine/phone/Phone.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/mail.h"
#include "game/core/net/CmdPB.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/MailPB.pb.h"

MailMgr &mailMgr()
{
    return sharedMgr<MailMgr>();
}

void MailMgr::ReqMailList(int size, int start)
{
    tutorial::MailList request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_start(start);
    request.set_size(size);
    request.set_type(int(MailType::ALL_MAIL));
    request.set_version(phone().appVersion());
    send(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST, request);
}
