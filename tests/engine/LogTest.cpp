#include "engine/base/Log.h"
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

// Only a name that the program exports can be told.
[[gnu::noinline]] void failOnPurpose()
{
    throw std::runtime_error("expected in this test");
}

TEST(Log, ACaughtErrorNamesTheCallsThatLedToIt)
{
    CaughtError caught;
    onCaughtError([&](const CaughtError &error) { caught = error; });
    guarded(failOnPurpose);
    onCaughtError(nullptr);
    EXPECT_EQ(caught.message, "expected in this test");
    EXPECT_TRUE(caught.trace.starts_with("  failOnPurpose()\n")) << caught.trace;
}
