/*
 * Records a frame as triangles in pixels and hands them to an SDL renderer, for a window or a
 * picture in memory. After begin(), the drawing calls set the current texture and blend, clipped()
 * cuts their shapes by the stack of clips, and add() gathers neighbours of the same texture and
 * blend into batches. end() sends and presents the record, while endIfNew() does so when it
 * differs from the frame shown last. That former frame also supplies the picture that fades away.
 * In software, add() reshapes or splits what SDL would draw slowly or wrongly.
 */
#include "engine/draw/Canvas.h"
#include "engine/time/fade.h"
#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

namespace
{

SDL_Color toSdl(Color c)
{
    return {c.r, c.g, c.b, c.a};
}

SDL_FPoint toSdl(Vec2 p)
{
    return {float(p.x), float(p.y)};
}

Color fromSdl(SDL_Color c)
{
    return {c.r, c.g, c.b, c.a};
}

// The colour and the place in the texture move along with the position, so a cut picture keeps its
// look.
SDL_Vertex between(const SDL_Vertex &a, const SDL_Vertex &b, float t)
{
    const auto point = [t](SDL_FPoint p, SDL_FPoint q) {
        return SDL_FPoint{std::lerp(p.x, q.x, t), std::lerp(p.y, q.y, t)};
    };
    return {point(a.position, b.position), toSdl(mix(fromSdl(a.color), fromSdl(b.color), t)),
            point(a.tex_coord, b.tex_coord)};
}

// The part of a convex shape that lies on one side of the line from p to q.
std::vector<SDL_Vertex> cut(std::vector<SDL_Vertex> shape, Vec2 p, Vec2 q, bool left)
{
    const auto side = [&](const SDL_Vertex &v) {
        // A cross product: zero on the line, and growing with the distance from it. For a line
        // from (0, 0) to (0, 1), a corner at x = -3 gives 3 and counts as left.
        const double s = (q.x - p.x) * (v.position.y - p.y) - (q.y - p.y) * (v.position.x - p.x);
        return left ? s : -s;
    };
    if (std::ranges::all_of(shape, [&](const SDL_Vertex &v) { return side(v) >= 0; }))
        return shape;
    std::vector<SDL_Vertex> result;
    result.reserve(shape.size() + 1);
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const SDL_Vertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
        const double sa = side(a), sb = side(b);
        if (sa >= 0)
            result.push_back(a);
        // A corner on the line was taken above and makes no crossing, or it would come twice. With
        // 3 and -1 the cut lies three quarters of the way from a to b.
        if ((sa > 0 && sb < 0) || (sa < 0 && sb > 0))
            result.push_back(between(a, b, float(sa / (sa - sb))));
    }
    // Fewer than three corners remain when the shape at most touches the kept side; the callers
    // test for that.
    return result;
}

Rect boundsOf(const SDL_Vertex *shape, int count)
{
    // Needs at least one corner.
    float left = shape->position.x, right = left, low = shape->position.y, high = low;
    for (int i = 1; i < count; ++i) {
        left = std::min(left, shape[i].position.x), right = std::max(right, shape[i].position.x);
        low = std::min(low, shape[i].position.y), high = std::max(high, shape[i].position.y);
    }
    return {left, low, right - left, high - low};
}

