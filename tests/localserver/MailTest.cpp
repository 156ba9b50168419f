/*
 * Drives the local server's mail through simulated phones and checks letters, presents, the limits
 * of a mailbox, and battle reports with their replays. A test either sends a request with `ask`,
 * as a client would, or calls server functions inside `world.transaction`; then it looks at the
 * reply, at the last notice that a phone has heard or at the stored box. `letter` and `rally`
 * build the usual input. The tests at the end call `fight` directly and compare its outcome over
 * fixed seeds, so a failure can be repeated.
 */
#include "localserver/mail/mail.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/reports/ReplayBout.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/player/player.pb.h"
#include "localserver/reports/reports.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <vector>

using tutorial::Mail;
using tutorial::MailList;

struct ServerMail : ServerTest {
    static Mail newest(Phone &phone)
    {
        // Reads the last notice that the phone was sent, not the stored box, so something must
        // have been mailed to this player before. The notice is a list of which the first entry is
        // taken.
        return phone.last<MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL).mail(0);
    }

    // Request and reply are the same message type, so one template parameter serves both. A
    // refusal arrives as the reply's err().
    template <class Message>
    static Message ask(Phone &phone, int action, const Message &request)
    {
        return phone.ask(CMD_GAME_MAIL, action, request);
    }

    // Carries no sender: the server fills it in for letters sent by phone, but a test that passes
    // this to sendMail itself must set one if it matters. Ben is receiver 0, which the test of
    // presents replaces by that index.
    Mail letter(const std::string &text = "Hello") const
    {
        Mail mail = newMail(MAIL_CHAT);
        mail.set_content(text);
        mail.add_receiver(ben.player.id);
        return mail;
    }

    // Page by page, as a phone asks for its box.
    static std::vector<MailList> pagesFor(Phone &phone)
    {
        std::vector<MailList> pages;
        MailList request;
        request.set_size(5);
        // Starts count from 1 and move on by the size that the reply states, not by the 5 asked
        // for, since a page may hold more. After a first page of 100 the next request starts at
        // 101. The empty page that ends the loop stays in the result and counts as a page.
        for (int start = 1; pages.empty() || pages.back().size(); start += pages.back().size()) {
            request.set_start(start);
            pages.push_back(ask(phone, CTS_MAIL_GET_MAIL_LIST, request));
        }
        return pages;
    }

    // Two armies on each side, and the same seed must give the same battle again. A size of 300
    // makes 900 Militia, 600 Slingers, 300 Scouts and 300 Rams.
    Battle rally(std::uint64_t seed) const
    {
        const auto army = [](const Player &player, std::int64_t size) {
            return fighterOf(
                player,
                {{Militia, 6, 3 * size}, {Slingers, 6, 2 * size}, {Scouts, 6, size}, {Rams, 6, size}});
        };
        Battle battle{{anna.player.id, {1, 1}, {army(anna.player, 300), army(anna.player, 400)}},
                      {ben.player.id, {2, 2}, {army(ben.player, 350), army(ben.player, 100)}}};
        // Only the first defending army gets traps and beds. Its 500 beds are the bound that the
        // test of losses holds the report's wounded against.
        battle.defence.armies[0].squads.push_back({Caltrops, 1, 200});
        battle.defence.armies[0].beds = 500;
        for (Fighter &army : battle.attack.armies)
            army.hero.id = ObjectId(Corvin, 1);
        fight(battle, seed);
        return battle;
    }
};

