/*
 * Taps, types and presses keys on one text field in a scene, then checks what it holds and what it
 * tells its listener. Fingers reach it through the scene, while letters, caret moves and
 * compositions go through the stage's keyboard and count only while the field is open. The fixture
 * adds one letter per event to a string, and told() hands that string out and empties it, so an
 * expectation sees just what came since the last one.
 */
#include "engine/widget/TextField.h"
#include "engine/text/Label.h"
#include "phone/Hand.h"
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace
{

struct Typing : Hand {
    Typing()
    {
        field->setSize(300, 50);
        field->setPosition(320, 480);
        // The event's number picks the letter, 0 for b up to 3 for e, so a new order in the enum
        // would change the strings expected below.
        field->onEvent([this](TextEvent event) { events += "bcre"[int(event)]; });
        scene->addChild(field);
    }
    Keyboard &keys() { return stage().keyboard(); }
    std::string told() { return std::exchange(events, ""); }

    Ref<TextField> field = make<TextField>("Name");
    std::string events;
};

}

TEST_F(Typing, TellsEveryStepFromTheTapToTheReturnKey)
{
    // No field is open yet, so this text goes nowhere. The three c told later are the a, the b and
    // the erasing.
    keys().type("lost");
    tap({320, 480});
    EXPECT_TRUE(keys().isOpen());
    keys().type("a");
    keys().type("b");
    keys().erase();
    keys().enter();
    EXPECT_EQ(told(), "bcccre");
    EXPECT_EQ(field->text(), "a");
    EXPECT_FALSE(keys().isOpen());
}

TEST_F(Typing, EndsWithATouchElsewhereTheBackKeyOrTheFieldItself)
{
    int backs = 0;
    const auto listener = stage().onKey([&](std::string_view) { ++backs; });
    field->open();
    tap({320, 100});
    EXPECT_EQ(told(), "be");
    field->open();
    stage().key("back");
    EXPECT_EQ(told(), "be");
    EXPECT_EQ(backs, 0) << "the back key only closed the keyboard";
    stage().key("back");
    EXPECT_EQ(backs, 1);
    field->open();
    field->removeFromParent();
    EXPECT_EQ(told(), "be");
    EXPECT_FALSE(keys().isOpen());
}

TEST_F(Typing, TakesWhatTheFieldAllows)
{
    // A length of 0 sets no limit. Each entry of typed is a call of its own, judged with what the
    // field already holds: a joiner that opens an empty field is dropped, while one of the two
    // that follow a letter stays.
    struct Case {
        const char *name;
        int length;
        bool digits, lines;
        std::vector<const char *> typed;
        const char *text;
    };
    for (const Case &c : std::initializer_list<Case>{
             {"counts characters, not bytes", 3, false, false, {"城堡", "مرحبا"}, "城堡م"},
             {"only digits, of any script", 0, true, false, {"1a2-", "٣４"}, "1234"},
             {"one line", 0, false, false, {"a\nb\tc"}, "ab c"},
             {"several lines", 0, false, true, {"a\nb"}, "a\nb"},
             {"broken bytes are dropped", 0, false, false, {"a\xff\xc3"}, "a"},
             {"no sign without a shape",
              0,
              false,
              true,
              {"\u202ESu\u00ADl\u034Ft\u061Ca\u180E\uFEFFn\u2028\u2800\u3164\U000E0041"},
              "Sultan"},
             {"one kind of blank", 0, false, false, {"a\u00A0b\u2003c"}, "a b c"},
             {"joiners only behind letters", 0, false, false, {"\u200Cمی", "\u200C\u200Cخ"}, "می\u200Cخ"}}) {
        SCOPED_TRACE(c.name);
        field->setMaxLength(c.length);
        field->setDigitsOnly(c.digits);
        field->setMultiline(c.lines);
        field->setText("");
        field->open();
        for (const char *text : c.typed)
            keys().type(text);
        EXPECT_EQ(field->text(), c.text);
        field->close();
    }
    field->setMaxLength(2);
    field->setText("城堡主");
    EXPECT_EQ(field->text(), "城堡");
}

TEST_F(Typing, MayHaveItsTextPutRightWhileItTellsOfIt)
{
    int changes = 0;
    // The handler's own setText doesn't call it again, so three digits make three changes.
    field->onChange([&] {
        ++changes;
        field->setText(std::atoi(field->text().c_str()) > 200 ? "200" : field->text());
    });
    field->open();
    for (const char *digit : {"2", "5", "0"})
        keys().type(digit);
    EXPECT_EQ(field->text(), "200");
    EXPECT_EQ(changes, 3);
    // From behind 200 the caret goes two back, behind the 2. Erasing leaves 00 and the 1 must land
    // before it; had the handler's setText thrown the caret to the end, the text would read 001.
    keys().moveCaret(-2);
    keys().erase();
    keys().type("1");
    EXPECT_EQ(field->text(), "100") << "written where the 2 stood";

    field->setText("abcd");
    field->onChange([&] { field->setText(field->text().substr(0, 4)); });
    // From the end of abcd the caret goes behind the b. The 1 gives ab1cd, cut to ab1c with the
    // caret still behind the 1, and the 2 gives ab12c, cut to ab12.
    keys().moveCaret(-2);
    keys().type("1");
    keys().type("2");
    EXPECT_EQ(field->text(), "ab12") << "though the end was cut";
}