// What is cut off an upright box leaves one that is upright but for rounding, and that may begin at another
// corner.
std::array<SDL_Vertex, 4> straightened(const SDL_Vertex *shape)
{
    std::array<SDL_Vertex, 4> box;
    std::copy_n(shape, 4, box.begin());
    const auto isFlat = [](SDL_FPoint a, SDL_FPoint b) { return std::abs(a.y - b.y) < std::abs(a.x - b.x); };
    // The last corner moves to the front, so that the first side is a flat one, as isUprightBox()
    // expects.
    if (!isFlat(box[0].position, box[1].position))
        std::ranges::rotate(box, box.end() - 1);
    // SDL knows a box only if its triangles meet from the upper left to the lower right.
    const SDL_FPoint &first = box[0].position, &third = box[2].position;
    // add() splits a box along its first and third corner. (0, 10), (10, 10), (10, 0), (0, 0)
    // becomes (10, 10), (0, 10), (0, 0), (10, 0), whose diagonal runs the other way.
    if ((first.x < third.x) != (first.y < third.y)) {
        std::swap(box[0], box[1]);
        std::swap(box[2], box[3]);
    }
    // isUprightBox() compares exactly, so places that differ by mere rounding are made equal here.
    const auto straighten = [&](SDL_FPoint SDL_Vertex::*part, float rounding) {
        SDL_FPoint &a = box[0].*part, &b = box[1].*part, &c = box[2].*part, &d = box[3].*part;
        for (const auto &[one, other] : {std::pair(&a.y, &b.y), {&b.x, &c.x}, {&c.y, &d.y}, {&d.x, &a.x}})
            if (std::abs(*one - *other) < rounding)
                *one = *other;
    };
    straighten(&SDL_Vertex::position, 1e-3f);
    straighten(&SDL_Vertex::tex_coord, 1e-6f);
    return box;
}

bool isUprightBox(const SDL_Vertex *shape, int count)
{
    const auto isUpright = [=](SDL_FPoint SDL_Vertex::*part) {
        const SDL_FPoint &a = shape[0].*part, &b = shape[1].*part, &c = shape[2].*part, &d = shape[3].*part;
        return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x;
    };
    // Both must hold: a picture turned by a quarter covers an upright box, but its texture places
    // don't run along with it.
    return count == 4 && isUpright(&SDL_Vertex::position) && isUpright(&SDL_Vertex::tex_coord);
}

// Whether SDL in software draws it as a box. SDL 3 draws triangles several times as fast; it stands behind
// SDL 2 where the patch level is 50 or more, also under a game that was built before.
bool staysBox(const SDL_Vertex *shape, int count)
{
    static const bool isSdl3 = [] {
        SDL_version version;
        SDL_GetVersion(&version);
        return version.patch >= 50;
    }();
    return !isSdl3 && isUprightBox(shape, count);
}

// In software SDL multiplies a triangle's area by its place in the texture, in 32 bits. With a large one that
// overflows, and it reads outside the texture. Upright boxes take another way.
bool overflows(const SDL_Vertex *shape, int count)
{
    constexpr double MostArea = 256 * 256;
    const Rect bounds = boundsOf(shape, count);
    return bounds.width * bounds.height > MostArea && !staysBox(shape, count);
}

bool has(SDL_Renderer *renderer, Uint32 flag)
{
    // Zeroed first, so that a failed question reads as no flags.
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer, &info);
    return info.flags & flag;
}

}

static bool operator==(const SDL_Vertex &a, const SDL_Vertex &b)
{
    // For the comparison of frames. By bytes 0 and -0 differ, which costs a redraw at most.
    return std::memcmp(&a, &b, sizeof a) == 0;
}

// What decides how a frame looks, for endIfNew() to compare. A new field that changes the look has
// to take part in the comparison, or a changed frame would not be shown.
struct Canvas::Frame {
    // Neighbours that leave in one call. Its indices count from its first corner.
    struct Batch {
        // Holds the texture, as the frame may be drawn again by pictureOf() after its owner let
        // go.
        Ref<Texture> texture;
        Blend blend;
        int firstCorner, firstIndex, cornerCount = 0, indexCount = 0;
        bool operator==(const Batch &) const = default;
    };
    Color background;
    Size size;
    bool isSoftware = false;
    // Makes a frame with the same corners count as new when Texture::changes() gives another
    // number.
    std::uint64_t textureChanges = 0;
    std::vector<Batch> batches;
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
    std::shared_ptr<SDL_Texture> before; // what the screen showed, while it fades away
    std::uint8_t beforeStrength = 0;
    bool operator==(const Frame &) const = default;
};

