#pragma once
#include "game/core/constants/alliance.h"
#include "game/core/text/TextValue.h"
#include "game/samples/newMail.h"
#include "proto/MailPB.fwd.h"
#include <functional>
#include <string>

class Player;

// Puts a mail into the player's box and tells his phone; gives its id:
//   sendMail(player, newMail(MAIL_SOLO_EVENT_GOAL, {{GOLD, 500}}));
// Its rewards wait until he takes them. After clear_attachmentstatus() they are only listed.
std::int64_t sendMail(Player &to, tutorial::Mail);
// Out of the box, and off the phone: they have told what isn't so any more.
void takeBackMails(Player &, const std::function<bool(const tutorial::Mail &)> &);

// A gift whose words the phone knows by its number. About 101 to 123 the adviser says a word; those for the
// castle's levels come by themselves.
enum GiftMail {
    WelcomeGift = 102,
    TutorialGift = 103,
    WebGift = 200,
    // What was left in something that has ended.
    LeftByNewcomer = 201,
    LeftInFestival = 202,
    LeftOfToDos = 203,
    LeftOfAlliancesDay = 204,
    LeftAllianceGifts = 205,
};
void sendGiftMail(Player &to, int gift, const PairList &rewards);

// Any of the kinds about a captured hero.
void sendHeroNotice(Player &to, MessageType, ObjectId hero, std::int64_t owner, std::int64_t captor);

// The player's army turned round at this place; an ErrDefine code says why.
void sendTurnedRound(Player &to, MapPoint, int why);
// A rally against that place won't march.
void sendRallyOff(Player &to, MapPoint, int why);
// Any other news, as the texts `what` and `what`_news of L_ServerText have it in his language:
//   sendNews(captor, "ransom_paid", {{"name", owner.name()}, {"gold", gold}});
void sendNews(Player &to, const std::string &what, const TextSlots &, std::int64_t sender = 0);

// From now on everybody may read this battle report of the player's, and its replay. False when it is none.
bool shareReport(Player &, std::int64_t mailID);
