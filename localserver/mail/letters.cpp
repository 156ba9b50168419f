// What players write: to each other, with a present, to their alliance, and the king to everybody.
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/ItemLibClassify.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/residentTalk.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/player/language.h"
#include "localserver/player/player.h"
#include "localserver/throne/throne.h"
#include "localserver/writing.h"
#include <algorithm>
#include <set>

namespace
{
using tutorial::Mail;

constexpr std::size_t LongestTitle = 30; // the usual subjects are longer than what a player may type
constexpr std::size_t MostReceivers = 10;

// What the bag offers as a present.
constexpr std::int64_t Presents[] = {
    ITEM,          BUFF_ITEM,       ARM_MONEY,       FOOD_PACKAGE,         WOOD_PACKAGE,
    STONE_PACKAGE, ORE_PACKAGE,     SLIVER_PACKAGE,  GOLD_PACKAGE,         CASINO_TOKEN_PACKAGE,
    SEEP_UP_ITEM,  EXPEDITION_ITEM, ANOTHER_PACKAGE, ALLIANCE_GIFT_PACKAGE};

// The text must not be empty, while for the title only isFitToRead decides.
bool maySend(const Mail &written)
{
    return !written.content().empty() && isFitToRead(written.content(), LongestMailText) &&
           isFitToRead(written.title(), LongestTitle);
}

// Of what the phone sent, only the words are taken over.
Mail letterFrom(const Player &sender, const Mail &written, MailType box, const PairList &present = {})
{
    // A present makes it a pigeon's mail, otherwise it is plain chat.
    Mail letter = newMail(present.empty() ? MAIL_CHAT : MAIL_CARRIER_PIGEON, present);
    letter.set_mailtype(int(box));
    // Taken from the player himself and not from the request, so nobody can write under another's
    // id.
    letter.set_sender(sender.id);
    letter.set_title(written.title());
    letter.set_content(written.content());
    return letter;
}

// Unlike letters to single players, this doesn't ask whether a member blocks the sender.
int writeToAlliance(Player &sender, const Mail &written)
{
    if (!allianceOf(sender))
        return Err_NotInAlliance;
    for (Player *member : membersOf(sender.world, allianceOf(sender)))
        sendMail(*member, letterFrom(sender, written, MASS_MAIL));
    return Err_None;
}

int writeToPlayers(Player &sender, const Mail &written)
{
    // A set, so a player named twice gets one letter and counts once towards the limit.
    const std::set<std::int64_t> receivers(written.receiver().begin(), written.receiver().end());
    const auto exists = [&](std::int64_t id) { return Kingdom::isRuler(sender.world, id); };
    // A ruler whom World::find doesn't know counts as not refusing. A letter to him is accepted,
    // but delivered to nobody.
    const auto refusesHim = [&](std::int64_t id) {
        const Player *receiver = sender.world.find(id);
        return receiver && blocks(*receiver, sender.id);
    };
    // An empty list is refused by the last condition, since all_of is true for nothing. If only
    // some receivers block the sender, the others get the letter and he isn't told.
    if (receivers.size() > MostReceivers || !std::ranges::all_of(receivers, exists) ||
        std::ranges::all_of(receivers, refusesHim))
        return Err_Mail_Receiver;
    for (const std::int64_t id : receivers)
        if (Player *receiver = sender.world.find(id); receiver && !refusesHim(id))
            sendMail(*receiver, letterFrom(sender, written, PERSON_MAIL));
    return Err_None;
}

// Every type other than MASS_MAIL is treated as a letter to single players.
int sendLetter(Player &sender, const Mail &written)
{
    if (!maySend(written))
        return Err_Mail_Text;
    return MailType(written.mailtype()) == MASS_MAIL ? writeToAlliance(sender, written)
                                                     : writeToPlayers(sender, written);
}

// The server's own people don't read: what he has sent them comes back.
void returnFavour(Player &sender, const Player &resident, Mail letter)
{
    // The letter is a copy, so its text can be replaced while the title stays the one the player
    // wrote.
    letter.set_content(someRemark(sender.world, "thanks").in(languageOf(sender)));
    // Needs an item in the letter, which sendPigeon has made sure of. The item and the pigeon
    // together are just what the sender paid.
    const PairList present{{letter.item(0).key(), 1}, {CARRIER_PIGEON, 1}};
    sendMail(sender, letterFrom(resident, letter, PERSON_MAIL, present));
}

int sendPigeon(Player &sender, const Mail &written)
{
    // A pigeon carries one thing to one player. Any other number of receivers or items ends as
    // null or 0 and is refused below.
    Player *receiver = written.receiver_size() == 1 ? sender.world.find(written.receiver(0)) : nullptr;
    const std::int64_t item = written.item_size() == 1 ? written.item(0).key() : 0;
    if (!maySend(written))
        return Err_Mail_Text;
    if (!receiver || blocks(*receiver, sender.id))
        return Err_Mail_Receiver;
    // Asked separately, so a missing pigeon has its own error; the payment below couldn't tell it
    // from a missing item.
    if (sender.count(CARRIER_PIGEON) < 1)
        return Err_Mail_No_Pigeon;
    // The kind of item is checked before the payment, so one that can't be given away costs no
    // pigeon.
    if (std::ranges::count(Presents, ItemLibClassify::GetCateIDOID(item)) == 0 ||
        !sender.pay({{CARRIER_PIGEON, 1}, {item, 1}}))
        return Err_Not_Enough;
    // One piece is sent, whatever amount the phone wrote beside the item.
    sendMail(*receiver, letterFrom(sender, written, PERSON_MAIL, {{item, 1}}));
    if (isResident(*receiver))
        returnFavour(sender, *receiver, written);
    return Err_None;
}

int announce(Player &king, const Mail &written)
{
    if (!maySend(written))
        return Err_Mail_Text;
    // Comes after the check of the text, so that an unfit one doesn't use up a throne mail.
    if (!spendThroneMail(king))
        return Err_Mail_Rank;
    // Goes to everybody in the world; blocks aren't asked about here.
    for (const auto &[id, player] : king.world.everybody())
        sendMail(*player, letterFrom(king, written, NOTICE_MAIL));
    return Err_None;
}
}

void letterRules(Handlers &on)
{
    // All three get the letter as const, so unlike orders that write into their request they
    // change nothing in it.
    on.order(CMD_GAME_MAIL, CTS_MAIL_SEND_MAIL, sendLetter);
    on.order(CMD_GAME_MAIL, CTS_MAIL_SEND_GIFT, sendPigeon);
    on.order(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_MAIL, announce);
}
