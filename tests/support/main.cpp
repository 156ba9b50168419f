#include <gtest/gtest.h>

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
}

int main(int argc, char **argv)
{
    setenv("LC_ALL", "C", 1); // whatever the machine speaks, a test begins in English
    setenv("TZ", "UTC", 1);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new EndOfTest);
    return RUN_ALL_TESTS();
}