TEST_F(ServerMail, GoodsAreTakenOnceAndKeepTheirMailUntilThen)
{
    // Holds nothing but the id that sendMail returns, which is all that a request to take the
    // goods needs.
    Mail named;
    world.transaction([&] { named.set_mailid(sendMail(anna.player, newMail(MAIL_GATHER, {{GOLD, 70}}))); });
    MailList sort;
    sort.set_ctype(int(MailSortType::ResourceReport));
    // The reply lists what was deleted. Nothing may be, as long as the 70 gold wait; the same
    // request deletes the one mail at the end, when they have been taken.
    EXPECT_EQ(ask(anna, CTS_MAIL_DEL_ALL_MAIL, sort).mail_size(), 0);

    const std::int64_t gold = anna.player.count(GOLD);
    // Ben names a mail that lies in Anna's box, so for him it doesn't exist. Her second attempt is
    // refused with an error of its own, and the gold must have risen by 70, not 140.
    EXPECT_EQ(ask(ben, CTS_MAIL_GET_ITEM_MAIL, named).err(), Err_Mail_Gone);
    EXPECT_EQ(ask(anna, CTS_MAIL_GET_ITEM_MAIL, named).err(), Err_None);
    EXPECT_EQ(ask(anna, CTS_MAIL_GET_ITEM_MAIL, named).err(), Err_Aready_Done);
    EXPECT_EQ(anna.player.count(GOLD), gold + 70);
    EXPECT_EQ(ask(anna, CTS_MAIL_DEL_ALL_MAIL, sort).mail_size(), 1);
}

TEST_F(ServerMail, TellsHowManyAreUnreadWithEachLetter) // the phone sounds when it hears that
{
    Mail toAll = letter();
    // sendMail is called without a phone, so nobody else names the sender, and the block list
    // below needs one to compare with.
    toAll.set_sender(anna.player.id);
    const auto unread = [&] {
        world.transaction([&] { sendMail(ben.player, toAll); });
        // Takes the count from the last notice heard. If a blocked letter causes no notice at all,
        // this is still the one before it, so the last check holds whether the server keeps silent
        // or repeats the old number.
        return ben.last<MailList>(CMD_GAME_MAIL, STC_MAIL_GET_NEW_MAIL_SIZE_BACK).size();
    };
    const int before = unread();
    EXPECT_EQ(unread(), before + 1);
    ben.player.state<saved::Wall>().add_blocked(anna.player.id);
    EXPECT_EQ(unread(), before + 1) << "he doesn't get to see it";
}

TEST_F(ServerMail, WritesAmountsWithTheirComma)
{
    world.transaction([&] {
        sendNews(ben.player, "ransom_paid", {{"name", anna.player.name()}, {"gold", 18900}});
    });
    // The spaces belong to the search: the amount has to stand as a word of its own in the text,
    // with the comma that 18900 gets on its way into it.
    EXPECT_NE(newest(ben).content().find(" 18,900 "), std::string::npos) << newest(ben).content();
}

TEST_F(ServerMail, TakesOnlyTheWordsOfALetter)
{
    // Claims Ben as its sender, the type of a notice and 1000 gold. The request succeeds, but the
    // server must put in the real sender and type and drop the goods.
    Mail forged = letter();
    forged.set_sender(ben.player.id);
    forged.set_mailtype(int(NOTICE_MAIL));
    write(*forged.mutable_item(), {{GOLD, 1000}});
    EXPECT_EQ(ask(anna, CTS_MAIL_SEND_MAIL, forged).err(), Err_None);
    EXPECT_EQ(newest(ben).sender(), anna.player.id);
    EXPECT_EQ(newest(ben).mailtype(), int(PERSON_MAIL));
    EXPECT_EQ(newest(ben).item_size(), 0);
    // An empty text, one of 251 characters and an advertisement are all refused with the same
    // error.
    for (const std::string &text : {std::string(), std::string(251, 'a'), std::string("cheap gold for sale")})
        EXPECT_EQ(ask(anna, CTS_MAIL_SEND_MAIL, letter(text)).err(), Err_Mail_Text);
}

TEST_F(ServerMail, EveryMemberWritesToHisAllianceAndOnlyTheKingToAll)
{
    // foundAlliance runs first, as the argument: its result is the alliance that Ben enters.
    world.transaction([&] { enterAlliance(ben.player, foundAlliance(anna.player, {})); });
    EXPECT_EQ(newest(anna).alliancemessage().playerid(), ben.player.id) << "she hears who joined";
    Mail toAll = letter();
    toAll.set_mailtype(int(MASS_MAIL));
    EXPECT_EQ(ask(ben, CTS_MAIL_SEND_MAIL, toAll).err(), Err_None);
    EXPECT_EQ(newest(anna).mailtype(), int(MASS_MAIL));
    // The same mail goes to another module here. Anna leads her alliance, but that isn't the rank
    // which a letter to the whole kingdom takes.
    EXPECT_EQ(anna.ask(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_MAIL, toAll).err(), Err_Mail_Rank);
}

