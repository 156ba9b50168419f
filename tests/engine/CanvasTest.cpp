/*
 * Draws pictures into memory and checks single points of them: large, turned, cut, grey, shrunk
 * and fading ones. Functions that stand in for SDL's play a graphics card that is full or takes
 * only small textures, steered by room and largest. These two hold for the whole program, so a
 * test that lowers one raises it again before it ends. The pictures are mostly made on the spot,
 * as a texture filled by hand or as a PNG in the writable folder.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "engine/time/fade.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "phone/Drawn.h"
#include <SDL_image.h>
#include <algorithm>
#include <climits>
#include <dlfcn.h>
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <vector>

// They stand before SDL's own: a graphics card has room for so many textures, and takes none that is larger.
static int room = INT_MAX, largest = INT_MAX;
extern "C" SDL_Texture *SDL_CreateTexture(SDL_Renderer *renderer, Uint32 format, int access, int width,
                                          int height)
{
    static const auto real =
        reinterpret_cast<decltype(&SDL_CreateTexture)>(dlsym(RTLD_NEXT, "SDL_CreateTexture"));
    // Each call uses up one place, and destroying a texture gives none back. With room = 1 the
    // next texture is made and all later ones are refused, until a test sets room again.
    return room-- > 0 ? real(renderer, format, access, width, height) : nullptr;
}
extern "C" SDL_Texture *SDL_CreateTextureFromSurface(SDL_Renderer *renderer, SDL_Surface *surface)
{
    static const auto real = reinterpret_cast<decltype(&SDL_CreateTextureFromSurface)>(
        dlsym(RTLD_NEXT, "SDL_CreateTextureFromSurface"));
    return room-- > 0 && std::max(surface->w, surface->h) <= largest ? real(renderer, surface) : nullptr;
}
extern "C" int SDL_GetRendererInfo(SDL_Renderer *renderer, SDL_RendererInfo *info)
{
    static const auto real =
        reinterpret_cast<decltype(&SDL_GetRendererInfo)>(dlsym(RTLD_NEXT, "SDL_GetRendererInfo"));
    const int result = real(renderer, info);
    // The limit that is told here is the one by which SDL_CreateTextureFromSurface() above
    // refuses.
    info->max_texture_width = info->max_texture_height = largest;
    return result;
}

namespace
{
// The corner is at 2048 - 100 = 1948, so the white part fills the last 100 points both ways.
// Whatever is taken from elsewhere in the sheet shows up dark.
constexpr int SheetSide = 2048, PartSide = 100, Corner = SheetSide - PartSide;

// White, from the far corner of a sheet that is empty elsewhere.
class FarPicture : public Node
{
public:
    FarPicture()
    {
        const std::vector<std::uint32_t> white(PartSide * PartSide, 0xFFFFFFFF);
        sheet->write(Corner, Corner, PartSide, PartSide, white.data());
    }

    void draw(Canvas &canvas, const Look &look) override
    {
        // The 100 points are stretched over the whole node: twelvefold for a node of 1200.
        canvas.box(look, sheet.get(), {Corner, Corner, PartSide, PartSide}, {0, 0, width(), height()});
    }

private:
    Ref<Texture> sheet = make<Texture>(SheetSide, SheetSide);
};

// The name is the same each time, so a later call replaces the file of an earlier one.
std::string whiteFile(int side)
{
    const std::string file = files().writable("white.png");
    SDL_Surface *white = SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_FillRect(white, nullptr, 0xFFFFFFFF);
    files().write(file, "");
    IMG_SavePNG(white, file.c_str());
    SDL_FreeSurface(white);
    return file;
}
}

TEST(Canvas, DrawsALargeTurnedOrMirroredPictureWithoutAGraphicsCard)
{
    // The edges are 600 from the middle of the screen and the screen's corners only about 424, so
    // the picture covers every point at any angle. The -1 mirrors it.
    for (const auto &[angle, across] : {std::pair(30.0, 1.0), {0, -1}, {90, -1}}) {
        auto picture = make<FarPicture>();
        picture->setSize(1200, 1200);
        picture->setAnchor(0.5, 0.5);
        picture->setPosition(300, 300);
        picture->setRotation(angle);
        picture->setScale({across, 1});
        const Drawn drawn(picture, 600, 600);
        int dark = 0;
        for (int x = 0; x < 600; ++x)
            for (int y = 0; y < 600; ++y)
                dark += drawn.at(x, y) != White;
        EXPECT_EQ(dark, 0) << angle << ' ' << across;
    }
}

TEST(Canvas, CutsALargePictureWithoutALineThroughItWithoutAGraphicsCard)
{
    struct Case {
        const char *name;
        Size size;
        Vec2 place, way;
    };
    // At the last step the first picture reaches from -401.1 to 1598.9 across, far beyond the
    // window on the right. The second lies between 20.4 and 520.7 across, so it is cut only above
    // and below.
    for (const Case &c : {Case{"on two sides", {2000, 2000}, {0, 0}, {-57.3, -41.7}},
                          {"on one", {500.3, 1100}, {20.4, -50.3}, {0, -1.7}}}) {
        const auto window = make<Panel>();
        // Scaled by 1.1, this fills the 600 points of the drawing, though its own size is no whole
        // number.
        window->setSize(600 / 1.1, 600 / 1.1);
        window->setScale(1.1);
        window->setClipping(true);
        auto picture = make<FarPicture>();
        picture->setSize(c.size);
        picture->setAnchor(0, 0);
        window->addChild(picture);
        int torn = 0;
        for (int step = 0; step < 8; ++step) {
            picture->setPosition(c.place + c.way * step);
            const Drawn drawn(window, 600, 600);
            // One row and one column are enough, as an upright line crosses the row and a level
            // one the column. Leaving out 40 points at each end keeps clear of the second
            // picture's own edges, which lie at about 22 and 573 on the screen.
            for (int at = 40; at < 560; ++at)
                for (const auto &[x, y] : {std::pair(at, 300), std::pair(300, at)})
                    torn += drawn.at(x, y) != White;
        }
        EXPECT_EQ(torn, 0) << c.name;
    }
}

TEST(Canvas, CutsALargePictureOfAnySizeWithoutALineThroughItWithoutAGraphicsCard)
{
    auto picture = make<FarPicture>();
    picture->setAnchor(0.5, 0.5);
    picture->setPosition(301.3, 297.7);
    // Even the smallest picture covers the screen: 620 around 301.3 reaches from -8.7 to 611.3.
    // The odd step gives sizes that are mostly no whole numbers.
    for (double side = 620; side < 1400; side += 61.3) {
        picture->setSize(side, side * 1.5);
        const Drawn drawn(picture, 600, 600);
        int torn = 0;
        for (int at = 0; at < 600; ++at)
            torn += (drawn.at(at, 211) != White) + (drawn.at(211, at) != White);
        EXPECT_EQ(torn, 0) << side;
    }
}

TEST(Canvas, TurnsAPictureToAnyAngleWithoutAGraphicsCard)
{
    // White on the left and black on the right, so that a drawing shows which way it is turned.
    struct HalfWhite : Node {
        HalfWhite()
        {
            std::vector<std::uint32_t> points(200 * 200, 0xFF000000);
            // The points lie row by row, so i % 200 is the column.
            for (std::size_t i = 0; i < points.size(); ++i)
                if (i % 200 < 100)
                    points[i] = 0xFFFFFFFF;
            sheet->write(0, 0, 200, 200, points.data());
        }
        void draw(Canvas &canvas, const Look &look) override
        {
            canvas.box(look, sheet.get(), {0, 0, 200, 200}, {0, 0, width(), height()});
        }
        Ref<Texture> sheet = make<Texture>(200, 200);
    };
    auto picture = make<HalfWhite>();
    picture->setSize(700, 700);
    picture->setAnchor(0.5, 0.5);
    picture->setPosition(300, 300);
    // 81 angles, with all quarter turns among them.
    for (double angle = 0; angle <= 360; angle += 4.5) {
        picture->setRotation(angle);
        const Drawn drawn(picture, 600, 600);
        int wrong = 0;
        for (int x = 5; x < 600; x += 10)
            for (int y = 5; y < 600; y += 10) {
                // Turns the point back to where it lies in the unturned picture. At 180 degrees,
                // the point (105, 305) is (-195, 5) from the middle and comes back as (195, -5),
                // in the black half.
                const Vec2 place = Affine::turned(-angle) * Vec2{x - 300.0, y - 300.0};
                // Leaves out 12 points on either side of the line between the halves, where the
                // colours may mix, and all that lies near or beyond the edge at 350.
                if (std::abs(place.x) > 12 && std::max(std::abs(place.x), std::abs(place.y)) < 340)
                    wrong += drawn.at(x, y) != (place.x < 0 ? White : Black);
            }
        EXPECT_EQ(wrong, 0) << angle;
    }
}

TEST(Canvas, SaysOfEachFrameWhetherItShowsAnythingNew)
{
    Canvas canvas(20, 20);
    const auto texture = make<Texture>(1, 1);
    Look look{{}, White};
    double left = 0;
    // One whole frame from the present place, look and texture, so a change needs only to set one
    // of them.
    const auto changed = [&] {
        canvas.begin(Black);
        canvas.box(look, texture.get(), {0, 0, 1, 1}, {left, 0, 5, 5});
        return canvas.endIfNew();
    };
    const std::uint32_t red = 0xFF0000FF;
    // The order counts: each change stays for the ones after it, so a frame differs from the last
    // only in what its line names. The pixels change while texture and place stay the same, and
    // the window changes nothing in the drawing itself.
    const std::pair<const char *, std::function<void()>> changes[] = {
        {"the first", [] {}},
        {"a move", [&] { left = 1; }},
        {"a colour", [&] { look.color.a = 100; }},
        {"a blend", [&] { look.blend = Blend::Add; }},
        {"the texture's pixels", [&] { texture->write(0, 0, 1, 1, &red); }},
        {"the window", [&] { canvas.showAnew(); }},
    };
    for (const auto &[what, change] : changes) {
        change();
        EXPECT_TRUE(changed()) << what;
        for (int frame = 0; frame < 3; ++frame)
            EXPECT_FALSE(changed()) << "after " << what;
    }
}

TEST(Canvas, GreysOnePictureOfASheetAndLeavesItColouredForOthers)
{
    const auto sheet = make<Texture>(40, 20);
    // Full green at an opacity of 128 of 255, which gives a green of 128 on black.
    const std::vector<std::uint32_t> halfGreen(20 * 20, 0x8000FF00);
    sheet->write(20, 0, 20, 20, halfGreen.data());
    const auto picture =
        std::make_shared<Picture>(Picture{"", sheet, {20, 0, 20, 20}, {20, 20}, {0, 0, 20, 20}});
    const auto both = make<Node>();
    // The grey one is drawn first, so a sheet that was greyed itself would spoil the coloured one
    // after it.
    for (const bool grey : {true, false}) {
        const auto sprite = make<Sprite>();
        sprite->setPicture(picture);
        sprite->setGrey(grey);
        sprite->setPosition(grey ? 10 : 30, 10);
        both->addChild(sprite);
    }
    const Drawn drawn(both, 40, 20);
    // Green usually weighs 0.587 in a grey, and 0.587 * 128 is about 75.
    EXPECT_NEAR(drawn.at(10, 10).g, 75, 2);
    EXPECT_EQ(drawn.at(10, 10).r, drawn.at(10, 10).g);
    EXPECT_NEAR(drawn.at(30, 10).g, 128, 2);
    EXPECT_EQ(drawn.at(30, 10).r, 0);
}

TEST(Canvas, GreysAPictureWithoutHarmWhenTheGraphicsCardIsFull)
{
    constexpr int Side = 2000;
    const auto sprite = make<Sprite>();
    sprite->setPicture(pictures().get("none"));
    sprite->setGrey(true);
    room = 1; // for the picture itself
    const Drawn drawn(sprite, Side, Side);
    room = INT_MAX;
    // Far from the sprite, the screen has to stay black even though there was no room for a grey
    // copy.
    EXPECT_EQ(drawn.at(Side / 2, Side / 2), Color(0, 0, 0));
}

TEST(Canvas, DrawsAPictureOnceTheGraphicsCardHasRoomAgain)
{
    const auto picture = make<Sprite>(whiteFile(8));
    room = 0;
    // Nothing can be made, so the black ground is seen. The next drawing must try again and not
    // hold on to this failure.
    EXPECT_EQ(Drawn(picture, 8, 8).at(2, 2), Black);
    room = INT_MAX;
    EXPECT_EQ(Drawn(picture, 8, 8).at(2, 2), White);
}

TEST(Canvas, DrawsAPictureThatIsLargerThanTheGraphicsCardTakes)
{
    constexpr int Side = 128;
    const auto picture = make<Sprite>(whiteFile(Side));
    picture->setAnchor(0, 0);
    // The card takes 64 points a side, half of what the picture has.
    largest = Side / 2;
    const Drawn drawn(picture, Side, Side);
    largest = INT_MAX;
    // Points near both far corners, 1 and 126, show that the picture still has its full size.
    for (const int at : {1, Side - 2})
        EXPECT_EQ(drawn.at(at, at), White) << at;
}

// Who is told that a picture is damaged gets the whole game anew at the next start.
TEST(Canvas, DrawsAPictureSmallWhenTheGraphicsCardIsFull)
{
    const auto picture = make<Sprite>(whiteFile(128));
    // Shrinking may ask for a smaller copy, for which there is no place; the picture must appear
    // all the same.
    picture->setScale(0.25);
    room = 1; // for the picture itself
    const Drawn drawn(picture, 8, 8);
    room = INT_MAX;
    EXPECT_EQ(drawn.at(4, 4), White);
    EXPECT_FALSE(preferences().flag(UNREADABLE_KEY));
}

TEST(Canvas, SkipsNoPointOfAPictureThatIsDrawnSmall)
{
    constexpr int Side = 256;
    SDL_Surface *stripes = SDL_CreateRGBSurfaceWithFormat(0, Side, Side, 32, SDL_PIXELFORMAT_RGBA32);
    for (int x = 0; x < Side; ++x) {
        const SDL_Rect line{x, 0, 1, Side};
        // Even columns are black and odd ones white.
        SDL_FillRect(stripes, &line, x % 2 ? 0xFFFFFFFF : 0xFF000000);
    }
    files().setSearchFolders({files().writableFolder()});
    files().write(files().writable("stripes.png"), "");
    IMG_SavePNG(stripes, files().writable("stripes.png").c_str());
    SDL_FreeSurface(stripes);

    auto picture = make<Sprite>("stripes.png");
    picture->setAnchor(0, 0);
    // At full size, the neighbours 30 and 31 show one stripe each, so the stripes are where the
    // rest of the test expects them.
    EXPECT_EQ(Drawn(picture, 64, 64).at(30, 30), Black);
    EXPECT_EQ(Drawn(picture, 64, 64).at(31, 30), White);
    for (const double scale : {0.48, 0.3, 0.25}) {
        picture->setScale(scale);
        const Drawn drawn(picture, 64, 64);
        // A point now stands for several columns: four at 0.25, two black and two white, with a
        // mean of 127.5. If columns were skipped, some points would come out too dark or too
        // bright.
        for (int x = 2; x < 60; ++x)
            EXPECT_NEAR(drawn.at(x, 30).r, 128, 3) << scale << " at " << x;
    }
}

TEST(Canvas, DrawsAPictureSmallWithoutItsFormerTintWithoutAGraphicsCard)
{
    const std::string file = whiteFile(128), look = files().writable("look.png");
    // Draws the picture tinted at full size, then white at a quarter of it, and returns the file
    // of the second frame. Each call has its own texture and canvas, so nothing passes from one to
    // the other.
    const auto smallAfter = [&](Color tint) {
        const auto texture = make<Texture>(file, 128, 128);
        Canvas canvas(32, 32);
        for (const auto &[color, side] : {std::pair(tint, 128.0), {White, 32.0}}) {
            canvas.begin(Black);
            canvas.box({{}, color}, texture.get(), {0, 0, 128, 128}, {0, 0, side, side});
            canvas.end();
        }
        canvas.save(look);
        return readFile(look);
    };
    // The tint of the first frame must leave no trace in the second, so both files are the same
    // byte for byte.
    EXPECT_EQ(smallAfter({90, 90, 90, 255}), smallAfter(White));
}

// Who goes to another app on a full phone is told twice, and no frame comes between.
TEST(Canvas, KeepsWhatTheScreenShowsWhenRoomIsShort)
{
    const std::string file = whiteFile(8), look = files().writable("look.png");
    const auto texture = make<Texture>(file, 8, 8);
    Canvas canvas(8, 8);
    const auto drawn = [&] {
        canvas.begin(Black);
        canvas.box({{}, White}, texture.get(), {0, 0, 8, 8}, {0, 0, 8, 8});
        canvas.end();
        canvas.save(look);
        return readFile(look);
    };
    // The first drawing comes before the file is removed, as it has to load the texture.
    const auto before = drawn();
    files().remove(file); // it can't be read again
    Texture::makeRoom();
    // No frame has used the texture since the first call, and yet it must be kept.
    Texture::makeRoom();
    EXPECT_EQ(drawn(), before);
}

TEST(Canvas, FadesFromWhatItShowed)
{
    constexpr int Side = 8;
    const Color red{200, 0, 0}, blue{0, 0, 200};
    Canvas canvas(Side, Side);
    // Shows one frame filled with the colour and returns what is seen. The clock moves on by 0.03
    // seconds first, so each call is one step of a fade.
    const auto seen = [&canvas](Color colour) {
        scheduler().advance(0.03);
        canvas.begin(Black);
        canvas.box({{}, colour}, nullptr, {}, {0, 0, Side, Side});
        const std::string file = files().writable("canvas.png");
        files().write(file, "");
        canvas.save(file);
        canvas.endIfNew();
        SDL_Surface *picture = IMG_Load(file.c_str());
        // pitch * 8 / 2 leads to the first point of the fifth row. The frame has one colour
        // throughout, so any point would do.
        const auto *middle = static_cast<const std::uint8_t *>(picture->pixels) + picture->pitch * Side / 2;
        const Color found{middle[0], middle[1], middle[2]};
        SDL_FreeSurface(picture);
        return found;
    };
    EXPECT_EQ(seen(red), red);
    EXPECT_EQ(seen(blue), blue) << "nobody wants a fade";
    fadeOver();
    // The first frame after fadeOver() still shows all of the old blue.
    EXPECT_EQ(seen(red), blue);
    // The blue falls by a quarter with each frame, to 150, 100 and 50, and the next frame is all
    // red. So the fade takes four steps of 0.03 seconds.
    for (const double part : {0.75, 0.5, 0.25})
        EXPECT_NEAR(seen(red).b, 200 * part, 3);
    EXPECT_EQ(seen(red), red);
}
