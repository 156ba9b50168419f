#pragma once
#include "localserver/World.h"
#include "localserver/web/HttpServer.h"
#include "proto/globalcmd.h"
#include <any>
#include <functional>
#include <map>
#include <string>
#include <typeindex>
#include <vector>

struct MembershipChange;

// False when the body isn't that message. No body at all stands for one with nothing in it.
bool readBody(CommandMessage &, google::protobuf::MessageLite &into);

// Looks on when any running time of a player's is over, whoever's work it was: on.add(TimeWatcher{hear}).
struct TimeWatcher {
    void (*ended)(Player &, const Timer &);
};

// Looks at each player of whom something may have changed, before that is stored:
// on.add(ChangeWatcher{look}).
struct ChangeWatcher {
    void (*look)(Player &);
};

// What the server does, and when. Each feature adds its own part in its function xRules (features.def).
class Handlers
{
public:
    // A request. Its handler takes the Player and the request's message, the CommandMessage itself, or only
    // the Player. The message that it gives back is the answer, as the action after its own; one that gives
    // nothing answers by itself.
    template <class Answer, class Request>
    void on(int module, int action, Answer (*handler)(Player &, const Request &))
    {
        carries<Answer>(module, action + 1);
        read<Request>(module, action, [=](Player &player, const Request &request) {
            if constexpr (std::is_void_v<Answer>)
                handler(player, request);
            else
                player.send(module, action + 1, handler(player, request));
        });
    }
    template <class Answer, class Asker>
    void on(int module, int action, Answer (*handler)(Asker &))
    {
        carries<Answer>(module, action + 1);
        listen(module, action, [=](Player &player, CommandMessage &) {
            if constexpr (std::is_void_v<Answer>)
                handler(player);
            else
                player.send(module, action + 1, handler(player));
            return true;
        });
    }
    void on(int module, int action, void (*handler)(Player &, CommandMessage &));

    // An order, with the rule that obeys it and gives an ErrDefine code. The answer is the order itself with
    // that code, as the action after its own:
    //   int strengthen(Player &, const tutorial::TroopPB &order);
    //   on.order(CMD_TROOP_MODULE, CTS_UPGRADE_TROOP, strengthen);
    // A rule with more to say takes the order without const and writes into it, or takes the answer as well.
    template <class Order>
    void order(int module, int action, int (*rule)(Player &, Order &))
    {
        using Message = std::remove_const_t<Order>;
        carries<Message>(module, action + 1);
        read<Message>(module, action, [=](Player &player, Message &order) {
            const int err = rule(player, order);
            player.answer(module, action + 1, std::move(order), err);
        });
    }
    template <class Order, class Answer>
    void order(int module, int action, int (*rule)(Player &, const Order &, Answer &))
    {
        carries<Answer>(module, action + 1);
        read<Order>(module, action, [=](Player &player, const Order &order) {
            Answer answer;
            const int err = rule(player, order, answer);
            player.answer(module, action + 1, std::move(answer), err);
        });
    }
    // One whose answer is always the same record, as it stands then.
    template <class Order, class Record, class Whose>
    void order(int module, int action, int (*rule)(Player &, const Order &), Record (*record)(Whose &))
    {
        carries<Record>(module, action + 1);
        read<Order>(module, action, [=](Player &player, const Order &order) {
            const int err = rule(player, order);
            player.answer(module, action + 1, record(player), err);
        });
    }

