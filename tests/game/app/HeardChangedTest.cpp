#include "engine/base/dice.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/net/Svrconn.h"
#include "support/PageTest.h"
#include "support/fields.h"
#include "support/hearOfOthers.h"
#include <fcntl.h>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
// What stands on the screen, with its pictures. How far a bar has come is written beside it.
using Words = std::multiset<std::string>;

void read(const Node &node, Words &words)
{
    if (!node.isVisible())
        return;
    if (const auto *label = dynamic_cast<const Label *>(&node))
        words.insert(label->text());
    else if (const auto *panel = dynamic_cast<const Panel *>(&node); panel && panel->picture())
        words.insert(panel->picture()->name);
    else if (const auto *sprite = dynamic_cast<const Sprite *>(&node); sprite && sprite->picture())
        words.insert(sprite->picture()->name);
    for (const Ref<Node> &child : node.children())
        read(*child, words);
}

std::string only(const Words &some, const Words &others)
{
    Words rest;
    std::ranges::set_difference(some, others, std::inserter(rest, rest.end()));
    return testing::PrintToString(rest);
}

// Of a message that the sample player has heard.
struct Field {
    int module, action;
    std::string path;
    auto operator<=>(const Field &) const = default;
    std::string name() const { return commandName(module, action) + ", field " + path; }
};
using Fields = std::vector<Field>;

Fields partOf(const Fields &fields, std::size_t first, std::size_t size)
{
    const auto from = fields.begin() + std::ptrdiff_t(first);
    return {from, from + std::ptrdiff_t(std::min(size, fields.size() - first))};
}

using Shown = std::pair<Field, Words>;
using Stories = std::vector<std::function<void()>>;
using Seen = std::optional<Words>; // nothing where the phone breaks: a changed number may be nonsense

// What stands on the screen after each story. They happen to a phone of their own, and to another one after
// that has broken.
std::vector<Seen> lookAside(const Stories &stories)
{
    std::vector<Seen> sights;
    while (sights.size() < stories.size()) {
        int ends[2];
        if (pipe(ends))
            throw std::system_error(errno, std::generic_category());
        // Pictures are read beside the game: a thread that takes memory just now would lock it for ever.
        while (std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}) > 1)
            usleep(1000);
        const pid_t child = fork();
        if (!child) {
            const int nowhere = open("/dev/null", O_WRONLY);
            dup2(nowhere, 1);
            dup2(nowhere, 2);
            FILE *answer = fdopen(ends[1], "w");
            for (std::size_t at = sights.size(); at < stories.size(); ++at) {
                alarm(60); // a phone that hangs is broken, too
                stories[at]();
                Words words;
                read(*stage().scene(), words);
                for (const std::string &word : words)
                    fwrite(word.c_str(), 1, word.size() + 1, answer);
                fputs("\n", answer);
                fputc(0, answer);
                fflush(answer);
            }
            _exit(0);
        }
        close(ends[1]);
        FILE *answer = fdopen(ends[0], "r");
        Words words;
        char *word = nullptr;
        std::size_t room = 0;
        while (getdelim(&word, &room, 0, answer) > 0)
            if (word == std::string("\n"))
                sights.emplace_back(std::exchange(words, {}));
            else
                words.insert(word);
        free(word);
        fclose(answer);
        waitpid(child, nullptr, 0);
        if (sights.size() < stories.size())
            sights.emplace_back();
    }
    return sights;
}

// The server tells what the phone knows once more, and one field in it has changed. Then an open page shows
// what it would show had it never been otherwise. A new page, message or field needs no line here.
struct HeardChanged : PageTest, testing::WithParamInterface<std::string> {
    ~HeardChanged() override { onHearing = nullptr; }

    static CommandMessage changed(CommandMessage message, const Fields &fields)
    {
        std::set<std::string> paths;
        for (const Field &field : fields)
            if (field.module == message.Cmd() && field.action == message.Action())
                paths.insert(field.path);
        if (paths.empty())
            return message;
        CommandMessage now(message.Cmd(), message.Action());
        now.WriteBinary(withChanged(message.ReadBinary(), paths));
        return now;
    }

