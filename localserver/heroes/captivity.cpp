// Prisons and the cemetery. A captive's times concern two players, so they are the kingdom's; their subject
// is the hero's owner, and detail and count are the hero's two ids.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/heroRules.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/shops/shops.h"
#include <algorithm>
#include <map>
#include <optional>

namespace
{
using Kind = Build_Cate;
using Prisoner = tutorial::PrisonerPB;

// These names tie a timer to its handler: each is given to a start in this file and registered
// once in captivityRules. Change one in one place only and its time would run out unheard.
constexpr const char *Captivity = "captivity", *Death = "heroDeath";
constexpr const char *Reprieve = "reprieve", *Triumph = "triumph"; // before an execution, and its bonuses
constexpr const char *Purse = "resident's purse";                  // until he pays a ransom
constexpr const char *Saving = "residents save for a ransom"; // a captor's, until they can pay him another
// A dead hero lies in the cemetery for one day. The purse's 8 hours are an upper limit, which
// askRansom shortens when the captivity has less time left.
constexpr std::int64_t DeathSeconds = 86400, PurseSeconds = 8 * 3600;

// Each row of L_Blackmail is one hero level. askRansom looks a level up with at, which throws when
// there is no row, so the table must have one for each level at which a hero can be captured.
struct Ransoms {
    std::map<int, PairList> byLevel; // gold by quality

