#include "engine/text/Label.h"
#include <gtest/gtest.h>

TEST(Label, SizeFollowsTheTextUntilABoxIsGiven)
{
    const auto label = make<Label>("12");
    const Size two = label->size();
    EXPECT_GT(two.width, 10);
    label->setText("1212");
    EXPECT_NEAR(label->width(), two.width * 2, 0.01);
    EXPECT_EQ(label->height(), two.height);

    label->setSize(30, 50);
    label->setText("121212");
    EXPECT_EQ(label->size(), (Size{30, 50}));
    EXPECT_GT(label->layout().size().width, 30);
    label->setShrink(true);
    EXPECT_LE(label->layout().size().width, 30.01);
}
