// The server's own people say something now and then, so that a lone player's chat isn't empty.
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/chat.h"
#include "localserver/chat/residentTalk.h"
#include "localserver/player/language.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace
{
// Pause serves three ends: how often chatter runs, how long a reader must have been here, and how
// far apart answers to greetings lie.
constexpr int Pause = 60, Hour = 3600, ThinkingTime = 4; // seconds
constexpr const char *Answering = "resident answers", *Welcoming = "resident welcomes";
constexpr const char *HummedPath = "/qelphp/cache/audio/voice_1_1.wav";

std::string tongue(const std::string &language)
{
    return language == "hk" ? "cn" : language; // who writes one kind of Chinese writes both
}

// Who may say it in this language, so that the reader hears it.
std::vector<const Player *> speakersOf(const Remark &remark, const std::string &language,
                                       const Player &reader)
{
    // Comes before the search, which finds residents among everybody().
    settleResidents(reader.world);
    std::vector<const Player *> speakers;
    for (const auto &[id, player] : reader.world.everybody())
        if (isResident(*player) && tongueOf(*player) == tongue(language) &&
            (remark.speaker.empty() || remark.speaker == player->name()) &&
            (remark.kind != "alliance" || areAllies(*player, reader)))
            speakers.push_back(player.get());
    return speakers;
}

void say(const Remark &remark, const std::string &language, const Player &reader)
{
    // Where nobody can say it, the remark is dropped without a sound; callers that need to know
    // ask speakersOf first.
    const auto speakers = speakersOf(remark, language, reader);
    if (speakers.empty())
        return;
    // An alliance's remark goes to the speaker's alliance, which is the reader's as well, because
    // speakersOf lets only allies through.
    ChatLine line = lineOf(*reader.world.oneOf(speakers),
                           remark.kind == "alliance" ? UNION_CHAT : COUNTRY_CHAT, remark.in(language));
    if (remark.kind == "horn")
        line = ofKind(Chat_Radio, line);
    if (remark.kind == "voice") {
        line = ofKind(Voice_chat, line);
        line.set_form(int(ChatFormal::Voice));
    }
    publish(reader.world, line);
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

// One of the tongues that he doesn't speak.
std::string foreignTo(const Player &reader)
{
    // "hk" counts as "cn" here, so a reader of either gets English or Albanian.
    std::vector<std::string> tongues{"en", "cn", "alb"};
    std::erase(tongues, tongue(languageOf(reader)));
    return reader.world.oneOf(tongues);
}

// What the chat hasn't heard for the longest time, in whatever language.
const Remark &newestOf(const World &world, const std::vector<const Remark *> &remarks)
{
    // Each text is numbered by its place in the chat, and a repeated one keeps its latest number.
    // A remark takes the highest number over all its languages, or 0 if unsaid. After A, B, A,
    // remark A has 3, B has 2 and an unsaid C has 0, so C is chosen; among equals the first in the
    // list wins. The list must not be empty, since the result is dereferenced.
    std::map<std::string_view, int> said;
    for (int at = 0; const ChatLine &line : world.state<saved::Chat>().lines())
        said[line.content()] = ++at;
    return **std::ranges::min_element(remarks, {}, [&](const Remark *remark) {
        int last = 0;
        for (const char *language : Remark::Languages)
            last = std::max(last, valueIn(said, remark->in(language)));
        return last;
    });
}

// Every sixth line is in a language that isn't the reader's, and he can have it translated.
void chatter(World &world)
{
    constexpr int Foreign = 6;
    const Player *reader = someReader(world);
    if (!reader)
        return;
    // The count is part of the chat's state and goes up even if nothing is said afterwards.
    // Counting from 0, the runs at 5, 11 and 17 are foreign.
    const int chatted = world.state<saved::Chat>().chatted();
    world.state<saved::Chat>().set_chatted(chatted + 1);
    const bool isForeign = chatted % Foreign == Foreign - 1;
    const std::string language = isForeign ? foreignTo(*reader) : languageOf(*reader);

    std::vector<const Remark *> remarks;
    // Local and voice remarks are left out of a foreign turn, as they are not there to be
    // translated. An alliance's remark is a candidate only if an ally can say it in this language;
    // otherwise newestOf could keep choosing one that never gets said and so never ages.
    for (const Remark &remark : residentTalk())
        if (remark.kind == "kingdom" || (!isForeign && (remark.kind == "local" || remark.kind == "voice")) ||
            (remark.kind == "alliance" && !speakersOf(remark, language, *reader).empty()))
            remarks.push_back(&remark);
    if (!remarks.empty())
        say(newestOf(world, remarks), language, *reader);
}

// An alliance looks for members with a horn: not among its own, nor over what the tutorial points at.
void recruit(World &world)
{
    const Player *reader = someReader(world);
    if (!reader)
        return;
    const std::string language = languageOf(*reader);
    for (const Remark &remark : residentTalk()) {
        const auto speakers =
            remark.kind == "horn" ? speakersOf(remark, language, *reader) : std::vector<const Player *>();
        // A horn is heard by the whole kingdom, so a single connected player who is an ally or
        // still on his first steps holds it back for all. front() is reached only when there are
        // speakers, because the test for that comes first.
        const auto isSpared = [&](const auto &each) {
            return each.second->toPhone &&
                   (areAllies(*speakers.front(), *each.second) || isOnFirstSteps(*each.second));
        };
        if (!speakers.empty() && std::ranges::none_of(world.everybody(), isSpared))
            say(remark, language, *reader);
    }
}

// Works on a copy and lowers only A to Z, so the greeting itself must be in small letters. The
// letter after it must not go on with the word: "hi" fits "Hi there" and "hi!", but not "history".
// Characters outside ASCII may follow directly.
bool beginsWith(std::string line, const std::string &greeting)
{
    std::ranges::transform(line, line.begin(), [](char letter) {
        return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
    });
    const char next = line.size() > greeting.size() ? line[greeting.size()] : ' ';
    return line.starts_with(greeting) && (next < 'a' || next > 'z');
}

// The answer comes from a timer four seconds later. The timer carries numbers, so the language
// travels as its place in Languages, "alb" as 3, and the channel as the count; answer() turns them
// back. The language must be one of that list.
void greet(const Player &player, const char *how, std::int64_t channel, const std::string &language)
{
    player.world.start({.kind = how,
                        .seconds = ThinkingTime,
                        .subject = player.id,
                        .detail = std::ranges::find(Remark::Languages, language) - Remark::Languages.begin(),
                        .count = channel});
}

// Who joins an alliance is greeted there. Whoever greets the others gets an answer in the same language,
// though not every time.
void hearGreeting(Player &player, const Deed &deed)
{
    World &world = player.world;
    const auto hasResidents = [&] {
        return std::ranges::any_of(membersOf(world, allianceOf(player)),
                                   [](const Player *member) { return isResident(*member); });
    };
    // A welcome neither waits for the pause between answers nor starts it.
    if (deed.kind == Deed::JoinedAlliance && player.toPhone && hasResidents())
        return greet(player, Welcoming, int(UNION_CHAT), languageOf(player));
    const auto &chat = std::as_const(world).state<saved::Chat>();
    // Residents speak through publish alone, without a deed, so their own greetings set off no
    // answers. The pause is the world's: after an answer to one player, another's greeting also
    // goes unanswered for a minute.
    if (deed.kind != Deed::Spoke || chat.lines().empty() || world.now() < chat.answeredat() + Pause)
        return;
    const auto isGreetedIn = [&](const std::string &language) {
        return std::ranges::any_of(residentTalk(), [&](const Remark &remark) {
            // The newest kept line is the one that the player has just said.
            return remark.kind == "greeting" &&
                   beginsWith(chat.lines().rbegin()->content(), remark.in(language));
        });
    };
    const std::string own = languageOf(player); // both kinds of Chinese share some greetings
    // His own language is tried first: a greeting written the same in "cn" and "hk" would
    // otherwise be answered in "cn" to a reader of "hk".
    const auto language = isGreetedIn(own) ? std::ranges::find(Remark::Languages, own)
                                           : std::ranges::find_if(Remark::Languages, isGreetedIn);
    if (language == Remark::Languages.end())
        return;
    world.state<saved::Chat>().set_answeredat(world.now());
    greet(player, Answering, deed.subject, *language);
}

void answer(World &world, const Timer &timer)
{
    // The timer holds an id and not a pointer, so the player is looked up again and may not be
    // found.
    const Player *player = world.find(timer.subject());
    std::vector<const Remark *> answers;
    for (const Remark &remark : residentTalk())
        if (remark.kind == (timer.kind() == Welcoming ? "welcome" : "answer"))
            answers.push_back(&remark);
    if (!player || answers.empty())
        return;
    // A copy, so that the change of kind below leaves the shared table as it is. The new kind
    // makes speakersOf ask for allies and say() choose the alliance's channel.
    Remark hello = newestOf(world, answers);
    if (timer.count() == int(UNION_CHAT))
        hello.kind = "alliance"; // heard only there
    // The wanted language comes first, then the others, and the first with a speaker wins. "hk"
    // needs no place among the later ones, as those who speak it are the same as for "cn".
    for (const std::string language : {Remark::Languages[std::size_t(timer.detail())], "en", "cn", "alb"})
        if (!speakersOf(hello, language, *player).empty()) // else his allies speak another one
            return say(hello, language, *player);
}

void welcome(Player &player, Start)
{
    // Only the first role finds the chat empty. The line has no player, so "welcome" is a key that
    // each reader gets in his own language.
    if (std::as_const(player.world).state<saved::Chat>().lines().empty())
        publish(player.world, ofKind(Chat_GameManager, lineOf(player.world, COUNTRY_CHAT, "welcome")));
}

// In one language after the other.
void sayEverything(Player &player)
{
    constexpr int Prize = 500;
    std::size_t said = 0;
    for (const Remark &remark : residentTalk())
        if (remark.kind != "board" && remark.kind != "greeting" && remark.kind != "thanks")
            say(remark, Remark::Languages[said++ % Remark::Languages.size()], player);
    tellKingdom(player, Roulette_NoColor, GOLD, Prize);
    tellKingdom(player, Get_Chest, 0);
    announce(player.world, Chat_GameManager, "The masons mend the roads tonight.");
    announce(player.world, Chat_Throne_Begin, std::to_string(Hour));
}

HttpServer::Response hum(World &, const HttpServer::Request &)
{
    // If the sound can't be read, the body is empty.
    return {.body = files().read("sound/HummedVoice.mp3").value_or(""), .type = "audio/mpeg"};
}
}

void talkerRules(Handlers &on)
{
    on.newRole(welcome);
    on.every(Pause, chatter);
    on.every(Hour, recruit);
    on.deeds(hearGreeting);
    // Both timers end in answer(), which tells them apart by their kind.
    on.timer(Answering, answer);
    on.timer(Welcoming, answer);
    on.trouble("talk", sayEverything);
    on.web(HummedPath, hum);
}
