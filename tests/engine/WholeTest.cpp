/*
 * Checks that whole cuts toward zero, turns NaN into 0 and keeps huge values near the limits.
 */
#include "engine/base/whole.h"
#include <gtest/gtest.h>

TEST(Whole, IsDefinedForAnyNumber)
{
    EXPECT_EQ(whole(2.9), 2);
    EXPECT_EQ(whole(-2.9), -2);
    EXPECT_EQ(whole(std::nan("")), 0);
    EXPECT_GT(whole(double(INT64_MAX)), INT64_MAX / 10 * 9);
    EXPECT_LT(whole(-HUGE_VAL), INT64_MIN / 10 * 9);
}
