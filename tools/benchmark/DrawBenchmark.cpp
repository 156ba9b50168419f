/*
 * Measures moving sprites in the scene tree beside the same quads sent straight to SDL, then the
 * pass over a still tree, and the making of a page from a layout description. Both sprite
 * benchmarks take their places from one function and so show the same movement. Scenes are put on
 * the stage before the measured loop and taken off after it.
 */
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "tools/benchmark/measure.h"
#include <SDL.h>
#include <vector>

// Each figure that has a reference stands beside it: the same work, written by hand.

namespace
{

constexpr int Sprites = 5000;

// The remainders keep every place within 640 by 960. Sprite 20 in frame 1 comes to 743 and 1822,
// and so stands at x 103, y 862.
Vec2 placeOf(int number, int frame)
{
    return {double((number * 37 + frame * 3) % 640), double((number * 91 + frame * 2) % 960)};
}

void movingSpritesByHand(benchmark::State &state)
{
    // SDL allows a window one renderer at a time, so this one has to be destroyed before another
    // can be made for it.
    SDL_Renderer *renderer = SDL_CreateRenderer(window(), -1, 0);
    const PicturePtr picture = pictures().get("icon_food.png");
    SDL_Texture *texture = picture->texture->on(renderer);
    const float u = float(1.0 / picture->texture->width()), v = float(1.0 / picture->texture->height());
    const Rect &p = picture->part;
    const float u0 = float(p.x) * u, u1 = float(p.x + p.width) * u, v0 = float(p.y) * v,
                v1 = float(p.y + p.height) * v;
    std::vector<SDL_Vertex> corners(Sprites * 4);
    std::vector<int> indices;
    // Two triangles share four corners: sprite 1 uses 4, 5, 6 and 4, 6, 7. The order stays the
    // same in every frame, so it is built once.
    for (int i = 0; i < Sprites; ++i)
        for (int k : {0, 1, 2, 0, 2, 3})
            indices.push_back(i * 4 + k);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        SDL_RenderClear(renderer);
        for (int i = 0; i < Sprites; ++i) {
            const Vec2 at = placeOf(i, frame);
            // The place is the middle of the sprite, counted from the bottom, while SDL counts y
            // down from the top: a picture 40 high at y 100 begins at 960 - 100 - 20 = 840.
            const float x = float(at.x - p.width / 2), y = float(960 - at.y - p.height / 2);
            const float w = float(p.width), h = float(p.height);
            SDL_Vertex *c = &corners[i * 4];
            c[0] = {{x, y}, {255, 255, 255, 255}, {u0, v0}};
            c[1] = {{x + w, y}, {255, 255, 255, 255}, {u1, v0}};
            c[2] = {{x + w, y + h}, {255, 255, 255, 255}, {u1, v1}};
            c[3] = {{x, y + h}, {255, 255, 255, 255}, {u0, v1}};
        }
        SDL_RenderGeometry(renderer, texture, corners.data(), int(corners.size()), indices.data(),
                           int(indices.size()));
        SDL_RenderPresent(renderer);
    }
    SDL_DestroyRenderer(renderer);
    // Destroying the renderer has freed its textures too, so handles kept for it must not be used
    // again.
    Texture::rendererLost();
}

void movingSprites(benchmark::State &state)
{
    against(state, "movingSpritesByHand", 1.1);
    Canvas canvas(window());
    auto scene = make<Node>();
    for (int i = 0; i < Sprites; ++i)
        scene->addChild(make<Sprite>("icon_food.png"));
    stage().show(scene);
    int frame = 0;
    const auto drawNext = [&] {
        ++frame;
        for (int i = 0; i < Sprites; ++i)
            scene->children()[i]->setPosition(placeOf(i, frame));
        canvas.begin(Black);
        stage().advance(1 / 60.0);
        stage().draw(canvas, display().toPixels());
        canvas.end();
    };
    drawNext(); // reads the texture
    for (auto _ : state)
        drawNext();
    stage().show(nullptr);
}

// All of it is placed, but beside the screen, so that the renderer has nothing to do.
void stillPageOf2000NodesWithoutDrawing(benchmark::State &state)
{
    against(state, "1 ms", 1.0, 1);
    Canvas canvas(window());
    // Shifts everything 10000 to the right and turns y over, to 960 - y.
    const Affine beside{1, 0, 0, -1, 10000, 960};
    auto scene = make<Node>();
    for (int i = 0; i < 200; ++i) {
        auto row = make<Node>();
        // A row and its nine sprites make ten nodes, and 200 rows make the 2000.
        for (int k = 0; k < 9; ++k)
            row->addChild(make<Sprite>("icon_food.png"));
        scene->addChild(row);
    }
    stage().show(scene);
    canvas.begin(Black);
    for (auto _ : state) {
        stage().advance(1 / 60.0);
        stage().draw(canvas, beside);
    }
    stage().show(nullptr);
}

void pageOf100NodesFromItsLayout(benchmark::State &state)
{
    against(state, "2 ms", 2.0, 1);
    LayoutPart page;
    page.kind = "column";
    page.flow = LayoutPart::Flow::Column;
    LayoutPart row;
    row.kind = "panel";
    row.attributes = {{"picture", "panel_slate.png"}, {"name", "row"}};
    row.height = {LayoutPart::Length::Points, 60};
    LayoutPart label;
    label.kind = "label";
    label.attributes = {{"text", "Castle level 9"}, {"name", "lab_name"}};
    LayoutPart image;
    image.kind = "image";
    image.attributes = {{"picture", "icon_food.png"}};
    row.parts = {label, image, image};
    // 25 rows, each a panel with three parts, make the 100 nodes, not counting the column around
    // them.
    page.parts.assign(25, row);
    for (auto _ : state)
        benchmark::DoNotOptimize(layouts().make(page, display().size));
}

BENCHMARK(movingSpritesByHand)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(movingSprites)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(stillPageOf2000NodesWithoutDrawing)->Unit(benchmark::kMillisecond);
BENCHMARK(pageOf100NodesFromItsLayout)->Unit(benchmark::kMillisecond);

}
