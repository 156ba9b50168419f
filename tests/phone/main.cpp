#include "phone/testFiles.h"
#include <deque>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <iostream>
#include <string>

namespace
{
// A failed ASSERT ends the test, also one in a helper.
struct EndOfTest : testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult &result) override
    {
        if (result.fatally_failed())
            throw testing::AssertionException(result);
    }
};

// What the game logs would bury why a test has failed: it stands in a file beside the test's picture, and its
// end below the failure. Who crashes or hangs has said before where it is.
class GameLog : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo &) override
    {
        file = testFile("failures", ".log");
        log.open(file);
        std::cout << "The game's log: " << file << std::endl;
        std::cerr.rdbuf(log.rdbuf());
        std::clog.rdbuf(log.rdbuf());
    }
    void OnTestEnd(const testing::TestInfo &test) override
    {
        std::cerr.rdbuf(console);
        std::clog.rdbuf(console);
        log.close();
        if (test.result()->Failed())
            showEnd();
        else
            std::filesystem::remove(file);
    }
    void showEnd() const
    {
        constexpr std::size_t Most = 8;
        std::deque<std::string> lines;
        std::ifstream all(file);
        for (std::string line; std::getline(all, line); lines.push_back(line))
            if (lines.size() == Most)
                lines.pop_front();
        if (!lines.empty())
            std::cout << "The game's log ends like this:\n";
        for (const std::string &line : lines)
            std::cout << "  " << line << "\n";
    }

    std::streambuf *const console = std::cerr.rdbuf();
    std::string file;
    std::ofstream log;
};
}

int main(int argc, char **argv)
{
    setenv("LC_ALL", "C", 1); // whatever the machine speaks, a test begins in English
    setenv("TZ", "UTC", 1);
    std::clog << std::unitbuf; // all is there when a test crashes
    testing::InitGoogleTest(&argc, argv);
    auto &listeners = testing::UnitTest::GetInstance()->listeners();
    listeners.Append(new EndOfTest);
    listeners.Append(new GameLog);
    return RUN_ALL_TESTS();
}