TEST_F(Typing, WritesWhereTheCaretStands)
{
    field->setText("castle");
    tap({330 - 150 + 14 - 9, 480}); // before the first letter
    keys().type("My ");
    keys().moveCaret(3);
    keys().erase();
    EXPECT_EQ(field->text(), "My catle");
    tap({460, 480}); // behind the last one
    keys().type("!");
    EXPECT_EQ(field->text(), "My catle!");
}

TEST_F(Typing, LeavesEachWordOnItsLine)
{
    field->setMultiline(true);
    field->open();
    const auto &words = dynamic_cast<Label &>(*field->children().front()->children().back());
    std::set<int> ends; // of the first line
    for (const char letter : std::string_view("Our castle will stand here until the others come")) {
        keys().type({&letter, 1});
        if (const auto &lines = words.layout().lines(); lines.size() > 1)
            ends.insert(lines.front().to);
    }
    // A single end means that the first line, once broken, stayed as it was while later words
    // grew. If the text had never been broken, the set would be empty and this would fail too.
    EXPECT_EQ(ends.size(), 1u);
}

TEST_F(Typing, MayLoseItsWindowInsideTheReturn)
{
    field->onReturn([this] { scene->removeAllChildren(); });
    field->open();
    // The test gives up its own reference, so the handler takes the field out of the scene in the
    // middle of enter(). The closing e must be told all the same.
    field = nullptr;
    keys().enter();
    EXPECT_EQ(told(), "bre");
}

TEST_F(Typing, TheArrowsMoveTheCaretWhereTheyPoint)
{
    for (const auto &[text, result] : {std::pair{"abc", "ab!c"}, {"درب", "در!ب"}}) {
        field->setText(text);
        field->open();
        // A positive step points right, which in Arabic leads back towards the beginning. Both
        // texts therefore get the sign before their last letter.
        keys().moveCaret(text[0] == 'a' ? -1 : 1);
        keys().type("!");
        EXPECT_EQ(field->text(), result);
        field->close();
    }
}

TEST_F(Typing, KnowsTheKeysOfADesktop)
{
    using enum TextKey;
    field->setMultiline(true);
    for (const auto &[pressed, result] : std::initializer_list<std::pair<std::vector<TextKey>, const char *>>{
             {{Delete}, "ab\n城!f"}, {{End, Delete}, "ab\n城ef!"}, {{Home, Home}, "ab\n!城ef"}}) {
        field->setText("ab\n城ef");
        field->open();
        // Two back from the end is between 城 and e. Delete takes the e, End followed by Delete
        // finds nothing to take, and a second Home stays at the start of the second line.
        keys().moveCaret(-2);
        for (const TextKey key : pressed)
            keys().press(key);
        keys().type("!");
        EXPECT_EQ(field->text(), result);
        field->close();
    }
}

TEST_F(Typing, ShowsWhatAnInputMethodComposesAndTakesItWhenItIsDone)
{
    const auto shown = [this] {
        std::string all;
        const auto collect = [&](const auto &self, Node &node) -> void {
            if (auto *label = dynamic_cast<Label *>(&node); label && label->isVisible())
                all += label->text();
            for (const Ref<Node> &child : node.children())
                self(self, *child);
        };
        collect(collect, *field);
        return all;
    };
    field->setText("ab");
    field->open();
    keys().moveCaret(-1);
    keys().compose("chengbao", 8);
    EXPECT_EQ(shown(), "achengbaob");
    EXPECT_EQ(field->text(), "ab");
    keys().type("城堡");
    EXPECT_EQ(shown(), "a城堡b");
    keys().compose("ch", 2);
    // A tap takes the composition over as it stands before it moves the caret. The erasing that
    // follows therefore removes the b at the end and not a letter of ch.
    tap({460, 480}); // behind the text
    EXPECT_EQ(field->text(), "a城堡chb");
    keys().erase();
    keys().compose("c", 1);
    tap({320, 100}); // beside the field
    EXPECT_EQ(field->text(), "a城堡chc");
}

TEST_F(Typing, KeepsInSightWhatIsComposedBehindALongText)
{
    field->setText("Our castle will stand here until the others come");
    field->open();
    keys().compose("nihao", 5);
    const Rect whole = field->caretPlace();
    // The second argument is the caret's place within the composition. Moving it from 5 to 0
    // mustn't move the place in sight, or the end of the word would slip out.
    keys().compose("nihao", 0);
    EXPECT_EQ(field->caretPlace(), whole) << "though he has gone back to its beginning";
    const auto &words = dynamic_cast<Label &>(*field->children().front()->children().back());
    // Character 44 is the c of come. The tap first writes nihao at the end, so wel then makes
    // welcome in front of it.
    tap(words.worldPoint(words.layout().caret(44).foot + Vec2{0, 5}));
    keys().type("wel");
    EXPECT_EQ(field->text(), "Our castle will stand here until the others welcomenihao");
    keys().compose("womenjintianwanshangyiqiqudaguaishou", 36);
    EXPECT_GE(field->caretPlace().x, field->worldBox().x);
}
