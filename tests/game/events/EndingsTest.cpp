#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/mail.h"
#include "game/core/constants/times.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/model/mail/MailItem.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/mail/mail.pb.h"
#include "support/GameWalk.h"
#include "support/Overheard.h"
#include "support/deeds.h"
#include "support/fields.h"
#include "support/flaws.h"
#include <algorithm>
#include <map>
#include <ranges>
#include <set>
#include <string>
#include <vector>

// Whatever ends, ends in somebody's hands: a player reaches what there is to reach, takes nothing and goes
// away. What he could have taken can be taken later, or has come by letter.
//
// The test knows no event. It gives all orders for a reward, a prize or a gift about whatever the server
// tells his phone, and sees which of them bring something.
namespace
{
struct WhatEnds : GameWalk {
    struct Order {
        int module, action;
        std::string body;
        auto operator<=>(const Order &) const = default;
    };
    using Goods = std::map<std::int64_t, std::int64_t>;

    void arrive()
    {
        const Overheard login;
        startAs("veteran");
        enterGame();
        player = server.world.find(global().playerid);
        std::set<std::pair<int, int>> asked;
        for (const CommandMessage &question : login.sent)
            if (question.TargetID() == player->id && asked.insert({question.Cmd(), question.Action()}).second)
                questions.push_back(question);
    }

    Goods owned() const
    {
        const Player &seen = *player;
        Goods all{seen.goods().begin(), seen.goods().end()};
        for (const std::int64_t resource : {FOOD, WOOD, STONE, ORE, SILVER})
            all[resource] = seen.count(resource);
        for (const auto &thing : seen.things())
            ++all[thing.objectid().objectid()];
        return all;
    }

    // What each of these would bring now, one after the other, as far as it costs nothing. In truth he takes
    // none.
    template <class Orders>
    std::map<Order, Goods> presentsFor(const Orders &orders)
    {
        std::map<Order, Goods> found;
        const LoggedErrors hushed;
        server.world.transaction([&] {
            Goods before = owned();
            for (const Order &order : orders) {
                CommandMessage message(order.module, order.action, player->id);
                message.WriteBinary(order.body);
                guarded([&] { handlers().handle(*player, message); });
                Goods gained;
                Goods now = owned();
                for (const auto &[thing, count] : now)
                    if (const std::int64_t more = count - valueIn(before, thing))
                        gained[thing] = more;
                before = std::move(now);
                if (!gained.empty() &&
                    std::ranges::all_of(gained, [](const auto &part) { return part.second > 0; }))
                    found[order] = gained;
            }
            throw 0; // it was only a question
        });
        return found;
    }

    // For a reward, a prize or a gift, about all that the server tells him.
    std::set<Order> allOrders()
    {
        std::map<int, std::set<std::string>> bodies; // by module
        const auto line = std::exchange(player->toPhone, [&](const CommandMessage &said) {
            bodies[said.Cmd()].merge(ordersAbout(CommandMessage(said).ReadBinary()));
        });
        for (CommandMessage question : questions)
            server.world.handle(*player, question);
        player->toPhone = line;

        std::set<Order> orders;
        for (const auto &[module, action] : handlers().requests()) {
            const std::string name = commandName(module, action);
            if (std::ranges::none_of(std::initializer_list<const char *>{"REWARD", "PRIZE", "GIFT"},
                                     [&](const char *word) { return name.find(word) != name.npos; }))
                continue;
            orders.insert({module, action, ""});
            for (const std::string &body : bodies[module])
                orders.insert({module, action, body});
        }
        return orders;
    }

    // What has come by letter since he had so many, with all that it may hold.
    Goods inLettersSince(int former) const
    {
        Goods all;
        const LoggedErrors hushed; // not every thing holds others
        const auto &mails = std::as_const(*player).state<saved::MailBox>().mails();
        for (const tutorial::Mail &mail : mails | std::views::drop(former))
            for (const auto &[thing, count] : MailItem(mail).attachments()) {
                all[thing] += count;
                for (const ObjectResult &inside : ObjectLT::GetResult(thing))
                    all[inside.key] += count * std::int64_t(inside.value);
            }
        return all;
    }

    void expectNothingIsLostWithin(std::int64_t seconds)
    {
        const int letters = std::as_const(*player).state<saved::MailBox>().mails_size();
        server.world.skip(double(seconds));
        CommandMessage question = questions.front();
        server.world.handle(*player, question); // first come the letters of the latest seconds
        const std::map<Order, Goods> left = presentsFor(std::views::keys(reached));
        Goods gone;
        std::string orders;
        std::erase_if(reached, [&](const auto &present) {
            const auto &[order, goods] = present;
            if (left.contains(order))
                return false;
            for (const auto &[thing, count] : goods)
                gone[thing] += count;
            if (const std::string name = commandName(order.module, order.action); !orders.ends_with(name))
                orders += "\n" + name;
            return true;
        });
        const Goods sent = inLettersSince(letters);
        for (const auto &[thing, count] : gone)
            EXPECT_GE(valueIn(sent, thing), count)
                << DescriptionLT::GetName(thing)
                << ": gone without a letter, and he could have had it with one of" << orders;
    }

    Player *player = nullptr;
    std::vector<CommandMessage> questions; // that his phone asks when he comes
    std::map<Order, Goods> reached;        // and not taken
};
}

TEST_F(WhatEnds, LeavesWhatHeHasReachedInHisHands)
{
    constexpr int Days = 10;
    arrive();
    World &world = server.world;
    std::set<EventClass> tried;
    int longest = 0;
    const auto isNew = [&](const RunningEvent &event) {
        longest = std::max(longest, event.plan.Days);
        return tried.insert(event.plan.Class).second;
    };
    for (int day = 0; day < Days; ++day) {
        if (std::ranges::count_if(runningEvents(world), isNew) > 0) {
            world.transaction([&] {
                for (const Deed &deed : everyDeed(1'000'000))
                    player->did(deed);
            });
            reached = presentsFor(allOrders()); // with what he had before
            EXPECT_FALSE(reached.empty());
        }
        expectNothingIsLostWithin(ONE_DAY_SEC);
    }
    expectNothingIsLostWithin(longest * ONE_DAY_SEC);
}
