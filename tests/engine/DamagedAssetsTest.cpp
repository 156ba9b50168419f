/*
 * Puts broken or hostile content in front of the loaders for pictures, sheets, layouts, particles,
 * tile maps and animations, and expects a placeholder, a refusal or an empty result while the
 * program runs on. The fixture writes a file into the writable folder and then asks for it by its
 * plain name, just as the game would. Small builders forge image headers byte by byte, so a file
 * can claim a size that its content does not have.
 */
#include "engine/anim/Animation.h"
#include "engine/draw/Pictures.h"
#include "engine/effect/Particles.h"
#include "engine/effect/TileMap.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "phone/ScreenTest.h"
#include <string>

// Files that an update or another player brought: whatever stands in them, the game goes on.
namespace
{

struct DamagedAssets : ScreenTest {
    void put(const std::string &name, const std::string &content)
    {
        files().write(files().writable(name), content);
        // The writable folder stands first, so a file put here hides an installed one of the same
        // name.
        files().setSearchFolders({files().writableFolder(), ASSETS});
    }
    static bool isPlaceholder(const PicturePtr &picture) { return picture->name.empty(); }
};

// Puts the most significant byte first, as PNG and JPEG do: number(13, 4) gives the bytes 0, 0, 0,
// 13.
std::string number(unsigned value, int bytes)
{
    std::string text;
    for (int i = bytes - 1; i >= 0; --i)
        text += char(value >> 8 * i);
    return text;
}

// The beginning of a PNG file, up to its size.
std::string pngHead(unsigned width, unsigned height)
{
    // These are 24 bytes: 8 of signature, 4 of length, 4 of type and 4 each for width and height.
    // Callers therefore go on with good.substr(24).
    return "\x89PNG\r\n\x1a\n" + number(13, 4) + "IHDR" + number(width, 4) + number(height, 4);
}

}

TEST_F(DamagedAssets, PicturesAreRefusedBeforeTheyFillTheMemory)
{
    const std::string good = *files().read("atlas/ui-1.png");
    // The forged sizes are the point: 60000 by 60000 pixels at four bytes each would take 14.4
    // billion bytes, though the file itself is small.
    const std::pair<const char *, std::string> cases[] = {
        {"empty.png", ""},
        {"text.png", "<svg/>"},
        {"cut.png", good.substr(0, good.size() / 8)},
        {"huge.png", pngHead(60000, 60000) + good.substr(24)},
        {"flat.png", pngHead(0, 10) + good.substr(24)},
        {"huge.jpg", "\xff\xd8\xff\xe0" + number(4, 2) + "JF" + "\xff\xc0" + number(17, 2) + "\x08" +
                         number(65000, 2) + number(65000, 2) + std::string(20, '\0')},
        {"endless.jpg", "\xff\xd8" + std::string(5000, '\0')},
    };
    for (const auto &[name, content] : cases) {
        SCOPED_TRACE(name);
        put(name, content);
        EXPECT_TRUE(isPlaceholder(pictures().get(name)));
    }
    // The same bytes uncut do load, so the refusals above come from the content and not from the
    // way the files are put there.
    put("good.png", good);
    EXPECT_FALSE(isPlaceholder(pictures().get("good.png")));
}

TEST_F(DamagedAssets, SheetsGiveThePicturesThatLieInThem)
{
    // One side of the sheet is 0, which refuses the sheet as a whole although its picture line is
    // sound.
    put("bad.atlas", "sheet bad.png 0 100 1\na.png 0 0 10 10 0 0 10 10\n");
    EXPECT_FALSE(pictures().load("bad"));

    // Here the sheet loads and bad lines are dropped singly: outside.png would reach from 95 to
    // 105 in a sheet 100 wide, and half.png lacks most of its numbers.
    put("odd.atlas", "sheet odd.png 100 100 1\n"
                     "outside.png 95 0 10 10 0 0 10 10\nhalf.png 0 0\ninside.png 0 0 10 10 0 0 10 10\n");
    EXPECT_TRUE(pictures().load("odd"));
    EXPECT_FALSE(pictures().find("outside.png"));
    EXPECT_FALSE(pictures().find("half.png"));
    EXPECT_TRUE(pictures().find("inside.png"));

    pictures().unload("odd");
    files().remove(files().writable("odd.atlas"));
    EXPECT_TRUE(isPlaceholder(pictures().get("inside.png")));
}

TEST_F(DamagedAssets, NothingInAFileHoldsUpTheGame)
{
    // A reader that calls itself for each level would go 20000 calls deep here, and no box is ever
    // closed.
    std::string deep;
    for (int i = 0; i < 20000; ++i)
        deep += "<box>";
    put("deep.csb", deep);
    // None of these values fits an int, and C++ leaves such a conversion undefined, so they have
    // to be caught before it.
    put("numbers.csb", "<box width='nan' tag='1e300' opacity='inf'><label text='x' lines='-1e99'/></box>");
    put("particles/flood.particles", "picture icon_food.png rate 1e300 burst 1e300 life nan size inf");
    put("maps/flat.tiles", "2 2 0 0\na icon_food.png\naa\naa\n");
    scene->addChild(layouts().make("deep.csb"));
    scene->addChild(layouts().make("numbers.csb"));
    scene->addChild(make<Particles>("flood"));
    scene->addChild(TileMap::load("flat"));
    // Nothing is expected of the four nodes themselves: the step and the drawing just have to come
    // to an end.
    advance(0.5);
    keepPicture(files().writable("drawn.png"));

    // The key times run 0, 1, 0.5. The track is dropped for that, while its movement stays.
    const auto read = readAnimation("part a - - 0 0 0 1 1 1 #ffffff 0\nmovement m 1 once\n"
                                    "track a alpha linear 0 1 1 0 0.5 1\n",
                                    "backwards.anim");
    EXPECT_TRUE(read->movements.front().tracks.empty());
}
