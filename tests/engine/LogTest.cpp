/*
 * Checks that an error caught by guarded() reaches the handler with its message and a trace of
 * calls.
 */
#include "engine/base/Log.h"
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

// Stands outside the unnamed namespace so that its name can be found at run time, and is not
// inlined so that it has a call of its own in the trace. failUnnamed lacks such a name and shows
// up as program and address.
[[gnu::noinline]] void failOnPurpose()
{
    throw std::runtime_error("expected in this test");
}

namespace
{
[[gnu::noinline]] void failUnnamed()
{
    throw std::runtime_error("expected in this test");
}
}

TEST(Log, ACaughtErrorNamesTheCallsThatLedToIt)
{
    CaughtError caught;
    onCaughtError([&](const CaughtError &error) { caught = error; });
    guarded(failUnnamed);
    EXPECT_TRUE(caught.trace.starts_with("  engine_tests 0x")) << caught.trace;
    guarded(failOnPurpose);
    // The handler refers to the local variable caught, so it has to be taken away before the test
    // ends.
    onCaughtError(nullptr);
    EXPECT_EQ(caught.message, "expected in this test");
    EXPECT_TRUE(caught.trace.starts_with("  failOnPurpose()\n")) << caught.trace;
}