TEST_F(ServerMail, APresentCostsAPigeonAndItself)
{
    // `send` captures this by reference, so the assignment further down redirects the later
    // presents.
    std::int64_t receiver = ben.player.id;
    const auto send = [&](std::int64_t item) {
        Mail mail = letter();
        mail.set_receiver(0, receiver);
        // Asks for 99 pieces, yet one is sent and one is taken from her, as the counts below show:
        // the number in the request has no effect.
        write(*mail.mutable_item(), {{item, 99}});
        return ask(anna, CTS_MAIL_SEND_GIFT, mail).err();
    };
    EXPECT_EQ(send(SpeedUp15M), Err_Mail_No_Pigeon);
    world.transaction([&] { anna.player.give({{CARRIER_PIGEON, 1}, {SpeedUp15M, 1}}); });
    const std::int64_t items = anna.player.count(SpeedUp15M);
    // Gold can't be sent as a present. The refusal must not cost the pigeon either, because the
    // next line needs the only one she has.
    EXPECT_EQ(send(GOLD), Err_Not_Enough);
    EXPECT_EQ(send(SpeedUp15M), Err_None);
    EXPECT_EQ(countsOf(newest(ben).item()), (ObjectCounts{{SpeedUp15M, 1}}));
    EXPECT_EQ(anna.player.count(SpeedUp15M), items - 1);
    EXPECT_EQ(anna.player.count(CARRIER_PIGEON), 0);

    world.transaction([&] {
        // One of the server's own residents. He sends the present back together with the pigeon,
        // so the next mail to look at is Anna's.
        receiver = membersOf(world, settleResidents(world)).front()->id;
        anna.player.give({{CARRIER_PIGEON, 1}, {SpeedUp15M, 1}});
    });
    EXPECT_EQ(send(SpeedUp15M), Err_None);
    EXPECT_EQ(countsOf(newest(anna).item()), (ObjectCounts{{SpeedUp15M, 1}, {CARRIER_PIGEON, 1}}))
        << "the server's own people have no use for it";
}

TEST_F(ServerMail, ABoxKeepsTheNewestAndWhatWaitsInIt)
{
    world.transaction([&] {
        sendMail(anna.player, newMail(MAIL_GATHER, {{GOLD, 70}}));
        for (int letters = 0; letters < 600; ++letters)
            sendMail(anna.player, letter(std::to_string(letters)));
    });
    const auto &box = anna.player.state<saved::MailBox>().mails();
    // Of 600 letters the newest 500 stay, numbers 100 to 599. The mail with gold is older than all
    // of them but isn't counted among them and survives.
    EXPECT_EQ(std::ranges::count(box, int(MAIL_CHAT), &Mail::messagetype), 500);
    EXPECT_EQ(std::ranges::count(box, int(MAIL_GATHER), &Mail::messagetype), 1);
    EXPECT_EQ(box.rbegin()->content(), "599");
    const auto told = anna.last<MailList>(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK);
    ASSERT_EQ(told.mail_size(), 1) << "or the phone goes on showing what has made room";
    // Ids run on without gaps here. If the newest letter, 599, has id N, the last one to make room
    // was letter 99 with id N - 500.
    EXPECT_EQ(told.mail(0).mailid(), box.rbegin()->mailid() - 500);

    MailList gone;
    // N - 550 is letter 49, which the server has dropped long ago. Deleting it must still be
    // confirmed, or the phone could never get rid of it.
    gone.add_mail()->set_mailid(box.rbegin()->mailid() - 550);
    EXPECT_EQ(ask(anna, CTS_MAIL_DEL_MAIL, gone).mail_size(), 1) << "the phone may still show it";
}

