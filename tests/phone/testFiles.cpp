/*
 * Builds a path beside the test program from the names of the running test and its suite, and
 * creates the folder for it. It must be called while a test runs, as current_test_info() is null
 * otherwise.
 */
#include "phone/testFiles.h"
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

std::string testFile(const std::string &kind, const std::string &ending)
{
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / kind;
    const auto *test = testing::UnitTest::GetInstance()->current_test_info();
    std::string name = std::string(test->test_suite_name()) + "." + test->name();
    std::ranges::replace(name, '/', '.'); // tests with parameters have them
    // The second phone runs under the same test name, so its own name keeps the two from writing
    // to one file.
    if (const char *phone = std::getenv(SecondPhone))
        name += std::string(".") + phone;
    std::filesystem::create_directories(folder);
    return folder / (name + ending);
}
