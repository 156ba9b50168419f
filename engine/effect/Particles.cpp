/*
 * Reads a recipe from a text file and flies small pictures by it. Each step emits new particles,
 * then moves and ages those in flight and drops the ones whose life is over; drawing only reads
 * what the step left. Positions are kept in the emitter's own space for tied particles and in its
 * parent's for free ones, and emitting, orbiting and drawing have to agree on that.
 */
#include "engine/effect/Particles.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <sstream>

namespace
{

constexpr double degree = std::numbers::pi / 180;
constexpr std::size_t most = 500; // whatever a file asks for

Particles::Recipe read(std::string_view name)
{
    Particles::Recipe r;
    const std::string file = "particles/" + std::string(name.substr(0, name.find('.'))) + ".particles";
    const auto text = files().read(file);
    if (!text) {
        logOnce("there are no particles \"" + std::string(name) + "\"");
        return r;
    }
    const std::pair<std::string_view, double *> numbers[] = {
        {"rate", &r.rate},
        {"burst", &r.burst},
        {"seconds", &r.seconds},
        {"life", &r.life},
        {"life_spread", &r.lifeSpread},
        {"angle", &r.angle},
        {"angle_spread", &r.angleSpread},
        {"speed", &r.speed},
        {"speed_spread", &r.speedSpread},
        {"width", &r.area.width},
        {"height", &r.area.height},
        {"pull_x", &r.pull.x},
        {"pull_y", &r.pull.y},
        {"orbit", &r.orbit},
        {"size", &r.size},
        {"size_end", &r.sizeEnd},
        {"size_spread", &r.sizeSpread},
        {"spin", &r.spin},
        {"alpha", &r.alpha},
    };
    std::istringstream words(*text);
    for (std::string key, value; words >> key >> value;) {
        const auto number = std::ranges::find(numbers, key, [](const auto &row) { return row.first; });
        // A value that can't be read as a number leaves the recipe's default in place.
        if (number != std::end(numbers))
            std::from_chars(value.data(), value.data() + value.size(), *number->second);
        else if (key == "picture")
            r.picture = value;
        else if (key == "sheet")
            pictures().load(value);
        else if (key == "add")
            r.add = value == "1";
        else if (key == "tied")
            r.tied = value == "1";
        else if (key == "colour")
            r.color = Color::parse(value.c_str());
        else if (key == "colour_end")
            r.colorEnd = Color::parse(value.c_str());
        else
            logError(file + ": there is no setting \"" + key + "\"");
    }
    for (double *count : {&r.rate, &r.burst})
        *count = std::clamp(*count, 0.0, double(most));
    return r;
}
}

Particles::Particles(std::string_view name) : recipe(read(name))
{
    // Emitters with the same recipe get different seeds, so they don't fly in step.
    static unsigned seed = 0;
    random.seed(++seed);
    whileShown([this](double seconds) { advance(seconds); });
    if (!recipe.picture.empty())
        shown = pictures().get(recipe.picture);
}

double Particles::about(double value, double spread)
{
    return value + spread * std::uniform_real_distribution(-1.0, 1.0)(random);
}

void Particles::restart()
{
    emitting = true;
    time = due = 0;
}

void Particles::emit()
{
    if (flying.size() >= most)
        return;
    const double angle = about(recipe.angle, recipe.angleSpread) * degree;
    Particle p;
    p.at = {about(0, recipe.area.width / 2), about(0, recipe.area.height / 2)};
    p.way = Vec2{std::cos(angle), std::sin(angle)} * std::max(0.0, about(recipe.speed, recipe.speedSpread));
    // Kept above 0, because draw() divides by it.
    p.life = std::max(0.05, about(recipe.life, recipe.lifeSpread));
    // A factor around 1: size 20 with a spread of 5 gives 0.75 to 1.25.
    p.size = std::max(0.0, 1 + about(0, recipe.sizeSpread) / std::max(1.0, recipe.size));
    p.spin = about(0, recipe.spin);
    if (!recipe.tied) {
        const Affine out = toParent();
        // The way is a direction, so the moved origin is taken off it again; the position keeps
        // it.
        const Vec2 from = out * Vec2{};
        p.way = out * p.way - from;
        p.at = out * p.at;
    }
    flying.push_back(p);
}

void Particles::advance(double seconds)
{
    // Nothing is emitted without a picture, and draw() counts on that when it uses shown
    // unchecked.
    if (emitting && shown) {
        if (time == 0)
            for (int i = 0; i < recipe.burst; ++i)
                emit();
        time += seconds;
        // Fractions carry over: a rate of 10 and a step of 0.16 make 1.6 due, one flies and 0.6
        // waits. The cap keeps a long pause from releasing a flood.
        due += std::min(seconds, 0.25) * recipe.rate;
        for (; due >= 1; --due)
            emit();
        // With no duration a rate goes on until stop(), while a burst alone ends after its first
        // step.
        emitting = (recipe.seconds == 0 && recipe.rate > 0) || time < recipe.seconds;
    }
    for (Particle &p : flying) {
        p.age += seconds;
        p.way += recipe.pull * seconds;
        p.at += p.way * seconds;
        p.turn += p.spin * seconds;
        if (recipe.orbit != 0) {
            const Vec2 centre = recipe.tied ? Vec2{} : position();
            const Affine turned = Affine::turned(-recipe.orbit * seconds);
            p.at = centre + turned * (p.at - centre);
            p.way = turned * p.way;
        }
    }
    std::erase_if(flying, [](const Particle &p) { return p.age >= p.life; });
    // Without a picture emitting doesn't end by itself, so it isn't waited for.
    if (vanishing && flying.empty() && (!emitting || !shown))
        removeFromParent();
}

void Particles::draw(Canvas &canvas, const Look &look)
{
    if (flying.empty())
        return;
    Look each = look;
    if (recipe.add)
        each.blend = Blend::Add;
    // Free particles already lie in the parent's space, so the emitter's own transform is taken
    // out; its scale, lost with it, comes back through stretch.
    const Affine base = recipe.tied ? look.at : look.at * toParent().inverse();
    const double stretch = recipe.tied ? 1 : std::abs(scale().x);
    const Size whole = shown->size;
    for (const Particle &p : flying) {
        const double part = p.age / p.life;
        // The recipe's sizes are widths: 32 on a picture 64 wide gives a scale of 0.5 before the
        // particle's own factor and the stretch.
        const double size =
            std::lerp(recipe.size, recipe.sizeEnd, part) * p.size * stretch / std::max(whole.width, 1.0);
        each.at = base * Affine::moved(p.at) * Affine::turned(p.turn, {size, size}) *
                  Affine::moved(whole.center() * -1);
        // The alpha is replaced below: it rises over the first eighth of the life and falls over
        // the last third.
        each.color = look.color * mix(recipe.color, recipe.colorEnd, part);
        // Soft at both ends.
        each.color.a = std::uint8_t(look.color.a * recipe.alpha * std::min({1.0, part * 8, (1 - part) * 3}));
        canvas.picture(each, *shown, whole);
    }
}
