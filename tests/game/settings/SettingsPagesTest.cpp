/*
 * Opens single settings pages without a server behind them and checks what they do to the phone:
 * logging out, keeping preferences, listing blocked players and holding the sound device. The
 * tests press buttons by name, play the server's messages themselves with serverSays(), and let
 * time pass with advance() before they look at the result.
 */
#include "engine/app/App.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "engine/sound/Sounds.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "phone/FullPhone.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "support/PageTest.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include <vector>

using SettingsPages = PageTest;

TEST_F(SettingsPages, AGuestIsAskedBeforeHeLogsOutToBindHisAddress)
{
    int left = 0;
    std::vector<MessageBox> questions;
    for (const char *guest : {"on", "off"}) {
        settings().set("guest", guest);
        open("bind_email");
        screens().showMessage = [&](const MessageBox &box) { questions.push_back(box); };
        phone().login.loggedOut = [&] { ++left; };
        press("btn_bunding");
        // A guest's press has to leave the count at 0, since he is asked first. The second round
        // isn't a guest's and logs out at once, which makes it 1.
        EXPECT_EQ(left, phone().login.isGuest() ? 0 : 1);
    }
    ASSERT_EQ(questions.size(), 1u);
    EXPECT_EQ(questions[0].content, i18n("tip_account"));
    // Agreeing to the guest's question is the second logout.
    questions[0].callback();
    advance(1);
    EXPECT_EQ(left, 2);
}

TEST_F(SettingsPages, AChoiceThatAFullPhoneCantKeepIsToldAndKeptOnceThereIsRoom)
{
    constexpr const char *AskBeforeGold = "btn_switch_3";
    preferences().set("instant_setting", "off");
    open("settings");
    {
        // The storage is full just as long as this object lives, so the press and its alert must
        // stay inside the block.
        const FullPhone full;
        press(AskBeforeGold);
        ASSERT_TRUE(standIn().alert);
        EXPECT_EQ(standIn().alert->message, i18n("STR_LCHER_NO_ROOM"));
    }
    app().setAway(true); // and there the phone ends it
    // Reading anew drops what is held in memory, so the check sees what was really stored.
    preferences().reload();
    EXPECT_EQ(preferences().text("instant_setting"), "on");
}

TEST_F(SettingsPages, TheListOfTheBlockedFollowsWhatThePhoneLearnsAfterADroppedLine)
{
    open("block_list");
    tutorial::AllianceMessageBoardPB blocked;
    // The message grows from one player to two and is sent whole each time, so the page must show
    // one button and then two, without doubles.
    for (const std::int64_t player : {7, 8}) {
        blocked.add_blacklist(player);
        serverSays(CMD_COMMENTS_MODULE, STC_REQUEST_COMMENTS_BLACKLIST_BACK, blocked);
        advance(0.1);
        EXPECT_EQ(std::ssize(all("btn_revoke")), blocked.blacklist_size());
    }
}

TEST_F(SettingsPages, SoundsRestWithTheGameAndTheirDeviceWhileAllAreOff)
{
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    sounds().start();
    open("settings");
    playBackgroudMusic();
    // SDL_mixer reports 0 here while no audio device is open.
    const auto isOpen = [] { return Mix_QuerySpec(nullptr, nullptr, nullptr) != 0; };
    EXPECT_TRUE(isOpen());
    app().setAway(true);
    EXPECT_FALSE(isOpen());
    app().setAway(false);

    for (const char *button : {"btn_switch_1", "btn_switch_2"}) {
        advance(3);
        EXPECT_TRUE(isOpen());
        press(button);
    }
    // Waits in real time as well, at most 100 times 50 ms, because the mixer plays on by the real
    // clock.
    for (int i = 0; i < 100 && isOpen(); ++i) { // what has begun may end
        SDL_Delay(50);
        advance(0.5);
    }
    EXPECT_FALSE(isOpen());
    press("btn_switch_1");
    EXPECT_TRUE(isOpen());
}
