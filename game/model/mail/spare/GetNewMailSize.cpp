#include "game/model/mail/MailMgr.h"
#include "proto/MailPB.pb.h"
#include "proto/globalcmd.h"

// The server tells the number with each new mail by itself.
void MailMgr::GetNewMailSize()
{
    fetch(CMD_GAME_MAIL, CTS_MAIL_GET_NEW_MAIL_SIZE, tutorial::MailList());
}
