// What the game itself writes: gifts for a growing castle, news of the alliance's members, and the switch
// that sends one mail of each kind.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/core/text/TextFiller.h"
#include "game/samples/sampleMails.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.h"
#include "localserver/player/language.h"
#include "localserver/reports/reports.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
// Ties the timer that hearCastle starts to greetCastle, which noticeRules registers under the same
// name.
constexpr const char *CastleGift = "castle's gift";

void hearCastle(Player &player, const Deed &deed)
{
    constexpr int WindowOfTheNewLevel = 10; // seconds until it has closed itself
    // Only levels 2 to 22 have a gift number, see greetCastle. The level travels as the timer's
    // subject, so the gift is for the level that was built, even if the castle has changed by
    // then.
    if (deed.kind == Deed::Built && deed.subject == Build_Cate::Build_Castle && deed.level >= 2 &&
        deed.level <= 22)
        player.start({.kind = CastleGift, .seconds = WindowOfTheNewLevel, .subject = deed.level});
}

// 101 is for the castle's second level, 104 to 123 for the third to the 22nd.
void greetCastle(Player &player, const Timer &timer)
{
    const int level = int(timer.subject());
    // Grows with the square of the level: level 2 brings 20 gold and 400 each of food and wood,
    // level 10 brings 100 gold and 10000 each.
    const double share = 100.0 * level * level;
    PairList gifts{{GOLD, 10.0 * level}, {FOOD, share}, {WOOD, share}};
    // From here on a level takes more than an hour: the gift has the way round the wait.
    constexpr int FirstWithHours = 4, MostHours = 3;
    // One speed-up at level 4, two at level 5, three from level 6 on.
    if (level >= FirstWithHours)
        gifts.push_back({SpeedUp1H, double(std::min(level - FirstWithHours + 1, MostHours))});
    // Level 3 gives 104 and level 22 gives 123. The second level is an exception because 102 and
    // 103 are the welcome and tutorial gifts.
    sendGiftMail(player, level == 2 ? 101 : 101 + level, gifts);
}

// `member` did something to `other`; `rank` is the id that names a post.
void sendAllianceNotice(Player &to, OpType what, std::int64_t member, std::int64_t other, int rank = 0)
{
    tutorial::Mail mail = newMail(MAIL_ALLIANCE_EVENT_MSG);
    tutorial::MailAlliancePB &notice = *mail.mutable_alliancemessage();
    notice.set_optype(int(what));
    notice.set_playerid(member);
    notice.set_playeridt(other);
    notice.set_lv(rank);
    sendMail(to, std::move(mail));
}

// Leaves out the member whom it is about, who gets his own notice where there is one, and `other`,
// who did it and knows. The default of 0 leaves out nobody further.
void tellOthers(const Player &about, std::int64_t aid, OpType what, std::int64_t other = 0)
{
    for (Player *member : membersOf(about.world, aid))
        if (member != &about && member->id != other && !isResident(*member))
            sendAllianceNotice(*member, what, about.id, other);
}

// One change may make two kinds of notice: the others read of opType_Demise or opType_Out, while
// the player himself gets the kind that says it was done to him. Who joins or quits gets none
// himself, and a kind without a case goes to him alone.
void tellOfMembership(Player &player, const MembershipChange &change)
{
    switch (change.what) {
    case opType_Join:
        if (isResident(player)) // new ones come each day: the chat tells of them
            return;
        [[fallthrough]];
    case opType_Quit:
        return tellOthers(player, change.aid, change.what);
    case opType_Demise:
        return; // told with the heir
    case opType_Demise_BE:
        tellOthers(player, change.aid, opType_Demise, change.by);
        break;
    case opType_BeOut:
        tellOthers(player, change.aid, opType_Out, change.by);
        break;
    default:
        break;
    }
    sendAllianceNotice(player, change.what, player.id, change.by, postOf(player));
}

// A title and a content of the server's own texts.
void sendOwnWords(Player &to, const std::string &title, const std::string &content, const TextSlots &slots,
                  std::int64_t sender = 0)
{
    // The language is looked up once, when the mail is written. The finished words are stored, so
    // the mail stays as it is if he changes his language later.
    const auto words = [&, language = languageOf(to)](const std::string &key) {
        return fillText(serverText(key, language), slots, key);
    };
    tutorial::Mail mail = newMail(MAIL_SYSTEM);
    mail.set_title(words(title));
    mail.set_content(words(content));
    mail.set_sender(sender);
    sendMail(to, std::move(mail));
}

// Gives the key of a server text, not words to show. A new code needs a case here and a text under
// its key, or it reads as "target_changed".
const char *reasonToTurn(int why)
{
    switch (why) {
    case Err_Target_Protected:
        return "target_shielded";
    case Err_Self_Protected:
        return "shielded_himself";
    case Err_Target_Ally:
        return "target_is_ally";
    case Err_Help_Alliance:
        return "target_no_ally";
    case Err_No_War:
        return "war_is_over";
    case Err_War_Needs_Alliance:
        return "war_needs_alliance";
    case Err_Rally_Gone:
        return "rally_is_gone";
    default:
        return "target_changed";
    }
}