static void sendTo(SDL_Renderer *renderer, const auto &frame)
{
    for (const auto &batch : frame.batches)
        if (batch.texture)
            batch.texture->on(renderer); // an upload between two batches would cut the renderer's work apart
    SDL_SetRenderDrawColor(renderer, frame.background.r, frame.background.g, frame.background.b, 255);
    SDL_RenderClear(renderer);
    for (const auto &batch : frame.batches) {
        SDL_Texture *uploaded = batch.texture ? batch.texture->on(renderer) : nullptr;
        // Without its texture this batch is left out, and the rest of the frame still shows.
        if (batch.texture && !uploaded)
            continue;
        const SDL_BlendMode mode = batch.blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
        SDL_SetRenderDrawBlendMode(renderer, mode);
        // SDL takes the blend mode from the texture where there is one, and from the renderer
        // otherwise, so both are set.
        if (uploaded)
            SDL_SetTextureBlendMode(uploaded, mode);
        SDL_RenderGeometry(renderer, uploaded, frame.corners.data() + batch.firstCorner, batch.cornerCount,
                           frame.indices.data() + batch.firstIndex, batch.indexCount);
    }
    // Last, so that it lies on top and the new frame shows through as its strength falls.
    if (frame.before) {
        SDL_SetTextureAlphaMod(frame.before.get(), frame.beforeStrength);
        SDL_RenderCopy(renderer, frame.before.get(), nullptr, nullptr);
    }
}

static std::shared_ptr<SDL_Texture> pictureOf(SDL_Renderer *renderer, const auto &frame)
{
    // Nothing was shown yet, or showAnew() forgot it: the fade then goes without a picture.
    if (frame.batches.empty())
        return nullptr;
    const std::shared_ptr<SDL_Texture> picture(
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, int(frame.size.width),
                          int(frame.size.height)),
        SDL_DestroyTexture);
    // Where the renderer can't draw into a texture there is no fade, but the frame goes on.
    if (!picture || SDL_SetRenderTarget(renderer, picture.get()) != 0)
        return nullptr;
    // When that frame was fading itself, its own "before" is painted in, and the new fade starts
    // from what was seen.
    sendTo(renderer, frame);
    SDL_SetRenderTarget(renderer, nullptr);
    // Without blending, the strength that sendTo() sets would have no effect.
    SDL_SetTextureBlendMode(picture.get(), SDL_BLENDMODE_BLEND);
    return picture;
}

Canvas::Canvas(SDL_Window *window)
    : frameNow(std::make_unique<Frame>()), frameShown(std::make_unique<Frame>())
{
    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    // Drawing in software is the way out when no renderer with vsync can be made.
    if (!renderer)
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
}

