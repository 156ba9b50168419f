#include "support/testFiles.h"
#include "support/TwoPhonesWalk.h"
#include <filesystem>

std::string testFile(const std::string &folder, const std::string &ending)
{
    const auto *test = testing::UnitTest::GetInstance()->current_test_info();
    std::string name = std::string(test->test_suite_name()) + "." + test->name();
    std::ranges::replace(name, '/', '.'); // tests with parameters have them
    if (std::getenv(AnnasServer))         // the other phone of the same test
        name += ".Ben";
    std::filesystem::create_directories(folder);
    return folder + "/" + name + ending;
}
