// The king's reign: his titles, levies, flag, notice and letters. Each order is checked against who sends it.
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/core/text/TextRules.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/player/PlayerLT.h"
#include "game/rules/throne/ThroneLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/chat/chat.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/sieges.h"
#include "localserver/player/player.h"
#include "localserver/throne/WarTables.h"
#include "localserver/throne/throne.h"
#include "localserver/throne/war.h"
#include "localserver/writing.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace
{
using Order = tutorial::AllianceThroneWarPB;
constexpr int Royal = CMD_THRONE_WAR_PLAYER_MODULE;

const saved::Dynasty &dynasty(const World &world)
{
    return world.state<saved::Dynasty>();
}

bool isKing(const Player &player)
{
    return kingOf(player.world) == player.id;
}

int leviesLeft(const World &world)
{
    // The list of levied subjects counts only for the day noted beside it, so an old one needn't
    // be cleared to be ignored. With a limit of 3, two levies today leave 1, and two from
    // yesterday leave 3.
    const int raised = dynasty(world).levyday() == world.today() ? dynasty(world).levied_size() : 0;
    return WorldMapLT::getThronefiginfo().DailyTaxCount - raised;
}

// --- Titles

Order withTitles(const World &world, Order reply = {})
{
    const auto &titles = dynasty(world).titles();
    // The saved map has no fixed order; copying it into a sorted one lists the titles by their id.
    for (const auto &[title, holder] : std::map(titles.begin(), titles.end()))
        write(*reply.mutable_titledata()->add_titlelist(), {holder, title});
    reply.set_taxcount(leviesLeft(world));
    return reply;
}

void sendTitles(Player &player)
{
    std::set<std::int64_t> holders;
    for (const auto &[title, holder] : dynasty(player.world).titles())
        holders.insert(holder);
    tellOfRulers(player, holders);
    // Without any holder the list is still sent, empty, together with the error that says there is
    // no winner.
    player.answer(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, withTitles(player.world),
                  holders.empty() ? Err_War_Honor_Not_Have_Winner : Err_None);
}

void tellOfTitles(const World &world)
{
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone)
            sendTitles(*player);
}

// Its boost and its skins; with no seconds they end.
void invest(Player &holder, int title, std::int64_t seconds)
{
    // The title must have a boost, or value() throws. confer checks this for each order, and the
    // winner's title is checked when the tables load.
    setTitleBuff(holder, PlayerLT::getBuffIdByTitleID(title).value(), seconds);
    seconds > 0 ? earnSkins(holder, title) : loseSkins(holder, title);
}

void bestow(World &world, std::int64_t holderID, int title, std::int64_t seconds)
{
    (*world.state<saved::Dynasty>().mutable_titles())[title] = holderID;
    // The title is noted for any holder, even one that find doesn't know as a player; boost, skins
    // and letter need a player.
    if (Player *holder = world.find(holderID)) {
        invest(*holder, title, seconds);
        tutorial::Mail mail = newMail(MAIL_THRONE_TITLE_PLAYER);
        mail.mutable_throneconfer()->set_titleid(title);
        sendMail(*holder, std::move(mail));
    }
    tellOfTitles(world);
}

int confer(Player &king, std::int64_t holder, int title)
{
    World &world = king.world;
    const auto &titles = dynasty(world).titles();
    if (!isKing(king))
        return Err_Not_King;
    if (!Kingdom::isRuler(world, holder))
        return Err_Alliance_No_Player;
    // A title has one holder and, by the next check, a holder has one title. As the king's own
    // rank is a title in the same map, he can neither give it away nor take a second one.
    if (!PlayerLT::getBuffIdByTitleID(title) || titles.contains(title))
        return Err_Title_Taken;
    if (std::ranges::any_of(titles, [holder](const auto &held) { return held.second == holder; }))
        return Err_Has_Title;
    // The title lasts as long as the throne's present timer still runs: with 3600 seconds left
    // there, the boost gets 3600 too.
    bestow(world, holder, title, world.timeInfo(throneWar(world).timeid()).remaining());
    return Err_None;
}

int conferOrder(Player &player, Order &order)
{
    const int err = confer(player, order.playerid(), order.titleid());
    // The order is also the reply, so the phone gets the current titles even when the request was
    // refused.
    order = withTitles(player.world, order);
    return err;
}

// --- Levies

tutorial::Mail taxMail(std::int64_t other, bool raised, const PairList &tax)
{
    tutorial::Mail mail = newMail(MAIL_THRONE_TAX, tax);
    mail.mutable_thronetax()->set_otherid(other);
    mail.mutable_thronetax()->set_istax(raised);
    // Only the king's letter keeps the status of its attachments. The one to the subject lists the
    // same goods, but as what he has lost.
    if (!raised)
        mail.clear_attachmentstatus();
    return mail;
}