TEST_F(ServerMail, WhoWritesHundredsOfLettersMakesRoomAmongHisOwn)
{
    Phone carla(world, "carla");
    const auto write = [&](Phone &writer, const std::string &text) {
        // An ASSERT returns from this lambda only, so the test goes on after a failed letter. The
        // name hides the free function `write` for the rest of the test.
        ASSERT_EQ(ask(writer, CTS_MAIL_SEND_MAIL, letter(text)).err(), Err_None);
    };
    const auto lettersOf = [&](const Phone &writer) {
        return std::ranges::count(ben.player.state<saved::MailBox>().mails(), writer.player.id,
                                  &Mail::sender);
    };
    write(carla, "Keep this");
    // 520 letters are more than the 500 that a box keeps. Dropping simply the oldest would cost
    // Carla's only letter, which came first.
    for (int letters = 0; letters < 520; ++letters)
        write(anna, std::to_string(letters));
    EXPECT_EQ(lettersOf(carla), 1);
    EXPECT_EQ(newest(ben).content(), "519");
    // The box is full of Anna's letters now. Each of Carla's must push out one of those, so all 41
    // of hers remain.
    for (int letters = 0; letters < 40; ++letters)
        write(carla, std::to_string(letters));
    EXPECT_EQ(lettersOf(carla), 41) << "hers don't make room for each other meanwhile";
}

TEST_F(ServerMail, LettersStayInABoxThatIsFullOfPresents)
{
    world.transaction([&] {
        // Mails whose goods still wait don't make room, so the letters that follow would be the
        // only ones left to drop. They have to stay although the box is full.
        for (int presents = 0; presents < 500; ++presents)
            sendMail(ben.player, newMail(MAIL_GATHER, {{GOLD, 70}}));
    });
    for (const char *text : {"Where are you?", "Come back!"})
        ASSERT_EQ(ask(anna, CTS_MAIL_SEND_MAIL, letter(text)).err(), Err_None);
    EXPECT_EQ(std::ranges::count(ben.player.state<saved::MailBox>().mails(), anna.player.id, &Mail::sender),
              2);
}

TEST_F(ServerMail, ASwitchSendsOneMailOfEachKind)
{
    world.transaction([&] { handlers().troubleNamed("mails")(world, anna.player.id); });
    // A set, because only different kinds count: two mails of one kind would leave it short of 50.
    std::set<int> kinds;
    for (const MailList &page : pagesFor(anna))
        for (const Mail &mail : page.mail())
            kinds.insert(mail.messagetype());
    EXPECT_EQ(kinds.size(), 50u) << "all that the phone has words for";
}

