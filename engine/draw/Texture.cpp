#include "engine/draw/Texture.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <set>

namespace
{
// A file up to this size is read again within a frame; together they may take so much.
constexpr std::size_t SmallFileBytes = 6 << 20, RoomForSmallFiles = 120 << 20;

std::uint64_t frameNumber = 0, changeCount = 0;

struct SmallFiles {
    std::set<Texture *> loaded;
    std::size_t bytes = 0;
};

SmallFiles &smallFiles()
{
    static SmallFiles &all = *new SmallFiles; // outlives the textures that other statics hold
    return all;
}

// Those with a copy of half their size, which is soon made again.
constexpr std::uint64_t CopyFrames = 120;

std::set<Texture *> &copied()
{
    static auto &all = *new std::set<Texture *>;
    return all;
}

// The width and height that a PNG, JPEG or GIF file announces; 0 when it is none of them.
std::pair<unsigned, unsigned> announcedSize(const std::string &file)
{
    const auto number = [&file](std::size_t at, std::initializer_list<int> order) {
        unsigned value = 0;
        for (const int i : order)
            value =
                value << 8 | std::uint8_t(at + std::size_t(i) < file.size() ? file[at + std::size_t(i)] : 0);
        return value;
    };
    if (file.starts_with("\x89PNG"))
        return {number(16, {0, 1, 2, 3}), number(20, {0, 1, 2, 3})};
    if (file.starts_with("GIF8"))
        return {number(6, {1, 0}), number(8, {1, 0})};
    if (!file.starts_with("\xff\xd8"))
        return {};
    // A JPEG is a row of blocks; one of the kinds C0 to CF, but for three, begins with the size.
    for (std::size_t at = 2; at + 9 < file.size(); at += 2 + number(at + 2, {0, 1})) {
        const unsigned kind = number(at, {0, 1});
        if (kind >= 0xFFC0 && kind <= 0xFFCF && kind != 0xFFC4 && kind != 0xFFC8 && kind != 0xFFCC)
            return {number(at + 7, {0, 1}), number(at + 5, {0, 1})};
    }
    return {};
}
}

int Texture::rendererEra = 0;

void Texture::rendererLost()
{
    ++rendererEra;
}

Texture::Texture(std::string path, int width, int height) : path(std::move(path)), wide(width), high(height)
{
}

Texture::Texture(int width, int height) : wide(width), high(height)
{
    pixels = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
}

Texture::~Texture()
{
    unload();
}

void Texture::unload()
{
    if (smallFiles().loaded.erase(this))
        smallFiles().bytes -= bytes();
    SDL_FreeSurface(std::exchange(pixels, nullptr));
    greyParts.clear();
    copied().erase(this);
    half = nullptr;
    forget();
}

void Texture::forget()
{
    if (isHere())
        SDL_DestroyTexture(uploaded);
    uploaded = nullptr;
    era = rendererEra;
}

void Texture::makeRoom(std::size_t most)
{
    SmallFiles &small = smallFiles();
    while (small.bytes > most) {
        Texture &oldest = **std::ranges::min_element(small.loaded, {}, &Texture::usedIn);
        if (oldest.usedIn == frameNumber)
            break;
        oldest.unload();
    }
}

void Texture::nextFrame()
{
    makeRoom(RoomForSmallFiles);
    const auto nextUnused = [] {
        return std::ranges::find_if(
            copied(), [](const Texture *each) { return each->half->usedIn + CopyFrames < frameNumber; });
    };
    for (auto old = nextUnused(); old != copied().end(); old = nextUnused()) {
        Texture &texture = **old;
        copied().erase(old);
        texture.half = nullptr;
    }
    ++frameNumber;
}

std::uint64_t Texture::changes()
{
    return changeCount;
}

void Texture::write(int x, int y, int width, int height, const std::uint32_t *rgba)
{
    for (int row = 0; row < height; ++row)
        std::copy_n(rgba + row * width, width,
                    reinterpret_cast<std::uint32_t *>(static_cast<char *>(pixels->pixels) +
                                                      (y + row) * pixels->pitch) +
                        x);
    ++changeCount;
    changedFrom = std::min(changedFrom, y);
    changedTo = std::max(changedTo, y + height);
}

SDL_Surface *Texture::read(const std::string &path)
{
    constexpr std::uint64_t mostPixels = 24 << 20;
    const std::string file = readFile(path).value_or("");
    const auto [width, height] = announcedSize(file);
    if (width == 0 || height == 0 || std::uint64_t(width) * height > mostPixels) {
        SDL_SetError("it is no PNG, JPEG or GIF, or too large");
        return nullptr;
    }
    SDL_Surface *raw = IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1);
    if (!raw || raw->format->format == SDL_PIXELFORMAT_RGBA32)
        return raw;
    SDL_Surface *result = SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(raw);
    return result;
}