    Ransoms()
    {
        for (TableReader cell("L_Blackmail"); cell.next();) {
            int level = 0;
            cell("heroLv", level).once();
            cell.any("money", byLevel[level]);
        }
    }
};
const Lookup<Ransoms> ransoms;

// The returned id is the only handle on the timer: callers store it in the hero, the prisoner or
// the prison, to ask later what remains or to forget it. For a triumph no hero is concerned and
// the ids stay empty.
std::int64_t startTime(const char *kind, std::int64_t seconds, Player &owner, ObjectId hero)
{
    return owner.world.start({.kind = kind,
                              .seconds = seconds,
                              .subject = owner.id,
                              .detail = hero.ObjectID,
                              .count = hero.PrivateID});
}

// Sends the whole list, not a change to it, so call it after the prison data has its final form.
void tellPrison(const Player &captor)
{
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = captor.city().cityid();
    *notice.mutable_prisondata() = captor.cityNow().prisondata();
    captor.send(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, notice);
}

// The phone hears of the empty post before it hears why.
tutorial::HeroPropertyPB &takeAway(Player &owner, ObjectId id, HeroState state)
{
    // The post must be empty before cityNow is read below, or the phone would be sent a city in
    // which the hero still serves.
    leavePost(owner, id);
    tutorial::StoreHouseMsg notice;
    auto &city = *notice.add_item();
    *city.mutable_objectid() = owner.city().cityid();
    *city.mutable_citydata() = owner.cityNow();
    owner.send(CMD_STORE_HOUSE, STC_USE_UPDATE_OBJECT_BACK, notice);
    // The hero must exist, as nothing is tested here. The reference goes back so that the caller
    // can fill in times and captor. It must then call tellHero itself, since only the city has
    // been sent so far.
    auto &hero = *findHero(owner, id)->mutable_baseproperty();
    hero.set_state(int(state));
    return hero;
}

// Reached when the day is over and when the item is paid. The share is applied to the kept
// experience only and the level stays: 1001 with a share of 0.5 becomes 500, as fractions are cut
// off. Without an altar the share is 0 and all of it is lost.
void revive(Player &owner, ObjectId id)
{
    auto &hero = *findHero(owner, id)->mutable_baseproperty();
    // An item can revive the hero before its time, and the timer would otherwise still end and
    // take a share of the experience a second time.
    owner.world.forget(hero.revivetime().timeid());
    hero.clear_revivetime();
    hero.set_state(int(HeroState::Idle));
    hero.set_exp(std::int64_t(double(hero.exp()) * inheritedShare(owner)));
    tellHero(owner, id);
}

int reviveAtOnce(Player &owner, const tutorial::ReviveHeroPB &order)
{
    const ObjectId id(order.heroid());
    const auto hero = heroRecord(owner, id);
    if (!hero || hero->state != HeroState::Dead)
        return hero ? Err_Aready_Done : Err_Not_Found_Hero;
    // Only the item needs an altar. Waiting out the day works without one.
    if (inheritedShare(owner) == 0)
        return Err_Not_Fount_ExpAltar;
    // Paying is the last test, so that no refusal costs an item.
    if (!owner.pay({{RELIVE, 1}}))
        return Err_Not_Found_Revive_Item;
    revive(owner, id);
    owner.did({Deed::ItemUsed, RELIVE});
    return Err_None;
}

// The hero leaves its cell and is idle; its owner reads why, and is yet to hear of the hero itself.
void unlock(Player &owner, ObjectId id, MessageType why)
{
    // The hero must be a captive, because the captor is found through the hero's own fields. They
    // are read here, before they are cleared below.
    auto &hero = *findHero(owner, id)->mutable_baseproperty();
    Player &captor = *owner.world.find(hero.capturedplayerid());
    // Forgets the timers while it removes the entry, as it holds the same two ids as the hero.
    // Pointers into the prisoner list are no longer good after this, so callers take what they
    // need from the entry beforehand.
    eraseIf(*captor.city().mutable_prisondata()->mutable_prisondata(), [&](const Prisoner &prisoner) {
        if (ObjectId(prisoner.heroid()) != id)
            return false;
        owner.world.forget(prisoner.releasetime().timeid());
        owner.world.forget(prisoner.executedtime().timeid());
        return true;
    });
    hero.set_state(int(HeroState::Idle));
    hero.clear_capturedplayerid();
    hero.clear_capturedcityid();
    hero.clear_releasetime();
    hero.clear_executedtime();
    hero.clear_blackmailmoney();
    tellPrison(captor);
    sendHeroNotice(owner, why, id, owner.id, captor.id);
    if (why == MAIL_HERO_RESCUE) // nobody has asked the captor
        sendHeroNotice(captor, MAIL_HERO_FLEE, id, owner.id, captor.id);
}

// The usual way out of prison. An execution calls unlock alone, because killHero tells the hero's
// last state anyway.
void sendHome(Player &owner, ObjectId id, MessageType why)
{
    unlock(owner, id, why);
    tellHero(owner, id);
}

// The index is the id of the captivity timer, not a place in the list, so it still fits after
// others have left. Null if there is no such prisoner. The pointer holds only until the list
// changes.
Prisoner *prisonerOf(Player &captor, int index)
{
    auto &prisoners = *captor.city().mutable_prisondata()->mutable_prisondata();
    return findBy(prisoners, index, &Prisoner::index);
}

int release(Player &captor, const tutorial::PrisonRequestPB &order)
{
    const Prisoner *prisoner = prisonerOf(captor, order.index());
    if (!prisoner)
        return Err_Hero_State;
    // Player and hero id are both worked out before the call, and so before unlock removes the
    // entry to which prisoner points.
    sendHome(*captor.world.find(prisoner->playerid()), ObjectId(prisoner->heroid()), MAIL_HERO_RELEASE);
    return Err_None;
}

// Accepts the null that prisonerOf may return, so execute needs no test of its own.
int mayExecute(const Player &captor, const Prisoner *prisoner)
{
    if (!prisoner)
        return Err_Hero_State;
    const Player &owner = *captor.world.find(prisoner->playerid());
    if (areAllies(captor, owner)) // his friends may not attack this city to free the hero
        return Err_Target_Ally;
    // The weaker of the two castles counts: with levels 20 and 8 it is 8 that must reach
    // CastleLvToExecute. Neither a small captor nor a small owner is thus part of an execution.
    const auto castle = std::min(captor.level(Kind::Build_Castle), owner.level(Kind::Build_Castle));
    // The phone counts whole seconds, and may be one ahead.
    const bool reprieved = captor.world.timeInfo(prisoner->executedtime().timeid()).remaining() > 1;
    return castle < CastleLvToExecute || reprieved ? Err_COND_NOT_ENOUGH : Err_None;
}

// As with boosts, another one adds its time to what is left.
void beginTriumph(Player &captor)
{
    // Without an altar the execution goes ahead but brings no bonuses.
    const auto altar = int(captor.level(Kind::Build_Altar));
    if (!altar)
        return;
    auto &time = *captor.city().mutable_prisondata()->mutable_timeinfo();
    // What is left has to be read before the old timer is forgotten. With 1200 seconds left and
    // 3600 from the altar, the new timer runs for 4800. If none was running, only the altar's time
    // counts.
    const std::int64_t seconds = BuildLT::GetBuffTime(Kind::Build_Altar, altar).value_or(0),
                       left = captor.world.timeInfo(time.timeid()).remaining();
    captor.world.forget(time.timeid());
    time.set_timeid(startTime(Triumph, seconds + left, captor, {}));
}

// The bonus is looked up with the altar's present level each time, so an altar raised during the
// triumph counts at once. It ends when the timer no longer runs, and nothing has to be taken back.
double triumphBonus(const Player &player, int bonus)
{
    if (!player.world.running(player.city().prisondata().timeinfo().timeid()))
        return 0;
    return valueOf(BuildLT::GetExecuteBuff(Kind::Build_Altar, int(player.level(Kind::Build_Altar))), bonus);
}

int execute(Player &captor, const tutorial::PrisonRequestPB &order)
{
    const Prisoner *prisoner = prisonerOf(captor, order.index());
    if (const int err = mayExecute(captor, prisoner))
        return err;
    Player &owner = *captor.world.find(prisoner->playerid());
    // Copied, because unlock removes the entry.
    const ObjectId hero(prisoner->heroid());
    // Comes before unlock, whose message about the prison then carries the new triumph time to the
    // captor.
    beginTriumph(captor);
    // Has to come before killHero, which leaves captives alone: unlock makes the hero idle, and
    // only then can it die.
    unlock(owner, hero, MAIL_HERO_DEATH);
    killHero(owner, hero);
    captor.did({Deed::HeroExecuted, hero.ObjectID});
    return Err_None;
}

// The sum depends on the hero's level and quality and is written to both sides: the captor's
// entry, which also bars a second demand, and the hero, against which payRansom checks the
// payment.
void askRansom(Player &captor, Prisoner &prisoner)
{
    Player &owner = *captor.world.find(prisoner.playerid());
    const ObjectId id(prisoner.heroid());
    const auto hero = heroRecord(owner, id);
    const auto money = std::int64_t(valueOf(ransoms->byLevel.at(hero->lv), hero->quality()));
    prisoner.set_blackmail(true);
    prisoner.set_blackmailmoney(money);
    findHero(owner, id)->mutable_baseproperty()->set_blackmailmoney(money);
    tellHero(owner, id);
    tellPrison(captor);

    tutorial::BlackailHeroPB notice;
    notice.set_playerid(captor.id);
    write(*notice.mutable_heroid(), id);
    notice.set_money(money);
    owner.send(CMD_HERO_MODULE, STC_BE_BLACKMAILED, notice);

    tutorial::Mail demand = newMail(MAIL_RANSOM, {{GOLD, double(money)}});
    demand.mutable_ransom()->set_playerid(captor.id);
    sendMail(owner, std::move(demand));
    if (!isResident(owner))
        return;
    // The purse has to open while the hero is still a captive. With 5 hours left, 18000 seconds,
    // it takes 17999; with 20 hours left it takes the full 28800.
    const std::int64_t left = owner.world.timeInfo(prisoner.releasetime().timeid()).remaining();
    startTime(Purse, std::min(PurseSeconds, left - 1), owner, id); // before the hero goes free
}

// The captor is told which sum he asks.
int demandRansom(Player &captor, tutorial::BlackailHeroPB &order)
{
    // One demand for each captivity: the mark goes with the entry when the hero leaves.
    Prisoner *prisoner = prisonerOf(captor, order.index());
    if (!prisoner || prisoner->blackmail())
        return prisoner ? Err_Aready_Done : Err_Hero_State;
    askRansom(captor, *prisoner);
    order.set_money(prisoner->blackmailmoney());
    return Err_None;
}

int payRansom(Player &owner, const tutorial::BlackailHeroPB &order)
{
    const ObjectId id(order.heroid());
    const auto hero = heroRecord(owner, id);
    // The sum in the order must match the one demanded, so nobody pays another price than the one
    // he was shown.
    if (!hero || !hero->awaitsRansom() || hero->blackmailmoney != order.money())
        return Err_Hero_State;
    if (!owner.pay({{GOLD, double(hero->blackmailmoney)}}))
        return Err_Not_Enough;
    // The captor gets the full sum, and gets it before sendHome clears who he is from the hero.
    Player &captor = *owner.world.find(hero->capturedPlayerID);
    captor.change(GOLD, hero->blackmailmoney);
    sendNews(captor, "ransom_paid", {{"name", owner.name()}, {"gold", hero->blackmailmoney}});
    sendHome(owner, id, MAIL_HERORASOM);
    return Err_None;
}

// Runs when a resident's purse opens. Unlock does not forget this timer, so the hero may have left
// the prison by now, and then nothing is paid.
void residentPays(World &world, const Timer &time)
{
    constexpr int SavedADay = 400; // gold
    Player &owner = *world.find(time.subject());
    const ObjectId id(time.detail(), time.count());
    const auto hero = heroRecord(owner, id);
    Player *captor = world.find(hero->capturedPlayerID);
    // The order of the tests matters: a hero that is free again has no captor whose timers could
    // be asked.
    if (!hero->awaitsRansom() || !captor->timers(Saving).empty())
        return;
    // All residents together pay one captor 400 gold a day on average. After a ransom of 1200 he
    // waits 1200 * 86400 / 400 = 259200 seconds, three days, and demands that come due meanwhile
    // go unpaid.
    captor->start({.kind = Saving, .seconds = hero->blackmailmoney * ONE_DAY_SEC / SavedADay});
    tutorial::BlackailHeroPB order;
    write(*order.mutable_heroid(), id);
    order.set_money(hero->blackmailmoney);
    owner.change(GOLD, order.money()); // all have saved for it
    payRansom(owner, order);
}

// Tests nothing: captureHero does that for battles. The prison level is handed in, so the switches
// below can use level 1 whatever the captor has built.
void imprison(Player &owner, ObjectId id, Player &captor, const BuildingLevel &prison)
{
    const std::int64_t release = startTime(Captivity, prison.CapturedTime.value_or(0), owner, id);
    auto &hero = takeAway(owner, id, HeroState::BeCaptured);
    hero.set_capturedplayerid(captor.id);
    *hero.mutable_capturedcityid() = captor.city().cityid();
    hero.mutable_releasetime()->set_timeid(release);

    Prisoner &prisoner = *captor.city().mutable_prisondata()->add_prisondata();
    // The timer's id doubles as the index by which the phone names this prisoner in its orders,
    // see prisonerOf.
    prisoner.set_index(int(release));
    write(*prisoner.mutable_heroid(), id);
    prisoner.set_herolv(hero.lv());
    prisoner.set_herostartlv(hero.startlevel());
    prisoner.set_playerid(owner.id);
    *prisoner.mutable_cityid() = owner.city().cityid();
    prisoner.mutable_releasetime()->set_timeid(release);
    // Until this runs out mayExecute refuses. Its subject is the owner too, and the hero gets the
    // same id so that both players see one time.
    prisoner.mutable_executedtime()->set_timeid(
        startTime(Reprieve, prison.ExecutedReduction.value_or(0), owner, id));
    *hero.mutable_executedtime() = prisoner.executedtime();

    tellHero(owner, id);
    tellPrison(captor);
    sendHeroNotice(owner, MAIL_HERO_BECAPTURED, id, owner.id, captor.id);
    sendHeroNotice(captor, MAIL_HERO_CAPTURED, id, owner.id, captor.id);
    captor.did({Deed::HeroCaptured, id.ObjectID});
}

// Switches, with which a lone player meets the prison and the cemetery.

Player &warlordOf(World &world)
{
    // Made at first need and kept by id in the saved world, so all switches share one warlord.
    if (!world.state<saved::Warlord>().has_id()) {
        Player &warlord = world.addPlayer("Warlord Karsk", Start::Veteran);
        world.state<saved::Warlord>().set_id(warlord.id);
        if (allianceOf(warlord)) // as veterans are; but he must be open to everybody's attack
            leaveAlliance(warlord, opType_Quit, warlord.id);
    }
    return *world.find(world.state<saved::Warlord>().id());
}

// The one who holds a post, if any does.
std::optional<ObjectId> idleHeroOf(const Player &player)
{
    // The first idle hero is taken for a start, and any later one with a post replaces it. With
    // several posts held the last wins: of A without a post, B and C with one, it is C.
    std::optional<ObjectId> found;
    for (const ObjectId id : heroesOf(player))
        if (heroRecord(player, id)->state == HeroState::Idle &&
            (!found || heroPost(player, id) != City_Position::Civilian))
            found = id;
    return found;
}

void takeHero(Player &player)
{
    Player &warlord = warlordOf(player.world);
    // The hero is new, so it has level 1, and it is held on the terms of a level 1 prison.
    imprison(warlord, addHero(warlord, Tariq), player, *BuildLT::GetBaseInfo(Kind::Build_Prison, 1));
}

void fellHero(Player &player)
{
    if (const auto hero = idleHeroOf(player))
        killHero(player, *hero);
}

void captivityEnded(World &world, const Timer &time)
{
    // The mail is that of a rescue, which makes unlock tell the captor that the hero fled.
    sendHome(*world.find(time.subject()), {time.detail(), time.count()}, MAIL_HERO_RESCUE);
}

void deathEnded(World &world, const Timer &time)
{
    revive(*world.find(time.subject()), {time.detail(), time.count()});
}

// Who needs to know looks whether it still runs.
void passed(World &, const Timer &) {}
}