    // Running times of one kind: a player's, or the kingdom's. `ended` may take a bool as well, which says
    // whether it was finished or called off; `hastened` tells the phone the new time.
    template <class Whose, class... Finished>
    void timer(const char *kind, void (*ended)(Whose &, const Timer &, Finished...),
               std::type_identity_t<void (*)(Whose &, const Timer &)> hastened = nullptr)
    {
        timerKinds[{std::is_same_v<Whose, World>, kind}] = {
            [=](Owner &owner, const Timer &timer, bool finished) {
                ended(static_cast<Whose &>(owner), timer, Finished(finished)...);
            },
            [=](Owner &owner, const Timer &timer) {
                if (hastened)
                    hastened(static_cast<Whose &>(owner), timer);
            }};
    }
    // At the server's start and then every so many seconds. Of the rounds that it has slept through or
    // skipped, it makes up for one an hour, and for fewer after more than a week.
    void every(double seconds, void (*work)(World &)) { allRounds.push_back({seconds, work}); }
    // What a new role begins with; the features equip it in their order.
    void newRole(void (*equip)(Player &, Start)) { equippers.push_back(equip); }
    void deeds(void (*hear)(Player &, const Deed &)) { hearers.push_back(hear); }
    // Of one kind, whatever it was about.
    void deed(Deed::Kind kind, void (*hear)(Player &))
    {
        hearers.push_back([=](Player &player, const Deed &deed) {
            if (deed.kind == kind)
                hear(player);
        });
    }
    // A player has entered or left an alliance, or got another post there.
    void membership(void (*hear)(Player &, const MembershipChange &)) { allianceHearers.push_back(hear); }
    // This feature's share of Player::bonus.
    void bonus(double (*share)(const Player &, int bonus)) { shares.push_back(share); }
    // Goods of a category that are more than a number, such as heroes: Player::change leaves them to `gain`.
    void goods(std::int64_t category,
               void (*gain)(Player &, std::int64_t object, std::int64_t count, int source))
    {
        gainers[category] = gain;
    }
    // A rule of a kind that some feature collects from the others, such as a Target of the marches.
    template <class Rule>
    void add(Rule rule)
    {
        std::any &kept = rules.try_emplace(typeid(Rule), std::vector<Rule>()).first->second;
        std::any_cast<std::vector<Rule> &>(kept).push_back(std::move(rule));
    }
    template <class Rule>
    const std::vector<Rule> &all() const
    {
        static const std::vector<Rule> none;
        const auto kept = rules.find(typeid(Rule));
        return kept == rules.end() ? none : std::any_cast<const std::vector<Rule> &>(kept->second);
    }
    // A switch of /trouble, for the kingdom or for a player, and an address of the web side.
    using Trouble = std::function<void(World &, std::int64_t value)>;
    void trouble(const char *name, void (*make)(World &, std::int64_t value)) { troubles[name] = make; }
    void trouble(const char *name, void (*make)(Player &));
    using WebPage = HttpServer::Response (*)(World &, const HttpServer::Request &);
    void web(const char *path, WebPage answer) { webPages[path] = answer; }

    // For the world and its players, who call all the above.
    struct Round {
        double seconds;
        void (*work)(World &);
    };
    const std::vector<Round> &rounds() const { return allRounds; }
    bool handle(Player &, CommandMessage &) const;
    // All that it answers: module and action.
    std::vector<std::pair<int, int>> requests() const;
    void ended(Owner &, const Timer &, bool finished) const;
    void hastened(Owner &, const Timer &) const;
    void equip(Player &, Start) const;
    void hear(Player &, const Deed &) const;
    void hear(Player &, const MembershipChange &) const;
    double bonusOf(const Player &, int bonus) const;
    bool gained(Player &, std::int64_t object, std::int64_t count, int source) const;
    // Nothing when there is none of that name.
    Trouble troubleNamed(const std::string &) const;
    WebPage webPageAt(const std::string &path) const;

private:
    using Listener = std::function<bool(Player &, CommandMessage &)>; // false when it can't read the body
    void listen(int module, int action, Listener);
    template <class Message>
    static void carries(int module, int action)
    {
        if constexpr (std::is_base_of_v<google::protobuf::MessageLite, Message>)
            mustCarry(module, action, Message().GetTypeName());
    }
    template <class Request, class Obey>
    void read(int module, int action, Obey obey)
    {
        carries<Request>(module, action);
        listen(module, action, [=](Player &player, CommandMessage &message) {
            Request request;
            const bool isReadable = readBody(message, request);
            if (isReadable)
                obey(player, request);
            return isReadable;
        });
    }

    struct TimerKind {
        std::function<void(Owner &, const Timer &, bool)> ended;
        std::function<void(Owner &, const Timer &)> hastened;
    };
    const TimerKind &kindOf(const Owner &, const Timer &) const;

    std::map<std::pair<int, int>, Listener> table;
    std::map<std::pair<bool, std::string>, TimerKind> timerKinds; // the kingdom's?, and its name
    std::vector<Round> allRounds;
    std::vector<void (*)(Player &, Start)> equippers;
    std::vector<std::function<void(Player &, const Deed &)>> hearers;
    std::vector<void (*)(Player &, const MembershipChange &)> allianceHearers;
    std::vector<double (*)(const Player &, int)> shares;
    std::map<std::int64_t, void (*)(Player &, std::int64_t, std::int64_t, int)> gainers;
    std::map<std::type_index, std::any> rules;
    std::map<std::string, Trouble> troubles;
    std::map<std::string, WebPage> webPages;
};

const Handlers &handlers();