// Of what an attacker could carry off.
PairList taxOf(const World &world, std::int64_t subject)
{
    PairList tax;
    // Shares are rounded down and those of nothing are left out. At a rate of 0.1 a stock of 1005
    // gives 100 and a stock of 9 gives none, so an empty result means that there is nothing to
    // levy.
    for (const IdValue &stock : stockOf(world, subject))
        if (const double share = std::floor(stock.value * WorldMapLT::getThronefiginfo().TaxRate); share > 0)
            tax.push_back({stock.id, share});
    return tax;
}

void collect(Player &king, std::int64_t subjectID, const PairList &tax)
{
    if (Player *subject = king.world.find(subjectID)) {
        for (const IdValue &share : tax)
            subject->change(share.id, -std::int64_t(share.value));
        sendMail(*subject, taxMail(king.id, false, tax));
    }
    // The king's stock isn't changed here; the goods reach him as the attachment of this letter.
    sendMail(king, taxMail(subjectID, true, tax));
}

int levy(Player &king, std::int64_t subject)
{
    World &world = king.world;
    if (!isKing(king))
        return Err_Not_King;
    if (!Kingdom::isRuler(world, subject))
        return Err_Alliance_No_Player;
    // The king himself and his allies are spared. A ruler who isn't found as a player can't be an
    // ally and passes.
    if (const Player *other = world.find(subject); other && (other == &king || areAllies(king, *other)))
        return Err_Target_Ally;
    if (leviesLeft(world) <= 0)
        return Err_No_Levy_Left;
    auto &reign = world.state<saved::Dynasty>();
    // The list of an earlier day has to go before it is searched, or a subject levied then would
    // be refused today as well.
    if (reign.levyday() != world.today())
        reign.clear_levied();
    if (std::ranges::count(reign.levied(), subject))
        return Err_Levied_Today;
    // The tax is worked out before the levy is booked, so a subject with nothing to take doesn't
    // use up one of the day's levies.
    const PairList tax = taxOf(world, subject);
    if (tax.empty())
        return Err_Nothing_To_Levy;
    reign.set_levyday(world.today());
    reign.add_levied(subject);
    collect(king, subject, tax);
    return Err_None;
}

int levyOrder(Player &player, Order &order)
{
    const int err = levy(player, order.playerid());
    // Read after the levy, so the phone sees the number that is left now, and the unchanged one
    // after a refusal.
    order.set_taxcount(leviesLeft(player.world));
    return err;
}

// --- What the throne shows

int raiseFlag(Player &king, const Order &order)
{
    const int flag = order.flagid();
    if (!isKing(king))
        return Err_Not_King;
    if (!std::ranges::count(ThroneLT::flags(), flag))
        return Err_NOT_USE;
    king.world.state<saved::Dynasty>().set_flag(flag);
    tellOfThrone(king.world);
    return Err_None;
}

int putUpNotice(Player &king, const tutorial::ThroneDataPB &order)
{
    const std::string &text = order.thronedeclaration();
    if (!isKing(king))
        return Err_Not_King;
    // The width is measured on its own first, so a notice that is merely too long gets a different
    // error from one with unfit text.
    if (getStringByByteNum(text) > ThroneLT::NoticeWidth)
        return Err_Alliance_Text_Too_Long;
    if (!isFitToRead(text, ThroneLT::NoticeWidth))
        return Err_Alliance_Text_Illegal;
    king.world.state<saved::Dynasty>().set_notice(text);
    tellOfThrone(king.world);
    return Err_None;
}

// His flag and his notice stay through the next war.
void showReign(const World &world, Tile &tile)
{
    // Every tile may be passed in; those that aren't part of the throne stay as they are.
    if (!WorldMapLT::getThroneInfoBlockID(tile.blockid()))
        return;
    const saved::Dynasty &reign = dynasty(world);
    tutorial::ThroneRecord &record = *tile.mutable_thronedata();
    *record.mutable_wartimeinfo() = world.timeInfo(throneWar(world).timeid());
    record.set_flagid(reign.flag());
    record.set_thronedeclaration(reign.notice());
    // Without a king the timer, the flag and the notice are shown, but no occupant and no letters.
    if (!kingOf(world))
        return;
    // This is the alliance noted at the coronation, not the one the king is in now. If it no
    // longer exists, 0 is shown.
    record.set_occupant(findAlliance(world, reign.alliance()) ? reign.alliance() : 0);
    record.set_occupantkingid(kingOf(world));
    record.set_curthronemailcount(reign.mailsleft());
}

constexpr int LookForKing = 60, ShortAbsence = 300; // seconds

void seeKing(World &world)
{
    // While the king's phone is connected the time is renewed at each call, so once he leaves, it
    // stands still at about the moment he was last there.
    if (const Player *king = world.find(kingOf(world)); king && king->toPhone)
        world.state<saved::Dynasty>().set_kingseen(world.now());
}

