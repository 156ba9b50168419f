#pragma once
#include "engine/widget/TextField.h"
#include "phone/testFiles.h"
#include "support/GameWalk.h"
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <functional>
#include <string>
#include <sys/wait.h>
#include <thread>

inline constexpr const char *AnnasServer = "ANNAS_SERVER";

// A program is one phone. So Anna's starts this test once more, as Ben's, and her server serves both. They
// learn of each other only what their screens show.
struct TwoPhonesWalk : GameWalk {
    TwoPhonesWalk() : GameWalk(std::getenv(AnnasServer)) {}
    ~TwoPhonesWalk() override
    {
        if (ben > 0) {
            kill(ben, SIGKILL);
            waitpid(ben, nullptr, 0);
        }
    }
    void startBensPhone()
    {
        const auto *test = testing::UnitTest::GetInstance()->current_test_info();
        const std::string filter =
            std::string("--gtest_filter=") + test->test_suite_name() + "." + test->name();
        setenv(AnnasServer, web.address().substr(7).c_str(), 1);
        ben = fork();
        if (ben == 0) {
            setenv(SecondPhone, "Ben", 1);
            execl("/proc/self/exe", "ben", filter.c_str(), nullptr);
            _exit(1);
        }
        unsetenv(AnnasServer);
    }
    bool benHasPassed()
    {
        int status = -1;
        if (inTime([&] { return waitpid(ben, &status, WNOHANG) == ben; }))
            ben = 0;
        return status == 0;
    }

    // At the real clock's pace, or one phone's patience would end while the other is still busy.
    bool inTime(const std::function<bool()> &isTrue)
    {
        return waitUntil(isTrue, 90, {.nap = std::chrono::milliseconds(16)});
    }
    bool comes(const std::string &words)
    {
        return inTime([&] { return labelWith(words) != nullptr; });
    }
    void choose(const std::string &words)
    {
        ASSERT_TRUE(comes(words)) << words;
        advance(1);
        tapText(words);
    }
    void type(const char *box, const std::string &words)
    {
        tap(box);
        node<TextField>(box).type(words);
        node<TextField>(box).close();
    }

    pid_t ben = 0;
};