Canvas::Canvas(int width, int height)
    : memory(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
      renderer(SDL_CreateSoftwareRenderer(memory)),
      frameNow(std::make_unique<Frame>()),
      frameShown(std::make_unique<Frame>())
{
}

Canvas::~Canvas()
{
    frameNow.reset(); // they may hold a texture of the renderer
    frameShown.reset();
    // Before the surface, which the renderer draws into.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(memory);
    Texture::rendererLost();
}

void Canvas::begin(Color background)
{
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    // Asked anew for every frame, as the window may have changed its size; the tests for what is
    // off the screen go by "pixels".
    frameNow->size = pixels = {double(width), double(height)};
    frameNow->background = background;
    frameNow->isSoftware = has(renderer, SDL_RENDERER_SOFTWARE);
    frameNow->batches.clear();
    frameNow->corners.clear();
    frameNow->indices.clear();
    const double part = partBefore();
    // At 1 the frame shown last is painted into a picture, between 1 and 0 that picture is carried
    // on, and at 0 it is dropped. A part of 0.5 gives a strength of 128.
    frameNow->before = part == 1 ? pictureOf(renderer, *frameShown) : part > 0 ? frameShown->before : nullptr;
    frameNow->beforeStrength = std::uint8_t(std::lround(255 * part));
    // A clip left on the stack doesn't reach into the next frame.
    clips.clear();
    Texture::nextFrame();
    ++frames;
}

// Presents without comparing and leaves frameShown as it was; endIfNew() is what remembers a
// frame.
void Canvas::end()
{
    send();
    SDL_RenderPresent(renderer);
}

bool Canvas::endIfNew()
{
    // Has to be set before the comparison, which reads it.
    frameNow->textureChanges = Texture::changes();
    if (*frameNow == *frameShown)
        return false;
    end();
    // The older frame becomes the next record: begin() empties its lists, but their memory is used
    // again.
    std::swap(frameNow, frameShown);
    return true;
}

bool Canvas::waitsForScreen() const
{
    return has(renderer, SDL_RENDERER_PRESENTVSYNC);
}

// An empty frame has no size, so the next real one differs from it and is sent even when nothing
// moved.
void Canvas::showAnew()
{
    *frameShown = {};
}

void Canvas::send()
{
    sendTo(renderer, *frameNow);
}

void Canvas::setTexture(Texture *wanted, const Look &look)
{
    texture = wanted;
    // The size of a texture's pixel where the whole is 1: for a width of 256 it is 1/256.
    texel = wanted ? Vec2{1.0 / wanted->width(), 1.0 / wanted->height()} : Vec2{};
    blend = look.blend;
}

void Canvas::add(const SDL_Vertex *shape, int count)
{
    std::array<SDL_Vertex, 4> box;
    // The straightened corners are used if they make an exact box; otherwise the shape stays as it
    // came.
    if (frameNow->isSoftware && texture && count == 4 && isUprightBox((box = straightened(shape)).data(), 4))
        shape = box.data();
    // Halves the shape across its longer side, until each piece is small enough. A picture turned
    // by a quarter that covers 1024 by 512 pixels ends as eight pieces of 256 by 256.
    if (frameNow->isSoftware && texture && overflows(shape, count)) {
        const Rect bounds = boundsOf(shape, count);
        const Vec2 middle{std::round(bounds.x + bounds.width / 2), std::round(bounds.y + bounds.height / 2)};
        // The direction of the cutting line: upright through a wide shape, level through a high
        // one.
        const Vec2 along = bounds.width > bounds.height ? Vec2{0, 1} : Vec2{1, 0};
        for (const bool left : {true, false}) {
            auto half = cut({shape, shape + count}, middle, middle + along, left);
            for (SDL_Vertex &corner : half) // they meet at a whole pixel, or a line shows between them
                for (float *place : {&corner.position.x, &corner.position.y})
                    if (std::abs(*place - std::round(*place)) < 1e-3f)
                        *place = std::round(*place);
            // Starting behind the last clip, as the shape has been through them all. The piece
            // comes back to add() with the same texture and blend.
            if (half.size() > 2)
                clipped(half.data(), int(half.size()), clips.size()); // leaves out what is off the screen
        }
        return;
    }
    auto &batches = frameNow->batches;
    auto &corners = frameNow->corners;
    auto &indices = frameNow->indices;
    // Just the latest batch may grow. Joining an earlier one would change what lies on top of
    // what.
    if (batches.empty() || batches.back().texture.get() != texture || batches.back().blend != blend)
        batches.push_back({Ref<Texture>(texture), blend, int(corners.size()), int(indices.size())});
    Frame::Batch &batch = batches.back();
    const int first = batch.cornerCount;
    // The inner parts of a large turned picture are upright boxes, too. SDL in software would forget that
    // what they show is turned, if nothing stood between their two triangles.
    const bool staysApart = frameNow->isSoftware && texture && !staysBox(shape, count);
    for (int i = 0; i < count; ++i)
        corners.push_back(shape[i]);
    // A fan around the first corner: four corners give 0, 1, 2 and 0, 2, 3. This covers the shape
    // rightly because it is convex.
    for (int i = 2; i < count; ++i) {
        indices.push_back(first);
        indices.push_back(first + i - 1);
        indices.push_back(first + i);
        // Three times the same corner is a triangle without area, which draws nothing and keeps
        // the two apart.
        if (staysApart)
            indices.insert(indices.end(), 3, first + i);
    }
    batch.cornerCount += count;
    batch.indexCount = int(indices.size()) - batch.firstIndex;
}

// Takes the shape through the clips from "number" on. A clip that leaves it whole is passed by;
// the first that may cut it hands the pieces to a new call, which goes on with the next clip.
void Canvas::clipped(const SDL_Vertex *shape, int count, std::size_t number)
{
    const Rect bounds = boundsOf(shape, count);
    const double left = bounds.x, right = left + bounds.width, low = bounds.y, high = low + bounds.height;
    if (right <= 0 || high <= 0 || left >= pixels.width || low >= pixels.height)
        return;
    for (; number < clips.size(); ++number) {
        const Clip &clip = clips[number];
        const Rect &b = clip.bounds;
        // A hole without an inside hides nothing, and a window without an inside shows nothing.
        if (clip.shape.size() < 3) { // it has no inside
            if (clip.outside)
                continue;
            return;
        }
        const bool apart = right <= b.x || high <= b.y || left >= b.x + b.width || low >= b.y + b.height;
        if (apart && clip.outside)
            continue;
        if (apart)
            return;
        // Only an upright clip fills its bounds. In those of a turned one, a shape may still stick
        // out at a corner.
        const bool within =
            clip.upright && left >= b.x && low >= b.y && right <= b.x + b.width && high <= b.y + b.height;
        if (within && clip.outside)
            return;
        if (within)
            continue;
        std::vector<SDL_Vertex> rest(shape, shape + count);
        // Goes around the clip's sides, and "rest" shrinks to what lies within all of them so far.
        // For a hole, what is beyond a side is drawn at once. The pieces don't overlap, so nothing
        // translucent is drawn twice: a hole of 10 by 10 amid a box of 20 by 20 leaves four, with
        // areas of 100, 75, 75 and 50.
        for (std::size_t i = 0; i < clip.shape.size() && rest.size() > 2; ++i) {
            const Vec2 p = clip.shape[i], q = clip.shape[(i + 1) % clip.shape.size()];
            if (clip.outside)
                if (const auto beyond = cut(rest, p, q, false); beyond.size() > 2)
                    clipped(beyond.data(), int(beyond.size()), number + 1);
            rest = cut(std::move(rest), p, q, true);
        }
        // For a hole, the rest is what it hides, and is dropped.
        if (!clip.outside && rest.size() > 2)
            clipped(rest.data(), int(rest.size()), number + 1);
        return;
    }
    add(shape, count);
}

void Canvas::prepare(Texture &wanted)
{
    // A canvas in memory gets nothing ready ahead; sendTo() asks for the texture anyway.
    if (!memory)
        wanted.on(renderer);
}

void Canvas::box(const Look &look, Texture *wanted, const Rect &part, const Rect &box,
                 const std::array<Color, 4> *tints)
{
    const Affine &m = look.at;
    const Vec2 origin = m * Vec2{box.x, box.y};
    // The box's two sides in pixels. Both may be slanted, so the extent adds up their shares, and
    // "low" is found from the middle. A square of 100 turned by 45 degrees extends over about 141
    // each way.
    const Vec2 across{m.a * box.width, m.b * box.width}, up{m.c * box.height, m.d * box.height};
    const Size extent{std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)};
    const Vec2 low = origin + (across + up - Vec2{extent.width, extent.height}) * 0.5;
    const Vec2 high{low.x + extent.width, low.y + extent.height};
    if (high.x <= 0 || high.y <= 0 || low.x >= pixels.width || low.y >= pixels.height) {
        if (wanted) // off the screen: it gets ready now, not in the midst of a scroll
            prepare(*wanted);
        return;
    }
    setTexture(wanted, look);
    // Asks for a copy that suits the scale: 200 texture pixels drawn over 50 give 0.25. "texel"
    // stays that of the wanted texture, so a copy must have the same layout in fractions of its
    // size.
    if (wanted)
        texture =
            wanted->copyFor(renderer, std::max(across.length() / part.width, up.length() / part.height));
    const float u0 = float(part.x * texel.x), u1 = float((part.x + part.width) * texel.x);
    const float v0 = float(part.y * texel.y), v1 = float((part.y + part.height) * texel.y);
    // The tints go around from the upper left by the upper right to the lower left. In software
    // one colour, halfway between the first and the third, fills the box.
    const auto color = [&](std::size_t corner) {
        if (!tints)
            return toSdl(look.color);
        // What flows would take SDL in software several times as long.
        return toSdl(look.color *
                     (frameNow->isSoftware ? mix((*tints)[0], (*tints)[2], 0.5) : (*tints)[corner]));
    };
    // Beginning at the upper left corner, so that drawing in software sees the box in its two triangles.
    const SDL_Vertex shape[] = {{toSdl(origin + up), color(0), {u0, v0}},
                                {toSdl(origin + across + up), color(1), {u1, v0}},
                                {toSdl(origin + across), color(2), {u1, v1}},
                                {toSdl(origin), color(3), {u0, v1}}};
    // A shortcut for the common box that no clip touches; it also holds when there are no clips.
    const auto leavesWhole = [&](const Clip &clip) {
        const Rect &b = clip.bounds;
        return clip.upright && !clip.outside && low.x >= b.x && low.y >= b.y && high.x <= b.x + b.width &&
               high.y <= b.y + b.height;
    };
    if (std::ranges::all_of(clips, leavesWhole))
        add(shape, 4);
    else
        clipped(shape, 4, 0);
}

