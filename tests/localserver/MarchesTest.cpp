/*
 * Sends armies through a simulated kingdom and follows them from the order to their return:
 * battles, gathering, reinforcements, transports, rallies, scouting and the settlers whom the
 * server plays itself. A test usually prepares a target, sends an army, calls `arrive` once for
 * the meeting and once more for the way home, and compares stocks, mails and map between these
 * steps. `pass` moves the time on, and `arrive` passes just what the player's first army still
 * needs. The helpers of `Marches` read the world anew at each call, so a value kept from before a
 * step shows the state of that time.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/marches/BattleLogic.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/marches/BattleRules.h"
#include "game/rules/tasks/TaskTarget.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/chests/chests.pb.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/map/map.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/marches.pb.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/marches/sieges.h"
#include "localserver/marches/warrior.h"
#include "localserver/player/language.h"
#include "localserver/shops/shops.pb.h"
#include "localserver/tasks/tasks.pb.h"
#include "localserver/troops/garrison.h"
#include "localserver/troops/troops.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/InvestigatePB.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <random>
#include <ranges>
#include <set>
#include <stdexcept>
#include <string>
#include <tuple>
#include <vector>

namespace
{

struct Marches : ServerTest {
    // The first of those who hold the post. It throws when there is none, as after his capture.
    static ObjectId commander(const Phone &phone)
    {
        return heroesAt(phone.player, City_Position::Commander).at(0);
    }
    MapPoint home(const Phone &phone) { return homeOf(world, phone.player.id); }
    Tile tile(MapPoint point) { return Kingdom::tileAt(world, point); }
    MapPoint freeTile(int skipped = 0)
    {
        // The count goes down at free tiles only, since the right side isn't evaluated for others:
        // freeTile(2) returns the third free one.
        for (const MapPoint point : tilesAround(home(anna), 9))
            if (tile(point).cate() == int(Block_Ldle) && skipped-- == 0)
                return point;
        throw std::logic_error("no free land");
    }
    // The block stays for 100000 seconds. A second call finds another tile, because the first is
    // no longer free.
    MapPoint place(int blockID)
    {
        const MapPoint point = freeTile();
        placeOnTile(world, point, blockID, 100000);
        return point;
    }
    // Takes the numbers as they are, even negative ones or none at all, so that refused orders can
    // be built with it, too.
    static tutorial::ArmyPB order(const Phone &phone, MapPoint target, const TroopCounts &troops)
    {
        tutorial::ArmyPB request;
        write(*request.mutable_heroid(), commander(phone));
        write(*request.mutable_targetpos(), target);
        request.set_cate(int(BattleQueue_Battle));
        for (const auto &[kind, count] : troops) {
            write(*request.add_troop(), {kind, count});
        }
        return request;
    }
    static int send(Phone &phone, const tutorial::ArmyPB &request)
    {
        return phone.ask(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION, request).err();
    }
    static int send(Phone &phone, MapPoint target, const TroopCounts &troops = {{Spearmen, 500}})
    {
        return send(phone, order(phone, target, troops));
    }
    static int recall(Phone &phone, std::int64_t army)
    {
        tutorial::BackCityArmyPB request;
        request.set_armyid(army);
        return phone.ask(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE, request).err();
    }
    std::vector<Army> armies(const Phone &phone)
    {
        return armiesWhere(world, [&](const Army &army) { return army.owner() == phone.player.id; });
    }
    // A copy of the first army, which throws if he has none. Later changes don't reach the copy;
    // ask again after time has passed.
    Army army(const Phone &phone) { return armies(phone).at(0); }
    std::int64_t timeLeft(const Phone &phone) { return world.timeInfo(army(phone).timeid()).remaining(); }
    // Goes a little beyond the time left, so that the arrival itself has happened when this
    // returns. With several armies out it waits for the first one alone.
    void arrive(const Phone &phone) { pass(double(timeLeft(phone)) + 0.01); }
    // In the order of the box, oldest first, which is why the tests take back() for the newest.
    static std::vector<tutorial::Mail> mails(const Phone &phone, MessageType kind)
    {
        std::vector<tutorial::Mail> found;
        std::ranges::copy_if(std::as_const(phone.player).state<saved::MailBox>().mails(),
                             std::back_inserter(found),
                             [kind](const tutorial::Mail &mail) { return mail.messagetype() == int(kind); });
        return found;
    }
    // What counts for a task about anything of that kind.
    static std::int64_t taskProgress(const Player &player, TaskClass kind)
    {
        const auto &counts = player.state<saved::Tasks>().tally().counts();
        // The tally's keys are texts; the zeros after the kind stand in those entries that count
        // anything of it. A kind that was never counted has no entry and reads as 0.
        const auto found = counts.find(std::to_string(int(kind)) + "=0=0");
        return found == counts.end() ? 0 : found->second;
    }
    // What battles change: the healthy troops by their kind, the wounded by its negative, all goods and
    // chests, and what the player's record and his tasks say of his battles.
    using Belongings = std::map<std::int64_t, std::int64_t>;
    // Runs from -9 to -2. The wounded use the negative ids of their troops in the same map, so
    // these figures must stay clear of them.
    enum Figure {
        AttacksWon = -9,
        AttacksLost,
        DefencesWon,
        DefencesLost,
        CitiesTaken,
        CitiesLost,
        Dead,
        Robbed
    };
    static Belongings belongingsOf(const Player &player)
    {
        Belongings all(player.goods().begin(), player.goods().end());
        // Power and kills change in battle, too, but the lines of a report that addReport reads
        // don't name them, so they would spoil the comparison.
        for (const int counted : {POWER, KILLS})
            all.erase(counted);
        for (const int inCity : {SILVER, FOOD, WOOD, STONE, ORE, SLAVE_COUNT})
            all[inCity] = player.count(inCity);
        for (const auto &[troop, count] : readyTroops(player))
            all[troop] = count;
        for (const auto &[troop, count] : troopsIn(player, TroopState::Troop_Injured))
            all[-troop] = count;
        // Wounded and loot on their way home already count as his. Without them the sums would
        // depend on whether an army is back yet.
        for (const Army &army : armiesOf(player)) {
            for (const Army::Troop &troop : army.troops())
                all[-troop.kind()] += troop.wounded();
            for (const auto &[resource, amount] : army.load())
                all[resource] += amount;
        }
        // An empty slot adds 0 under the key 0; such entries are dropped before maps are compared.
        for (const auto &slot : player.state<saved::Chests>().slots())
            all[slot.chest()] += slot.chest() != 0;
        const tutorial::NotityPlayerPB &figures = player.state<saved::Warrior>().record();
        all[AttacksWon] = figures.attackwin();
        all[AttacksLost] = figures.attacklost();
        all[DefencesWon] = figures.defensewin();
        all[DefencesLost] = figures.defenselost();
        all[CitiesTaken] = figures.citydestroy();
        all[CitiesLost] = figures.citylost();
        all[Dead] = figures.troopslost();
        all[Robbed] = taskProgress(player, TaskClass::GRAB_RES);
        return all;
    }
    // Adds what has changed by a report's word.
    static void addReport(Belongings &all, const tutorial::BattleResultPB &report, std::int64_t reader)
    {
        // These two decide how the report is read: an army category of 0 means that the reader was
        // on the attacking side, a block id of -1 that a city was attacked. Only battles at cities
        // count in his record.
        const bool attacked = report.armycate() == 0, atCity = report.blockid() == -1;
        if (atCity) {
            ++all[attacked       ? report.win() ? AttacksWon : AttacksLost
                  : report.win() ? DefencesWon
                                 : DefencesLost];
            all[CitiesTaken] += attacked && report.win();
            // A city is lost by its owner alone. Guests who defended it lose the battle but no
            // city.
            all[CitiesLost] += report.definfo().id() == reader && !report.win();
        }
        for (const auto &army : attacked ? report.atkarmylist() : report.defarmylist()) {
            if (army.id() != reader)
                continue;
            for (const auto &dead : army.death()) {
                all[dead.key()] -= dead.value();
                all[Dead] += atCity ? dead.value() : 0;
            }
            // The wounded move from the healthy to the negative key, so nobody vanishes, while the
            // dead are only taken away.
            for (const auto &wounded : army.wounded()) {
                all[wounded.key()] -= wounded.value();
                all[-wounded.key()] += wounded.value();
            }
        }
        for (const auto &part : report.resourcelist())
            if (part.key() != HERO_EXPPOOL) {
                // The list has no signs. It is gain for an attacker and for a defender who has
                // won, and loss for a beaten defender.
                all[part.key()] += attacked || report.win() ? part.value() : -part.value();
                all[Robbed] +=
                    atCity && attacked && std::ranges::count(ResTypeID, part.key()) ? part.value() : 0;
            }
    }
    // With its dead and wounded, by the report.
    static TroopCounts troopsThatFought(const tutorial::BattleArmyPB &army)
    {
        // Survivors, wounded and dead together are the army as it set out.
        TroopCounts all;
        for (const auto &part : {army.troops(), army.wounded(), army.death()})
            for (const auto &troop : part)
                all[troop.key()] += troop.value();
        return all;
    }
    static std::int64_t experienceOf(const Player &player, ObjectId id)
    {
        const auto hero = heroRecord(player, id);
        // The hero's own value starts again with each level, so the levels behind him are added.
        // At level 3 with 50 points it is GetHeroExp(1) + GetHeroExp(2) + 50. Differences stay
        // right when he rises in between.
        std::int64_t sum = hero->exp;
        for (int level = 1; level < hero->lv; ++level)
            sum += HeroLT::GetHeroExp(level);
        return sum;
    }
    // What this phone was told last of a city.
    static BlockState cityState(const Phone &phone, std::int64_t ruler)
    {
        // Goes through all that was heard and lets the last word win. If the city was never
        // mentioned, the state is the one with the value 0. Each message is copied because reading
        // changes it.
        BlockState state{};
        for (CommandMessage message : phone.heard)
            if (message.Cmd() == CMD_NOTITY_MODULE && message.Action() == STC_NOTITY_CITYDATA) {
                tutorial::NotityCityListPB cities;
                cities.ParseFromString(std::string(message.ReadBinary()));
                for (const tutorial::NotityCityPB &city : cities.listdata())
                    if (city.playerid() == ruler)
                        state = BlockState(city.citystate());
            }
        return state;
    }
    static void build(Player &player, int kind, int level)
    {
        // Adds a new building and doesn't raise one that stands already.
        auto &building = *player.city().add_buildinglist();
        building.mutable_buildingid()->set_objectid(kind);
        building.mutable_mapblock()->set_lv(level);
    }
    static ObjectId newHero(Player &player, City_Position post)
    {
        const ObjectId hero = addHero(player, Basil);
        appoint(player, hero, post);
        return hero;
    }
    static std::vector<ObjectId> prisonersOf(const Phone &phone)
    {
        std::vector<ObjectId> heroes;
        for (const auto &prisoner : phone.player.city().prisondata().prisondata())
            heroes.emplace_back(prisoner.heroid());
        return heroes;
    }
    // Anna founds and leads, Ben joins. Several tests call this late on purpose, since allies
    // can't attack each other.
    void ally()
    {
        tutorial::AllianceInfoPB record;
        enterAlliance(ben.player, foundAlliance(anna.player, record));
    }
};
}

TEST_F(Marches, TakeOnlyWhatThePlayerHasWhereHeMayGo)
{
    const MapPoint boar = place(Boar), dragon = place(Dragon);
    // Both start as a valid order, so each is refused only for its hero: one belongs to Ben, the
    // other is missing.
    tutorial::ArmyPB borrowed = order(anna, boar, {{Militia, 5}}), leaderless = borrowed;
    write(*borrowed.mutable_heroid(), commander(ben));
    leaderless.clear_heroid();
    gainTroops(anna.player, {{Militia, 50000}});
    startBuff(ben.player, Peace8H);
    // INT64_MAX Militia and 5 Spearmen would overflow a plain sum, and -5 with 10 would add up to
    // a harmless 5, so each count must be checked by itself. The tile next to Ben's home is
    // refused as protected, because his city covers it as well.
    const std::pair<tutorial::ArmyPB, int> cases[] = {
        {borrowed, Err_Hero_Not_In_City_By_Position},
        {leaderless, Err_Not_Found_Hero},
        {order(anna, boar, {}), Err_March_Troops},
        {order(anna, boar, {{Spearmen, 601}}), Err_March_Troops},
        {order(anna, boar, {{Spearmen, -5}, {Militia, 10}}), Err_March_Troops},
        {order(anna, boar, {{Militia, INT64_MAX}, {Spearmen, 5}}), Err_March_Troops},
        {order(anna, boar, {{Militia, 50000}}), Err_March_Troops},
        {order(anna, dragon, {{Militia, 5}}), Err_Monster_Level},
        {order(anna, {INT_MAX, INT_MIN}, {{Militia, 5}}), Err_MapPoint_Target},
        {order(anna, {517, 517}, {{Militia, 5}}), Err_Target_Closed}, // a lake
        {order(anna, {341, 341}, {{Militia, 5}}), Err_Max_Move_Time},
        {order(anna, home(anna), {{Militia, 5}}), Err_Target_Ally},
        {order(anna, home(ben) - MapPoint(1, 1), {{Militia, 5}}), Err_Target_Protected},
    };
    const TroopCounts before = troopsAtHome(anna.player);
    for (const auto &refused : cases)
        EXPECT_EQ(send(anna, refused.first), refused.second) << &refused - cases;
    const Army host = drawUp(anna.player, {}, {{Militia, 50000}}, BattleQueue_Battle);
    // The same 50000 Militia were refused above. The boost lets them pass for one second, and the
    // wait that follows ends it before the next orders.
    startBuff(anna.player, {{PropertyAdditionID::MarchAmountAdd, 20}}, 1);
    EXPECT_EQ(checkArmy(anna.player, host), Err_None) << "as long as a boost lets so many march";
    pass(2);
    // Not one of the refused orders may have taken troops out of the city.
    EXPECT_EQ(troopsAtHome(anna.player), before);
    // Ben's own shield, which kept her out, also forbids him to attack.
    EXPECT_EQ(send(ben, home(anna)), Err_Self_Protected);
    Phone newcomer(world, "newcomer");
    EXPECT_EQ(send(anna, home(newcomer)), Err_City_Too_Small);
    EXPECT_EQ(checkTarget(newcomer.player, tile(home(anna))), Err_City_Too_Small);

    EXPECT_EQ(send(anna, boar), Err_None);
    // The hero left with the first army. This comes back as his error, though the few Militia
    // would be there.
    EXPECT_EQ(send(anna, boar, {{Militia, 5}}), Err_HeroIsNotIdle);
    EXPECT_EQ(recall(ben, army(anna).id()), Err_No_Recall);
}

TEST_F(Marches, AVeteranBeginsWithAnArmyThatGathers)
{
    // The name alone makes this role an advanced one; it has no phone here, so the armies are
    // found by its id.
    const Player &veteran = *world.rolesOf("veteran").front();
    pass(600);
    const auto his = armiesWhere(world, [&](const Army &army) { return army.owner() == veteran.id; });
    ASSERT_EQ(his.size(), 1u);
    EXPECT_EQ(his[0].doing(), Army::GATHERS);
}

TEST_F(Marches, BeatAMonsterBeforeEverybodysEyes)
{
    pass(1); // her city shows on all maps
    const MapPoint bandits = place(Bandits);
    const std::int64_t spearmen = troopsAtHome(anna.player)[Spearmen], beds = freeBeds(anna.player);
    ASSERT_EQ(send(anna, bandits), Err_None);
    const auto seen = ben.last<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA);
    // One march changes two tiles: it is listed among the attacks at its target and among the
    // battles at the city it left. At both ends its id must be that of its timer.
    ASSERT_EQ(seen.blockdata_size(), 2);
    for (const Tile &end : seen.blockdata()) {
        const auto &march = MapPoint(end.point()) == bandits ? end.atklist(0) : end.battlelist(0);
        EXPECT_EQ(march.queueid(), march.timeinfo().timeid());
    }

    arrive(anna);
    EXPECT_EQ(beatenLevel(anna.player), 3);
    EXPECT_EQ(tile(bandits).cate(), int(Block_Ldle));
    const Army returning = army(anna);
    // The battle is over and the army on its way back. The wounded aren't in the hospital yet, but
    // their beds are already taken off the free ones, and the arrival must not take them off
    // again.
    EXPECT_EQ(returning.cate(), int(BattleQueue_MonsterBack));
    EXPECT_GT(returning.troops(0).wounded(), 0);
    EXPECT_EQ(freeBeds(anna.player), beds - returning.troops(0).wounded()) << "no other army may have them";
    const std::int64_t power = anna.player.count(POWER);
    anna.player.did({Deed::LoggedIn}); // it is counted anew
    EXPECT_EQ(anna.player.count(POWER), power) << "also while the wounded are on their way";
    arrive(anna);
    EXPECT_TRUE(armiesOf(anna.player).empty());
    // Of the 500 who left, only the healthy return to the troops at home. With 30 wounded and none
    // dead, 470 would be added.
    EXPECT_EQ(troopsAtHome(anna.player)[Spearmen], spearmen - 500 + returning.troops(0).count());
    EXPECT_EQ(freeBeds(anna.player), beds - returning.troops(0).wounded());
    EXPECT_EQ(heroRecord(anna.player, commander(anna))->state, HeroState::Idle);
}

TEST_F(Marches, BringCaptivesAndTheExperienceThatTheReportTells)
{
    startBuff(anna.player, BookOfDeeds);
    const auto experience = [&] { return experienceOf(anna.player, commander(anna)); };
    // 300 Spearmen beat the bandits and 20 don't, so one pass shows a victory and the other a
    // defeat.
    constexpr int Enough = 300, TooFew = 20;
    for (const int men : {Enough, TooFew}) {
        ASSERT_EQ(send(anna, place(Bandits), {{Spearmen, men}}), Err_None);
        pass(double(timeLeft(anna)) - 1); // at the altar he learns, too
        const std::int64_t learnt = experience(), captives = anna.player.count(SLAVE_COUNT);
        const std::int64_t pool = std::as_const(anna.player).state<saved::Heroes>().pool();
        arrive(anna);
        const auto report =
            anna.last<tutorial::MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL).mail(0).battleresult();
        const std::int64_t told = report.atkarmylist(0).exp();
        const auto gain = [&](std::int64_t kind) { return valueOf(pairsOf(report.resourcelist()), kind); };
        EXPECT_GT(told, 0);
        // The experience told in the report must be gained twice: by the hero himself and, through
        // the list of prizes, by the pool that the player may spend.
        EXPECT_EQ(experience(), learnt + told);
        EXPECT_EQ(gain(HERO_EXPPOOL), told) << "also after a defeat";
        EXPECT_EQ(std::as_const(anna.player).state<saved::Heroes>().pool(), pool + told);
        EXPECT_EQ(report.win(), men == Enough);
        EXPECT_EQ(gain(SLAVE_COUNT) > 0, report.win());
        if (report.win())
            EXPECT_EQ(ItemLibClassify::GetCateIDOID(report.resourcelist(0).key()), CHEST)
                << "the best prize is seen first";
        EXPECT_EQ(anna.player.count(SLAVE_COUNT), captives + gain(SLAVE_COUNT));
        // Brings the army home, so that the commander is free for the second pass.
        arrive(anna);
    }
}

TEST_F(Marches, LoseAndWinJustWhatTheReportsTell)
{
    // Rounds repeat after four: in 0 and 1 of each four there are rams, in 2 guests alone hold
    // Ben's city, and odd rounds send the rally against Carl instead of the monster. Twelve rounds
    // play each mixture three times with other numbers.
    constexpr std::int64_t Rounds = 12, Wanderer = WanderingMonster + 3; // it beats some of the rallies
    Phone carl(world, "carl");
    ally();
    // A monster may only be attacked by who has beaten the level below it, so Ben is lifted to
    // just that.
    ben.player.state<saved::Warrior>().set_beatenlevel(WorldMapLT::GetLV(Wanderer) - 1);
    // A fixed seed: all rounds have the same numbers in each run.
    std::mt19937 luck(1);
    const auto some = [&](std::int64_t most) {
        return TroopCounts{{Militia, 1 + luck() % most}, {Spearmen, 1 + luck() % most}};
    };
    for (int round = 0; round < Rounds; ++round) {
        // With rams, cities fall; without them, an ally's guests once hold a city that is empty but for them.
        const std::int64_t rams = round % 4 < 2 ? 2500 : 0;
        const bool guestsAlone = round % 4 == 2;
        takeTroops(carl.player, troopsAtHome(carl.player));
        for (Phone *phone : {&anna, &ben, &carl}) {
            gainTroops(phone->player,
                       {{Militia, 2000}, {Spearmen, 2000}, {Champions, rams}, {Caltrops, luck() % 200}});
            // The reports left in the box at the end must be those of this round alone.
            phone->player.state<saved::MailBox>().Clear();
            for (auto &slot : *phone->player.state<saved::Chests>().mutable_slots())
                slot.clear_chest(); // in a locked one it waits only for a while
            // A city that still burns yields no second conquest, so the fire of the last round is
            // put out.
            for (const Timer &fire : phone->player.timers("fire"))
                phone->player.forget(fire.id());
        }
        TroopCounts storm = some(guestsAlone ? 20 : 1000), rally = some(200);
        storm[Champions] = rally[Champions] = rams;
        // All four moves are under way together: Anna's guests to Ben, Carl's storm on Ben, Ben's
        // rally, and Anna's part in it. Ben leads the rally while his own city is attacked.
        ASSERT_EQ(reinforce(anna.player, ben.player.id, {{Spearmen, 100 + luck() % 100}}), Err_None);
        ASSERT_EQ(send(carl, home(ben), storm), Err_None);
        const MapPoint target = round % 2 ? home(carl) : place(Wanderer);
        ASSERT_EQ(openRally(ben.player, commander(ben), rally, target, 300), Err_None);
        ASSERT_EQ(joinRally(anna.player, rallyLedBy(ben.player)->id(), commander(anna), some(500)), Err_None);
        if (target != home(carl)) // it would be taken once for two victories
            handlers().troubleNamed("attack")(world, carl.player.id);
        // Done after the rally has been drawn up, since that needs Ben's troops. What is left at
        // home goes, so Anna's guests meet the storm alone.
        if (guestsAlone)
            for (const TroopCounts &own : {troopsAtHome(ben.player), trapsOf(ben.player)})
                takeTroops(ben.player, own);
        std::map<Phone *, Belongings> before;
        // Taken after everybody has set out, so that the cost of preparing the round doesn't count
        // as a change.
        for (Phone *phone : {&anna, &ben, &carl})
            before[phone] = belongingsOf(phone->player);
        pass(1000);
        for (auto &[phone, owned] : before) {
            Belongings told, changes = belongingsOf(phone->player);
            for (const tutorial::Mail &mail : mails(*phone, MAIL_BATTLE_RESULT))
                addReport(told, mail.battleresult(), phone->player.id);
            // Turns the new state into a difference. What he owned before and lacks now becomes
            // negative, also if its key has vanished.
            for (const auto &[object, count] : owned)
                changes[object] -= count;
            for (Belongings *each : {&told, &changes}) // the troops eat meanwhile
                std::erase_if(*each, [](const auto &part) { return part.second == 0 || part.first == FOOD; });
            // Guards the next line: two empty maps would be equal, too.
            EXPECT_FALSE(told.empty());
            EXPECT_EQ(changes, told) << phone->player.name() << ", round " << round;
        }
        // Sends the guests home; otherwise the next round's reinforcement would be refused as a
        // second one.
        for (const Army &guests : reinforcementsOf(ben.player))
            withdraw(world, guests);
        pass(1000);
    }
    const std::int64_t fallen = commonsOf(anna.player).battles().citydestroy();
    EXPECT_GT(battleFigures(anna.player).citydestroy(), 0) << "as a guest in a rally";
    // Each conquest counts once for the alliance and for one member only, so the members' figures
    // must add up to hers.
    EXPECT_EQ(battleFigures(anna.player).citydestroy() + battleFigures(ben.player).citydestroy(), fallen);
}

TEST_F(Marches, PromiseEachBedOnceWhenTwoAreOut)
{
    constexpr std::int64_t Free = 30;
    // Fills the hospital until 30 beds are left: of 100 free ones, 70 get a wounded man. The
    // troops are gained and taken first, so the healthy ones stay as they were.
    const std::int64_t taken = freeBeds(anna.player) - Free;
    gainTroops(anna.player, {{Militia, taken}});
    takeTroops(anna.player, {{Militia, taken}});
    woundTroops(anna.player, {{Militia, taken}});
    for (int hunt = 0; hunt < 2; ++hunt) {
        auto request = order(anna, place(Bandits), {{Militia, 400}});
        // The first hunt still has her commander, so the second needs a hero of its own.
        if (hunt == 1)
            write(*request.mutable_heroid(), newHero(anna.player, City_Position::Commander));
        ASSERT_EQ(send(anna, request), Err_None);
    }
    pass(3600);
    EXPECT_TRUE(armies(anna).empty());
    std::int64_t promised = 0;
    for (const tutorial::Mail &report : mails(anna, MAIL_BATTLE_RESULT)) {
        const auto &hunters = report.battleresult().atkarmylist(0);
        promised += hunters.wounded(0).value();
        // In a hunt a man dies only for want of a bed, so both numbers must agree.
        EXPECT_EQ(hunters.withoutbed(), hunters.death(0).value()) << "a hunt costs nobody else";
    }
    // Both armies were out at the same time and each could have seen 30 free beds. The first
    // battle must keep its share from the second, or 60 would be promised.
    EXPECT_EQ(promised, Free);
    EXPECT_EQ(freeBeds(anna.player), 0);
}

TEST_F(Marches, KeepTheBedsThatTheirReportHasPromised)
{
    ASSERT_EQ(send(anna, place(Bandits)), Err_None);
    arrive(anna);
    const std::int64_t wounded = army(anna).troops(0).wounded();
    // The hospitals lose their levels between battle and return, so there is no free bed left when
    // the wounded arrive. They are taken in all the same, because the report has said so.
    for (auto &building : *anna.player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == int(Build_Cate::Build_Hospital))
            building.mutable_mapblock()->set_lv(0);
    ASSERT_EQ(freeBeds(anna.player), 0);
    arrive(anna);
    EXPECT_EQ(troopsIn(anna.player, TroopState::Troop_Injured)[Spearmen], wounded);
}

TEST_F(Marches, TakeNoMoreCaptivesThanThePrisonHolds)
{
    const std::int64_t limit =
        BuildLT::GetSlaveLimit(Build_Cate::Build_Prison,
                               std::max(1, int(anna.player.level(Build_Cate::Build_Prison))))
            .value();
    for (const std::int64_t room : {1, 0}) {
        // change() takes a difference. With a limit of 100, room for 1 and 40 captives she gets 59
        // more and has 99. In the second pass the prison is full, and the hunt must still work but
        // add nobody.
        anna.player.change(SLAVE_COUNT, limit - room - anna.player.count(SLAVE_COUNT));
        ASSERT_EQ(send(anna, place(Bandits)), Err_None);
        arrive(anna);
        EXPECT_EQ(anna.player.count(SLAVE_COUNT), limit);
        arrive(anna);
    }
}

TEST_F(Marches, WearAWanderingMonsterDown)
{
    const MapPoint wanderer = place(WanderingMonster);
    ASSERT_EQ(send(anna, wanderer, {{Spearmen, 20}}), Err_None);
    arrive(anna);
    // Twenty men can't kill it but leave it hurt: the progress lies strictly between 0 and 1 and
    // stays on the tile after the battle.
    EXPECT_GT(tile(wanderer).progress(), 0);
    EXPECT_LT(tile(wanderer).progress(), 1);
    // As long as the tile was made to last, so it is free again, beaten or not.
    pass(100000);
    EXPECT_EQ(tile(wanderer).cate(), int(Block_Ldle));
}

TEST_F(Marches, GatherUntilTheyAreDrivenOutOrTheFieldIsEmpty)
{
    const MapPoint field = place(WildFields);
    anna.player.goods()[TOWN_PORTIAL] = 1;
    ASSERT_EQ(send(anna, field, {{Militia, 300}}), Err_None);
    // Recalled at once, which uses up the only portal. The army never reached the field, but its
    // march must still be shown as that of gatherers.
    ASSERT_EQ(recall(anna, army(anna).id()), Err_None);
    EXPECT_TRUE(marchRecord(world, army(anna)).gathers()) << "and looks like it on its way home";
    arrive(anna);
    ASSERT_EQ(send(anna, field, {{Militia, 300}}), Err_None);
    arrive(anna);
    EXPECT_EQ(MapPoint(anna.last<tutorial::PlayerPointPB>(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK)
                           .pointlist()
                           .at(0)),
              field);
    // Time to gather something, which she must keep when Ben's larger army drives hers out.
    pass(200);
    ASSERT_EQ(send(ben, field, {{Spearmen, 600}, {Militia, 1200}}), Err_None);
    arrive(ben);

    const std::int64_t saved = army(anna).load().at(FOOD);
    EXPECT_GT(saved, 400);
    EXPECT_TRUE(isReturning(army(anna)));
    EXPECT_EQ(tile(field).playerid(), ben.player.id);
    // The field held 4000. What Anna carries off is no longer there for Ben: had she saved 450, he
    // could gather 3550.
    EXPECT_EQ(army(ben).maxgather(), 4000 - saved);
    EXPECT_EQ(anna.last<tutorial::PersonListPB>(CMD_GAME_INIT, STC_GET_ENEMYLIST_BACK).playerlistid().at(0),
              ben.player.id);
    // Brings the end of the field forward by an hour, into the time in which Ben gathers. He must
    // still get all that is left, and only then may the tile become free.
    world.shorten(world.timers("regrowth").at(0).id(), ONE_HOUR_SEC);
    arrive(ben);
    EXPECT_EQ(army(ben).load().at(FOOD), 4000 - saved) << "of a field that didn't vanish under him";
    EXPECT_EQ(tile(field).cate(), int(Block_Ldle));
}

TEST_F(Marches, TakeAsLongAsTheirPhoneSays)
{
    // One level below NearMonsters_lv, where a Boar is reached in the fixed time NearMonsterTime.
    // The other targets still take as long as the way does.
    for (auto &building : *anna.player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == Build_Cate::Build_Castle)
            building.mutable_mapblock()->set_lv(NearMonsters_lv - 1);
    // Stays in her own row, so the distance is simply the difference in x.
    MapPoint goal = home(anna) + MapPoint(20, 0);
    while (tile(goal).cate() != int(Block_Ldle))
        goal = goal + MapPoint(1, 0);
    constexpr int Speed = PropertyAdditionID::MarchSpeed;
    const double way = double(goal.x - home(anna).x) * Base_Move_Time;
    const double own = heroBonus(anna.player, commander(anna), Speed) + anna.player.bonus(Speed);
    const auto makeWay = [&](double seconds) {
        // The time is way / (1 + bonus), solved for the boost that is missing. For a way of 600, a
        // goal of 300 seconds and 0.1 of her own, it is 600 / 300 - 1 - 0.1 = 0.9. `own` was read
        // before the first boost, so a second call has to replace that and not add to it.
        startBuff(anna.player, {{Speed, way / seconds - 1 - own}}, ONE_DAY_SEC);
    };
    // The half second must be cut off: the phone is told 300.
    makeWay(300.5);
    for (const auto &[block, seconds] :
         {std::pair(Boar, NearMonsterTime), {WanderingMonster, 300}, {0, 300}}) {
        clearTile(world, goal);
        placeOnTile(world, goal, block, ONE_DAY_SEC);
        ASSERT_EQ(send(anna, goal, {{Spearmen, 100}}), Err_None) << block;
        EXPECT_EQ(timeLeft(anna), seconds) << block;
        arrive(anna);
        // A camp stays until it is called back, while who has fought a monster turns round by
        // himself. Either way home must take as long as the way out.
        if (!isReturning(army(anna)))
            recall(anna, army(anna).id());
        EXPECT_EQ(timeLeft(anna), seconds) << "home from " << block;
        arrive(anna);
    }
    // The limit applies before the fraction is cut off; half a second too long would otherwise
    // pass as exactly the limit.
    makeWay(MaxMoveTime + 0.5);
    EXPECT_EQ(send(anna, goal), Err_Max_Move_Time);
    makeWay(MaxMoveTime - 0.5);
    EXPECT_EQ(send(anna, goal), Err_None);
}

TEST_F(Marches, TurnRoundForAnItemAndHastenForAnother)
{
    // Both offsets are multiples of 4 and the steps of the search keep them so. The point a
    // quarter of the way along then falls on a whole tile.
    MapPoint goal = home(anna) + MapPoint(20, 40);
    while (tile(goal).cate() != int(Block_Ldle))
        goal = goal + MapPoint(4, 8);
    startBuff(anna.player, {{PropertyAdditionID::MarchSpeed, 0.3}}, ONE_DAY_SEC);
    ASSERT_EQ(send(anna, goal), Err_None);
    const std::int64_t whole = timeLeft(anna);
    EXPECT_NEAR(double(whole),
                double(BattleLogic::GetDistance(home(anna), goal) * Base_Move_Time) /
                    (1 + bonusesOf(world, army(anna))(PropertyAdditionID::MarchSpeed)),
                1);
    tutorial::SpeedUpBattleQueuePB faster;
    // Army and timer are named once and used for all three attempts; only the item changes. Ben
    // names an army that isn't his, and a portal is no item for hastening.
    faster.set_armyid(army(anna).id());
    faster.set_queueid(army(anna).timeid());
    const auto hasten = [&](Phone &phone, int item) {
        faster.set_itemid(item);
        return phone.ask(CMD_ARMY_MODULE, CTS_SPEED_UP_BATTLEQUEUE, faster);
    };
    EXPECT_EQ(hasten(ben, LightBoots).err(), Err_NOT_USE);
    EXPECT_EQ(hasten(anna, TOWN_PORTIAL).err(), Err_NOT_USE);
    // The item takes a quarter off what remains: 200 seconds become 150.
    EXPECT_NEAR(hasten(anna, LightBoots).armydata().timeinfo().remaining(), whole * 0.75, 1);

    anna.player.goods()[TOWN_PORTIAL] = 0;
    EXPECT_EQ(recall(anna, army(anna).id()), Err_Not_Enough);
    anna.player.goods()[TOWN_PORTIAL] = 2;
    EXPECT_EQ(recall(anna, army(anna).id()), Err_None);
    // No time has passed, but the item has brought the army a quarter of the way. That is where it
    // turns round, and it needs the same quarter of the time to get back.
    EXPECT_EQ(MapPoint(army(anna).out()),
              home(anna) + MapPoint((goal.x - home(anna).x) / 4, (goal.y - home(anna).y) / 4));
    EXPECT_NEAR(timeLeft(anna), whole * 0.25, 2);
    EXPECT_EQ(recall(anna, army(anna).id()), Err_troop_callback);
    // One of two portals is gone. The refused second recall cost nothing.
    EXPECT_EQ(anna.player.count(TOWN_PORTIAL), 1);
}

TEST_F(Marches, PlunderACityUnlessItsShieldWasRaisedInTime)
{
    gainTroops(anna.player, {{Champions, 3000}});
    ben.player.change({{STONE, 5000000}, {SILVER, 150000}});
    startBuff(anna.player, {{PropertyAdditionID::TroopLoad, 0.3}}, ONE_DAY_SEC);
    const std::int64_t stone = ben.player.count(STONE);
    const double safe = BuildLT::GetBaseInfo(Build_Cate::Build_Storehouse,
                                             int(ben.player.level(Build_Cate::Build_Storehouse)))
                            ->Benefits.front()
                            .value;
    // What others can see or take of the silver is what the storehouse doesn't keep safe: with a
    // share of 0.1, 135000 of 150000.
    EXPECT_NEAR(valueOf(stockOf(world, ben.player.id), SILVER), ben.player.count(SILVER) * (1 - safe), 1);
    ASSERT_EQ(send(anna, home(ben), {{Champions, 3000}}), Err_None);
    arrive(anna);
    EXPECT_TRUE(isBurning(world, ben.player.id));
    EXPECT_TRUE(troopsAtHome(ben.player).empty());
    EXPECT_GT(army(anna).load().at(STONE), 0);
    EXPECT_EQ(ben.player.count(STONE), stone - army(anna).load().at(STONE));
    // Kept as it is now, for the load has to be compared with the men who are left and with the
    // bonus that counts for this army.
    const Army robbers = army(anna);
    std::int64_t loot = 0;
    for (const auto &[resource, amount] : robbers.load())
        loot += amount;
    // There is more in the city than they can carry, so the loot is limited by the healthy men
    // times their load, raised by the bonus. The 10 allow for rounding.
    EXPECT_NEAR(double(loot),
                double(healthyTroops(robbers) * TroopLT::GetLoad(Champions)) *
                    (1 + bonusesOf(world, robbers)(PropertyAdditionID::TroopLoad)),
                10);
    EXPECT_GT(anna.player.count(KILLS), 0);
    arrive(anna);

    // Two armies are on their way to Ben, Anna's and a settler's, when the shield goes up. Both
    // must turn round at the gate with no battle and no loot.
    ASSERT_EQ(send(anna, home(ben)), Err_None);
    handlers().troubleNamed("attack")(world, ben.player.id);
    EXPECT_EQ(mails(ben, MAIL_EARLYWARN).size(), 3) << "a settler marches, too";
    const std::size_t battles = mails(ben, MAIL_BATTLE_RESULT).size();
    startBuff(ben.player, Peace8H);
    arrive(anna);
    EXPECT_TRUE(isReturning(army(anna)));
    EXPECT_TRUE(army(anna).load().empty());
    pass(ONE_HOUR_SEC);
    EXPECT_EQ(mails(ben, MAIL_BATTLE_RESULT).size(), battles) << "it turns a settler away, too";
}

// What everybody loses and gains, is told and may count on, once a city has fallen.
TEST_F(Marches, SettleTheAccountsOfBothSidesOfASiege)
{
    // Open to plunder: so much more than the storehouse protects is put into the city for each
    // resource; of silver it is the whole stock.
    constexpr std::int64_t Open = 1000;
    for (Phone *phone : {&anna, &ben}) {
        foundAlliance(phone->player, {});
        build(phone->player, Build_Cate::Build_Prison, 10);
    }
    // Anna's second commander is caught by Ben before the battle, so that the fall of the city has
    // somebody to free. Ben's own hero on the wall is the one to be caught.
    const ObjectId rash = newHero(anna.player, City_Position::Commander),
                   warden = newHero(ben.player, City_Position::Vindicator);
    ASSERT_TRUE(captureHero(anna.player, rash, ben.player));
    gainTroops(anna.player, {{Champions, 3000}});
    gainTroops(ben.player, {{Caltrops, 50}});
    // Levels, stars and experience are raised so that the report must tell the true values; the
    // ones a new player starts with could be right by accident.
    setTroopLevel(anna.player, Champions, 3);
    setTroopLevel(ben.player, Spearmen, 2);
    for (const auto &[phone, hero] : {std::pair{&anna, commander(anna)}, {&ben, warden}}) {
        findHero(phone->player, hero)->mutable_baseproperty()->set_startlevel(3);
        giveHeroExp(phone->player, hero, 5000);
    }
    // The skill and the boost are there so that hero and city both add to one bonus. The report
    // must then tell the two shares apart, and `shared` below makes sure that there is such a
    // case.
    auto &skill = *findHero(anna.player, commander(anna))->mutable_skilllist()->add_skilldata();
    skill.set_key(BattleCry);
    skill.set_value(5);
    startBuff(anna.player, {{PropertyAdditionID::TroopAttackBuff, 0.2}}, ONE_DAY_SEC);

    ASSERT_EQ(send(anna, home(ben), {{Champions, 3000}}), Err_None);
    const Army storm = army(anna);
    const ObjectId leader(storm.hero());
    std::map<int, double> warned, marching;
    // The warning lists only the bonuses that apply, so those of 0 are left out of the expected
    // map as well.
    const tutorial::Mail warning = mails(ben, MAIL_EARLYWARN).back();
    for (const auto &told : warning.earlywarn().armydata().buffdata())
        warned[int(told.addpropertyid())] = told.value();
    int shared = 0;
    for (const int bonus : battleBonuses()) {
        if (const double whole = bonusesOf(world, storm)(bonus); whole != 0)
            marching[bonus] = whole;
        shared += heroBonus(anna.player, leader, bonus) != 0 && anna.player.bonus(bonus) != 0;
    }
    EXPECT_EQ(warned, marching);
    EXPECT_EQ(ObjectId(warning.earlywarn().herodata().heroid()), leader);
    EXPECT_GT(shared, 0) << "hero and city add to the same";

    // Stops a second before the gate: everything read from here to the arrival is the state in
    // which the battle begins.
    pass(double(timeLeft(anna)) - 1);
    std::map<int, double> ofHero; // before he learns from the battle
    for (const int bonus : battleBonuses())
        ofHero[bonus] = heroBonus(anna.player, leader, bonus);
    for (Phone *phone : {&anna, &ben})
        phone->player.did({Deed::LoggedIn}); // their power is counted anew
    // As the storehouse's page says: so much of each resource, and a share of the silver.
    const BuildingLevel &storehouse = *BuildLT::GetBaseInfo(
        Build_Cate::Build_Storehouse, int(ben.player.level(Build_Cate::Build_Storehouse)));
    // For silver the storehouse keeps a share: at 0.1, 100 of the 1000 are safe and 900 are taken.
    // Of the other resources it keeps a fixed amount, so the city gets that plus 1000, and 1000
    // are taken.
    std::map<int, double> safe{{SILVER, Open * storehouse.Benefits.front().value}}, taken;
    for (const int resource : {FOOD, WOOD, STONE, ORE})
        safe[resource] = valueOf(storehouse.ResourceAmount, resource);
    for (const auto &[resource, amount] : safe) {
        ASSERT_GT(amount, 0);
        const double stored = resource == SILVER ? double(Open) : amount + double(Open);
        // Adds the difference to what he has, which sets the stock exactly.
        ben.player.change(resource, std::int64_t(stored) - ben.player.count(resource));
        taken[resource] = stored - amount;
    }
    const std::int64_t plundered = taskProgress(anna.player, TaskClass::GRAB_RES),
                       killed = taskProgress(anna.player, TaskClass::KILL_ARMY);
    const std::int64_t kills = anna.player.count(KILLS), captives = anna.player.count(SLAVE_COUNT);
    // What one side was before the battle. The initial values are read when `sides` is built, so
    // that must happen before the arrival. They use phone and hero, which therefore have to be
    // declared first.
    struct Side {
        Phone &phone;
        ObjectId hero;
        TroopCounts troops; // and traps
        HeroRecord record = *heroRecord(phone.player, hero);
        std::int64_t heroPower = ::heroPower(phone.player, hero), learnt = experienceOf(phone.player, hero);
    };
    const Side sides[] = {{anna, leader, {{Champions, 3000}}},
                          {ben, warden, troopsIn(ben.player, TroopState::Troop_Idle)}};
    arrive(anna);

    std::int64_t loot = 0;
    const Army victors = army(anna);
    const auto report = mails(anna, MAIL_BATTLE_RESULT).back().battleresult();
    EXPECT_EQ(MapPoint(report.pos()), home(ben));
    EXPECT_FALSE(report.isnpc());
    for (const Side &side : sides) {
        // The first entry is the attacker; the address tells which one the loop is at.
        const bool attacks = &side == sides;
        const Player &player = side.phone.player;
        const auto &info = attacks ? report.atkinfo() : report.definfo();
        const auto &told = attacks ? report.atkarmylist(0) : report.defarmylist(0);
        EXPECT_EQ(MapPoint(info.pos()), home(side.phone));
        // The report gives the power of those who fought, counted with all who fell.
        EXPECT_EQ(info.power(), troopPower(player, side.troops)) << "when the battle began";
        EXPECT_EQ(troopsThatFought(told), side.troops);
        for (int i = 0; i < told.troops_size(); ++i)
            EXPECT_EQ(told.levellist(i), troopLevel(player, told.troops(i).key()));
        EXPECT_EQ(ObjectId(told.heroid()), side.hero);
        EXPECT_EQ(std::tuple(told.lv(), told.startlv(), told.heropower()),
                  std::tuple(side.record.lv, side.record.star, side.heroPower));
        EXPECT_EQ(told.exp(), experienceOf(player, side.hero) - side.learnt);
        const auto own = mails(side.phone, MAIL_BATTLE_RESULT).back().battleresult();
        EXPECT_EQ(own.win(), attacks);
        // Each side's own mail names a replay, and it must be stored with that side.
        EXPECT_TRUE(std::as_const(player).state<saved::Replays>().battles().contains(own.battlerecordid()));
    }
    const auto ranks = std::views::iota(1, ChestsLT::GetChestsAllRankLen() + 1);
    // A chest must belong to a rank whose range of levels holds that of the beaten castle. It
    // stands first in the list of prizes.
    EXPECT_TRUE(std::ranges::any_of(ranks, [&](int rank) {
        return std::ranges::count(ChestsLT::GetBoxID(rank), report.resourcelist(0).key()) &&
               ChestsLT::GetPVPLV(rank)->holds(Kingdom::cityLevel(world, ben.player.id));
    })) << "a chest as the beaten castle's level leaves it";
    std::int64_t fallen = 0, fallenTraps = 0;
    for (const auto &part : {report.defarmylist(0).wounded(), report.defarmylist(0).death()})
        for (const auto &troop : part)
            (isTrap(troop.key()) ? fallenTraps : fallen) += troop.value();
    EXPECT_GT(fallenTraps, 0);
    EXPECT_EQ(anna.player.count(KILLS), kills + fallen + fallenTraps);
    // One captive for every ten men who fell, rounded up: 41 fallen make 5.
    EXPECT_EQ(anna.player.count(SLAVE_COUNT), captives + std::int64_t(std::ceil(double(fallen) / 10)));
    for (const auto &[resource, amount] : victors.load()) {
        loot += amount;
        // The same loot is told for the whole side and for her army. She fought alone, so both
        // must equal what the army carries.
        for (const auto &told : {report.resourcelist(), report.atkarmylist(0).resourcelist()})
            EXPECT_EQ(valueOf(pairsOf(told), resource), amount);
    }
    for (const auto &[resource, amount] : safe) {
        EXPECT_NEAR(ben.player.count(resource), amount, 10) << resource; // the troops eat
        EXPECT_NEAR(victors.load().at(resource), taken[resource], 10) << resource;
    }
    for (const auto &told : report.atkarmylist(0).herobuff()) {
        const int bonus = int(told.addpropertyid());
        // Shares are told in percent: `value` is the hero's as it was before he learnt from this
        // battle, `value_2` that of the city.
        EXPECT_DOUBLE_EQ(told.value(), 100 * ofHero[bonus]) << bonus;
        EXPECT_DOUBLE_EQ(told.value_2(), 100 * anna.player.bonus(bonus)) << bonus;
    }

    for (Phone *phone : {&anna, &ben}) {
        // The power was kept up to date through the battle if counting it anew changes nothing.
        const std::int64_t told = phone->player.count(POWER);
        phone->player.did({Deed::LoggedIn});
        EXPECT_EQ(phone->player.count(POWER), told) << phone->player.name();
    }
    EXPECT_EQ(taskProgress(anna.player, TaskClass::GRAB_RES), plundered + loot);
    EXPECT_EQ(taskProgress(anna.player, TaskClass::KILL_ARMY) - killed, anna.player.count(KILLS) - kills);
    EXPECT_EQ(commonsOf(anna.player).battles().citydestroy(), 1);
    EXPECT_EQ(commonsOf(ben.player).battles().battlelost(), 1);
    EXPECT_EQ(battleFigures(ben.player).citylost(), 1);
    EXPECT_EQ(prisonersOf(anna), std::vector{warden});
    EXPECT_EQ(valueOf(pairsOf(report.resourcelist()), warden.ObjectID), 1) << "her greatest prize";
    EXPECT_TRUE(prisonersOf(ben).empty());
    const HeroRecord captive = *heroRecord(ben.player, warden);
    EXPECT_EQ(captive.capturedPlayerID, anna.player.id);
    EXPECT_EQ(anna.player.city().prisondata().prisondata(0).herolv(), captive.lv);
    EXPECT_EQ(mails(ben, MAIL_HERO_BECAPTURED).size(), 1);
    EXPECT_EQ(mails(anna, MAIL_HERO_CAPTURED).size(), 1);

    EXPECT_EQ(cityState(anna, ben.player.id), BlockState::Fired) << "everybody sees it";
    EXPECT_LT(ben.player.count(CULTURE_LEVEL), BuildingRules::cultureLimit(ben.player));
    EXPECT_TRUE(std::as_const(ben.player).state<saved::ShopOpenings>().shops().contains(PVPLOST_SHOP_ITEM));
    // The winner is entered as an enemy for three days from now on.
    EXPECT_NEAR(std::as_const(ben.player).state<saved::Warrior>().enemies().at(anna.player.id) - world.now(),
                3 * ONE_DAY_SEC, 1);
    const tutorial::NotityPlayerPB &record = battleFigures(anna.player);
    EXPECT_EQ(std::tuple(record.battlewin(), record.battlelost(), record.battleratio()),
              std::tuple(1, 0, 1.0));
    EXPECT_EQ(record.troopskilled(), anna.player.count(KILLS));
    // The fire on the map lasts three hours.
    pass(3 * ONE_HOUR_SEC);
    EXPECT_EQ(cityState(anna, ben.player.id), BlockState::Normal_State);
}

TEST_F(Marches, FindNothingButStoresInACityThatHasJustFallen)
{
    // Anna's hero sits in Ben's prison from the start, so that it shows whether a raid without a
    // conquest opens it.
    const ObjectId captive = newHero(anna.player, City_Position::Commander);
    build(ben.player, Build_Cate::Build_Prison, 10);
    ASSERT_TRUE(captureHero(anna.player, captive, ben.player));
    Phone carl(world, "carl");
    const auto raid = [&](Phone &phone) {
        // The city is emptied of troops and filled with stone before each raid, so one Militia is
        // enough to win and there is always something to take.
        takeTroops(ben.player, troopsAtHome(ben.player));
        ben.player.change(STONE, 1'000'000);
        const std::int64_t culture = ben.player.count(CULTURE_LEVEL);
        ASSERT_EQ(send(phone, home(ben), {{Militia, 1}}), Err_None);
        arrive(phone);
        EXPECT_GT(army(phone).load().at(STONE), 0);
        // Only a conquest lowers the culture, which is how the test tells it from a mere
        // plundering.
        const bool conquered = ben.player.count(CULTURE_LEVEL) < culture;
        EXPECT_EQ(mails(phone, MAIL_SYSTEM).empty(), conquered) << "he reads why he has won no more";
        arrive(phone);
    };
    raid(carl);
    EXPECT_EQ(battleFigures(carl.player).citydestroy(), 1);
    // Follows while the city still burns from Carl's raid: she gets stone, but the city counts as
    // fallen once.
    raid(anna);
    EXPECT_EQ(battleFigures(anna.player).citydestroy(), 0);
    EXPECT_EQ(heroRecord(anna.player, captive)->state, HeroState::Idle) << "the prison opens all the same";
    EXPECT_EQ(battleFigures(ben.player).citylost(), 1);
    // The second raid hasn't lengthened the fire or put it out. With one more hour the three are
    // over, and the next raid is a conquest again.
    pass(2 * ONE_HOUR_SEC);
    EXPECT_EQ(cityState(anna, ben.player.id), BlockState::Fired) << "she could have known";
    EXPECT_EQ(cityState(ben, ben.player.id), BlockState::Fired) << "he sees the same on the map";
    EXPECT_EQ(ben.player.city().mapblock().blockstate(), int(BlockState::Normal_State))
        << "but at home it doesn't flash red for hours";
    pass(ONE_HOUR_SEC);
    raid(carl);
    EXPECT_EQ(battleFigures(carl.player).citydestroy(), 2);
}

TEST_F(Marches, RaidASettlerWhoRecoversInSixHours)
{
    const Settler settler =
        Kingdom::settlers(world, home(anna) - MapPoint(9, 9), home(anna) + MapPoint(9, 9)).at(0);
    gainTroops(anna.player, {{Champions, 3000}});
    struct Seen {
        double troops = 0, stores = 0;
    };
    // Scouts report at once, so each call measures the settler as he is at this moment, troops and
    // stores summed over all kinds.
    const auto seenByScouts = [&] {
        EXPECT_EQ(scout(anna.player, settler.city), Err_None);
        const auto seen = mails(anna, MAIL_INVESTIGATE).back().investigate();
        Seen sum;
        for (const auto &troop : seen.armydata(0).troop())
            sum.troops += double(troop.value());
        for (const auto &resource : seen.resource())
            sum.stores += double(resource.value());
        return sum;
    };
    const Seen before = seenByScouts();
    EXPECT_GT(before.troops, 0);
    ASSERT_EQ(send(anna, settler.city, {{Champions, 3000}}), Err_None);
    arrive(anna);
    const auto report = mails(anna, MAIL_BATTLE_RESULT).back().battleresult();
    ASSERT_TRUE(report.win());
    EXPECT_EQ(report.definfo().name(), settler.name);
    EXPECT_EQ(cityState(ben, settler.id), BlockState::Fired);
    EXPECT_LT(seenByScouts().stores, before.stores / 100);
    EXPECT_LT(seenByScouts().troops, before.troops / 10);
    // The extra second puts the look just behind the end of the fire. Half of the six hours have
    // passed, and half of what he lost must be back.
    pass(3 * ONE_HOUR_SEC + 1);
    EXPECT_EQ(cityState(ben, settler.id), BlockState::Normal_State);
    EXPECT_NEAR(seenByScouts().stores, before.stores / 2, before.stores / 50);
    EXPECT_NEAR(seenByScouts().troops, before.troops / 2, before.troops / 20);
    pass(3 * ONE_HOUR_SEC);
    // Exactly as before and not just nearly: the recovery has to end and not come close for ever
    // or go beyond.
    EXPECT_EQ(seenByScouts().stores, before.stores);
    EXPECT_EQ(seenByScouts().troops, before.troops);
}

TEST_F(Marches, TellWhyTheyTurnedRound)
{
    gainTroops(anna.player, {{Champions, 3000}});
    const auto letters = [&] { return mails(anna, MAIL_SYSTEM); };
    const MapPoint boar = place(Boar);
    // Transports need a market.
    build(anna.player, Build_Cate::Build_Market, 1);
    const auto march = [&](MapPoint target) { return send(anna, target); };
    const auto trade = [&](MapPoint) {
        // The alliance is made only when this case starts; before, it would forbid the march
        // against Ben.
        ally();
        return transport(anna.player, ben.player.id, {{STONE, 1000}});
    };
    // Target, how to set out, what changes on the way, and the text that must explain it. The
    // change comes after the start, as the same state would have refused the order.
    const std::tuple<MapPoint, std::function<int(MapPoint)>, std::function<void()>, std::string> cases[] = {
        {boar, march, [&] { clearTile(world, boar); }, "target_changed"},
        {home(ben), march, [&] { startBuff(ben.player, Peace8H); }, "target_shielded"},
        {home(ben), trade, [&] { leaveAlliance(ben.player, opType_BeOut, anna.player.id); },
         "target_no_ally"},
    };
    for (const auto &[target, setOut, change, why] : cases) {
        ASSERT_EQ(setOut(target), Err_None);
        change();
        arrive(anna);
        ASSERT_TRUE(isReturning(army(anna)));
        ASSERT_FALSE(letters().empty());
        EXPECT_NE(letters().back().title().find(std::to_string(target.x)), std::string::npos);
        EXPECT_EQ(letters().back().content(), serverText(why, "en"));
        arrive(anna);
    }
    // Each case calls `arrive` twice, and only the first may bring a letter.
    EXPECT_EQ(letters().size(), std::size(cases)) << "none on the way home";
}

TEST_F(Marches, LoseTheirCommanderAtTheWallsAndFreeHimWhenTheCityFalls)
{
    const ObjectId rash = commander(anna), warden = newHero(ben.player, City_Position::Vindicator);
    const auto stateOf = [](const Phone &phone, ObjectId hero) {
        return heroRecord(phone.player, hero)->state;
    };
    const auto stormWith = [&](const TroopCounts &troops) {
        // Noted before the battle, since he may no longer hold the post after it. If he is caught,
        // nobody is left to ride home and there is no army; otherwise one returns with him, even
        // if all his men have fallen.
        const ObjectId leader = commander(anna);
        ASSERT_EQ(send(anna, home(ben), troops), Err_None);
        arrive(anna);
        EXPECT_EQ(armies(anna).empty(), stateOf(anna, leader) == HeroState::BeCaptured)
            << "a hero who is left rides home, and nobody else";
        pass(ONE_HOUR_SEC);
        ASSERT_TRUE(armies(anna).empty());
    };
    stormWith({{Militia, 1}});
    EXPECT_EQ(stateOf(anna, rash), HeroState::Idle) << "there is no prison for him";

    // Anna needs a prison, too, for the victory at the end, where Ben's warden goes into it.
    build(anna.player, Build_Cate::Build_Prison, 10);
    build(ben.player, Build_Cate::Build_Prison, 1);
    auto &his = *findHero(anna.player, rash)->mutable_baseproperty();
    const int level = his.lv();
    // One level above the greatest that a prison of level 1 can hold. His true level is put back
    // for the next storm, which differs in nothing else.
    his.set_lv(int(BuildLT::GetCapturedMaxLv(Build_Cate::Build_Prison, 1).value()) + 1);
    stormWith({{Militia, 1}});
    EXPECT_EQ(stateOf(anna, rash), HeroState::Idle) << "no cell holds so great a hero";
    his.set_lv(level);
    stormWith({{Militia, 1}});
    EXPECT_EQ(stateOf(anna, rash), HeroState::BeCaptured) << "also after his army has come home";
    EXPECT_EQ(prisonersOf(ben), std::vector{rash});
    EXPECT_TRUE(heroesAt(anna.player, City_Position::Commander).empty());

    // Another hero takes the post, because the captive left it empty and an army from here on
    // needs a leader.
    newHero(anna.player, City_Position::Commander);
    stormWith({{Militia, 1}});
    EXPECT_EQ(prisonersOf(ben), std::vector{rash}) << "its only cell is taken";
    gainTroops(anna.player, {{Champions, 3000}});
    // The city falls: its prison opens and the warden is caught in the same battle.
    stormWith({{Champions, 3000}});
    EXPECT_EQ(stateOf(anna, rash), HeroState::Idle);
    EXPECT_EQ(heroRecord(anna.player, rash)->capturedPlayerID, 0);
    EXPECT_TRUE(prisonersOf(ben).empty());
    EXPECT_EQ(stateOf(ben, warden), HeroState::BeCaptured);
    EXPECT_EQ(prisonersOf(anna), std::vector{warden});
}

TEST_F(Marches, GuardAnAllyUntilHeLeavesTheAlliance)
{
    EXPECT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_Help_Alliance);
    ally();
    EXPECT_EQ(checkTarget(anna.player, tile(home(ben))), Err_Target_Ally);
    EXPECT_GT(embassyRoom(ben.player), 100);
    ASSERT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_None);
    // Room is 0 though the guests are only 100: the number of armies is the limit here, not their
    // size.
    EXPECT_EQ(embassyRoom(ben.player), 0) << "it hosts one army";
    EXPECT_EQ(embassySize(ben.player), 100);
    // Her second army and that of another ally are refused for different reasons, and her own
    // comes first although the embassy is full as well.
    EXPECT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_Once_Reinforce);
    arrive(anna);
    EXPECT_EQ(reinforcementsOf(ben.player).at(0).doing(), Army::GUARDS);
    Phone carl(world, "carl");
    enterAlliance(carl.player, allianceOf(anna.player));
    EXPECT_EQ(reinforce(carl.player, ben.player.id, {{Militia, 100}}), Err_Embassy_Taken);
    // Ben's leaving alone turns the guests round; nobody calls them back.
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    EXPECT_EQ(army(anna).cate(), int(BattleQueue_HelpBack));
    EXPECT_EQ(mails(anna, MAIL_SYSTEM).back().content(), serverText("target_no_ally", "en"));
}

TEST_F(Marches, GoHomeWhenAllHaveFallenForAnAlly)
{
    ally();
    // The skill of Ben's hero helps his guests: it adds 10 percent to their defence, which must
    // show in Anna's share of the report.
    auto &skill = *findHero(ben.player, newHero(ben.player, City_Position::Vindicator))
                       ->mutable_skilllist()
                       ->add_skilldata();
    skill.set_key(GuestQuarters);
    skill.set_value(5);
    const std::int64_t beds = freeBeds(anna.player);
    ASSERT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_None);
    arrive(anna);
    Phone carl(world, "carl");
    gainTroops(carl.player, {{Champions, 3000}});
    ASSERT_EQ(send(carl, home(ben), {{Champions, 3000}}), Err_None);
    arrive(carl);
    const auto mail = anna.last<tutorial::MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL).mail(0);
    // Entry 0 is the host's own army, and the guest's follows it.
    for (const auto &bonus : mail.battleresult().defarmylist(1).herobuff())
        if (bonus.addpropertyid() == PropertyAdditionID::TroopDefenseBuff)
            EXPECT_NEAR(bonus.value_2(), 100 * anna.player.bonus(PropertyAdditionID::TroopDefenseBuff) + 10,
                        1e-6);
    EXPECT_TRUE(mails(ben, MAIL_CANCEL_ALLIANCE_HELP).empty());
    EXPECT_EQ(mails(ben, MAIL_SYSTEM).back().title(), serverText("guests_fallen", "en"));
    arrive(anna);
    EXPECT_TRUE(armies(anna).empty());
    // Nobody of the 100 is healthy, but 70 are wounded and need beds, and 30 are dead. The army
    // still has to travel home to bring them.
    EXPECT_EQ(freeBeds(anna.player), beds - 70);
    // No place is left occupied by the fallen army, so she may send again.
    EXPECT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_None);
}

TEST_F(Marches, BringAnAllyWhatTheMarketSays)
{
    ally();
    constexpr auto Market = Build_Cate::Build_Market;
    build(anna.player, Market, 1);
    using Shipment = std::map<std::int64_t, std::int64_t>;
    const auto order = [&](const Shipment &goods) { return transport(anna.player, ben.player.id, goods); };
    // Gold isn't carried, a negative amount must not hide behind a positive one, and an empty load
    // is no transport.
    for (const Shipment &refused : {Shipment{{GOLD, 5}}, Shipment{{STONE, 100}, {WOOD, -50}}, Shipment{}})
        EXPECT_EQ(order(refused), Err_COND_NOT_ENOUGH);
    const std::int64_t hers = anna.player.count(STONE), his = ben.player.count(STONE);
    ASSERT_EQ(order({{STONE, 1000}}), Err_None);
    EXPECT_EQ(order({{STONE, 1000}}), Err_March_Too_Soon);
    // Once for the delivery and once for the way back.
    arrive(anna);
    arrive(anna);
    EXPECT_EQ(anna.player.count(STONE), hers - 1000);
    EXPECT_NEAR(ben.player.count(STONE), his + 550, 50);

    anna.player.give({{STONE, 1e7}, {WOOD, 1e7}, {ORE, 1e7}});
    for (int level = 1; const auto tax = BuildLT::GetTax(Market, level); ++level) {
        anna.player.city().mutable_buildinglist()->rbegin()->mutable_mapblock()->set_lv(level);
        // Counted in whole percent, since a fraction such as 0.45 isn't exact in a double: a tax
        // of 0.45 leaves 55.
        const std::int64_t percent = 100 - std::llround(100 * *tax); // of what is sent arrives
        // The capacity limits what arrives, so more may be sent. For 1000 at 55 percent it is
        // (100000 + 54) / 55 = 1819, of which 1000 arrive; 1820 would bring 1001.
        const std::int64_t most = (100 * *BuildLT::GetHelpCapacity(Market, level) + percent - 1) / percent;
        // Together one more than the most, split over two goods, so the sum has to be checked.
        EXPECT_EQ(order({{STONE, most - 5}, {WOOD, 6}}), Err_COND_NOT_ENOUGH);
        for (const Shipment &goods :
             {Shipment{{STONE, 1}}, Shipment{{STONE, 100}}, Shipment{{STONE, 33}, {WOOD, 33}, {ORE, 34}},
              Shipment{{STONE, most - 5}, {WOOD, 5}}}) {
            // Lifts the wait between two transports.
            anna.player.state<saved::Warrior>().set_nexttransport(0);
            ASSERT_EQ(order(goods), Err_None);
            arrive(anna);
            arrive(anna);
            std::int64_t sent = 0, arrived = 0;
            for (const auto &[resource, amount] : goods)
                sent += amount;
            const tutorial::Mail report = mails(ben, MAIL_ALLIANCE_HELP).back();
            for (const auto &part : report.earlywarn().armydata().resource())
                arrived += std::int64_t(part.value());
            // The tax is taken from the whole and rounded once. At 55 percent, 33 + 33 + 34 bring
            // 55; each part rounded down by itself would give 18 + 18 + 18 = 54.
            EXPECT_EQ(arrived, sent * percent / 100) << "of " << sent << " at level " << level;
        }
    }
}

TEST_F(Marches, RallyAndFightAsOne)
{
    const MapPoint bandits = place(Bandits);
    EXPECT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, bandits, 300), Err_Help_Alliance);
    ally();
    // A wait of one second isn't among those that a leader may choose.
    EXPECT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, bandits, 1), Err_Cannot_Battle);
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, bandits, 300), Err_None);
    const Rally rally = *rallyLedBy(anna.player);
    // A rally marks its target on the map while it still gathers.
    EXPECT_EQ(tile(bandits).bedeclarelist().at(0).declareid(), rally.id());
    ASSERT_EQ(joinRally(ben.player, rally.id(), commander(ben), {{Spearmen, 600}}), Err_None);
    EXPECT_EQ(joinRally(ben.player, rally.id(), {}, {{Militia, 5}}), Err_Rally_Joined);

    // Just after the 300 seconds of waiting: the armies march, and nobody who joined can be called
    // back any more.
    pass(301);
    EXPECT_TRUE(tile(home(anna)).declarelist().at(0).declarddata().beginbattle());
    EXPECT_EQ(recall(ben, army(ben).id()), Err_No_Recall);
    arrive(anna);
    EXPECT_EQ(tile(bandits).cate(), int(Block_Ldle)) << "she couldn't have won alone";
    EXPECT_TRUE(allRallies(world).empty());
    // Each goes home from the battlefield directly; Ben's men don't pass through Anna's city.
    EXPECT_EQ(std::pair(MapPoint(army(ben).out()), MapPoint(army(ben).target())),
              std::pair(bandits, home(ben)));
    EXPECT_EQ(beatenLevel(ben.player), 3);
}

TEST_F(Marches, ShareWhatTheyTakeWithThoseWhoFellForIt)
{
    ally();
    Phone carl(world, "carl");
    carl.player.change({{STONE, 5000000}});
    gainTroops(ben.player, {{Champions, 3000}});
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 500}}, home(carl), 300), Err_None);
    ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), commander(ben), {{Champions, 3000}}),
              Err_None);
    pass(301);
    // Read while both armies are still whole, because the loot is shared by what each could carry
    // before the battle.
    const double hers = freeLoad(world, army(anna)), his = freeLoad(world, army(ben));
    arrive(anna);
    // All of Anna's men have fallen, and her army still brings home its share.
    EXPECT_EQ(healthyTroops(army(anna)), 0) << "her troops fight first";
    EXPECT_NEAR(double(army(anna).load().at(STONE)) / double(army(ben).load().at(STONE)), hers / his, 0.001);
    Army survivors = army(ben);
    double taken = 0;
    for (const auto &load : {army(anna).load(), survivors.load()})
        for (const auto &[resource, amount] : load)
            taken += double(amount);
    // Without its load the army shows its full capacity again. The loot of both together is
    // limited by this, what the survivors can carry.
    survivors.clear_load();
    EXPECT_NEAR(taken, freeLoad(world, survivors), 10) << "no more than they can carry";
}

TEST_F(Marches, NeverReachACityInARallyThatTheyMayNotAttackAlone)
{
    ally();
    Phone carl(world, "carl"), dora(world, "dora");
    enterAlliance(dora.player, allianceOf(anna.player));
    // Dora's castle is put just below the level from which cities may be attacked, so joining must
    // be checked like an attack of her own.
    for (auto &building : *dora.player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == Build_Cate::Build_Castle)
            building.mutable_mapblock()->set_lv(Limit_City_lv - 1);
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, home(carl), 300), Err_None);
    const std::int64_t rally = rallyLedBy(anna.player)->id();
    EXPECT_EQ(joinRally(dora.player, rally, {}, {{Militia, 100}}), Err_City_Too_Small);
    ASSERT_EQ(joinRally(ben.player, rally, commander(ben), {{Spearmen, 600}}), Err_None);
    pass(301);
    // He raises the shield on the way, too late to be kept from joining. At the gate only his army
    // turns round; Anna, who leads, fights without him.
    startBuff(ben.player, Peace8H);
    arrive(anna);
    EXPECT_EQ(mails(anna, MAIL_BATTLE_RESULT).size(), 1);
    EXPECT_TRUE(mails(ben, MAIL_BATTLE_RESULT).empty());
    EXPECT_TRUE(isReturning(army(ben)));
    EXPECT_EQ(mails(ben, MAIL_SYSTEM).back().content(), serverText("shielded_himself", "en"));
}

TEST_F(Marches, DontFightForALeaderWhoHidesUnderAShield)
{
    ally();
    Phone carl(world, "carl");
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, home(carl), 300), Err_None);
    ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 70}}), Err_None);
    pass(301);
    // The leader's shield ends the attack for everybody. She and her ally read different reasons
    // for it.
    startBuff(anna.player, Peace8H);
    arrive(anna);
    EXPECT_TRUE(mails(ben, MAIL_BATTLE_RESULT).empty());
    EXPECT_EQ(mails(anna, MAIL_SYSTEM).back().content(), serverText("shielded_himself", "en"));
    EXPECT_EQ(mails(ben, MAIL_SYSTEM).back().content(), serverText("leader_shielded", "en"));
}

TEST_F(Marches, CallARallyOffWhoseTargetIsGone)
{
    ally();
    Phone carl(world, "carl");
    enterAlliance(carl.player, allianceOf(anna.player));
    // Carl's own shield would be a reason to refuse him, too. The answer below must name the
    // missing target instead.
    startBuff(carl.player, Peace8H);
    const Settler hunter =
        Kingdom::settlers(world, home(anna) - MapPoint(9, 9), home(anna) + MapPoint(9, 9)).at(0);
    // The target vanishes once while the rally still gathers and once when it is on its way.
    for (const bool marches : {false, true}) {
        const MapPoint beast = place(Boar);
        // A settler already hunts the same beast. He has to give way to the rally, or he would
        // take its target before it sets out.
        attack(world, armyOf(world, hunter.id, hunter.city, hunter.troops(1)), tile(beast));
        ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, beast, 300), Err_None);
        ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), commander(ben), {{Spearmen, 600}}),
                  Err_None);
        EXPECT_EQ(openRally(anna.player, {}, {{Militia, 100}}, beast, 300), Err_Rally_Led);
        pass(marches ? 301 : 0);
        EXPECT_EQ(tile(beast).cate(), int(Block_Monster)) << "who was on his way already leaves it to them";
        clearTile(world, beast);
        EXPECT_EQ(joinRally(carl.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 100}}),
                  marches ? Err_Rally_Gone : Err_MapPoint_Target)
            << "his shield has nothing to do with it";
        // The rally isn't noticed at once as pointless but within ten seconds. The longer wait
        // after it is for Ben's army to get home.
        pass(10);
        EXPECT_TRUE(allRallies(world).empty()) << "nobody waits for nothing";
        pass(200);
        EXPECT_TRUE(armies(anna).empty() && armies(ben).empty());
        for (const Phone *phone : {&anna, &ben}) {
            const tutorial::Mail letter = mails(*phone, MAIL_SYSTEM).back();
            EXPECT_NE(letter.title().find(std::to_string(beast.x)), std::string::npos);
            EXPECT_EQ(letter.content(), serverText("target_changed", "en"));
        }
    }
    EXPECT_TRUE(mails(ben, MAIL_CANCEL_ALLIANCE_DECLARE).empty()) << "she hasn't called them off";

    Phone dora(world, "dora"), emil(world, "emil");
    const MapPoint city = home(dora);
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, city, 300), Err_None);
    // Dora moves and Emil's city takes her very place. A rally is meant for a player and not for
    // whoever lives at that point.
    write(*dora.player.city().mutable_mapblock()->mutable_posinfo(), freeTile());
    write(*emil.player.city().mutable_mapblock()->mutable_posinfo(), city);
    EXPECT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 100}}), Err_MapPoint_Target)
        << "nobody rallies against Emil";
}

TEST_F(Marches, DontWaitInARallyThatCantAttackAnyMore)
{
    ally();
    // Each case has its own target, whose role is made when it is first asked for. The changes get
    // the leader and the target. The shield on Anna comes last, because she would keep it and
    // couldn't lead another rally.
    const std::tuple<const char *, void (*)(Player &, Player &), const char *> cases[] = {
        {"carl",
         [](Player &, Player &target) { // its city still covers the tile that was to be attacked
             auto &city = *target.city().mutable_mapblock()->mutable_posinfo();
             write(city, MapPoint(city) + MapPoint(1, 0));
         },
         "target_changed"},
        {"dora", [](Player &leader, Player &target) { enterAlliance(target, allianceOf(leader)); },
         "target_is_ally"},
        {"emil", [](Player &, Player &target) { startBuff(target, Peace8H); }, "target_shielded"},
        {"gina",
         [](Player &leader, Player &) { // she comes back for the next
             const std::int64_t aid = allianceOf(leader);
             leaveAlliance(leader, opType_Quit, leader.id);
             enterAlliance(leader, aid);
         },
         "leader_has_left"},
        {"fred", [](Player &leader, Player &) { startBuff(leader, Peace8H); }, "leader_shielded"}};
    for (const auto &[name, happens, reason] : cases) {
        Player &target = *world.rolesOf(name)[0];
        ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, homeOf(world, target.id), 300),
                  Err_None);
        ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 70}}), Err_None);
        happens(anna.player, target);
        pass(10);
        // Ends while still waiting: only 10 of the 300 seconds have gone by.
        EXPECT_FALSE(rallyLedBy(anna.player)) << reason;
        for (const Phone *phone : {&anna, &ben})
            EXPECT_EQ(mails(*phone, MAIL_SYSTEM).back().content(), serverText(reason, "en"));
        // Lets Ben's army get home before he joins the next rally.
        pass(200);
    }
}

TEST_F(Marches, WarnBothSidesOfARallyUntilItIsOver)
{
    ally();
    Phone carl(world, "carl"), cleo(world, "cleo");
    enterAlliance(cleo.player, foundAlliance(carl.player, {}));
    Phone newcomer(world, "newcomer");
    enterAlliance(newcomer.player, allianceOf(anna.player));
    ASSERT_EQ(openRally(anna.player, commander(anna), {{Militia, 100}}, home(carl), 300), Err_None);
    ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 70}}), Err_None);
    // The warning goes to the leader's ally and to the target with his ally, and each copy names
    // the defender. Anna herself needs none.
    for (const Phone *phone : {&ben, &carl, &cleo})
        EXPECT_EQ(mails(*phone, MAIL_ALLIANCE_DECLARE).at(0).alliancedec().defplayerid(), carl.player.id);
    EXPECT_TRUE(mails(anna, MAIL_ALLIANCE_DECLARE).empty());
    EXPECT_TRUE(mails(newcomer, MAIL_ALLIANCE_DECLARE).empty()) << "he has no war hall yet";
    pass(301);
    EXPECT_EQ(mails(ben, MAIL_ALLIANCE_DECLARE).size(), 1) << "it marches";
    const auto alert = mails(carl, MAIL_EARLYWARN).at(0).earlywarn().armydata();
    EXPECT_EQ(std::pair(MapPoint(alert.outpoint()), MapPoint(alert.targetpoint())),
              std::pair(home(anna), home(carl)));
    // All armies of the rally are in the one warning that Carl gets, with the numbers of each.
    std::map<std::int64_t, std::int64_t> warned;
    for (const auto &army : alert.armydata())
        warned[army.playerid()] = army.troop(0).value();
    EXPECT_EQ(warned, (std::map<std::int64_t, std::int64_t>{{anna.player.id, 100}, {ben.player.id, 70}}));
    arrive(anna);
    // The announcements are taken back when the battle is over, and Ben's phone has to hear of it,
    // since it would go on showing its copy.
    for (const Phone *phone : {&ben, &carl, &cleo})
        EXPECT_TRUE(mails(*phone, MAIL_ALLIANCE_DECLARE).empty());
    EXPECT_EQ(ben.last<tutorial::MailList>(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK).mail_size(), 1);
}

TEST_F(Marches, CampOnLandThatDoesntTryToGrowBackForEver)
{
    const auto land = tilesAround(home(anna), 9);
    // A field that the land itself bears, unlike one set down by `place`: only such a one can grow
    // back.
    const MapPoint field =
        *std::ranges::find(land, int(Block_Resources), [&](MapPoint point) { return tile(point).cate(); });
    // Clearing starts the growth of what was there. A camp and a city then cover the two tiles,
    // and a timer that tried again and again beneath them would never end.
    world.transaction([&] {
        for (const MapPoint covered : {field, home(anna)}) // as a city covers some, too
            clearTile(world, covered);
    });
    ASSERT_EQ(send(anna, field), Err_None);
    arrive(anna);
    pass(ONE_HOUR_SEC);
    EXPECT_TRUE(world.timers("regrowth").empty());
    EXPECT_EQ(tile(field).cate(), int(Block_BeStationed));
    EXPECT_FALSE(tile(field).has_lastresource()) << "or a phone takes the camp for a field";
    // With the camp gone nothing covers the land any more, and the field is back at once.
    recall(anna, army(anna).id());
    EXPECT_EQ(tile(field).cate(), int(Block_Resources));
}

TEST_F(Marches, KeepTheCityInPlaceWhileTheyAreOut)
{
    const auto move = [&](MapPoint target) {
        tutorial::MoveCityPB request;
        write(*request.mutable_target(), target);
        return anna.ask(CMD_CITY_MODULE, CTS_MOVE_CITY, request).err();
    };
    anna.player.goods()[SENIOR_PORTIAL] = 1;
    const MapPoint camp = freeTile();
    ASSERT_EQ(send(anna, camp), Err_None);
    arrive(anna);
    EXPECT_EQ(tile(camp).cate(), int(Block_BeStationed));
    // Her armies outside are the reason given, though the place itself is taken as well.
    EXPECT_EQ(move(home(anna)), Err_Armies_Outside);
    EXPECT_EQ(recall(anna, army(anna).id()), Err_None);
    arrive(anna);
    // Another city, a place on the throne's land, one far off the map and one at its very edge.
    // The portal must still be there after all these refusals.
    for (const MapPoint taken : {home(ben), MapPoint(350, 350), MapPoint(INT_MIN, INT_MIN), MapPoint(0, 5)})
        EXPECT_EQ(move(taken), Err_MapPoint_NoRoom);
    EXPECT_EQ(anna.player.count(SENIOR_PORTIAL), 1);

    ally();
    ASSERT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 100}}), Err_None);
    arrive(anna);
    const MapPoint before = home(anna);
    MapPoint place = home(ben) + MapPoint(4, 4);
    // Goes on along the row until a whole city fits.
    while (!Kingdom::isFree(world, place))
        ++place.x;
    EXPECT_EQ(move(place), Err_None) << "guards stay with their host";
    ASSERT_NE(home(anna), before);
    EXPECT_EQ(army(anna).doing(), Army::GUARDS);
    EXPECT_EQ(recall(anna, army(anna).id()), Err_None);
    // The guards left from the old place but must return to where the city stands now.
    EXPECT_EQ(MapPoint(army(anna).target()), place);
}

TEST_F(Marches, ScoutForAFeeThoseWhoKnowHow)
{
    // The skill is taken from her first and given back below, so the refusal can have no other
    // cause.
    for (auto &thing : anna.player.things())
        if (thing.objectid().objectid() == InvestigateTec)
            thing.mutable_technologydata()->set_lv(0);
    EXPECT_EQ(scout(anna.player, home(ben)), Err_COND_NOT_ENOUGH);
    for (auto &thing : anna.player.things())
        if (thing.objectid().objectid() == InvestigateTec)
            thing.mutable_technologydata()->set_lv(1);
    const std::int64_t silver = anna.player.count(SILVER);
    EXPECT_EQ(scout(anna.player, place(WildFields)), Err_MapPoint_Target);
    EXPECT_EQ(scout(anna.player, home(ben)), Err_None);
    // One fee for two attempts: the field can't be scouted and costs nothing. At castle level 5
    // the city costs 1000 silver.
    EXPECT_EQ(anna.player.count(SILVER), silver - 200 * anna.player.level(Build_Cate::Build_Castle));

    // All that the city has is in the report; straw soldiers double the troops, and a boost hides everything.
    Phone carl(world, "carl");
    // Ben's ally puts guests into the city, so the report has to list a second army.
    enterAlliance(carl.player, foundAlliance(ben.player, {}));
    ASSERT_EQ(reinforce(carl.player, ben.player.id, {{Militia, 100}}), Err_None);
    pass(ONE_HOUR_SEC);
    const ObjectId warden = newHero(ben.player, City_Position::Vindicator);
    gainTroops(ben.player, {{Caltrops, 50}});
    startBuff(ben.player, StrawSoldiers);
    const std::size_t warnings = mails(ben, MAIL_INVESTIGATE_EARLYWAPEN).size();
    EXPECT_EQ(scout(anna.player, home(ben)), Err_None);
    const auto seen = mails(anna, MAIL_INVESTIGATE).back().investigate();
    const auto troopsSeen = [&](int army) {
        const auto list = pairsOf(seen.armydata(army).troop());
        TroopCounts counts;
        for (const IdValue &troop : list)
            counts[troop.id] = std::int64_t(troop.value);
        return counts;
    };
    // Traps are shown as they are; only the troops are doubled by the straw soldiers. His guests
    // aren't doubled either.
    TroopCounts shown = trapsOf(ben.player);
    for (const auto &[kind, count] : troopsAtHome(ben.player))
        shown[kind] = 2 * count;
    EXPECT_EQ(troopsSeen(0), shown);
    EXPECT_EQ(troopsSeen(1), (TroopCounts{{Militia, 100}})) << "his guest's";
    EXPECT_EQ(std::pair(seen.invplayerid(), MapPoint(seen.point())), std::pair(ben.player.id, home(ben)));
    for (const IdValue &open : stockOf(world, ben.player.id))
        EXPECT_EQ(valueOf(pairsOf(seen.resource()), open.id), open.value) << open.id;
    ASSERT_EQ(seen.herodata_size(), 1);
    EXPECT_EQ(ObjectId(seen.herodata(0).heroid()), warden);
    EXPECT_EQ(seen.herodata(0).heroproperty().state(), int(HeroState::Idle));
    EXPECT_FALSE(seen.buffdata().empty());
    EXPECT_EQ(mails(ben, MAIL_INVESTIGATE_EARLYWAPEN).size(), warnings + 1);

    startBuff(ben.player, {{PropertyAdditionID::StopInvestigateBuff, 1}}, ONE_DAY_SEC);
    // The scouting itself still succeeds under the boost, but its report is empty.
    EXPECT_EQ(scout(anna.player, home(ben)), Err_None);
    const auto nothing = mails(anna, MAIL_INVESTIGATE).back().investigate();
    EXPECT_FALSE(nothing.invdata() || nothing.armydata_size() || nothing.resource_size());
}

// One that has been seen doesn't vanish: else who awaits it would think that it has turned round.
TEST_F(Marches, ThatSetOutFromAHiddenCampAreSeenByTheirOwnerOnly)
{
    constexpr int Hour = 3600;
    const auto marchesThatBenSees = [&] {
        // Passes Ben's own tile through the filter that decides what a player sees, and counts the
        // attacks that are left.
        tutorial::MapDataPB gates;
        *gates.add_blockdata() = tile(home(ben));
        return tilesFor(ben.player, gates).blockdata(0).atklist_size();
    };
    const auto warnings = [&] { return mails(ben, MAIL_EARLYWARN).size(); };
    // Sets out before the camp is hidden, so this march stays visible and has warned Ben.
    ASSERT_EQ(send(anna, home(ben)), Err_None);
    startBuff(anna.player, HiddenCamp);
    const double begun = world.now();
    EXPECT_EQ(std::pair(marchesThatBenSees(), warnings()), std::pair(1, 1ul));
    anna.player.goods()[TOWN_PORTIAL] = 1;
    ASSERT_EQ(recall(anna, army(anna).id()), Err_None);
    EXPECT_EQ(marchesThatBenSees(), 0);
    arrive(anna);
    // Up to five seconds before the boost ends, whatever the way home has taken.
    pass(begun + Hour - 5 - world.now());
    ASSERT_EQ(send(anna, home(ben)), Err_None);
    EXPECT_EQ(std::pair(marchesThatBenSees(), warnings()), std::pair(0, 1ul));
    // One second past the end. The march that was hidden appears now, and the warning that was
    // held back follows.
    pass(6);
    EXPECT_EQ(std::pair(marchesThatBenSees(), warnings()), std::pair(1, 2ul));
}

// A settler's troops grow as evenly as the power that his city shows.
TEST_F(Marches, MeetNoWallBetweenTwoLevelsOfSettlers)
{
    const auto menToKeepHalf = [](const Settler &settler) {
        // Raises the attackers by 1 plus a fiftieth until more than half of them survive: 100,
        // 103, 106. The result is therefore exact to about 2 percent, well within what the
        // comparison allows.
        for (std::int64_t men = 100;; men += 1 + men / 50) {
            Battle battle{{1, {}, {monsterFighter(1, {{Spearmen, 1, men}})}},
                          {2, {}, {monsterFighter(2, settler.troops(1))}}};
            fight(battle, 1);
            if (battle.attack.armies[0].squads[0].survivors() > men / 2)
                return double(men);
        }
    };
    for (const int level : {7, 15, 23}) { // above them he has a better family
        const Settler settler{.level = level}, next{.level = level + 1};
        // From one level to the next, the men needed must grow in the same proportion as the power
        // shown, give or take 0.2.
        EXPECT_NEAR(menToKeepHalf(next) / menToKeepHalf(settler),
                    double(next.power()) / double(settler.power()), 0.2)
            << level;
    }
}

TEST_F(Marches, FollowWhoeverRaidsThemOnceInAWhile)
{
    const std::vector<Settler> neighbours =
        Kingdom::settlers(world, home(anna) - MapPoint(9, 9), home(anna) + MapPoint(9, 9));
    const auto attacksAfterRaids = [&](double days) {
        const std::size_t before = mails(anna, MAIL_BATTLE_RESULT).size();
        for (double hours = 0; hours < 24 * days; hours += 4) {
            // Reports a raid every four hours without fighting it, so that no battle of her own
            // adds to the count. The hours pick the neighbours in turn, and 14 days make 84 raids.
            anna.player.did({Deed::CityBeaten, neighbours.at(std::size_t(hours) % neighbours.size()).id});
            pass(4 * ONE_HOUR_SEC);
        }
        return int(mails(anna, MAIL_BATTLE_RESULT).size() - before);
    };
    pass(7 * 24 * ONE_HOUR_SEC);
    EXPECT_TRUE(mails(anna, MAIL_BATTLE_RESULT).empty()) << "he has harmed nobody";
    const int attacks = attacksAfterRaids(14);
    // Six to 14 attacks in two weeks for 84 raids: revenge comes, but about once a day at most.
    EXPECT_GE(attacks, 6);
    EXPECT_LE(attacks, 14);

    constexpr int Shield = PropertyAdditionID::WarFreeBuff;
    // Eight days of shield cover the seven of the next count. The two days after it let the shield
    // run out, so the last count of 0 is due to the small castle alone.
    startBuff(anna.player, {{Shield, 1}}, 8 * 24 * ONE_HOUR_SEC);
    EXPECT_EQ(attacksAfterRaids(7), 0);
    pass(2 * 24 * ONE_HOUR_SEC);
    for (auto &building : *anna.player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == Build_Cate::Build_Castle)
            building.mutable_mapblock()->set_lv(Limit_City_lv - 1);
    EXPECT_EQ(attacksAfterRaids(7), 0);
}

TEST_F(Marches, MeetSettlersWhoGrowWithTheKingdom)
{
    // Built anew at each call: levels depend on the day of the kingdom.
    const auto levels = [&] {
        std::vector<int> all;
        for (const Settler &settler : Kingdom::settlers(world, {20, 20}, {80, 80}))
            all.push_back(settler.level);
        return all;
    };
    beginDay(0);
    const std::vector<int> young = levels();
    beginDay(60);
    const std::vector<int> old = levels();
    EXPECT_GE(std::ranges::max(old), std::ranges::max(young) + 8);
    EXPECT_LE(std::ranges::min(old), 3) << "newcomers have somebody to raid, too";
}

TEST_F(Marches, MeetAWandererOfALevelThatTheyHaveBeatenOnceAnHour)
{
    tutorial::MapDataPB look;
    write(*look.mutable_point(), home(anna));
    // One look is enough to tell the server where she is, and wanderers appear only around players
    // who look.
    anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, look);
    const auto wanderers = [&] {
        for (int rounds = 0; rounds < 10; ++rounds) // not each finds free land
            pass(20);
        std::vector<MapPoint> places = tilesAround(home(anna), 9);
        // A tile with progress is one that can be worn down bit by bit, which marks a wanderer
        // here.
        std::erase_if(places, [&](MapPoint place) { return !tile(place).has_progress(); });
        return places;
    };
    // From the greatest level beaten to the level that must appear: after 2 nothing comes yet, and
    // after 14 it is 12, not the next one up.
    for (const auto &[beaten, level] : std::map<int, int>{{2, 0}, {3, 3}, {14, 12}, {20, 18}}) {
        anna.player.state<saved::Warrior>().set_beatenlevel(beaten);
        pass(ONE_HOUR_SEC);
        const std::vector<MapPoint> places = wanderers();
        // The comparison yields 0 or 1, which is just the number of wanderers expected.
        ASSERT_EQ(places.size(), level > 0);
        for (const MapPoint place : places) {
            const WorldTileRow &wanderer = *WorldMapLT::monster(tile(place).blockid());
            EXPECT_EQ(wanderer.Lv, level);
            // Measured against the monster of the plain row of the same level: for level 3 that is
            // 30502.
            EXPECT_EQ(BattleRules::packPower(wanderer),
                      BattleRules::packPower(*WorldMapLT::monster(30499 + level)))
                << "its level says how strong it is";
            clearTile(world, place);
            // Gone before its hour is over, it isn't replaced within the next 200 seconds.
            EXPECT_TRUE(wanderers().empty()) << "nobody would hunt anything else";
        }
    }
}

TEST_F(Marches, FindNothingWildAtTheThronesBuildings)
{
    for (int x = 330; x <= 370; ++x)
        for (int y = 330; y <= 370; ++y)
            if (WorldMapLT::throneBuildingAt({x, y})) {
                // Goes over the land around the throne tile by tile and looks only at those that a
                // building there covers.
                const int cate = tile({x, y}).cate();
                EXPECT_TRUE(cate != int(Block_Monster) && cate != int(Block_Resources)) << x << ", " << y;
            }
}

TEST_F(Marches, FillTheKingdomWhereSomebodyLooks)
{
    const auto settlers = [&] {
        // Settlers aren't players, so the world finds nobody with their id. That sets their armies
        // apart from all others.
        return armiesWhere(world, [&](const Army &army) { return !world.find(army.owner()); });
    };
    pass(60);
    // A minute without anybody looking at the map has set no settler in motion.
    EXPECT_TRUE(settlers().empty());
    tutorial::MapDataPB look;
    write(*look.mutable_point(), home(anna));
    anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, look);
    std::set<Army::Doing> seen;
    // A quarter of an hour in short steps, so that states that last only briefly are seen, too.
    for (int round = 0; round < 60; ++round) {
        pass(15);
        for (const Army &army : settlers())
            seen.insert(army.doing());
    }
    EXPECT_EQ(seen, (std::set{Army::MARCHES, Army::GATHERS, Army::STAYS}));
    // Her phone is gone, so nobody looks any more. After a day all settlers' armies have ended,
    // and none has followed.
    anna.player.toPhone = nullptr;
    pass(86400);
    EXPECT_TRUE(settlers().empty());

    handlers().troubleNamed("attack")(world, ben.player.id);
    pass(600);
    EXPECT_EQ(ben.last<tutorial::EnemyRemainingPB>(CMD_GAME_INIT, STC_REMAINING_BACK).remaininglist_size(),
              1);
}

TEST_F(Marches, AnswerWildQuestionsAboutTheMap)
{
    tutorial::MapDataPB search;
    write(*search.mutable_point(), {INT_MAX, INT_MIN});
    // The request carries the number of places wanted in this field. Even from a point far off the
    // map it must find six cities.
    search.set_err(6);
    EXPECT_EQ(anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_CITY, search).blockdata_size(), 6);
    const int best = BuildLT::GetBuildingMaxLevel(Build_Cate::Build_Watchtower);
    build(anna.player, Build_Cate::Build_Watchtower, best);
    // However many are wanted, the watchtower's level sets the limit for fields.
    search.set_err(INT_MAX);
    EXPECT_EQ(anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_RESOURCE, search).blockdata_size(),
              BuildLT::GetSearchNum(Build_Cate::Build_Watchtower, best));
    // The last id would become 200001 if it were cut to 32 bits, and might then be taken for a
    // settler's.
    for (const std::int64_t id : {INT64_MIN, INT64_MAX, (std::int64_t(1) << 32) + 200001})
        EXPECT_FALSE(Kingdom::settler(world, id));

    tutorial::SitePB site;
    site.set_remark("x");
    // Each of these characters takes three bytes. The remark is cut to 20 characters, the x and 19
    // more, which is 58 bytes, and never in the middle of one.
    for (int i = 0; i < 100; ++i)
        *site.mutable_remark() += "城";
    const auto kept = anna.ask<tutorial::CollectSitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, site);
    EXPECT_EQ(kept.sitelist().at(0).remark(), site.remark().substr(0, 1 + 19 * 3));
}
