/*
 * Builds a mail message of a given kind and copies goods, points and ids into messages. newMail
 * must set the kind before it adds rewards, because goodsOf reads it back to find the list where
 * that kind keeps its goods.
 */
#include "game/model/mail/newMail.h"

namespace
{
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
    // Letters are tested first, then battles; what is neither counts as a notice.
    mail.set_mailtype(int(isLetter(kind) ? PERSON_MAIL : isBattleMail(kind) ? BATTLE_MAIL : NOTICE_MAIL));
    // goodsOf creates the part of the message it returns, so without rewards it is not called and
    // the attachment status stays unset.
    if (!rewards.empty()) {
        addPairs(goodsOf(mail), rewards);
        mail.set_attachmentstatus(int(UNPROCESSOR));
    }
    return mail;
}

void addPairs(google::protobuf::RepeatedPtrField<tutorial::SingleDataPB> &list, const PairList &goods)
{
    // Pairs are appended: what the list held stays, and equal ids are not merged.
    for (const IdValue &part : goods) {
        tutorial::SingleDataPB &pair = *list.Add();
        pair.set_key(part.id);
        pair.set_value(std::int64_t(part.value));
    }
}

void setPoint(tutorial::MapPoint &told, MapPoint point)
{
    told.set_x(point.x);
    told.set_y(point.y);
}

void setObjectID(tutorial::ObjectIDPB &told, ObjectId id)
{
    told.set_objectid(int(id.ObjectID));
    told.set_privateid(id.PrivateID);
}