// He reads them while the rest is under way.
TEST_F(ServerMail, ComesWithTheNewestFirstAndSoonAsAWhole)
{
    world.transaction([&] {
        for (int letters = 0; letters < 400; ++letters)
            sendMail(anna.player, letter(std::string(250, 'a')));
    });
    // Five pages at most, the empty last one included, leave four for 100,000 characters of text.
    // So a page must hold about 100 letters, not the 5 asked for, and still stay under the limit
    // of bytes below.
    const std::vector<MailList> pages = pagesFor(anna);
    EXPECT_LT(pages.size(), 6u) << "each takes a phone's line there and back";
    std::vector<std::int64_t> told, kept;
    for (const MailList &page : pages) {
        EXPECT_LT(page.ByteSizeLong(), 36'000u) << "what he orders is answered behind it";
        for (const Mail &mail : page.mail())
            told.push_back(mail.mailid());
    }
    // The box is stored oldest first and the pages come newest first, so each id is put in front
    // to turn the order round.
    for (const Mail &mail : anna.player.state<saved::MailBox>().mails())
        kept.insert(kept.begin(), mail.mailid());
    EXPECT_EQ(told, kept);
}

TEST_F(ServerMail, OthersSeeAReportAndItsReplayOnlyOnceItIsShared)
{
    Phone carla(world, "carla");
    world.transaction([&] { sendBattleReports(world, rally(1)); });
    const Mail report = newest(anna);
    EXPECT_NE(report.battleresult().win(), newest(ben).battleresult().win());
    Mail wanted;
    // Somebody else's mail is asked for by its id together with its owner, who goes into the
    // sender field.
    wanted.set_mailid(report.mailid());
    wanted.set_sender(anna.player.id);
    tutorial::AllBattleRecordListPB replay;
    replay.set_recordkey(report.battleresult().battlerecordid());

    // The key comes from Anna's report and works for Ben, too: both sides share one replay. Carla
    // took no part, so she gets an empty list until the report is shared.
    EXPECT_GT(ask(ben, CTS_MAIL_GET_MAIL_BATTLERECORD, replay).battlerecordlistpb_size(), 0);
    EXPECT_EQ(ask(carla, CTS_MAIL_VIEW_MAIL, wanted).err(), Err_Mail_Gone);
    EXPECT_EQ(ask(carla, CTS_MAIL_GET_MAIL_BATTLERECORD, replay).battlerecordlistpb_size(), 0);
    world.transaction([&] { EXPECT_TRUE(shareReport(anna.player, report.mailid())); });
    EXPECT_TRUE(ask(carla, CTS_MAIL_VIEW_MAIL, wanted).has_battleresult());
    EXPECT_GT(ask(carla, CTS_MAIL_GET_MAIL_BATTLERECORD, replay).battlerecordlistpb_size(), 0);
}

TEST_F(ServerMail, TheReplayTellsTheLossesThatTheReportLists)
{
    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        const Battle battle = rally(seed);
        // A second battle with the same seed must give the same replay byte for byte.
        EXPECT_EQ(battle.replay.SerializeAsString(), rally(seed).replay.SerializeAsString());
        world.transaction([&] { sendBattleReports(world, battle); });
        const tutorial::BattleResultPB report = newest(ben).battleresult();

        // Losses by side and troop: `told` sums them over the bouts of the replay, `listed` over
        // the armies of the report. Comparing whole maps also finds a troop that only one of them
        // mentions.
        std::map<std::pair<bool, std::int64_t>, std::int64_t> told, listed;
        for (const ReplayBout &fight : ThisFightAllData(battle.replay)) {
            EXPECT_LT(fight.roundData.size(), 30u) << "nobody wants to watch more";
            for (const ReplayTroop &troop : fight.armyDataList)
                told[{troop.key.attacks, troop.key.troopID}] += troop.BloodValue;
        }
        for (const bool attacks : {true, false})
            for (const auto &army : attacks ? report.atkarmylist() : report.defarmylist()) {
                for (const auto &troop : army.troops())
                    listed[{attacks, troop.key()}]; // also those who have lost nobody
                // The replay doesn't tell the dead from the wounded, so both are added up here.
                for (const auto &losses : {army.death(), army.wounded()})
                    for (const auto &troop : losses)
                        listed[{attacks, troop.key()}] += troop.value();
            }
        EXPECT_EQ(told, listed);
        std::int64_t wounded = 0, learnt = 0, felled = 0;
        std::map<std::int64_t, std::int64_t> killed, fallen;
        for (const Fighter &army : battle.attack.armies) {
            learnt += army.exp;
            for (const auto &[troop, count] : army.killed)
                killed[troop] += count;
        }
        for (const Fighter &army : battle.defence.armies)
            for (const Squad &squad : army.squads) {
                // The attackers' heroes learn as much as the power of all defenders who fell,
                // traps included, and what their armies claim to have killed must match those
                // losses troop by troop.
                felled += squad.fallen() * TroopLT::GetPower(squad.troop, squad.level);
                fallen[squad.troop] += squad.fallen();
            }
        EXPECT_EQ(learnt, felled);
        EXPECT_EQ(killed, fallen);
        for (const auto &troop : report.defarmylist(0).wounded()) {
            wounded += troop.value();
            EXPECT_FALSE(troop.key() == Caltrops && troop.value() > 0) << "nobody heals a trap";
        }
        EXPECT_LE(wounded, 500);
    }
}

