/*
 * Checks the banner and the horn that warn of approaching enemy armies. The fixture puts an
 * AttackAlarm over an open page and feeds it with marches from a sample kingdom, which reach it as
 * server messages. The tests then let seconds pass and compare the banner's text, the moments of
 * the horn and the place on the screen. Marches pile up in the kingdom until it is replaced by an
 * empty one, and a change reaches the phone with the next tell.
 */
#include "game/screens/home/AttackAlarm.h"
#include "engine/app/Display.h"
#include "engine/sound/Sounds.h"
#include "engine/widget/Panel.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/constants/rules.h"
#include "game/core/constants/tiles.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/chat/TextBoardCell.h"
#include "game/screens/city/extras/NPCDialogue.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/ui/WindowBase.h"
#include "game/ui/effects/nodeEffects.h"
#include "proto/BuffPB.pb.h"
#include "support/PageTest.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
constexpr std::int64_t Enemy = 2000001;

struct AttackAlarmTest : PageTest {
    // The alarm is added last, when an enemy with a name, the home city and the empty list of
    // buffs are already known.
    AttackAlarmTest()
    {
        open("mail_home"); // which knows an enemy
        global().gameStatus = gameStatusEnum::Home;
        cityMgr().SetCityPos(45, 50);
        worldMapMgr();
        serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK,
                   tutorial::BuffPropertyListPB()); // without a shield
        addWidgetToCurWindow(make<AttackAlarm>(), Layer::AttackAlarm);
    }
    // Sends an army from nine fields away to the city, with the full way still ahead of it.
    // Earlier marches stay in the kingdom and are told again along with it.
    void march(std::int64_t army, int seconds)
    {
        kingdom.march(BattleQueue_Battle, homePoint() + MapPoint(9, 0), homePoint(), Enemy, army, seconds,
                      seconds);
        kingdom.tell();
    }
    // When he hears the horn until then, in seconds from now.
    std::vector<int> horns(int seconds)
    {
        std::vector<int> moments;
        for (int second = 1; second <= seconds; ++second) {
            const auto heard = [] { return std::ranges::count(sounds().heard(), "Alarm.mp3"); };
            const auto before = heard();
            advance(1);
            if (heard() > before)
                moments.push_back(second);
        }
        return moments;
    }
    // A hidden banner reads as an empty text, so one comparison covers both its words and its
    // absence.
    std::string read() { return shows("lab_alarm") ? text("lab_alarm") : ""; }
    static std::string attacks(std::int64_t seconds)
    {
        return i18n("bottom_pop_desc_monster_warning",
                    {{"name", otherMgr().nameOf(Enemy)}, {"time", getShortTimeString(seconds)}});
    }

    SampleKingdom kingdom;
};
}

TEST_F(AttackAlarmTest, ATapOnItHitsNothingBeneath)
{
    int taps = 0;
    auto beneath = make<Panel>();
    // The panel fills the screen on a lower layer, so a tap that slips through the banner is bound
    // to hit it.
    beneath->setSize(display().size);
    beneath->onTap([&] { ++taps; });
    addWidgetToCurWindow(beneath, Layer::News);
    march(1, 80);
    advance(1);
    const Vec2 place = node("lab_alarm").worldBox().center();
    tapAt(place);
    EXPECT_EQ(taps, 0);
    // An empty kingdom that is told for the home region takes the army away. The same tap must
    // then reach the panel, which proves that the banner alone had stopped it.
    kingdom = {};
    kingdom.at(homePoint());
    kingdom.tell();
    advance(1);
    tapAt(place);
    EXPECT_EQ(taps, 1);
}

TEST_F(AttackAlarmTest, CountsDownUntilTheArmyIsThereAndBlowsTheHornAtOnceHalfwayAndAMinuteBefore)
{
    march(1, 200);
    // Of 200 seconds, half are over at 100, and a minute is left at 140. That last moment falls
    // into the next call, as its second 20.
    EXPECT_EQ(horns(120), (std::vector{1, 100}));
    EXPECT_EQ(read(), attacks(80));
    EXPECT_EQ(horns(79), std::vector{20});
    EXPECT_EQ(read(), attacks(1));
    advance(2);
    EXPECT_EQ(read(), "");
    kingdom = {};
    march(2, 75);
    // Half of 75 is 37.5, which is noticed in second 38. A minute is left at second 15, only 14
    // seconds after the first horn, so that one is left out.
    EXPECT_EQ(horns(80), (std::vector{1, 38})) << "a minute before, he has just heard it";
}

