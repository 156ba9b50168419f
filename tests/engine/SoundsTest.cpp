/*
 * Plays loops, single sounds and music through Sounds, once with SDL's dummy audio driver and once
 * without starting a device. The bookkeeping of looping and heard sounds must be the same in both
 * runs. The music tests ask SDL_mixer itself, so they return early without a device. They also
 * advance the global scheduler by hand, since changes of tune and new attempts to open the device
 * go on there.
 */
#include "engine/sound/Sounds.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include <chrono>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace
{
using Names = std::vector<std::string>;

struct SoundsTest : testing::TestWithParam<bool> {
    SoundsTest()
    {
        files().setSearchFolders({ASSETS});
        if (GetParam()) {
            SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
            sounds.start();
        }
    }
    Sounds sounds;
};
}

INSTANTIATE_TEST_SUITE_P(WithAndWithoutADevice, SoundsTest, testing::Bool());

TEST_P(SoundsTest, StopsOneOrAllLoops)
{
    const int burning = sounds.play("BURNING.mp3", true), craft = sounds.play("Craft.mp3", true);
    EXPECT_GT(sounds.play("BUILD.mp3"), 0);
    EXPECT_EQ(sounds.looping(), (Names{"BURNING.mp3", "Craft.mp3"}));
    sounds.stop(burning);
    // Stopping the same loop twice must leave the other one alone.
    sounds.stop(burning);
    EXPECT_EQ(sounds.looping(), (Names{"Craft.mp3"}));
    sounds.stopAll();
    sounds.stop(craft);
    EXPECT_TRUE(sounds.looping().empty());
    EXPECT_EQ(sounds.heard(), (Names{"BURNING.mp3", "Craft.mp3", "BUILD.mp3"}));
}

TEST_P(SoundsTest, AMissingFileIsSilent)
{
    EXPECT_EQ(sounds.play("none.mp3"), 0);
    EXPECT_TRUE(sounds.heard().empty());
    sounds.playMusic("none.mp3");
    sounds.stopMusic();
}

TEST_P(SoundsTest, OneTuneFadesIntoTheNextAndGoesOnLaterWhereItWasLeft)
{
    if (!GetParam())
        return;
    const auto changeTo = [this](const char *tune) {
        const auto begun = std::chrono::steady_clock::now();
        sounds.playMusic(tune);
        EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::milliseconds(300)) << "it waits";
        EXPECT_NE(Mix_FadingMusic(), MIX_FADING_IN) << "the first one goes before";
        for (int i = 0; i < 200 && Mix_FadingMusic() != MIX_FADING_IN; ++i) {
            SDL_Delay(20);
            // Dropping the delayed callbacks in each round proves that the change of tune doesn't
            // hang on one of them.
            scheduler().dropDelayed(); // the way back to the login
            scheduler().advance(0.02);
        }
        EXPECT_EQ(Mix_FadingMusic(), MIX_FADING_IN);
        return Mix_GetMusicPosition(nullptr);
    };
    sounds.playMusic("loginBgMusic.mp3");
    Mix_SetMusicPosition(20);
    // A tune not played before begins near 0, while the login tune resumes at 20 or later.
    EXPECT_LT(changeTo("backgroundmusic.mp3"), 5);
    EXPECT_GE(changeTo("loginBgMusic.mp3"), 20);
}

TEST_P(SoundsTest, TheDeviceIsClosedWhileThePlayerIsElsewhereAndTriedAgainUntilThereIsOne)
{
    if (!GetParam())
        return;
    sounds.playMusic("loginBgMusic.mp3");
    Mix_SetMusicPosition(20);
    sounds.play("BURNING.mp3", true);
    sounds.close();
    EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO));
    // With this driver name the next attempt finds no device, so the one after it has to succeed.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "none");
    scheduler().advance(1);
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    scheduler().advance(1);
    // The loop is back on one channel.
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_GE(Mix_GetMusicPosition(nullptr), 20);
}