void Canvas::picture(const Look &look, const Picture &p, Size size)
{
    Texture *source = look.grey ? p.texture->greyCopy(renderer, p.part) : p.texture.get();
    if (!source)
        return;
    // The grey copy has the part alone, beginning at (1, 1).
    const Rect part = look.grey ? Rect{1, 1, p.part.width, p.part.height} : p.part;
    const Rect &inner = p.inner;
    if (size == p.size)
        return box(look, source, part, inner);
    if (p.slice.empty()) {
        // The inner box grows with the whole: with x = 10 and a width of 80 in a picture 100 wide,
        // drawn 200 wide, it gets 20 and 160.
        const double x = size.width / p.size.width, y = size.height / p.size.height;
        return box(look, source, part, {inner.x * x, inner.y * y, inner.width * x, inner.height * y});
    }
    // Nine parts; the borders shrink together when there is no room for them.
    const Insets &s = p.slice;
    // Borders of 30 and 30 on a width of 40 shrink by 2/3 to 20 each. The 1.0 keeps a picture
    // without borders on one axis from dividing by zero.
    const double fit = std::min(
        {1.0, size.width / std::max(1.0, s.left + s.right), size.height / std::max(1.0, s.top + s.bottom)});
    const double right = inner.x + inner.width, top = inner.y + inner.height;
    // Where the picture's columns and rows begin: in the picture, and on the screen.
    const double fromX[] = {inner.x, s.left, p.size.width - s.right, right};
    double toX[] = {inner.x * fit, s.left * fit, size.width - s.right * fit,
                    size.width - (p.size.width - right) * fit};
    const double fromY[] = {inner.y, s.bottom, p.size.height - s.top, top};
    double toY[] = {inner.y * fit, s.bottom * fit, size.height - s.top * fit,
                    size.height - (p.size.height - top) * fit};
    // They meet on whole pixels, so that no line shows between them.
    const Affine &at = look.at;
    // Rounded in pixels and taken back to points, as box() maps them again: at a scale of 1.5,
    // 10.4 is pixel 15.6, so it becomes 16 and then 10.67. On a turned picture no such rounding
    // would fit.
    if (at.b == 0 && at.c == 0 && at.a != 0 && at.d != 0) {
        for (double &x : toX)
            x = (std::round(at.a * x + at.x) - at.x) / at.a;
        for (double &y : toY)
            y = (std::round(at.d * y + at.y) - at.y) / at.d;
    }
    for (int column = 0; column < 3; ++column)
        for (int row = 0; row < 3; ++row) {
            const double width = fromX[column + 1] - fromX[column], height = fromY[row + 1] - fromY[row];
            const Rect place{toX[column], toY[row], toX[column + 1] - toX[column], toY[row + 1] - toY[row]};
            // A border may be empty, or lie wholly outside the inner box; box() would divide by
            // its width.
            if (width <= 0 || height <= 0 || place.width <= 0 || place.height <= 0)
                continue;
            // The texture's rows run downwards and the picture's upwards, so the top row, 2,
            // begins at part.y.
            box(look, source,
                {part.x + (fromX[column] - inner.x) * p.scale, part.y + (top - fromY[row + 1]) * p.scale,
                 width * p.scale, height * p.scale},
                place);
        }
}