TEST_F(AttackAlarmTest, TellsOfTheNextToArriveAndHowManyMoreCome)
{
    march(1, 100);
    EXPECT_EQ(horns(10), std::vector{1});
    march(2, 40);
    march(3, 95);
    EXPECT_EQ(horns(1), std::vector{1});
    // The second army has 39 seconds left, the first 89 and the third 94. The nearest is named and
    // the other two are counted as +2.
    EXPECT_EQ(read(), i18n("bottom_pop_more_armies", {{"attack", attacks(39)}, {"more", "+2"}}));
    kingdom = {}; // all have turned round but one who hastens
    // The same army with a shorter time: the banner must follow the new arrival and drop the count
    // of the others.
    march(2, 20);
    advance(1);
    EXPECT_EQ(read(), attacks(19));
    kingdom = {};
    kingdom.at(homePoint());
    kingdom.tell();
    advance(1);
    EXPECT_EQ(read(), "");
}

// One man on the way to the city hides no army that is at a field before, nor the other way round.
TEST_F(AttackAlarmTest, TellsOfTheCityAndOfTheMenInTurns)
{
    const MapPoint field = homePoint() + MapPoint(2, 2);
    // The player's own men gather here, so the army sent to this field is an attack on him too,
    // though it doesn't come to the city.
    kingdom.gathered(field, SilverVein, playerMgr().GetPlayerid(), 9);
    kingdom.march(BattleQueue_Battle, homePoint() + MapPoint(9, 0), field, Enemy, 2, 30, 30);
    march(1, 100);
    int ofTheCity = 0;
    constexpr int Seconds = 16;
    for (int second = 1; second <= Seconds; ++second) {
        advance(1);
        // Adds 1 in a second in which the banner speaks of the city. Both armies are on their way
        // throughout, as the nearer one needs 30 seconds and the loop lasts 16, so each subject
        // should get 8.
        ofTheCity += read().starts_with(attacks(100 - second));
    }
    EXPECT_EQ(ofTheCity, Seconds / 2);
}

TEST_F(AttackAlarmTest, TheCitysPeopleSpeakOfNothingElse)
{
    // The king has a line of his own. After a full round of speaking and pausing he must say the
    // warning instead, and again in the round after that.
    const auto king = make<LinesDialogueLayer>(std::vector{"gw_dialogue_des_1"});
    scene->addChild(king);
    march(1, 200);
    for (int times = 0; times < 2; ++times) {
        advance(DialogueDuration + DialogueInterval);
        EXPECT_EQ(king->part<Label>("lab_dialogue").text(), i18n("bottom_pop_title_monster_warning"));
    }
}

TEST_F(AttackAlarmTest, HangsAtTheUpperEdgeButOnTheMainScreenBelowTheStores)
{
    march(1, 100);
    advance(1);
    // The gap between the banner and the upper edge of the screen. Heights are measured from the
    // bottom, so the banner's own height is subtracted too. The short advance lets it move to its
    // new place first.
    const auto top = [this] {
        advance(0.1);
        const Rect banner = node("AttackAlarm").worldBox();
        return display().height - banner.y - banner.height;
    };
    EXPECT_EQ(top(), 0) << "over a page";
    gNavigationController()->popToRootViewController();
    EXPECT_GT(top(), 100);
    // So long a text makes the board more than 100 high, enough to run into the banner if it
    // didn't give way. Its upper edge must not rise above the banner's lower one.
    const auto horn = make<TextBoardCell>(Banner{Banner::ShowType::staying, std::string(150, 'm')});
    scene->addChild(horn);
    advance(1);
    const Rect words = horn->worldBox();
    EXPECT_GT(words.height, 100);
    EXPECT_LE(words.y + words.height, node("AttackAlarm").worldBox().y) << "who speaks can be read";
    const auto window = make<WindowBase>();
    window->open();
    // With a window open the banner returns to the edge, even though the main screen is still the
    // page beneath.
    EXPECT_EQ(top(), 0);
    bottomPopControl().setPopInfo("News", "while an army comes");
    // The news needs a moment to appear; then its upper edge has to stay below the banner.
    advance(0.7);
    const Rect news = node("panel_news").worldBox();
    EXPECT_LE(news.y + news.height, node("AttackAlarm").worldBox().y) << "both can be read";
}