void Texture::load(SDL_Surface *ready)
{
    if (pixels || uploaded || broken) {
        SDL_FreeSurface(ready);
        return;
    }
    pixels = ready ? ready : read(path);
    broken = !pixels;
    if (broken) {
        preferences().set(UNREADABLE_KEY, true);
        return logOnce("the picture " + path + " can't be read: " + IMG_GetError());
    }
    usedIn = frameNumber;
    if (bytes() <= SmallFileBytes && smallFiles().loaded.insert(this).second)
        smallFiles().bytes += bytes();
}

// An old card takes no picture that is wider or higher than 2048 points. Its parts are found by their share
// of the whole, so it may have fewer points than its file.
static SDL_Texture *upload(SDL_Renderer *renderer, SDL_Surface *pixels)
{
    SDL_RendererInfo card{};
    SDL_GetRendererInfo(renderer, &card);
    const int most = card.max_texture_width; // 0 without a card
    if (most == 0 || std::max(pixels->w, pixels->h) <= most)
        return SDL_CreateTextureFromSurface(renderer, pixels);
    SDL_Surface *fewer = SDL_CreateRGBSurfaceWithFormat(
        0, std::min(pixels->w, most), std::min(pixels->h, most), 32, SDL_PIXELFORMAT_RGBA32);
    SDL_SoftStretchLinear(pixels, nullptr, fewer, nullptr);
    SDL_Texture *result = SDL_CreateTextureFromSurface(renderer, fewer);
    SDL_FreeSurface(fewer);
    return result;
}

SDL_Texture *Texture::on(SDL_Renderer *renderer)
{
    usedIn = frameNumber;
    if (era != rendererEra)
        forget();
    if (!uploaded) {
        load();
        if (!pixels)
            return nullptr;
        uploaded = upload(renderer, pixels);
        SDL_SetTextureScaleMode(uploaded, SDL_ScaleModeLinear);
        if (uploaded && !path.empty()) // else there may be room for it later
            SDL_FreeSurface(std::exchange(pixels, nullptr));
        changedFrom = high, changedTo = 0;
    }
    if (changedFrom < changedTo) {
        const SDL_Rect rows{0, changedFrom, wide, changedTo - changedFrom};
        SDL_UpdateTexture(uploaded, &rows, static_cast<char *>(pixels->pixels) + changedFrom * pixels->pitch,
                          pixels->pitch);
        changedFrom = high, changedTo = 0;
    }
    return uploaded;
}

// In software SDL still has the tint in which it was drawn last.
static void copyAsItIs(SDL_Renderer *renderer, SDL_Texture *whole, const SDL_Rect *place)
{
    SDL_SetTextureColorMod(whole, 255, 255, 255);
    SDL_SetTextureAlphaMod(whole, 255);
    SDL_SetTextureBlendMode(whole, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer, whole, nullptr, place);
}

Texture *Texture::copyFor(SDL_Renderer *renderer, double pixelsForEachOfIts)
{
    constexpr int Least = 64;
    usedIn = frameNumber;
    const bool isCanvas = pixels && path.empty(); // its pixels may change
    if (pixelsForEachOfIts > 0.49 || isCanvas || std::min(wide, high) < Least)
        return this;
    if (!half || !half->isHere()) {
        SDL_Texture *whole = on(renderer);
        if (!whole)
            return this;
        half = make<Texture>("", (wide + 1) / 2, (high + 1) / 2);
        copied().insert(this);
        half->uploaded = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                           half->wide, half->high);
        half->era = rendererEra;
        if (!half->uploaded) // no room for it
            return this;
        SDL_SetTextureScaleMode(half->uploaded, SDL_ScaleModeLinear);
        SDL_SetRenderTarget(renderer, half->uploaded);
        copyAsItIs(renderer, whole, nullptr); // each of its points is the mean of four
        SDL_SetRenderTarget(renderer, nullptr);
    }
    return half->copyFor(renderer, 2 * pixelsForEachOfIts);
}

Texture *Texture::greyCopy(SDL_Renderer *renderer, const Rect &part)
{
    SDL_Texture *whole = on(renderer);
    Ref<Texture> &copy = greyParts[{int(part.x), int(part.y)}];
    if (copy || !whole)
        return copy.get();

    // The renderer has the only pixels, so it draws them, with their rim, where they can be read.
    copy = make<Texture>(int(part.width) + 2, int(part.height) + 2);
    SDL_Texture *target = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                            copy->wide, copy->high);
    const SDL_Rect place{1 - int(part.x), 1 - int(part.y), wide, high};
    SDL_SetRenderTarget(renderer, target);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    copyAsItIs(renderer, whole, &place);
    const SDL_Rect all{0, 0, copy->wide, copy->high}; // without room for a target the whole screen would come
    SDL_RenderReadPixels(renderer, &all, SDL_PIXELFORMAT_RGBA32, copy->pixels->pixels, copy->pixels->pitch);
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_DestroyTexture(target);

    auto *p = static_cast<Uint8 *>(copy->pixels->pixels);
    for (const Uint8 *end = p + copy->bytes(); p < end; p += 4)
        p[0] = p[1] = p[2] = Color{p[0], p[1], p[2]}.grey().r;
    return copy.get();
}