// Nobody needs to hear that his line has dropped for a moment.
void greetKing(Player &player, const Deed &deed)
{
    // If he was last seen at second 1000, a login at 1250 goes unnoticed and one at 1301 is
    // announced. As the time is renewed only every 60 seconds, the absence can be measured as up
    // to a minute too long.
    if (deed.kind == Deed::LoggedIn && isKing(player) &&
        player.world.now() > dynasty(player.world).kingseen() + ShortAbsence)
        announce(player.world, Chat_Throne_King_Login, "", &player);
}

// One of the server's own people gives his titles to those who fought for him, the best first, and what is
// left to his like.
void thankWarriors(Player &king)
{
    std::vector<std::int64_t> warriors;
    // Only players who are still known, aren't residents and are allied with the king qualify. The
    // king is a resident himself when this is called, so he is left out too.
    for (const auto &[id, kills] : ranked(throneWar(king.world).kills()))
        if (const Player *warrior = king.world.find(id);
            warrior && !isResident(*warrior) && areAllies(king, *warrior))
            warriors.push_back(id);
    for (const Player *friendOfHis : residentsWith(king))
        if (friendOfHis != &king && std::ranges::count(warriors, friendOfHis->id) == 0)
            warriors.push_back(friendOfHis->id);
    // The next in line moves up only when a title was really conferred. A title that is refused,
    // such as the king's own, is passed over and the same warrior is tried with the following one.
    // Titles or warriors may be left over.
    for (auto next = warriors.begin(); const ThroneTitle &title : PlayerLT::getThroneTitleList())
        if (next != warriors.end() && confer(king, *next, title.TitleID) == Err_None)
            ++next;
}

void proclaim(Player &king)
{
    tutorial::Mail mail = newMail(MAIL_KING_OF_THRONE);
    mail.mutable_thronewinner()->set_playername(king.name());
    // A king without an alliance is proclaimed under his own name in its place.
    mail.mutable_thronewinner()->set_alliancename(
        allianceOf(king) ? allianceRecord(king.world, allianceOf(king)).name() : king.name());
    for (const auto &[id, player] : king.world.everybody())
        if (!isResident(*player))
            sendMail(*player, mail);
    announce(king.world, Chat_Throne_Winner, "", &king);
}
}

std::int64_t kingOf(const World &world)
{
    const auto &titles = dynasty(world).titles();
    // The king isn't saved separately: he is whoever holds the winner's title, and 0 is taken to
    // mean that there is none. Changing or clearing the titles therefore changes the king at once.
    return valueIn(titles, warTables().schedule.WinnerTitle);
}

void crown(Player &king, std::int64_t seconds)
{
    // The former reign ends first, so that its holders lose their boosts and the titles are free
    // again for the new king to confer.
    endReign(king.world);
    auto &reign = king.world.state<saved::Dynasty>();
    reign.set_alliance(allianceOf(king));
    reign.set_mailsleft(warTables().schedule.MAXMailCount);
    // With the list emptied the new king has all levies of the day, even if his predecessor raised
    // some today.
    reign.clear_levied();
    reign.clear_flag();
    reign.clear_notice();
    ++(*reign.mutable_kings())[king.id];
    if (allianceOf(king))
        ++(*reign.mutable_alliances())[allianceOf(king)];
    // From here on kingOf returns the new king. seeKing needs that to find him, and thankWarriors
    // needs it because confer accepts orders from the king alone.
    bestow(king.world, king.id, warTables().schedule.WinnerTitle, seconds);
    seeKing(king.world);
    proclaim(king);
    if (isResident(king))
        thankWarriors(king);
}

void endReign(World &world)
{
    // This must be a copy, since the saved map is cleared on the next line while the holders are
    // still needed. Each of them then has his boost and skins ended with 0 seconds.
    const auto titles = dynasty(world).titles();
    world.state<saved::Dynasty>().clear_titles();
    for (const auto &[title, id] : titles)
        if (Player *holder = world.find(id))
            invest(*holder, title, 0);
    tellOfTitles(world);
}

// True means that one letter has already been taken off the king's allowance, so ask only when it
// is about to be sent. For anybody else, or with none left, nothing changes.
bool spendThroneMail(Player &player)
{
    if (!isKing(player) || dynasty(player.world).mailsleft() <= 0)
        return false;
    player.world.state<saved::Dynasty>().set_mailsleft(dynasty(player.world).mailsleft() - 1);
    return true;
}

void dynastyRules(Handlers &on)
{
    on.add(TileDresser{showReign});
    on.deeds(greetKing);
    on.every(LookForKing, seeKing);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST, sendTitles);
    on.order(Royal, CTS_CONFER_THRONE_WAR_TITLE, conferOrder);
    on.order(Royal, CTS_THRONE_WAR_TAX, levyOrder);
    on.order(Royal, CTS_SET_THRONE_WAR_FLAG, raiseFlag);
    on.order(Royal, CTS_THRONE_DECLARATION, putUpNotice);
}
