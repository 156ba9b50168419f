// The server's own people say something now and then, so that a lone player's chat isn't empty.
#include "engine/files/Files.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/chat.h"
#include "localserver/tutorial/tutorial.h"

namespace
{
constexpr int Pause = 60; // seconds
constexpr const char *HummedPath = "/qelphp/cache/audio/voice_1_1.wav", *Hummed = "voice_1_1.wav_time_2";

struct Remark {
    const char *speaker;
    ChatType channel;
    const char *content;
    std::optional<ChatCate> kind;
};
constexpr Remark remarks[] = {
    {"Layla", COUNTRY_CHAT, "Welcome, neighbour! Who rides with me?"},
    {"صلاح", COUNTRY_CHAT, "السلام عليكم يا أهل المملكة"},
    {"Gareth", UNION_CHAT, "Thanks for the help with my barracks!"},
    {"木兰", COUNTRY_CHAT, "北境之狼招人，每晚八点集结！"},
    {"Noor", COUNTRY_CHAT, "#3"},
    {"Bjorn", COUNTRY_CHAT, "Good hunting round here ( X:52 Y:47 ) "},
    {"Isolde", UNION_CHAT, "Has everybody donated today?"},
    {"Yasmin", COUNTRY_CHAT, Hummed, Voice_chat},
    {"Layla", COUNTRY_CHAT, "Lionheart has room for all who like to build!", Chat_Radio},
    {"زينب", COUNTRY_CHAT, "من يبادلني الحجر بالخشب؟"},
    {"Tariq", UNION_CHAT, "#29"},
    {"赵云", COUNTRY_CHAT, "王座之战见！"},
};

Player *residentNamed(const World &world, const std::string &name)
{
    for (const auto &[id, player] : world.everybody())
        if (isResident(*player) && player->name() == name)
            return player.get();
    return nullptr;
}

void say(World &world, const Remark &remark)
{
    settleResidents(world);
    const Player *speaker = residentNamed(world, remark.speaker);
    if (!speaker || (remark.channel == UNION_CHAT && !allianceOf(*speaker)))
        return;
    ChatLine line = lineOf(*speaker, remark.channel, remark.content);
    if (remark.kind == Voice_chat)
        line.set_form(int(ChatFormal::Voice));
    publish(world, remark.kind ? ofKind(*remark.kind, line) : line);
}

bool hasBeenHereAWhile(const Player &player)
{
    const auto &membership = player.state<saved::Membership>();
    return player.toPhone && membership.has_lastlogin() &&
           player.world.now() > membership.lastlogin() + Pause;
}

void chatter(World &world)
{
    if (std::ranges::none_of(world.everybody(),
                             [](const auto &each) { return hasBeenHereAWhile(*each.second); }))
        return;
    const int chatted = world.state<saved::Chat>().chatted();
    world.state<saved::Chat>().set_chatted(chatted + 1);
    const Remark &remark = remarks[std::size_t(chatted) % std::size(remarks)];
    const auto isBeingTaught = [](const auto &each) {
        return each.second->toPhone && isOnFirstSteps(*each.second);
    };
    // A horn's banner would lie over what the tutorial points at.
    if (remark.kind != Chat_Radio || std::ranges::none_of(world.everybody(), isBeingTaught))
        say(world, remark);
}

void welcome(Player &player, Start)
{
    if (std::as_const(player.world).state<saved::Chat>().lines().empty())
        publish(player.world, ofKind(Chat_GameManager, lineOf(player.world, COUNTRY_CHAT, "welcome")));
}

void sayEverything(World &world, std::int64_t about)
{
    constexpr int Hour = 3600, Prize = 500;
    for (const Remark &remark : remarks)
        say(world, remark);
    if (Player *player = world.find(about)) {
        tellKingdom(*player, Roulette_NoColor, GOLD, Prize);
        tellKingdom(*player, Get_Chest, 0);
    }
    announce(world, Chat_GameManager, "The masons mend the roads tonight.");
    announce(world, Chat_Throne_Begin, std::to_string(Hour));
}

HttpServer::Response hum(World &, const HttpServer::Request &)
{
    return {.body = files().read("sound/HummedVoice.mp3").value_or(""), .type = "audio/mpeg"};
}
}

void talkerRules(Handlers &on)
{
    on.newRole(welcome);
    on.every(Pause, chatter);
    on.trouble("talk", sayEverything);
    on.web(HummedPath, hum);
}
