#pragma once
#include "engine/anim/Animation.h"
#include "engine/tree/Node.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

enum class Play { AsMade, Once, Loop }; // AsMade: as the animation's file says

// A moving picture with named movements: a fire, a flag, a chest that opens. It stands at its centre unless
// told otherwise and moves while it is in the scene. An unknown name shows nothing and ends at once, so that
// nobody waits for it in vain.
class Armature : public Node
{
public:
    explicit Armature(std::string_view name = "");
    explicit Armature(AnimationPtr);

    // Begins a movement anew.
    void play(std::string_view movement = "Animation1", Play = Play::AsMade);
    // Goes on from this frame.
    void gotoFrame(int frame);
    void pause() { paused = true; }
    void resume() { paused = false; }
    // Stays as it is now; nobody is told that the movement has ended.
    void stop() { playing = false; }
    bool isPlaying() const { return playing; }
    const std::string &movement() const { return current; }

    void setSpeed(double factor) { speed = factor; }
    // Turned round in itself, not in its place.
    void setFlipped(bool leftToRight) { flipped = leftToRight; }

    // Called with the movement's name when it has ended. The callback may remove the armature, or play
    // another movement.
    void onComplete(std::function<void(const std::string &movement)> callback)
    {
        completed = std::move(callback);
    }

protected:
    void draw(Canvas &, const Look &) override;

private:
    void advance(double seconds);

    AnimationPtr shown;
    std::vector<PicturePtr> pictures;
    std::vector<std::size_t> drawn; // the parts, the hindmost first
    const Animation::Movement *moving = nullptr;
    std::string current;
    double time = 0, speed = 1;
    bool playing = false, paused = false, loops = false, flipped = false;
    std::function<void(const std::string &)> completed;
};
