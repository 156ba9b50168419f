#include "engine/draw/Canvas.h"
#include "support/Drawn.h"
#include <gtest/gtest.h>

namespace
{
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
        canvas.box(look, sheet.get(), {Corner, Corner, PartSide, PartSide}, {0, 0, width(), height()});
    }

private:
    Ref<Texture> sheet = make<Texture>(SheetSide, SheetSide);
};
}

TEST(Canvas, DrawsALargeTurnedPictureWithoutAGraphicsCard)
{
    auto picture = make<FarPicture>();
    picture->setSize(1200, 1200);
    picture->setAnchor(0.5, 0.5);
    picture->setPosition(300, 300);
    picture->setRotation(30);
    const Drawn drawn(picture, 600, 600);
    int dark = 0;
    for (int x = 0; x < 600; ++x)
        for (int y = 0; y < 600; ++y)
            dark += drawn.at(x, y) != White;
    EXPECT_EQ(dark, 0);
}
