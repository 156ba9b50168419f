/*
 * Plays the movements of a shared Animation as a node in the scene. The constructor fetches the
 * pictures and settles the order of drawing, play() chooses a movement, advance() moves its time
 * on, and draw() asks the animation for the pose at that time. Pictures, parts and placed entries
 * share one index, which the drawing order refers to.
 */
#include "engine/anim/Armature.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/time/smooth.h"
#include <algorithm>
#include <cmath>
#include <numeric>

Armature::Armature(std::string_view name) : Armature(animation(name)) {}

Armature::Armature(AnimationPtr animation) : shown(std::move(animation))
{
    setAnchor(0.5, 0.5);
    // Set up even without an animation: advance() then counts a length of 0 and reports the end of
    // whatever is played.
    whileShown([this](double seconds) { advance(seconds); });
    if (!shown)
        return;
    setSize(shown->size);
    for (const std::string &sheet : shown->sheets)
        ::pictures().load(sheet);
    for (const Animation::Part &part : shown->parts)
        pictures.push_back(part.picture.empty() ? nullptr : ::pictures().get(part.picture));
    drawn.resize(shown->parts.size());
    std::iota(drawn.begin(), drawn.end(), 0);
    // Stable, so parts of equal order keep the file's order and the later one covers the earlier.
    std::ranges::stable_sort(drawn, {}, [this](std::size_t part) { return shown->parts[part].order; });
}

void Armature::play(std::string_view movement, Play how)
{
    current = movement;
    moving = shown ? shown->movement(movement) : nullptr;
    if (shown && (!moving || !current.starts_with(moving->name)))
        logOnce("an animation has no movement \"" + current + "\"");
    loops = how == Play::Loop || (how == Play::AsMade && moving && moving->loops);
    time = 0;
    playing = true;
    paused = false;
}

// Frame 12 is 0.5 s. Call it after play(), which sets the time back to 0.
void Armature::gotoFrame(int frame)
{
    if (moving)
        time = std::clamp(double(frame) / Animation::FramesPerSecond, 0.0, moving->seconds);
}

void Armature::advance(double seconds)
{
    if (!playing || paused)
        return;
    if (completed && !loops) // somebody waits for its end
        keepSmooth();
    const double length = moving ? moving->seconds : 0;
    time += seconds * speed;
    if (time < length)
        return;
    if (loops && moving) {
        // Keeps what went beyond the end: 1.05 s in a movement of 1 s goes on at 0.05.
        time = std::fmod(time, length);
        return;
    }
    time = length;
    // Cleared before the callback, which may call play() and set it again. The callback and name
    // are passed as copies, since it may also change or remove this armature.
    playing = false;
    if (completed)
        guarded([call = completed, movement = current] { call(movement); });
}

void Armature::draw(Canvas &canvas, const Look &look)
{
    // Parts may reach out of the box, but not by more than its size.
    if (!shown || !canvas.sees(look, {-width(), -height(), 3 * width(), 3 * height()}))
        return;
    static std::vector<Animation::Placed> placed;
    shown->pose(moving, time, placed);
    const Vec2 middle = size().center();
    const Affine centre = look.at * Affine{flipped ? -1.0 : 1, 0, 0, 1, middle.x, middle.y};
    for (const std::size_t i : drawn) {
        if (!pictures[i] || placed[i].alpha <= 0)
            continue;
        const Picture &picture = *pictures[i];
        Affine at = placed[i].at;
        Size size = picture.size;
        if (!picture.slice.empty()) { // its borders keep their size
            const Vec2 stretch{std::hypot(at.a, at.b), std::hypot(at.c, at.d)};
            if (stretch.x == 0 || stretch.y == 0)
                continue;
            // The stretch goes into the size instead of the matrix: a width of 100 stretched by 2
            // is drawn 200 wide at scale 1.
            size = {size.width * stretch.x, size.height * stretch.y};
            at = at * Affine{1 / stretch.x, 0, 0, 1 / stretch.y, 0, 0};
        }
        const Vec2 joint = picture.pivot.value_or(size.center());
        Look part = look;
        part.at = centre * at * Affine::moved(joint * -1);
        part.color = look.color * shown->parts[i].color;
        // Limited to 1 so that the byte can't overflow; the 0.5 rounds.
        part.color.a = std::uint8_t(std::min(1.0, placed[i].alpha) * part.color.a + 0.5);
        if (shown->parts[i].blend == Blend::Add)
            part.blend = Blend::Add;
        canvas.picture(part, picture, size);
    }
}