void loseHeroToWarlord(Player &player)
{
    const auto hero = idleHeroOf(player);
    if (!hero)
        return;
    Player &warlord = warlordOf(player.world);
    imprison(player, *hero, warlord, *BuildLT::GetBaseInfo(Kind::Build_Prison, 1));
    // Imprison appends, so the last entry is the hero just lost.
    askRansom(warlord, *warlord.city().mutable_prisondata()->mutable_prisondata()->rbegin());
}

void killHero(Player &owner, ObjectId id)
{
    const auto hero = heroRecord(owner, id);
    // A captive has to be unlocked first, or its entry would stay in the captor's prison. A dead
    // hero keeps the timer it has.
    if (!hero || hero->state == HeroState::Dead || hero->state == HeroState::BeCaptured)
        return;
    takeAway(owner, id, HeroState::Dead)
        .mutable_revivetime()
        ->set_timeid(startTime(Death, DeathSeconds, owner, id));
    tellHero(owner, id);
    openRevengeShop(owner, HERO_DEATH_SHOP_ITEM);
}

bool captureHero(Player &owner, ObjectId id, Player &captor)
{
    const auto hero = heroRecord(owner, id);
    // Null if the captor's level has no row, which is tested below before its limits are read.
    const BuildingLevel *prison =
        BuildLT::GetBaseInfo(Kind::Build_Prison, int(captor.level(Kind::Build_Prison)));
    // States beyond InMarch are those of heroes that are dead or captured already. The last test
    // is the hero's luck: a throw below its bonus lets it escape. It is made while the hero still
    // has its post and equipment, as both add to that bonus.
    if (!hero || hero->state > HeroState::InMarch || !prison || hero->lv > prison->CapturedMaxLv ||
        captor.city().prisondata().prisondata_size() >= prison->CapturedCount ||
        owner.world.chance() < heroBonus(owner, id, PropertyAdditionID::ReHeroBeCapture))
        return false;
    imprison(owner, id, captor, *prison);
    return true;
}