    // The player logs in, with these fields changed, and opens the page.
    void open(const Fields &fields = {})
    {
        heard.clear();
        dice().seed();
        scheduler().setUnixTime(1'800'000'000);
        onHearing = [&](CommandMessage &message) {
            heard.push_back(message);
            message = changed(message, fields);
        };
        showSamplePage(GetParam());
        advance(0.5);
        onHearing = nullptr;
    }
    // The server tells once more all that it has said in such messages, with these fields changed.
    void hear(const Field &kind, const Fields &fields)
    {
        for (const CommandMessage &message : std::vector(heard))
            if (message.Cmd() == kind.module && message.Action() == kind.action) {
                CommandMessage now = changed(message, fields);
                svrconn().dispatchcmd(now);
            }
    }
    // A list that comes in parts isn't whole yet when the phone asks on. Then there is nothing to see.
    void hearWhole(const Field &field)
    {
        listen();
        sent.clear();
        hear(field, {field});
        if (std::ranges::count(sent, field.module, &CommandMessage::Cmd))
            stage().show(make<Node>());
    }
    void wait() { advance(1.1); } // pages look at much once a second

    // All fields that make a difference, each with what the page shows when it has always been otherwise.
    // Whole groups are changed at once, and those that make a difference are parted.
    std::vector<Shown> fieldsShown()
    {
        open();
        std::set<Field> all;
        for (CommandMessage message : heard)
            for (const std::string &path : fieldsIn(message.ReadBinary()))
                all.insert({message.Cmd(), message.Action(), path});
        std::vector<Shown> found;
        std::vector<Fields> groups{{all.begin(), all.end()}};
        while (!groups.empty()) {
            Stories stories{[&] { open(), wait(); }};
            for (const Fields &group : groups)
                stories.emplace_back([&] { open(group), wait(); });
            const auto sights = lookAside(stories);
            std::vector<Fields> parts;
            for (std::size_t at = 0; at < groups.size(); ++at) {
                const Fields &group = groups[at];
                const Seen &sight = sights[at + 1];
                if (sight == sights[0])
                    continue;
                if (group.size() == 1 && sight)
                    found.emplace_back(group[0], *sight);
                const std::size_t size = (group.size() + 11) / 12;
                for (std::size_t first = 0; group.size() > 1 && first < group.size(); first += size)
                    parts.push_back(partOf(group, first, size));
            }
            groups = std::move(parts);
        }
        std::ranges::sort(found);
        return found;
    }
    std::vector<CommandMessage> heard;
};
}

TEST_P(HeardChanged, WhatThePageShowsItLearnsOf)
{
    const std::vector<Shown> shown = fieldsShown();
    Stories stories;
    for (const auto &[field, anew] : shown)
        stories.emplace_back([&] { open(), hearWhole(field), wait(); });
    const auto told = lookAside(stories);
    Fields learned;
    for (std::size_t at = 0; at < shown.size(); ++at)
        if (told[at] == shown[at].second || told[at] == Words())
            learned.push_back(shown[at].first);

    // The page may show something else for good reason: it stays what it was opened for, or such news only
    // adds to what is known, and then makes no difference on the way back. It is deaf if it does show the
    // change once everybody has spoken, or once there was other news in the same message.
    stories.clear();
    for (const auto &[field, anew] : shown) {
        if (std::ranges::count(learned, field))
            continue;
        stories.emplace_back([&] { open(), hear(field, {}), wait(); });
        stories.emplace_back([&] { open({field}), hear(field, {}), wait(); });
        for (const Fields &before : {Fields{}, learned})
            stories.emplace_back(
                [&, before] { open(), hear(field, before), hear(field, {field}), hearOfOthers(), wait(); });
    }
    const auto sights = lookAside(stories);
    auto sight = sights.begin();
    for (std::size_t at = 0; at < shown.size(); ++at) {
        const auto &[field, anew] = shown[at];
        if (std::ranges::count(learned, field))
            continue;
        const Seen &unchanged = *sight++, &changedBack = *sight++, &spoken = *sight++,
                   &amongOthers = *sight++;
        const Words now = told[at].value_or(Words());
        EXPECT_TRUE(unchanged == changedBack || (spoken != anew && amongOthers != anew))
            << "The server has changed " << field.name() << ". The open page shows " << only(now, anew)
            << ", and only after other news " << only(anew, now)
            << ": who keeps the field doesn't tell, or the page doesn't listen to him.";
    }
}

INSTANTIATE_TEST_SUITE_P(, HeardChanged, testing::ValuesIn([] {
                             std::vector<std::string> all;
                             for (const auto &[feature, pages] : samplePageNames())
                                 all.insert(all.end(), pages.begin(), pages.end());
                             return all;
                         }()),
                         [](const auto &info) { return info.param; });
