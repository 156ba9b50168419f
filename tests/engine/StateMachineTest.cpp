/*
 * Runs a small table of transitions and collects what the callbacks tell in one string, which
 * proves their order as well as their number.
 */
#include "engine/base/StateMachine.h"
#include <gtest/gtest.h>
#include <string>

TEST(StateMachine, GoesOnlyWhereItsRowsLead)
{
    enum State { Idle, Building, Done };
    enum Event { Begin, Hasten, End, Reset };
    StateMachine<State, Event> house("house", Idle);
    std::string told;
    // The empty list in the last row lets Reset start from any state.
    house.rows({{Begin, {Idle}, Building},
                {Hasten, {Building}, Building},
                {End, {Building}, Done},
                {Reset, {}, Idle}});
    // Hasten leads from Building to Building, yet "scaffold" is told once.
    house.entering(Building, [&] { told += "scaffold "; });
    house.after(Hasten, [&] { told += "faster "; });
    house.after(End, [&] {
        told += "done ";
        house.fire(Reset);
    });

    EXPECT_FALSE(house.fire(End));
    EXPECT_TRUE(house.fire(Begin));
    EXPECT_FALSE(house.fire(Begin));
    EXPECT_TRUE(house.fire(Hasten)); // stays where it is, and is told all the same
    EXPECT_TRUE(house.fire(End));
    EXPECT_EQ(house.state(), Idle);
    EXPECT_EQ(told, "scaffold faster done ");
}