TEST_F(ServerMail, NumbersAdvantagesAndBonusesDecide)
{
    // Id and value are both 0, so the line that sets the bonus below changes nothing for these
    // cases.
    constexpr IdValue noBonus{};
    // Each kind of troop that beats another appears in both roles, since attacking and defending
    // are not the same. The last case has a defender of 0 men, which must end as a victory and not
    // upset the fight.
    const struct {
        const char *name;
        Squad attacker, defender;
        IdValue bonus; // the attacker's
        bool wins;
    } cases[] = {
        {"more", {Militia, 1, 1300}, {Militia, 1, 1000}, noBonus, true},
        {"fewer", {Militia, 1, 800}, {Militia, 1, 1000}, noBonus, false},
        {"fewer, but better led",
         {Militia, 1, 800},
         {Militia, 1, 1000},
         {PropertyAdditionID::TroopAttackBuff, 1},
         true},
        {"fewer, but not all of the enemy strike",
         {Militia, 1, 900},
         {Militia, 1, 1000},
         {PropertyAdditionID::ReEnemyTroopsNum, 0.3},
         true},
        {"archers shoot riders who come", {Scouts, 1, 1000}, {Slingers, 1, 1000}, noBonus, false},
        {"archers come and shoot riders", {Slingers, 1, 1000}, {Scouts, 1, 1000}, noBonus, true},
        {"riders ride footmen down", {Scouts, 1, 1000}, {Militia, 1, 1000}, noBonus, true},
        {"footmen can't stop riders", {Militia, 1, 1000}, {Scouts, 1, 1000}, noBonus, false},
        {"footmen catch archers", {Slingers, 1, 1000}, {Militia, 1, 1000}, noBonus, false},
        {"archers can't stop footmen", {Militia, 1, 1000}, {Slingers, 1, 1000}, noBonus, true},
        {"no pit reaches archers", {Slingers, 1, 50}, {Caltrops, 1, 3000}, noBonus, true},
        {"stakes are thrown at archers", {Slingers, 1, 300}, {Stakes, 1, 900}, noBonus, false},
        {"nobody at home", {Militia, 1, 1}, {Militia, 1, 0}, noBonus, true},
    };
    constexpr int Fights = 20;
    for (const auto &c : cases) {
        int won = 0;
        for (std::uint64_t seed = 0; seed < Fights; ++seed) {
            // Fighters without a player: 1 and 2 are just ids that differ.
            Battle battle{{1, {}, {monsterFighter(1, {c.attacker})}},
                          {2, {}, {monsterFighter(2, {c.defender})}}};
            battle.attack.armies[0].heroBonuses[int(c.bonus.id)] = c.bonus.value;
            fight(battle, seed);
            won += battle.attackerWon;
            for (const auto &duel : battle.replay.battlerecordlistpb())
                EXPECT_LT(duel.battlerecordlist_size(), 30) << c.name;
        }
        // Luck may turn some fights, so 16 of 20 have to end as the table says. For a case that
        // should be lost, the defeats are counted.
        EXPECT_GE(c.wins ? won : Fights - won, 0.8 * Fights) << c.name;
    }
}

TEST_F(ServerMail, TheBestOfAllArmiesGetTheBedsOnce)
{
    constexpr std::int64_t Beds = 60;
    const auto wounded = [&](double unsaved) {
        // The same army is put in twice and each copy states 60 beds, but they are the beds of one
        // player and may be given out once.
        Fighter army = fighterOf(anna.player, {{Militia, 1, 250}, {Guards, 1, 250}});
        army.beds = Beds;
        Battle battle{{anna.player.id, {}, {army, army}},
                      {2, {}, {monsterFighter(2, {{Champions, 1, 90000}})}}};
        battle.defence.armies[0].heroBonuses[PropertyAdditionID::EnemyTroopsReVive] = unsaved;
        fight(battle, 1);
        std::vector<std::int64_t> counts;
        for (const Fighter &each : battle.attack.armies)
            for (const Squad &squad : each.squads)
                counts.push_back(squad.wounded);
        return counts;
    };
    // The counts run army by army, Militia before Guards. All 60 beds go to the first army's
    // Guards; 120 wounded in all, or any Militia among them, would be wrong.
    EXPECT_EQ(wounded(0), (std::vector<std::int64_t>{0, Beds, 0, 0}));
    EXPECT_EQ(wounded(0.7), (std::vector<std::int64_t>{0, 0, 0, 0})) << "the enemy lets nobody get away";
}
