#include "engine/app/Display.h"
#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "engine/base/split.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/Samples.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/model/queues/QueueOwner.h"
#include "game/ui/WaitingView.h"
#include "phone/places.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/EveryButton.h"
#include "support/fields.h"
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace
{
// What each page asks for as it opens, what runs on it, what its buttons order, and whether the player waits
// for the answer: all of it stands in a list beside the feature's tests. Who changes it on purpose has it
// written anew: KEEP_PAGES=1 ctest -R WhatPagesDo
struct WhatPagesDo : EveryButton {
    static constexpr std::int64_t Start = 1'800'000'000;

    // In long frames, which cost less.
    static void wait(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1)
            stage().advance(0.1);
    }
    void begin(const std::string &page)
    {
        display().fit({640, 2400}); // shows whole lists
        dice().seed();
        std::filesystem::remove(files().writable("preferences.json")); // a new phone
        preferences().reload();
        scheduler().setUnixTime(Start);
        sent.clear();
        open(page, 0.1);
        wait(0.9);
        // The main screen asks one thing after the other.
        for (std::size_t asked = 0; std::exchange(asked, sent.size()) != sent.size();)
            wait(0.2);
        WaitingView::stopWaiting();                   // no answer comes
        Widget::setTapRule([](const Widget &, Vec2) { // nobody is hasty here
            Wish::beginNext();
            return true;
        });
    }
    // Chat sends a row of values in place of a message: all but their zeros.
    static std::string bodyOf(CommandMessage order)
    {
        constexpr std::size_t Header = 16, Size = 4;
        std::string body = order.encode().substr(Header);
        const std::string_view message = order.ReadBinary();
        if (body.size() <= Size + message.size())
            return written(message);
        std::erase(body, '\0');
        return testing::PrintToString(body);
    }
    std::string orders()
    {
        std::string all;
        for (CommandMessage order : std::exchange(sent, {})) {
            const std::string name = commandName(order.Cmd(), order.Action());
            all += "    " + name.substr(name.find(' ') + 1) + " " + bodyOf(order) + "\n";
        }
        return all;
    }
    // Pages that are alike do the same.
    void note(const std::string &what, const std::string &done)
    {
        if (!done.empty() && known.emplace(what.substr(what.rfind(' ') + 1), done).second)
            list += "  " + what + "\n" + done;
    }

    // Words and how far bars have come, with their names, by where they stand.
    static Sight words()
    {
        static const std::regex toRead("\"[^]*\"|\\S+%"), number("\\d+$");
        Sight words;
        std::smatch found;
        foremost()->forEach([](Node &node) { node.drawnOrder(); }); // else they stand as they were added
        for (const auto &[place, look] : allOf(*foremost()))
            if (std::regex_search(look, found, toRead))
                words[place] =
                    std::regex_replace(place.substr(place.rfind('/') + 1), number, " ") + found.str();
        return words;
    }
    // All that is under way is done five minutes sooner.
    static void speedUp()
    {
        for (int each = int(BuildingProQue); each <= int(DustQue); ++each)
            if (const QueueOwner *owner = QueueOwner::of(QueueType(each)))
                for (const QueueOrder &order : owner->GetQueueOrders(QueueType(each))) {
                    const TimeInfo &time = *order.timeInfo;
                    tutorial::SpeedUpPB answer;
                    fillTime(*answer.mutable_timeinfo(), int(time.timeID), time.queueCate,
                             int(time.remaining()) - 300, int(time.interval));
                    serverSays(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, answer);
                }
    }
    // What is otherwise so long after the start.
    void noteNews(const std::string &when, int seconds)
    {
        const Sight before = words();
        scheduler().setUnixTime(Start + seconds);
        wait(1);
        std::string news;
        const Sight now = words();
        for (const auto &[place, text] : now)
            if (const std::string *old = findIn(before, place); !old || *old != text)
                news += "    " + text + "\n";
        for (const auto &[place, text] : before)
            if (!now.contains(place))
                news += "    no " + text + "\n";
        note(when, news + orders());
    }
    void noteTimes()
    {
        noteNews("in 2 seconds", 2);
        speedUp();
        noteNews("sped up", 3);
        noteNews("in an hour", 3600);
        noteNews("in a month", 30 * 24 * 3600);
    }

    // False when there is no such button any more.
    bool tapAlong(const Way &way)
    {
        giveGoods({{GOLD, 1'000'000}});
        label.clear();
        for (const std::size_t step : way) {
            write();
            const auto there = buttons();
            if (step >= there.size())
                return false;
            kind = kindOf(*there[step]);
            label += (label.empty() ? "" : ", ") + there[step]->name();
            front = foremost();
            sent.clear();
            tapAt(there[step]->worldBox().center());
            wait(0.9);
        }
        return true;
    }
    void noteOrders(const std::string &page)
    {
        std::vector<Way> ways, choices;
        std::set<std::string> idle; // a choice makes no difference to them
        const auto follow = [&] {
            for (std::size_t next = 0; next < ways.size(); ++next) {
                const Way way = ways[next];
                const std::size_t before = list.size() + opened.size();
                begin(page);
                if (!tapAlong(way))
                    continue;
                const std::string given = orders();
                note(label, given + (given.empty() || !shows(WaitingView::VeilName) ? "" : "    waits\n"));
                if (way.size() == 1 && given.empty()) {
                    idle.insert(kind);
                    if (foremost() == front.lock().get())
                        choices.push_back(way);
                    else if (opened.insert(words()).second)
                        goOn(way, ways);
                }
                if (list.size() + opened.size() > before) // with it, a time may have come to light
                    noteNews(label + ", in 2 seconds", 2);
            }
        };
        begin(page); // its times may have closed it
        goOn({}, ways);
        follow();
        ways.clear();
        for (const Way &choice : std::exchange(choices, {})) {
            begin(page);
            tapAlong(choice);
            goOn(choice, ways, idle);
        }
        follow();
    }

    // The first lines of the difference.
    std::string changesSince(const std::string &kept) const
    {
        std::string changes =
            testing::internal::edit_distance::CreateUnifiedDiff(split(kept, "\n"), split(list, "\n"), 1);
        std::size_t end = 0;
        for (int line = 0; line < 10 && end != changes.npos; ++line)
            end = changes.find('\n', end + 1);
        return end < changes.size() ? changes.substr(0, end) + "\n..." : changes;
    }

    std::string list, label, kind;
    Weak<Node> front;
    std::set<std::pair<std::string, std::string>> known;
    std::set<Sight> opened;
};
}

TEST_P(WhatPagesDo, IsWhatTheyDidBefore)
{
    for (const std::string &page : samples()) {
        begin(page);
        list += page + "\n";
        note("asks", orders());
        noteTimes();
        noteOrders(page);
    }
    const auto file = std::filesystem::path(__FILE__).parent_path().parent_path() / GetParam() / "pages.txt";
    if (std::getenv("KEEP_PAGES"))
        std::ofstream(file) << list;
    if (const std::string changes = changesSince(readFile(file).value_or("")); !changes.empty())
        ADD_FAILURE() << "- is what " << GetParam() << "/pages.txt says, + what the pages do now:\n"
                      << changes << "\nIf that is meant, KEEP_PAGES=1 writes the list anew.";
}

INSTANTIATE_TEST_SUITE_P(, WhatPagesDo, WhatPagesDo::all(), WhatPagesDo::nameOf);
