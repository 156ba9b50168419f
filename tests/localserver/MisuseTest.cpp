#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "localserver/Handlers.h"
#include "localserver/LocalServer.h"
#include "localserver/chat/channels.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/player/player.pb.h"
#include "support/Parrot.h"
#include "support/Stranger.h"
#include "support/fields.h"
#include "support/flaws.h"
#include <algorithm>
#include <ctime>
#include <map>
#include <random>
#include <set>
#include <string>
#include <vector>

namespace
{
// A phone that is changed, or stuck in a loop: it gives every order that there is, a hundred times in a
// moment, while Anna plays on.
struct Misuse : testing::Test {
    using Goods = std::map<std::int64_t, std::int64_t>;

    static Goods goodsOf(const Player &player)
    {
        Goods goods(player.goods().begin(), player.goods().end());
        for (const auto &resource : player.city().cityresource().resourcelist())
            goods[resource.key()] = resource.value();
        for (const std::int64_t other : {std::int64_t(ICON), std::int64_t(CULTURE_LEVEL)})
            goods.erase(other); // a portrait's number, and what grows by itself
        return goods;
    }
    static Goods moreThan(const Goods &before, const Player &player)
    {
        Goods more = goodsOf(player);
        std::erase_if(more, [&](const auto &each) { return each.second <= valueIn(before, each.first); });
        return more;
    }

    CommandMessage order(std::pair<int, int> request, const std::string &body) const
    {
        CommandMessage message(request.first, request.second, rogue.id);
        if (!body.empty())
            message.WriteBinary(body);
        return message;
    }
    // About all that the server has told him, and what no page would say: about Anna, or out of all bounds.
    // A body that can't be read would only end his line.
    void learnOrders()
    {
        constexpr std::size_t OfAKind = 10;
        std::map<int, std::set<std::string>> heard; // by module
        rogue.toPhone = [&](const CommandMessage &said) {
            heard[said.Cmd()].merge(ordersAbout(CommandMessage(said).ReadBinary()));
        };
        for (const auto &request : handlers().requests()) {
            CommandMessage question = order(request, "");
            server.world.handle(rogue, question);
        }
        rogue.toPhone = nullptr;
        tutorial::Mail words;
        words.set_content("HiHo"); // which can be read as a message, too
        words.set_mailid(-1);
        words.set_mailtype(INT_MAX);
        Parrot parrot;
        parrot.hear(words.SerializeAsString());
        words.set_mailid(anna.id);
        words.set_mailtype(int(anna.id));
        for (int often = 0; often < 5; ++often)
            parrot.hear(words.SerializeAsString());

        server.world.transaction([&] {
            for (const auto &request : handlers().requests()) {
                std::vector<std::string> bodies;
                std::ranges::sample(heard[request.first], std::back_inserter(bodies), OfAKind, random);
                for (std::size_t i = 0; i < OfAKind; ++i)
                    bodies.push_back(parrot.say());
                std::vector<CommandMessage> &readable = orders[request] = {order(request, "")};
                for (int zeros = 0; zeros < 30; ++zeros)
                    readable.front().WriteInt(0); // can be read as whatever is wanted
                for (const std::string &body : bodies) {
                    CommandMessage tried = order(request, body);
                    bool isReadable = true;
                    guarded([&] { isReadable = handlers().handle(rogue, tried); });
                    if (isReadable)
                        readable.push_back(order(request, body));
                }
            }
            throw 0; // it was only a question
        });
    }
    // Gives each of them so many times. The longest that Anna waits meanwhile, in seconds of this program's
    // work: what else the machine does at the same time doesn't count.
    double misuse(int times)
    {
        Stranger phone(server.port()), annas(server.port());
        for (auto &[line, account] : {std::pair{&phone, "veteran"}, {&annas, "anna"}}) {
            const auto role = line->logIn(account);
            EXPECT_TRUE(line->play(role.roleid(), role.validatekey()));
        }
        for (int time = 0; time < times; ++time)
            for (const auto &[request, choice] : orders)
                phone.say(choice[random() % choice.size()]);
        const CommandMessage question(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, anna.id);
        phone.say(question); // which ends his line, as he isn't Anna
        double longest = 0;
        int heard = 0;
        while (!phone.thrownOut()) {
            const std::clock_t asked = std::clock();
            annas.say(question);
            for (auto heard = annas.hear(); heard && heard->Action() != STC_PLAYER_PROPERTY_BACK;)
                heard = annas.hear();
            EXPECT_FALSE(annas.thrownOut());
            longest = std::max(longest, double(std::clock() - asked) / CLOCKS_PER_SEC);
            while (const auto answer = phone.next())
                heard += answer->Cmd() == CMD_GAME_INIT && answer->Action() == STC_PLAYER_PROPERTY_BACK;
        }
        EXPECT_EQ(heard, times) << "he is heard to the end";
        return longest;
    }

    struct Installed {
        Installed() { files().setSearchFolders({ASSETS}); }
    } installed;
    LocalServer server;
    Player &anna = *server.world.rolesOf("anna").front(), &rogue = *server.world.rolesOf("veteran").front();
    std::map<std::pair<int, int>, std::vector<CommandMessage>> orders;
    std::mt19937 random{1};
};
}

TEST_F(Misuse, OfOnePhoneHoldsUpNobodyTakesNothingAndBringsNothing)
{
    const LoggedErrors hushed;
    learnOrders();
    const auto lettersOf = [&](const Player &writer) {
        return std::ranges::count(std::as_const(anna).state<saved::MailBox>().mails(), writer.id,
                                  &tutorial::Mail::sender);
    };
    constexpr int Letters = 40;
    Player &ben = *server.world.rolesOf("ben").front();
    server.world.transaction([&] {
        tutorial::Mail letter = newMail(MAIL_CHAT);
        letter.set_sender(ben.id);
        for (int letters = 0; letters < 500; ++letters) {
            sendMail(anna, letters < Letters ? letter : newMail(MAIL_SYSTEM));
            auto &comment = *anna.state<saved::Wall>().add_comments();
            comment.set_messageid(server.world.newID());
            comment.set_playerid(letters < Letters ? ben.id : anna.id);
        }
    });
    const Goods annas = goodsOf(anna);
    EXPECT_LT(misuse(100), 1);
    EXPECT_GT(lettersOf(rogue), 0);
    EXPECT_EQ(lettersOf(ben), Letters);
    EXPECT_EQ(std::ranges::count(std::as_const(anna).state<saved::Wall>().comments(), ben.id,
                                 &tutorial::BoardMessagePB::playerid),
              Letters);
    for (const auto &[thing, count] : annas)
        EXPECT_GE(valueIn(goodsOf(anna), thing), count) << thing;

    // Who has nothing left to spend has soon had all presents, too.
    server.world.transaction([&] {
        for (const auto &[thing, count] : goodsOf(rogue))
            if (thing != POWER && thing != VIP_LV)
                rogue.change(thing, -count);
    });
    misuse(50);
    const Goods before = goodsOf(rogue);
    misuse(50);
    EXPECT_EQ(moreThan(before, rogue), Goods());
}