// Strength scales the number of men, six for each point: 900 makes 2700 militia, 1800 slingers and
// 900 scouts. Hero, bonuses and loot don't depend on it.
Fighter sampleArmy(const Player &player, std::int64_t strength)
{
    Fighter army =
        fighterOf(player, {{Militia, 3, 3 * strength}, {Slingers, 6, 2 * strength}, {Scouts, 3, strength}});
    army.hero = {.id = {Nizam, 1}, .level = 12, .stars = 3, .power = 1800};
    army.heroBonuses = {{451, 0.12}, {452, 0.08}};
    army.loot = {{FOOD, 12000}, {WOOD, 8000}, {SILVER, 1500}};
    return army;
}

// Nobody's troops or stores are touched by these battles.
void sendSampleBattle(Player &player, const Player &rival, MessageType kind, std::int64_t strength)
{
    Battle battle{{player.id, {120, 135}, {sampleArmy(player, strength)}}, {rival.id, {131, 142}}, -1, kind};
    // Three armies of strength 300 are 5400 men in all, as many as an attacker of 900 has; one of
    // 200 comes with 1200. Each army's hero gets an id of his own, since sampleArmy gives them all
    // the same.
    for (int army = 1; army <= 3; ++army) {
        battle.defence.armies.push_back(sampleArmy(rival, 300));
        battle.defence.armies.back().hero.id.PrivateID = army;
    }
    if (kind == MAIL_MINE_BATTLE_RESULT)
        battle.blockID = SampleField;
    // Here the defence goes by the building's id instead of the rival's, though the armies remain
    // his.
    if (kind == MAIL_THRONE_BATTLE_RESULT)
        battle.defence.id = battle.blockID = Throne;
    fight(battle, std::uint64_t(player.world.newID()));
    sendBattleReports(player.world, battle);
}

void sendSamples(Player &player, bool (*isWanted)(const tutorial::Mail &))
{
    const std::vector<Player *> residents = membersOf(player.world, settleResidents(player.world));
    // The list may hold members who aren't residents, so the first true one is picked as the
    // rival. Without any there are no samples at all.
    const auto rival = std::ranges::find_if(residents, [](const Player *each) { return isResident(*each); });
    if (rival == residents.end())
        return;
    // The filter is for the sample mails only; the three battles below are fought whatever it
    // says. The last one sent stands at the top of the box.
    for (const tutorial::Mail &mail : sampleMails(player.id, (*rival)->id))
        if (isWanted(mail))
            sendMail(player, mail);
    sendSampleBattle(player, **rival, MAIL_THRONE_BATTLE_RESULT, 900);
    sendSampleBattle(player, **rival, MAIL_MINE_BATTLE_RESULT, 200);
    sendSampleBattle(player, **rival, MAIL_BATTLE_RESULT, 900);
}

void sendOneOfEach(Player &player)
{
    sendSamples(player, [](const tutorial::Mail &) { return true; });
}

// A veteran's box holds the notices that his phone puts into his language, whichever that will be.
void welcome(Player &player, Start start)
{
    sendGiftMail(player, WelcomeGift, {{GOLD, 100}, {CARRIER_PIGEON, start == Start::Newcomer ? 1.0 : 3.0}});
    if (start == Start::Veteran)
        sendSamples(player, [](const tutorial::Mail &mail) { return mail.content().empty(); });
}
}

void sendGiftMail(Player &to, int gift, const PairList &rewards)
{
    tutorial::Mail mail = newMail(MAIL_SEND_DEFAULT_ITEM, rewards);
    // The gift's number travels as the title, in digits.
    mail.set_title(std::to_string(gift));
    sendMail(to, std::move(mail));
}

void sendHeroNotice(Player &to, MessageType kind, ObjectId hero, std::int64_t owner, std::int64_t captor)
{
    tutorial::Mail mail = newMail(kind);
    tutorial::MailHeroPB &news = *mail.mutable_herorelease();
    // The captor is the one who acts and the owner the one it is done to; swapped, the notice
    // would tell the opposite.
    news.set_playerid(captor);
    news.set_beplayerid(owner);
    write(*news.mutable_heroid(), hero);
    sendMail(to, std::move(mail));
}

void sendTurnedRound(Player &to, MapPoint place, int why)
{
    sendOwnWords(to, "turned_round", reasonToTurn(why), {{"X", place.x}, {"Y", place.y}});
}

void sendRallyOff(Player &to, MapPoint place, int why)
{
    // Two codes read differently for a rally, because it is the leader they speak of and not the
    // reader. The rest share their texts with marches that turn round.
    const char *reason = why == Err_Self_Protected  ? "leader_shielded"
                         : why == Err_Help_Alliance ? "leader_has_left"
                                                    : reasonToTurn(why);
    sendOwnWords(to, "rally_off", reason, {{"X", place.x}, {"Y", place.y}});
}

void sendNews(Player &to, const std::string &what, const TextSlots &slots, std::int64_t sender)
{
    sendOwnWords(to, what, what + "_news", slots, sender);
}

void noticeRules(Handlers &on)
{
    on.newRole(welcome);
    on.deeds(hearCastle);
    on.timer(CastleGift, greetCastle);
    on.membership(tellOfMembership);
    on.trouble("mails", sendOneOfEach);
}
