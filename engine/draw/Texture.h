#pragma once
#include "engine/base/Ref.h"
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

// A picture for the graphics memory. It goes there when it is drawn first (or when somebody calls load()
// ahead of that), so a game without a window needs none.
class Texture : public Counted
{
public:
    // A file, given by its full path.
    Texture(std::string path, int width, int height);
    // A canvas of our own: rgba words, changed with write().
    Texture(int width, int height);
    ~Texture() override;

    int width() const { return wide; }
    int height() const { return high; }
    const std::string &file() const { return path; }

    void write(int x, int y, int width, int height, const std::uint32_t *rgba);

    // Reads the file; this part may run on another thread.
    static SDL_Surface *read(const std::string &path);
    void load(SDL_Surface *pixels = nullptr);

    // For the canvas: the texture of this renderer, or its copy without colours.
    SDL_Texture *on(SDL_Renderer *, bool grey);
    // The renderer is gone, and all its textures with it; they are made again when they are drawn.
    static void rendererLost();

private:
    SDL_Texture *upload(SDL_Renderer *, SDL_Surface *) const;
    void forget();

    std::string path;
    int wide, high;
    SDL_Surface *pixels = nullptr; // waits for its upload, or is our own canvas
    SDL_Texture *colored = nullptr, *colorless = nullptr;
    int era = 0;                        // of the renderer that holds them
    int changedFrom = 0, changedTo = 0; // rows that still have to go to the graphics memory
    bool broken = false;
};
