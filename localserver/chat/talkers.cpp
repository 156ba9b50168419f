// The server's own people say something now and then, so that a lone player's chat isn't empty.
#include "engine/files/Files.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/chat.h"
#include "localserver/player/language.h"
#include "localserver/tutorial/tutorial.h"

namespace
{
constexpr int Pause = 60, Hour = 3600, ThinkingTime = 4; // seconds
constexpr const char *Answering = "resident answers";
constexpr const char *HummedPath = "/qelphp/cache/audio/voice_1_1.wav";

// What a resident may say, or a greeting that he answers.
struct Remark {
    std::string language, speaker, kind, text;

    void read(TableReader &cell)
    {
        cell("Language", language)("Speaker", speaker)("Kind", kind)("Text", text);
    }
};
const Lookup<std::vector<Remark>> talk([] { return readTable<Remark>("L_ResidentTalk"); });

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
    if (!speaker || (remark.kind == "alliance" && !allianceOf(*speaker)))
        return;
    ChatLine line = lineOf(*speaker, remark.kind == "alliance" ? UNION_CHAT : COUNTRY_CHAT, remark.text);
    if (remark.kind == "horn")
        line = ofKind(Chat_Radio, line);
    if (remark.kind == "voice") {
        line = ofKind(Voice_chat, line);
        line.set_form(int(ChatFormal::Voice));
    }
    publish(world, line);
}

// Residents write both kinds of Chinese alike.
std::string tongueOf(const Player &player)
{
    const std::string language = languageOf(player);
    return language == "hk" ? "cn" : language;
}

// One of those who have been here for a while. Nobody was, while time was skipped.
const Player *someReader(World &world)
{
    if (world.isCatchingUp())
        return nullptr;
    std::vector<const Player *> readers;
    for (const auto &[id, player] : world.everybody()) {
        const auto &membership = std::as_const(*player).state<saved::Membership>();
        if (player->toPhone && membership.has_lastlogin() && world.now() > membership.lastlogin() + Pause)
            readers.push_back(player.get());
    }
    return readers.empty() ? nullptr : world.oneOf(readers);
}

bool reaches(const Remark &remark, const Player &reader)
{
    if (remark.kind != "alliance")
        return remark.kind == "kingdom" || remark.kind == "voice";
    const Player *speaker = residentNamed(reader.world, remark.speaker);
    return speaker && areAllies(*speaker, reader);
}

// Every third line is in a language that isn't the reader's. None comes again before the others had their
// turn.
void chatter(World &world)
{
    const Player *reader = someReader(world);
    if (!reader)
        return;
    const int chatted = world.state<saved::Chat>().chatted();
    world.state<saved::Chat>().set_chatted(chatted + 1);
    const bool isForeign = chatted % 3 == 2;
    std::vector<const Remark *> lines;
    for (const Remark &remark : *talk)
        if ((remark.language != tongueOf(*reader)) == isForeign && reaches(remark, *reader))
            lines.push_back(&remark);
    const int turn = isForeign ? chatted / 3 : chatted - chatted / 3;
    if (!lines.empty())
        say(world, *lines[std::size_t(turn) % lines.size()]);
}

// An alliance looks for members with a horn: not among its own, nor over what the tutorial points at.
void recruit(World &world)
{
    const Player *reader = someReader(world);
    if (!reader)
        return;
    settleResidents(world);
    for (const Remark &remark : *talk) {
        const Player *speaker = remark.kind == "horn" && remark.language == tongueOf(*reader)
                                    ? residentNamed(world, remark.speaker)
                                    : nullptr;
        const auto isSpared = [&](const auto &each) {
            return each.second->toPhone &&
                   (areAllies(*speaker, *each.second) || isOnFirstSteps(*each.second));
        };
        if (speaker && std::ranges::none_of(world.everybody(), isSpared))
            say(world, remark);
    }
}

bool beginsWith(std::string line, const std::string &greeting)
{
    std::ranges::transform(line, line.begin(), [](char letter) {
        return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
    });
    const char next = line.size() > greeting.size() ? line[greeting.size()] : ' ';
    return line.starts_with(greeting) && (next < 'a' || next > 'z');
}

// Whoever greets the kingdom gets an answer in his language, though not every time.
void hearGreeting(Player &player, const Deed &deed)
{
    World &world = player.world;
    const auto &chat = std::as_const(world).state<saved::Chat>();
    if (deed.kind != Deed::Spoke || deed.subject != int(COUNTRY_CHAT) || chat.lines().empty() ||
        world.now() < chat.answeredat() + Pause)
        return;
    const std::vector<Remark> &remarks = *talk;
    const auto greeting = std::ranges::find_if(remarks, [&](const Remark &remark) {
        return remark.kind == "greeting" && beginsWith(chat.lines().rbegin()->content(), remark.text);
    });
    if (greeting == remarks.end())
        return;
    const auto &answer = world.pick(remarks, [&](const Remark &remark) {
        return remark.kind == "answer" && remark.language == greeting->language;
    });
    world.state<saved::Chat>().set_answeredat(world.now());
    world.start({.kind = Answering, .seconds = ThinkingTime, .subject = &answer - remarks.data()});
}

void answer(World &world, const Timer &timer)
{
    if (timer.subject() < std::ssize(*talk)) // the table may have changed meanwhile
        say(world, (*talk)[std::size_t(timer.subject())]);
}

void welcome(Player &player, Start)
{
    if (std::as_const(player.world).state<saved::Chat>().lines().empty())
        publish(player.world, ofKind(Chat_GameManager, lineOf(player.world, COUNTRY_CHAT, "welcome")));
}

void sayEverything(World &world, std::int64_t about)
{
    constexpr int Prize = 500;
    for (const Remark &remark : *talk)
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
    on.every(Hour, recruit);
    on.deeds(hearGreeting);
    on.timer(Answering, answer);
    on.trouble("talk", sayEverything);
    on.web(HummedPath, hum);
}