void Canvas::shape(const Look &look, const std::vector<Corner> &list, Texture *wanted)
{
    // The corners have to go around a convex shape, since cut() and add() rely on that.
    if (list.size() < 3)
        return;
    setTexture(wanted, look);
    std::vector<SDL_Vertex> result;
    result.reserve(list.size());
    // The texture places pass unchanged, as fractions of the texture and not as its pixels.
    for (const Corner &c : list)
        result.push_back({toSdl(look.at * c.at), toSdl(c.color * look.color), toSdl(c.texture)});
    clipped(result.data(), int(result.size()), 0);
}

void Canvas::pushClip(const Affine &at, const std::vector<Vec2> &shape, bool outside)
{
    Clip clip{{}, {}, outside, false};
    double area = 0;
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Vec2 p = at * shape[i], q = at * shape[(i + 1) % shape.size()];
        // Adds up to twice the area, with a sign that tells which way the corners go around.
        area += p.x * q.y - q.x * p.y;
        if ((q - p).length() > 1e-6) // a side without length has no inside
            clip.shape.push_back(p);
    }
    // Brought to one direction, so that the inside lies on the side which cut() keeps as left.
    if (area < 0)
        std::reverse(clip.shape.begin(), clip.shape.end());
    Vec2 low = clip.shape.empty() ? Vec2{} : clip.shape[0], high = low;
    for (Vec2 p : clip.shape) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    clip.bounds = {low.x, low.y, high.x - low.x, high.y - low.y};
    // Four corners that fill their bounds are an upright box. Turned by 45 degrees, a square fills
    // half of them.
    clip.upright = clip.shape.size() == 4 &&
                   std::abs(std::abs(area) / 2 - clip.bounds.width * clip.bounds.height) < 1e-3;
    clips.push_back(std::move(clip));
}

void Canvas::popClip()
{
    // Needs a clip pushed since begin(): taking one from an empty stack is undefined.
    clips.pop_back();
}

bool Canvas::sees(const Look &look, const Rect &rect) const
{
    // Judges by bounds and passes over holes, so a yes may still turn out hidden, but a no means
    // that nothing would show.
    const Rect place = look.at.bounds(rect);
    return place.meets({0, 0, pixels.width, pixels.height}) &&
           std::ranges::all_of(clips,
                               [&](const Clip &clip) { return clip.outside || place.meets(clip.bounds); });
}

bool Canvas::save(const std::string &pngFile)
{
    // Draws the present record again without presenting it. Call this before endIfNew(), which may
    // put the older frame in its place.
    send();
    const int width = int(pixels.width), height = int(pixels.height);
    SDL_Surface *copy = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    // When the pixels can't be read, no file is written.
    const bool good =
        SDL_RenderReadPixels(renderer, nullptr, copy->format->format, copy->pixels, copy->pitch) == 0 &&
        IMG_SavePNG(copy, pngFile.c_str()) == 0;
    SDL_FreeSurface(copy);
    return good;
}
