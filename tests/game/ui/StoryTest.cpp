/*
 * Checks the log that the game writes to std::clog about taps, requests, answers, refusals and
 * windows. The fixture turns the stream into a string for as long as a test runs, buy and refuse
 * play the two sides of a purchase, and told hands over the lines that came since it was last
 * called.
 */
#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/net/questions.h"
#include "phone/ScreenTest.h"
#include "proto/ShopPB.pb.h"
#include "support/Overheard.h"
#include <iostream>
#include <sstream>

namespace
{
struct StoryTest : ScreenTest {
    const Overheard server;
    std::stringstream log;
    // Installs the new buffer and keeps the old one in one step; log must be declared above, as
    // its buffer is used here. The destructor puts the old one back before log is gone.
    std::streambuf *const console = std::clog.rdbuf(log.rdbuf());

    StoryTest()
    {
        installScreens();
        scene->setName("Market");
        // Throws away what the setup itself has logged.
        told();
    }
    ~StoryTest() override { std::clog.rdbuf(console); }

    static void buy()
    {
        ask<tutorial::ShopPB>(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, tutorial::ShopPB(), {});
    }
    static void refuse()
    {
        tutorial::ShopPB refusal;
        refusal.set_err(Err_Not_Enough);
        serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, refusal);
    }
    // What the log has told since it was last asked, without the time.
    std::string told()
    {
        // Lets a moment pass first, so that lines written with a delay are included.
        advance(0.1);
        std::string all;
        // Cuts 20 characters, the length of the sample time; its digits don't matter. A shorter
        // line would make substr throw.
        for (std::string line; std::getline(log, line);)
            all += line.substr(std::string("2027-01-01 00:00:00 ").size()) + "\n";
        // Reading to the end leaves the stream in a failed state; without this reset the next call
        // would read nothing.
        log.clear();
        return all;
    }
};
}

TEST_F(StoryTest, TheLogTellsTheWayFromATapToTheServerAndBack)
{
    const auto button = make<Button>("btn_gold.png", buy);
    button->setName("btn_buy");
    button->setPosition(320, 480);
    scene->addChild(button);
    tapAt({320, 480});
    EXPECT_EQ(told(), "tap btn_buy in Market\n"
                      "send CTS_REQUEST_SHOP_BUY\n");
    refuse();
    EXPECT_EQ(told(), "answer STC_REQUEST_SHOP_BUY_BACK\n"
                      "refusal: Err_Not_Enough\n"
                      "window SimpleTipWindow\n");
}

TEST_F(StoryTest, WhatComesAgainAndAgainIsToldOnceUnlessSomethingComesOfIt)
{
    for (const bool isFirst : {true, false}) {
        // Two requests in a row share one line, and the same pair in the second round adds none.
        fetch(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA);
        fetch(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST);
        EXPECT_EQ(told(), isFirst ? "send CTS_GET_GROWPLAN_DATA, CTS_TASK_GET_TASK_LIST\n" : "");
    }
    for (const bool isFirst : {true, false}) {
        buy();
        EXPECT_EQ(told(), isFirst ? "send CTS_REQUEST_SHOP_BUY\n" : "");
        // The refusal opens a window each time, so it is told in both rounds, although the
        // repeated request before it is not.
        refuse();
        EXPECT_EQ(told(), "answer STC_REQUEST_SHOP_BUY_BACK\n"
                          "refusal: Err_Not_Enough\n"
                          "window SimpleTipWindow\n");
    }
}
