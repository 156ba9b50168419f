/*
 * Checks the effects that belong to no single page: sounds and music, actions run over a tree of
 * nodes, flashes, frame lists, the loading screen and the clouds. The fixture loads the pictures
 * and texts and sets the clock; the tests then move time on by hand and look at the scene's
 * children, the sounds heard or the global state. Settings and game state are shared, so a test
 * sets those that it depends on before it calls the effect.
 */
#include "engine/app/Display.h"
#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "engine/sound/Sounds.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/widget/ProgressBar.h"
#include "game/app/features.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/ui/effects/CloudLayer.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/spare/spareEffects.h"
#include "phone/Hand.h"
#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

namespace
{

struct GameEffects : Hand {
    GameEffects()
    {
        for (const char *sheet : {"login", "clouds", "effects"})
            pictures().load(sheet);
        i18n.load();
        // A whole number of seconds, so that tests can tell when the clock's next second begins:
        // after 0.9 s it is still second 1000, and 0.2 s later it is 1001.
        scheduler().setUnixTime(1000);
    }
    int shown() const { return int(scene->children().size()); }
};

}

TEST_F(GameEffects, TheSameSoundIsHeardOnceAClockSecond)
{
    advance(0.9);
    EXPECT_GT(playSoundDeffect("BUILD"), 0);
    EXPECT_EQ(playSoundDeffect("BUILD"), 0);
    EXPECT_GT(playSoundDeffect("Craft"), 0); // another one
    // The other sound in between lets this one be heard again within the same second, so a repeat
    // is measured against the sound just before it and not against all of that second.
    EXPECT_GT(playSoundDeffect("BUILD"), 0);
    advance(0.2); // the next second has begun
    EXPECT_GT(playSoundDeffect("BUILD"), 0);
    EXPECT_EQ(sounds().heard().size(), 4u);

    preferences().set("sound_setting", "off");
    EXPECT_EQ(playSoundDeffect("Mail"), 0);
    preferences().set("sound_setting", "on");
    EXPECT_EQ(playSoundDeffect("Mail"), 0); // the silent one counted
}

TEST_F(GameEffects, MusicFollowsWhereThePlayerIs)
{
    struct Case {
        gameStatusEnum status;
        bool city;
        const char *setting, *tune;
    };
    // The login and the world map both have inMainCity false, so the status has to be what tells
    // them apart.
    for (const Case &c : std::initializer_list<Case>{
             {gameStatusEnum::EnterLogin, false, "on", "loginBgMusic.mp3"},
             {gameStatusEnum::Home, true, "on", "backgroundmusic.mp3"},
             {gameStatusEnum::Home, false, "on", "worldmapBgMusic.mp3"},
             {gameStatusEnum::Home, false, "off", ""},
         }) {
        global().gameStatus = c.status;
        global().inMainCity = c.city;
        preferences().set("music_setting", c.setting);
        playBackgroudMusic();
        EXPECT_EQ(sounds().music(), c.tune);
    }
}

TEST_F(GameEffects, RunsAnActionOnEveryNodeOfATreeChildrenFirst)
{
    auto top = make<Node>(), left = make<Node>(), below = make<Node>(), right = make<Node>();
    top->addChild(left);
    left->addChild(below);
    top->addChild(right);
    scene->addChild(top);
    int made = 0;
    // The function is called once for each node, and the growing number becomes that node's way to
    // the right. Children first means that below moves by 1, left by 2, right by 3 and top by 4.
    runObjAction(*top, [&] { return moveBy(1, {double(++made), 0}); });
    advance(1.1);
    std::vector<long> order;
    for (const auto &node : {below, left, right, top})
        order.push_back(std::lround(node->position().x));
    EXPECT_EQ(order, (std::vector<long>{1, 2, 3, 4}));
    // This move also goes along y, which the first one left at 0, so any trace of it after the
    // stop would show there.
    runObjAction(*top, [] { return moveBy(1, {9, 9}); });
    stopObjActions(*top);
    advance(1.1);
    EXPECT_NEAR(below->position().y, 0, 1e-9);
}

