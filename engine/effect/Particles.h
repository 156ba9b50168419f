#pragma once
#include "engine/tree/Node.h"
#include <random>
#include <string>
#include <string_view>
#include <vector>

// Many small pictures that fly out of one place: sparks, snow, the tail of a coin. What they do stands in
// "particles/NAME.particles"; its lines are explained in the asset builder's particles.py.
class Particles : public Node
{
public:
    // How they begin and what becomes of them.
    struct Recipe {
        std::string picture;
        bool add = false, tied = true; // tied ones move with the emitter, free ones stay behind
        double rate = 0, burst = 0, seconds = 0;
        double life = 1, lifeSpread = 0, angle = 90, angleSpread = 0, speed = 0, speedSpread = 0;
        Size area;
        Vec2 pull;
        double orbit = 0, size = 1, sizeEnd = 1, sizeSpread = 0, spin = 0, alpha = 1;
        Color color, colorEnd;
    };

    explicit Particles(std::string_view name = "");

    void setGravity(Vec2 pull) { recipe.pull = pull; }
    // Lets those that fly go on, and no new ones come.
    void stop() { emitting = false; }
    // The next burst, or emission for its time, from the beginning.
    void restart();
    // Removes itself when the last one has gone.
    void setVanishing(bool on) { vanishing = on; }
    int count() const { return int(flying.size()); }

protected:
    void draw(Canvas &, const Look &) override;

private:
    struct Particle {
        Vec2 at, way; // from the emitter's origin, or in its parent's space
        double age = 0, life = 1, size = 1, turn = 0, spin = 0;
    };
    void advance(double seconds);
    void emit();
    double about(double value, double spread);

    Recipe recipe;
    PicturePtr shown;
    std::vector<Particle> flying;
    std::minstd_rand random;
    double time = 0, due = 0;
    bool emitting = true, vanishing = false;
};
