#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"
#include "engine/widget/ProgressBar.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/net/Svrconn.h"
#include "support/PageTest.h"
#include "support/fields.h"
#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
using Words = std::multiset<std::string>; // and pictures, as they stand on the screen

void read(const Node &node, Words &words)
{
    if (!node.isVisible())
        return;
    if (const auto *label = dynamic_cast<const Label *>(&node))
        words.insert(label->text());
    else if (const auto *bar = dynamic_cast<const ProgressBar *>(&node))
        words.insert(std::to_string(std::lround(bar->percent())) + "%");
    else if (const auto *panel = dynamic_cast<const Panel *>(&node); panel && panel->picture())
        words.insert(panel->picture()->name);
    else if (const auto *sprite = dynamic_cast<const Sprite *>(&node); sprite && sprite->picture())
        words.insert(sprite->picture()->name);
    for (const Ref<Node> &child : node.children())
        read(*child, words);
}

// Of a message that the sample player has heard.
struct Field {
    int module, action;
    std::string path;
    auto operator<=>(const Field &) const = default;
    std::string name() const { return commandName(module, action) + " " + path; }
};
using Fields = std::set<Field>;

using Seen = std::optional<Words>; // nothing where the phone breaks: a changed number may be nonsense

// Each on a phone that may break.
std::vector<Seen> lookAside(std::size_t count, const std::function<Words(std::size_t)> &look)
{
    std::vector<Seen> sights;
    while (sights.size() < count) {
        int ends[2];
        if (pipe(ends))
            throw std::system_error(errno, std::generic_category());
        const pid_t child = fork();
        if (!child) {
            const int nowhere = ::open("/dev/null", O_WRONLY);
            dup2(nowhere, 1);
            dup2(nowhere, 2);
            FILE *answer = fdopen(ends[1], "w");
            for (std::size_t at = sights.size(); at < count; ++at) {
                for (const std::string &word : look(at))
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
        if (sights.size() < count)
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

    // Logs in with these fields changed.
    void open(const Fields &fields)
    {
        heard.clear();
        scheduler().setUnixTime(1'800'000'000);
        onHearing = [&](CommandMessage &message) {
            heard.push_back(message);
            message = changed(message, fields);
        };
        showSamplePage(GetParam());
        advance(0.5);
        onHearing = nullptr;
    }
    // The server tells all of the field's message once more.
    void hear(const Field &field, bool isChanged = true)
    {
        for (const CommandMessage &message : std::vector(heard))
            if (field.module == message.Cmd() && field.action == message.Action()) {
                CommandMessage now = isChanged ? changed(message, {field}) : message;
                svrconn().dispatchcmd(now);
            }
    }
    Words look()
    {
        advance(0.5);
        Words words;
        read(*stage().scene(), words);
        return words;
    }

    // Halves what makes a difference, down to single fields.
    Fields fieldsShown()
    {
        open({});
        std::map<std::pair<int, int>, Fields> kinds;
        for (CommandMessage message : heard)
            for (const std::string &path : fieldsIn(message.ReadBinary()))
                kinds[{message.Cmd(), message.Action()}].insert({message.Cmd(), message.Action(), path});
        std::vector<Fields> groups{{}, {}};
        for (const auto &[kind, fields] : kinds)
            groups.push_back(fields);
        Fields found;
        Seen before;
        while (!groups.empty()) {
            const auto sights = lookAside(groups.size(), [&](std::size_t at) {
                open(groups[at]);
                return look();
            });
            std::vector<Fields> next;
            for (std::size_t at = 0; at < groups.size(); ++at) {
                const Fields &group = groups[at];
                if (group.empty()) {
                    if (at && sights[at] != before)
                        return {}; // dice decide what it shows
                    before = sights[at];
                } else if (sights[at] == before)
                    continue;
                else if (group.size() > 1) {
                    const auto middle = std::next(group.begin(), std::ptrdiff_t(group.size() / 2));
                    next.emplace_back(group.begin(), middle);
                    next.emplace_back(middle, group.end());
                } else if (sights[at])
                    found.merge(Fields(group));
            }
            groups = std::move(next);
        }
        return found;
    }
    std::vector<CommandMessage> heard;
};
}

TEST_P(HeardChanged, WhatThePageShowsItLearnsOf)
{
    const Fields shown = fieldsShown();
    const std::vector<Field> fields(shown.begin(), shown.end());
    // Each told to an open page, and to one that has never known anything else.
    std::vector<Seen> told, anew;
    for (auto *sights : {&told, &anew})
        *sights = lookAside(fields.size(), [&](std::size_t at) {
            open(sights == &anew ? Fields{fields[at]} : Fields{});
            listen();
            sent.clear();
            hear(fields[at]);
            const bool asksOn = std::ranges::any_of(
                sent, [&](const CommandMessage &message) { return message.Cmd() == fields[at].module; });
            return asksOn ? Words() : look(); // a list that comes in parts isn't whole yet
        });
    for (std::size_t at = 0; at < fields.size(); ++at) {
        if (told[at] == anew[at] || !anew[at] || told[at] == Words())
            continue;
        const Field &field = fields[at];
        // News that only adds to what is known makes a difference one way, and none on the way back.
        const auto back = lookAside(2, [&](std::size_t isChanged) {
            open(isChanged ? Fields{field} : Fields{});
            hear(field, false);
            return look();
        });
        if (back[0] == back[1])
            continue;
        // The page would have shown it, had anybody said so, or had there been other news beside it.
        std::vector<Field> others{field};
        for (std::size_t other = 0; other < fields.size() && others.size() < 4; ++other)
            if (told[other] == anew[other] && fields[other].module == field.module &&
                fields[other].action == field.action)
                others.push_back(fields[other]);
        const auto helped = lookAside(others.size(), [&](std::size_t other) {
            open({});
            if (other)
                hear(others[other]);
            hear(field);
            hearOfOthers();
            return look();
        });
        EXPECT_EQ(std::ranges::count(helped, anew[at]), 0)
            << "the page learns of " << field.name() << " only with other news";
    }
}

INSTANTIATE_TEST_SUITE_P(, HeardChanged, testing::ValuesIn([] {
                             std::vector<std::string> all;
                             for (const auto &[feature, pages] : samplePageNames())
                                 all.insert(all.end(), pages.begin(), pages.end());
                             return all;
                         }()),
                         [](const auto &info) { return info.param; });
