/*
 * Holds the built assets against the engine that reads them. Each animation must have as many
 * parts, movements and tracks as its text has lines for them, and its pictures must be found. A
 * second test draws figures and compares the drawings.
 */
#include "engine/anim/Figure.h"
#include "engine/draw/Pictures.h"
#include "engine/effect/Particles.h"
#include "engine/files/Files.h"
#include "engine/tree/Stage.h"
#include "phone/Drawn.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <string>
#include <string_view>

// What the asset builder writes and what the engine reads are two programs: here they meet.

TEST(BuiltAnimations, AreReadWithoutLossAndHaveTheirPictures)
{
    files().setSearchFolders({ASSETS});
    const auto list = files().list(ASSETS "/animations");
    // An empty or wrong folder would let the loop below pass without checking anything.
    ASSERT_GT(list.size(), 100u);
    for (const std::string &file : list) {
        SCOPED_TRACE(file);
        // Each word is sought together with the line break before it, so the first line needs one,
        // too.
        const std::string text = "\n" + *readFile(ASSETS "/animations/" + file);
        // The last five characters are ".anim".
        const AnimationPtr read = animation(file.substr(0, file.size() - 5));
        const auto count = [&](std::string_view word) {
            std::size_t result = 0;
            for (auto at = text.find(word); at != text.npos; at = text.find(word, at + 1))
                ++result;
            return result;
        };
        EXPECT_EQ(read->parts.size(), count("\npart "));
        EXPECT_EQ(read->movements.size(), count("\nmovement "));
        std::size_t tracks = 0;
        for (const auto &movement : read->movements)
            tracks += movement.tracks.size();
        EXPECT_EQ(tracks, count("\ntrack "));
        const auto node = make<Armature>(read); // loads the sheets
        for (const auto &part : read->parts)
            EXPECT_TRUE(part.picture.empty() || pictures().find(part.picture)) << part.picture;
    }
}

TEST(BuiltAnimations, LetEveryFigureMoveAndAnUnknownOneBeASoldier)
{
    files().setSearchFolders({ASSETS});
    const auto look = [](const Ref<Figure> &figure) {
        // All stand at the same place, so drawings differ only by the figure and its pose.
        figure->setPosition(100, 0);
        return Drawn(figure, 200, 200);
    };
    const auto king = make<Figure>("king");
    stage().show(king);
    const Drawn before = look(king);
    king->play("cheer");
    stage().advance(0.3);
    EXPECT_NE(look(king), before);
    EXPECT_EQ(look(make<Figure>("nobody at all")), look(make<Figure>("infantry")));
}
