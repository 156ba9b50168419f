/*
 * Renders a node into a canvas, saves it as a PNG and reads that file back into a list of colours,
 * top row first, which at() then indexes from the bottom.
 */
#include "phone/Drawn.h"
#include "engine/draw/Canvas.h"
#include "engine/files/Files.h"
#include <SDL.h>
#include <SDL_image.h>

Drawn::Drawn(const Ref<Node> &node, int width, int height) : width(width), height(height)
{
    Canvas canvas(width, height);
    canvas.begin(Black);
    // The matrix turns y over, as canvas rows count downwards: with a height of 100, the node's y
    // = 0 lands on the bottom edge at 100.
    node->visit(canvas, {{1, 0, 0, -1, 0, double(height)}, White});
    const std::string file = files().writable("drawn.png");
    files().write(file, "");
    canvas.save(file);
    SDL_Surface *read = IMG_Load(file.c_str());
    SDL_Surface *surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
    for (int y = 0; y < height; ++y) {
        // Rows lie pitch bytes apart, which may be more than 4 * width.
        const auto *row = static_cast<const std::uint8_t *>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < width; ++x)
            pixels.push_back({row[4 * x], row[4 * x + 1], row[4 * x + 2], 255});
    }
    SDL_FreeSurface(surface);
    SDL_FreeSurface(read);
}
