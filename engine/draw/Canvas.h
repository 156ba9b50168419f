#pragma once
#include "engine/draw/Picture.h"
#include <array>
#include <memory>
#include <string>
#include <vector>

struct SDL_Window;
struct SDL_Surface;
struct SDL_Vertex;

enum class Blend { Normal, Add };

// How a thing is drawn: what its ancestors hand down.
struct Look {
    Affine at; // from the node's space to the screen's pixels
    Color color;
    Blend blend = Blend::Normal;
    bool grey = false;
};

// What everything is drawn on. Neighbours with the same texture leave in one call; clipping is done on
// the shapes themselves, so it may be turned, and it never breaks such a call apart.
class Canvas
{
public:
    struct Corner {
        Vec2 at;
        Vec2 texture; // 0 to 1, from the upper left corner
        Color color;
    };

    explicit Canvas(SDL_Window *window);
    // Draws into memory, as large as given.
    Canvas(int width, int height);
    ~Canvas();

    // A frame is gathered first, and goes to the renderer at its end.
    void begin(Color background);
    void end();
    // The same, unless the screen shows just this already; says whether it was new.
    bool endIfNew();
    // What the window showed is lost.
    void showAnew();
    // Whether end() returns only when the screen has taken the picture.
    bool waitsForScreen() const;
    Size size() const { return pixels; }
    int frame() const { return frames; } // how often it was begun

    // Brings the texture to the graphics memory ahead of its first sight.
    void prepare(Texture &);
    // A part of a texture (in its pixels) over a box; no texture gives plain colour. The tints of its
    // corners, clockwise from the upper left, flow into one another.
    void box(const Look &, Texture *, const Rect &part, const Rect &box,
             const std::array<Color, 4> *tints = nullptr);
    // A picture in its full size or stretched to another one, its borders kept.
    void picture(const Look &, const Picture &, Size size);
    // A convex shape, its corners in order.
    void shape(const Look &, const std::vector<Corner> &, Texture * = nullptr);

    // Until the matching pop: draw only inside the convex shape, or only outside it.
    void pushClip(const Affine &at, const std::vector<Vec2> &shape, bool outside = false);
    void popClip();
    // Whether anything that lies within the rectangle could be seen.
    bool sees(const Look &, const Rect &) const;

    // The picture drawn last, to keep it as a file.
    bool save(const std::string &pngFile);

private:
    struct Clip {
        std::vector<Vec2> shape; // counter-clockwise in pixels
        Rect bounds;
        bool outside, upright; // upright: the shape is its bounds
    };
    struct Frame;

    void setTexture(Texture *, const Look &);
    void add(const SDL_Vertex *corners, int count);
    void clipped(const SDL_Vertex *corners, int count, std::size_t clip);
    void send();

    SDL_Surface *memory = nullptr;
    SDL_Renderer *renderer;
    Size pixels;
    int frames = 0;
    std::unique_ptr<Frame> frameNow, frameShown;
    std::vector<Clip> clips;
    Texture *texture = nullptr;
    Vec2 texel; // a pixel of the texture, as a part of it
    Blend blend = Blend::Normal;
};