void freePrisoners(Player &captor, Player &victor)
{
    const auto prisoners = captor.city().prisondata().prisondata(); // they leave the list meanwhile
    // Heroes of other owners stay where they are. The victor's own are no help to others, so only
    // those of his allies count as a deed.
    for (const Prisoner &prisoner : prisoners)
        if (Player &owner = *captor.world.find(prisoner.playerid());
            owner.id == victor.id || areAllies(owner, victor)) {
            sendHome(owner, ObjectId(prisoner.heroid()), MAIL_HERO_RESCUE);
            if (owner.id != victor.id)
                victor.did({Deed::Helped});
        }
}

void captivityRules(Handlers &on)
{
    on.timer(Captivity, captivityEnded);
    on.timer(Death, deathEnded);
    // Nothing happens when this ends, as mayExecute asks for the time itself; triumphBonus does
    // the same for the triumph.
    on.timer(Reprieve, passed);
    on.timer(Purse, residentPays);
    // Started on the captor and not on the world, so its handler takes a player. residentPays only
    // looks whether it exists.
    on.timer(
        Saving, +[](Player &, const Timer &) {});
    on.timer(Triumph, passed);
    on.bonus(triumphBonus);
    on.order(CMD_HERO_MODULE, CTS_REVIVE_HERO, reviveAtOnce);
    on.order(CMD_CITY_MODULE, CTS_RELEASE_HERO, release);
    on.order(CMD_CITY_MODULE, CTS_EXECUTED_HERO, execute);
    on.order(CMD_HERO_MODULE, CTS_BLACKMAIL_HERO, demandRansom);
    on.order(CMD_HERO_MODULE, CTS_PAYRANSOM, payRansom);
    on.trouble("captive", loseHeroToWarlord);
    on.trouble("prisoner", takeHero);
    on.trouble("fallen", fellHero);
}
