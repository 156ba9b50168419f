/*
 * Puts one thing after another on a screen and checks that flawsOf() finds nothing on a good one
 * and something in each bad one.
 */
#include "support/flaws.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "phone/ScreenTest.h"

// The eyes with which all sample pages are looked at aren't blind.
TEST_F(ScreenTest, SeesWhatIsWrongWithAScreen)
{
    i18n.load();
    const auto write = [&](Node &on, const char *words, Vec2 place) {
        auto label = make<Label>(words);
        label->setPosition(place);
        on.addChild(label);
        return label;
    };
    write(*scene, "Nothing is wrong with this", {320, 900});
    EXPECT_TRUE(flawsOf(*scene).empty());

    write(*scene, "tip_default_title", {320, 800});
    write(*scene, "Far too long for its box", {320, 700})->setSize(60, 30);
    write(*scene, "Half off the screen", {630, 600});
    // Only 20 beside the first label and at the same height, so the two overlap.
    write(*scene, "In the way", {340, 900});
    write(*scene, "Kills: 184490", {320, 500});
    const auto squeezed = write(*scene, "Far too long for its box, and so made small", {320, 400});
    squeezed->setShrink(true);
    squeezed->setSize(200, 30);
    auto button = make<Button>("btn_green.png");
    button->setSize(200, 30);
    button->onTap([] {});
    scene->addChild(button);
    // Seven nodes were added since the screen without flaws, and one flaw is expected for each.
    EXPECT_EQ(flawsOf(*scene).size(), 7u);
}
