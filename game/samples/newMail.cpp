/*
 * Makes a mail from its kind: the kind decides the box, and rewards, if there are any, go to the
 * field that goodsOf picks. goodsOf reads the kind back from the mail, so the message type must be
 * set before it is called.
 */
#include "game/samples/newMail.h"

namespace
{
// The cases share one deduced return type, so a new one has to yield the same sort of list.
auto &goodsOf(tutorial::Mail &mail)
{
    switch (MessageType(mail.messagetype())) {
    case MAIL_ADD_EQUIPMENT:
        return *mail.mutable_equipment()->mutable_equipdata();
    case MAIL_GETGOLD_GIFT:
        return *mail.mutable_getgoldgift()->mutable_reward();
    case MAIL_VERSION:
        return *mail.mutable_version()->mutable_itemlist();
    case MAIL_RANSOM:
        return *mail.mutable_ransom()->mutable_item();
    case MAIL_THRONE_TAX:
        return *mail.mutable_thronetax()->mutable_itemlist();
    default:
        return *mail.mutable_item();
    }
}
}

tutorial::Mail newMail(MessageType kind, const PairList &rewards)
{
    tutorial::Mail mail;
    mail.set_messagetype(int(kind));
    mail.set_mailtype(int(isLetter(kind) ? PERSON_MAIL : isBattleMail(kind) ? BATTLE_MAIL : NOTICE_MAIL));
    if (!rewards.empty()) {
        write(goodsOf(mail), rewards);
        if (kind != MAIL_RANSOM) // which names a price
            mail.set_attachmentstatus(int(UNPROCESSOR));
    }
    return mail;
}