TEST_F(GameEffects, FlashesAndFloatingTextsGoByThemselves)
{
    auto button = make<Node>();
    scene->addChild(button);
    addHighLightSprite(*button, "fx_glow.png");
    upFlutterEffect("done");
    advance(0.2);
    const auto light = button->children().at(0);
    EXPECT_NEAR(light->color().r, 150, 12);
    advance(0.3);
    EXPECT_TRUE(button->children().empty());
    // The button and the floating text. A second later the text has gone and the button is left.
    EXPECT_EQ(shown(), 2);
    advance(1);
    EXPECT_EQ(shown(), 1);
}

TEST_F(GameEffects, FramesBeginInTheMiddleAndGoRound)
{
    std::string names;
    for (const PicturePtr &frame : randomFrames("Login_luotuo%02d.png", 3, 5))
        names += frame->name.substr(13, 1);
    EXPECT_EQ(names, "34512");
    EXPECT_TRUE(randomFrames("Login_luotuo%02d.png", 3, 9).empty());
}

TEST_F(GameEffects, TheLoadingScreenShowsTheProgress)
{
    struct Case {
        int done, total;
        double percent;
    };
    for (const bool arabic : {false, true}) {
        setGameLanguage(arabic ? LanguageType::ARABIC : LanguageType::ENGLISH);
        layouts().setRightToLeft(arabic);
        installScreens();
        screens().startLoading("connecting");
        const auto layer = scene->children().at(0);
        const auto camel = [&] {
            return layer->find("img_camel")->parent()->children().back()->position().x;
        };
        EXPECT_EQ(layer->find<Label>("lab_persentValue")->text(), i18n("connecting"));
        EXPECT_NE(layer->find<Label>("lab_tips")->text(), "");
        const double start = camel();
        // The percentage is a whole number, so 11 of 33 gives 33, and 40 of 33 stops at 100. The
        // camel goes the same share of 456: 150.48 at 33 percent, to the other side in Arabic.
        for (const Case &c :
             std::initializer_list<Case>{{0, 1, 0}, {11, 33, 33}, {33, 33, 100}, {40, 33, 100}}) {
            LoadingIndicatorLayer::start({.CurNum = c.done, .TotalNum = c.total});
            EXPECT_EQ(layer->find<ProgressBar>("ProgressBar_LoginPress")->percent(), c.percent);
            EXPECT_NEAR((camel() - start) * (arabic ? -1 : 1), 456 * c.percent / 100, 0.01);
        }
        EXPECT_EQ(shown(), 1);
        screens().stopLoading();
        // Stopping twice must do no harm: the second call finds no loading screen.
        screens().stopLoading();
        EXPECT_EQ(shown(), 0);
    }
}

TEST_F(GameEffects, CloudsCloseAndOpenAndTakeTheTapsMeanwhile)
{
    CloudLayer::hide(); // nothing yet
    const auto clouds = [this] {
        return std::ranges::count_if(scene->children(), [](const Ref<Node> &node) {
            return dynamic_cast<CloudLayer *>(node.get()) != nullptr;
        });
    };
    bool tapped = false;
    auto button = make<Node>();
    button->setSize(640, 960);
    // The button fills the whole screen, so a tap that the clouds let through would set the flag
    // wherever it lands.
    button->onTouch([&](TouchPhase, const Touch &) { return tapped = true; });
    scene->addChild(button);
    CloudLayer::show();
    CloudLayer::show();
    advance(CloudLayer::moveTime + 0.05);
    EXPECT_EQ(clouds(), 1);
    EXPECT_FALSE(global().btnStatus);
    tap({320, 200});
    tap({320, 800});
    EXPECT_FALSE(tapped);
    CloudLayer::hide();
    advance(CloudLayer::moveTime + 0.05);
    EXPECT_EQ(clouds(), 0);
    EXPECT_TRUE(global().btnStatus);
    tap({320, 200});
    EXPECT_TRUE(tapped);
}
