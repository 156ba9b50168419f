/*
 * Checks that a world kept in an SQLite file survives restarts, failing transactions, a full disk,
 * sudden kills and wrong clocks. The usual course is to open a World in a block, let the block end
 * so that the file is closed, move the scheduler's clock, open the file again and compare. The
 * closing matters, since a file can't be opened by two worlds at once. Two tests let a server run
 * in a process of its own and kill it, as no destructor may tidy up there.
 */
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/ShopPB.pb.h"
#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <sqlite3.h>
#include <stdexcept>
#include <string>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace
{

struct StoredWorld : testing::Test {
    StoredWorld()
    {
        files().setSearchFolders({ASSETS});
        // A fixed moment, so that the tests don't depend on when they are run; the clock moves
        // when a test moves it.
        scheduler().setUnixTime(Today);
    }
    ~StoredWorld() override
    {
        // The world, the files that were put aside and the log that a killed server can leave
        // behind. Removing a file that doesn't exist is no error.
        for (const char *ending : {"", ".old", ".old2", "-wal"})
            std::filesystem::remove(path + ending);
    }

    static Player &anna(World &world)
    {
        // The first call may create the role and therefore needs a transaction; the second finds
        // it. The reference belongs to this world and must not be used after it is closed.
        world.transaction([&] { world.rolesOf("anna"); });
        return *world.rolesOf("anna").front();
    }
    static void ask(Player &player, int module, int action, const google::protobuf::MessageLite &request)
    {
        CommandMessage message(module, action, player.id);
        message.WriteBinary(request.SerializeAsString());
        player.world.handle(player, message);
    }
    // Changes the file through a connection of its own. No World may have it open at that time.
    void sql(const char *statement) const
    {
        sqlite3 *database = nullptr;
        sqlite3_open(path.c_str(), &database);
        EXPECT_EQ(sqlite3_exec(database, statement, nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(database);
    }
    // Why a server doesn't start with the file, which it leaves as it is.
    std::string complaint() const
    {
        const auto before = readFile(path);
        std::string said;
        try {
            // If this succeeds, `said` stays empty and the check of its beginning fails, so a file
            // that is accepted by mistake is noticed.
            const World world(path);
        } catch (const WorldFileError &error) {
            said = error.what();
        }
        // Compared outside EXPECT_EQ, which would print the whole binary file when it fails.
        EXPECT_TRUE(readFile(path) == before);
        EXPECT_TRUE(said.starts_with(path)) << said;
        return said;
    }

    // While it lives, no file takes another byte.
    class FullDisk
    {
    public:
        FullDisk()
        {
            // By default this signal ends the process when a file would grow beyond the limit.
            // Ignored, it lets the write fail with an error that the world has to deal with.
            std::signal(SIGXFSZ, SIG_IGN);
            getrlimit(RLIMIT_FSIZE, &before);
            // Just the soft limit drops to zero. The hard one stays, because a process without
            // privileges couldn't raise it again in the destructor.
            const rlimit none{0, before.rlim_max};
            setrlimit(RLIMIT_FSIZE, &none);
        }
        FullDisk(const FullDisk &) = delete;
        ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

    private:
        rlimit before{};
    };

    static constexpr std::int64_t Today = 1'800'000'000;
    // The process number keeps test programs that run at the same time from sharing a file.
    const std::string path = testing::TempDir() + "world" + std::to_string(getpid()) + ".sqlite";
};
}

TEST_F(StoredWorld, HasGoneOnWhenThePlayerComesBack)
{
    std::int64_t id = 0, level = 0;
    {
        World world(path);
        id = anna(world).id;
        level = anna(world).level(Build_Cate::Build_Quarry); // its builders are at work
    }
    scheduler().setUnixTime(Today + 86400);
    World world(path);
    // What came to its end while the file was closed is settled here, before the level is read.
    world.tick();
    EXPECT_EQ(anna(world).id, id);
    EXPECT_EQ(anna(world).level(Build_Cate::Build_Quarry), level + 1);
}

TEST_F(StoredWorld, UndoesWhatFailsAndTellsNobodyOfIt)
{
    World world(path);
    Player &player = anna(world);
    int heard = 0;
    player.toPhone = [&](const CommandMessage &) { ++heard; };
    const std::int64_t gold = player.count(GOLD);
    const std::size_t roles = world.everybody().size();
    // Payment, new role and messages all happen before the exception, so there is something of
    // each to undo. `player` stays usable after that.
    EXPECT_FALSE(world.transaction([&] {
        player.pay({{GOLD, 100}});
        world.rolesOf("ben");
        throw std::runtime_error("the goods are missing");
    }));
    EXPECT_EQ(player.count(GOLD), gold);
    EXPECT_EQ(world.everybody().size(), roles);
    EXPECT_EQ(heard, 0);
}

TEST_F(StoredWorld, SkipsPastATimeWhoseEndFails)
{
    World world(path);
    Player &player = anna(world);
    std::int64_t failing = 0;
    // No feature knows this kind, so its end fails whenever it is tried.
    world.transaction([&] { failing = player.start({.kind = "of no feature", .seconds = 10}); });
    const double before = world.now();
    world.skip(86400);
    // The timer that fails must not hold up the clock: the whole day passes.
    EXPECT_NEAR(world.now(), before + 86400, 1);
    EXPECT_GT(player.level(Build_Cate::Build_Quarry), 5) << "what ended besides has ended";
    EXPECT_TRUE(player.running(failing)) << "a later build may know how it ends";
}

// All that is under way in a busy kingdom ends while the disk is full, and once more when there is room.
TEST_F(StoredWorld, ForgetsNothingThatEndsWhileNothingCanBeStored)
{
    World world(path);
    // Accounts at different stages, so that many kinds of timers run together with the troubles
    // started below.
    for (const char *account : {"newcomer", "settled", "veteran"})
        world.transaction([&] { world.rolesOf(account); });
    Player &veteran = *world.rolesOf("veteran").front();
    for (const char *trouble : {"attack", "rally", "rescue", "burn", "captive", "fallen", "prisoner", "talk"})
        world.transaction([&] { handlers().troubleNamed(trouble)(world, veteran.id); });
    world.transaction([&] { handlers().troubleNamed("war")(world, 1); });
    world.tick();

    std::vector<std::pair<Owner *, std::int64_t>> underWay;
    world.transaction([&] {
        const auto hasten = [&](Owner &owner) {
            // A copy, since shortening a timer changes the very state that would otherwise be
            // walked through.
            const saved::Timers all = std::as_const(owner).state<saved::Timers>();
            for (const auto &[timeID, timer] : all.running()) {
                underWay.emplace_back(&owner, timeID);
                // Shortened by its whole length, a timer is due right away.
                owner.shorten(timeID, double(timer.seconds()));
            }
        };
        hasten(world);
        for (const auto &[id, player] : world.everybody())
            hasten(*player);
    });
    // Gives the kinds that still run as text, so that a failing comparison names what has been
    // lost or left over.
    const auto running = [&] {
        std::string kinds;
        for (const auto &[owner, timeID] : underWay)
            if (const Timer *timer = owner->timer(timeID))
                kinds += timer->kind() + "\n";
        return kinds;
    };
    const std::string before = running();
    {
        const FullDisk full;
        scheduler().advance(1);
        world.tick();
        // The ends were due but couldn't be stored, so the timers must still be there to be tried
        // again.
        EXPECT_EQ(running(), before);
    }
    scheduler().advance(60);
    world.tick();
    EXPECT_EQ(running(), "");
}

TEST_F(StoredWorld, LivesThroughNoYearsOfAWrongClock)
{
    {
        World world(path);
        anna(world);
    }
    // More than 853 million seconds, some 27 years, before Today.
    scheduler().setUnixTime(946'684'800); // an empty battery
    {
        World world(path);
        anna(world);
        // The clock leaps those 27 years while the world is open. The leap must not count as time
        // that was played.
        scheduler().setUnixTime(Today + 60); // the clock is set right meanwhile
        world.transaction([&] { anna(world).change(GOLD, 1); });
    }
    scheduler().setUnixTime(Today - 5);
    const World world(path);
    // After three changes of the clock the world is still within 100 seconds of Today, neither
    // stuck in the past nor decades ahead.
    EXPECT_NEAR(world.now(), Today, 100);
}

// A server that buys speed-ups and orders and calls off a farm as fast as it can is killed again and again.
TEST_F(StoredWorld, LosesNothingAndPaysNothingTwiceWhenItIsKilled)
{
    constexpr int Goods = 120016;
    const auto price = std::int64_t(ShopLT::GetGoods(Goods)->price()),
               farmPrice = std::int64_t(valueOf(BuildLT::GetBuildCond(Build_Cate::Build_Farm, 1), FOOD));
    // The id of the first building that has a timer, or 0 when nothing is being built.
    const auto farmUnderWay = [](const Player &player) {
        for (const auto &building : player.city().buildinglist())
            if (building.has_timeinfo())
                return building.timeinfo().timeid();
        return std::int64_t();
    };
    std::int64_t wealth = 0, food = 0, owned = 0;
    {
        World world(path);
        Player &player = anna(world);
        world.transaction([&] {
            player.finish(farmUnderWay(player)); // frees the builders
            player.change(GOLD, 100'000'000);
        });
        owned = player.count(SpeedUp15M);
        // What must never change: a purchase turns gold into a speed-up of the same price. With a
        // price of 50, 1000 gold and 2 speed-ups are worth 1100, and after one more purchase 950
        // gold and 3 are too.
        wealth = player.count(GOLD) + owned * price;
        food = player.count(FOOD);
    }
    // Runs in the forked process and never returns: the loop goes on until the process is killed
    // or the pipe no longer takes a byte.
    const auto play = [&](int answers) {
        World world(path);
        Player &player = anna(world);
        player.toPhone = [&](const CommandMessage &message) {
            // One byte for each answer of the shop. It tells the test that the player has been
            // promised the goods, so the purchase must be in the file by then.
            if (message.Cmd() == CMD_SHOP_MODULE && write(answers, "!", 1) != 1)
                _exit(1);
        };
        tutorial::ShopPB purchase;
        purchase.set_shopid(Goods);
        tutorial::BuildingDataPB order;
        order.mutable_buildingid()->set_objectid(Build_Cate::Build_Farm);
        order.mutable_mapblock()->mutable_posinfo()->set_x(2010);
        for (;;) {
            ask(player, CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, purchase);
            ask(player, CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, player.timeInfo(farmUnderWay(player)));
            ask(player, CMD_CITY_MODULE, CTS_CREATE_BUILDING, order);
        }
    };

    // A fixed seed, so the delays are the same on each run, although the moment that they hit
    // still varies.
    std::mt19937 random(1);
    int withFarm = 0;
    for (int round = 0; round < 25; ++round) {
        int answers[2];
        ASSERT_EQ(pipe(answers), 0);
        const pid_t server = fork();
        if (server == 0)
            play(answers[1]);
        // The test must give up its own writing end, or the reading below would never come to an
        // end after the server dies.
        close(answers[1]);
        std::int64_t answered = 0;
        for (char answer; read(answers[0], &answer, 1) == 1;)
            if (++answered == 2) {
                // After the second answer the server has up to 20 milliseconds more, so that the
                // kill strikes at varying points of its loop. Answers already in the pipe are
                // still counted afterwards.
                std::this_thread::sleep_for(std::chrono::microseconds(random() % 20000));
                kill(server, SIGKILL);
            }
        close(answers[0]);
        // The file may be opened only when the process is really gone.
        waitpid(server, nullptr, 0);

        World world(path);
        const Player &player = anna(world);
        const std::int64_t bought = player.count(SpeedUp15M) - owned;
        // The server can die after storing a purchase and before writing its byte. For 7 answers
        // there may be 7 or 8 speed-ups: fewer would be a loss, more a purchase from nowhere.
        EXPECT_TRUE(bought == answered || bought == answered + 1)
            << bought << " for " << answered << " answers";
        owned += bought;
        EXPECT_EQ(player.count(GOLD) + owned * price, wealth);
        // A farm is either ordered and paid for or neither. Half of the exchange, such as a farm
        // without its price, would show here.
        EXPECT_EQ(player.count(FOOD), food - (farmUnderWay(player) ? farmPrice : 0));
        withFarm += farmUnderWay(player) != 0;
    }
    // Without a single farm in 25 rounds, the check of the food would have proved nothing.
    EXPECT_GT(withFarm, 0) << "the orders were taken";
}

TEST_F(StoredWorld, GoesOnWhenAClockThatWasAheadIsSetRight)
{
    constexpr double Ahead = 10 * 365 * 86400.0;
    scheduler().setUnixTime(Today + std::int64_t(Ahead));
    // The seconds that the building under construction still needs. One must be under way.
    const auto left = [](World &world) {
        const Player &player = anna(world);
        const auto &all = player.city().buildinglist();
        const auto site = std::ranges::find_if(all, [](const auto &each) { return each.has_timeinfo(); });
        return player.timeInfo(site->timeinfo().timeid()).remaining();
    };
    std::int64_t before = 0;
    {
        World world(path);
        before = left(world);
        // The site has to outlast the 600 seconds that pass below.
        ASSERT_GT(before, 600);
    }
    scheduler().setUnixTime(Today);
    {
        World world(path);
        // The clock went back by ten years, but for the world no time has passed.
        EXPECT_EQ(left(world), before);
    }
    scheduler().setUnixTime(Today + 600);
    {
        World world(path);
        EXPECT_EQ(left(world), before - 600) << "it goes on while nobody plays, too";
    }
    scheduler().setUnixTime(Today + std::int64_t(Ahead) + 900);
    World world(path);
    // 900 seconds in all: the 600 from before and 300 more. The clock passes through the ten years
    // again, but the world had already been at their end once.
    EXPECT_EQ(left(world), before - 900) << "the same ten years don't pass twice";
}

TEST_F(StoredWorld, KeepsItsMidnightHoweverLongNobodyPlays)
{
    {
        World world(path);
        anna(world);
    }
    scheduler().setUnixTime(Today + 3 * 366 * ONE_DAY_SEC + 5 * ONE_HOUR_SEC);
    const World world(path);
    // Just the time of day is compared, not the date: Today is at 08:00 UTC, so five hours later
    // the world must read 13:00, too.
    EXPECT_EQ(std::int64_t(world.now()) % ONE_DAY_SEC, scheduler().unixTime() % ONE_DAY_SEC);
}

TEST_F(StoredWorld, HasCaughtUpWhenItsServerSaysWhereItIs)
{
    // The real time, because the server started below is another program and doesn't see the
    // scheduler of this test.
    const std::int64_t today = std::time(nullptr);
    scheduler().setUnixTime(today - 7 * ONE_DAY_SEC);
    {
        World world(path);
        anna(world);
    }
    const std::string address = path + ".address";
    const std::string start = "./localserver port=0 web_port=0 world=" + path + " address_file=" + address;
    // The shell waits until the address file has content or the server has ended, and then kills
    // it at once. What the file holds afterwards must therefore have been stored before the
    // address was written.
    std::system(
        (start + " & until [ -s " + address + " ] || ! kill -0 $!; do sleep 0.01; done; kill -9 $!; wait")
            .c_str());
    std::filesystem::remove(address);
    scheduler().setUnixTime(today);
    World world(path);
    // The world was left a week behind, so a time near today shows that the server had caught up.
    EXPECT_NEAR(world.state<saved::Clock>().latest(), double(today), ONE_HOUR_SEC);
}

TEST_F(StoredWorld, RefusesAFileThatItCannotPlay)
{
    const auto says = [&](const char *words) { return complaint().find(words) != std::string::npos; };
    {
        // While this world is open, the file can be neither put aside nor opened a second time.
        World world(path);
        anna(world);
        EXPECT_THROW(WorldFile::putAside(path), WorldFileError);
        EXPECT_TRUE(says("in use"));
    }
    // One byte too many in a stored state is enough for the file to be refused.
    sql("UPDATE state SET bytes = bytes || 'x' WHERE name = 'saved.Role'");
    EXPECT_TRUE(says("damaged"));
    // The surplus byte is still there, yet the version is what gets reported: it counts before the
    // contents are judged.
    sql("PRAGMA user_version = 999");
    EXPECT_TRUE(says("newer build"));
    // Overwrites the database with something that is none at all.
    std::ofstream(path) << std::string(5000, 'x');
    EXPECT_TRUE(says("damaged"));

    for (const char *old : {".old", ".old2"}) { // the first stays what it is
        WorldFile::putAside(path);
        // Opening the path creates a fresh, empty world, which is the file that the second round
        // puts aside.
        EXPECT_EQ(World(path).everybody().size(), 0u);
        EXPECT_TRUE(std::filesystem::exists(path + old));
    }
    // The size proves that `.old` still holds the 5000 bytes from above and wasn't replaced in the
    // second round.
    EXPECT_EQ(std::filesystem::file_size(path + ".old"), 5000u);
}
