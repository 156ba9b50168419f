#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include <cstddef>
#include <cstdint>
#include <map>
#include <string>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

// Kept in the preferences: a picture's file was damaged.
inline constexpr const char *UNREADABLE_KEY = "unreadablePicture";

// A picture for the graphics memory. It goes there when it is drawn first (or when somebody calls load()
// ahead of that), so a game without a window needs none. A file that is read quickly leaves it again when
// room is short.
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

    // For the canvas: the texture of this renderer.
    SDL_Texture *on(SDL_Renderer *);
    // A part without its colours; in the copy it begins at (1, 1).
    Texture *greyCopy(SDL_Renderer *, const Rect &part);
    // Itself, or a copy of half or a quarter of its size when it is drawn as small as that: the points in
    // between would be skipped.
    Texture *copyFor(SDL_Renderer *, double pixelsForEachOfIts);
    // For the canvas, which begins a frame.
    static void nextFrame();
    // Lets go of small files until they take no more bytes than that, those first that were drawn longest
    // ago. What the latest frame shows stays.
    static void makeRoom(std::size_t most = 0);
    // How often any texture has been written to.
    static std::uint64_t changes();
    // The renderer is gone, and all its textures with it; they are made again when they are drawn.
    static void rendererLost();

private:
    std::size_t bytes() const { return std::size_t(wide) * std::size_t(high) * 4; }
    void unload();
    void forget();
    bool isHere() const { return uploaded && era == rendererEra; }

    static int rendererEra;

    std::string path;
    int wide, high;
    SDL_Surface *pixels = nullptr; // waits for its upload, or is our own canvas
    SDL_Texture *uploaded = nullptr;
    std::map<std::pair<int, int>, Ref<Texture>> greyParts; // by their corners
    Ref<Texture> half;
    int era = 0;                        // of the renderer that holds it
    std::uint64_t usedIn = 0;           // which frame
    int changedFrom = 0, changedTo = 0; // rows that still have to go to the graphics memory
    bool broken = false;
};
