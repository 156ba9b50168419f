#include "engine/base/dice.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/widgets/TableViewController.h"
#include "support/PageTest.h"
#include "support/fields.h"
#include "support/hearOfOthers.h"
#include <algorithm>
#include <fcntl.h>
#include <filesystem>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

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
using Seen = std::optional<Words>; // nothing where the phone breaks: a changed number may be nonsense

// A test that looks at what would happen. All of it happens to a phone of its own, and to another one after
// that has broken: each goes on behind what the ones before have seen.
class Aside
{
public:
    void play(const std::function<void()> &test)
    {
        bool isWhole = false;
        while (!isWhole) {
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
                answer = fdopen(ends[1], "w");
                next = 0;
                test();
                _exit(0);
            }
            close(ends[1]);
            hear(fdopen(ends[0], "r"));
            int end = 0;
            waitpid(child, &end, 0);
            isWhole = end == 0;
            if (!isWhole)
                sights.emplace_back();
        }
        next = 0;
        test(); // here nothing happens any more
    }
    // What stands on the screen then.
    Seen look(const std::function<void()> &story)
    {
        if (next == sights.size()) {
            alarm(60); // a phone that hangs is broken, too
            story();
            Words words;
            read(*stage().scene(), words);
            for (const std::string &word : words)
                fwrite(word.c_str(), 1, word.size() + 1, answer);
            fputs("\n", answer);
            fputc(0, answer);
            fflush(answer);
            sights.emplace_back(std::move(words));
        }
        return sights[next++];
    }

private:
    void hear(FILE *told)
    {
        Words words;
        char *word = nullptr;
        std::size_t room = 0;
        while (getdelim(&word, &room, 0, told) > 0)
            if (word == std::string("\n"))
                sights.emplace_back(std::exchange(words, {}));
            else
                words.insert(word);
        free(word);
        fclose(told);
    }

    std::vector<Seen> sights;
    std::size_t next = 0;
    FILE *answer = nullptr;
};

// Some pages of a feature: a start for each alone would cost more than all that is looked at.
using Pages = std::vector<std::string>;

std::vector<Pages> allPages()
{
    constexpr std::size_t Most = 6;
    std::vector<Pages> all;
    for (const auto &[feature, pages] : samplePageNames())
        for (std::size_t page = 0; page < pages.size(); ++page) {
            if (page % Most == 0)
                all.emplace_back();
            all.back().push_back(pages[page]);
        }
    return all;
}

// The server tells what the phone knows once more, and one field in it has changed. Then an open page shows
// what it would show had it never been otherwise. A new page, message or field needs no line here.
struct HeardChanged : PageTest, testing::WithParamInterface<Pages> {
    ~HeardChanged() override { onHearing = nullptr; }

    static CommandMessage changed(CommandMessage message, const Fields &fields)
    {
        std::set<std::string> paths;
        for (const Field &field : fields)
            if (field.module == message.Cmd() && field.action == message.Action())
                paths.insert(field.path);
        if (paths.empty())
            return message;
        return withChanged(message, [&](const std::string &field) { return paths.contains(field); });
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
        showSamplePage(page);
        advance(0.5);
        onHearing = nullptr;
    }
    // The server tells once more all that it has said in such messages, with these fields changed.
    void hear(const Field &kind, const Fields &fields)
    {
        for (const CommandMessage &message : std::vector(heard))
            if (message.Cmd() == kind.module && message.Action() == kind.action) {
                sent.clear();
                hearAgain(changed(message, fields));
            }
    }
    // A list that comes in parts isn't whole yet when the phone asks on after the last. Then there is nothing
    // to see.
    void hearWhole(const Field &field)
    {
        listen();
        hear(field, {field});
        if (std::ranges::count(sent, field.module, &CommandMessage::Cmd))
            stage().show(make<Node>());
    }
    void wait() { advance(1.1); } // pages look at much once a second
    static void fillLists()
    {
        stage().scene()->forEach([](Node &node) {
            if (auto *list = dynamic_cast<TableViewController *>(&node))
                list->refreshWithLine();
        });
    }

    // The fields among these that make a difference, each with what the page shows when it has always been
    // otherwise.
    std::vector<Shown> shownOf(const Fields &fields, const Seen &unchanged)
    {
        const Seen sight = aside.look([&] { open(fields), wait(); });
        if (sight == unchanged)
            return {};
        if (fields.size() == 1)
            return sight ? std::vector<Shown>{{fields[0], *sight}} : std::vector<Shown>();
        std::vector<Shown> found;
        const std::size_t size = (fields.size() + 4) / 5;
        for (std::size_t first = 0; first < fields.size(); first += size)
            for (const Shown &each : shownOf(partOf(fields, first, size), unchanged))
                found.push_back(each);
        return found;
    }
    void compare()
    {
        open();
        std::set<Field> all;
        for (CommandMessage message : heard)
            for (const std::string &path : fieldsIn(message.ReadBinary()))
                all.insert({message.Cmd(), message.Action(), path});
        const auto shown = shownOf({all.begin(), all.end()}, aside.look([&] { open(), wait(); }));
        std::vector<std::pair<Shown, Words>> old; // with what it shows in its place
        Fields learned;
        for (const Shown &each : shown) {
            const Seen told = aside.look([&] { open(), hearWhole(each.first), wait(); });
            if (told == each.second || told == Words())
                learned.push_back(each.first);
            else
                old.emplace_back(each, told.value_or(Words()));
        }
        // The page may show something else for good reason: it stays what it was opened for, or such news
        // only adds to what is known, and then makes no difference on the way back. It is deaf if it does
        // show the change once everybody has spoken, or once there was other news in the same message. A list
        // in which other things cost gold by now must show it even if the page listens to nobody.
        for (const auto &[change, now] : old) {
            const auto &[field, anew] = change;
            const bool isPrice = now.count("btn_gold.png") != anew.count("btn_gold.png");
            const auto showsAfter = [&](const Fields &before) {
                return aside.look([&] {
                    open(), hear(field, before), hear(field, {field}), hearOfOthers();
                    if (isPrice)
                        fillLists();
                    wait();
                }) == anew;
            };
            if (!showsAfter({}) && !showsAfter(learned))
                continue;
            EXPECT_EQ(aside.look([&] { open(), hear(field, {}), wait(); }), aside.look([&] {
                open({field}), hear(field, {}), wait();
            })) << page
                << ": the server has changed " << field.name() << ". The open page shows " << only(now, anew)
                << ", and only after other news " << only(anew, now)
                << ": who keeps the field doesn't tell, or the page doesn't listen to him.";
        }
    }
    std::string page;
    std::vector<CommandMessage> heard;
    Aside aside;
};
}

TEST_P(HeardChanged, WhatThePageShowsItLearnsOf)
{
    aside.play([this] {
        for (const std::string &each : GetParam()) {
            page = each;
            compare();
        }
    });
}

INSTANTIATE_TEST_SUITE_P(, HeardChanged, testing::ValuesIn(allPages()),
                         [](const auto &info) { return info.param.front(); });
