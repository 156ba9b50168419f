#pragma once
#include "engine/tree/Sprite.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// "Login_luotuo%02d.png" with 7 gives "Login_luotuo07.png". There is one number in a pattern.
std::string frameName(std::string_view pattern, int number);
// The pictures of these numbers, in their order; none at all when one is missing, which is logged.
std::vector<PicturePtr> framePictures(std::string_view pattern, const std::vector<int> &numbers);

// A picture that changes again and again, as a film does: a camel that walks, a monster that breathes.
class FrameAnimation : public Sprite
{
public:
    FrameAnimation(std::string_view pattern, int first, int count, double secondsAFrame);
    FrameAnimation(std::vector<PicturePtr>, double secondsAFrame);

    // Anew, for ever or once. After the last frame of the last time it stays as it is and tells so.
    void play(bool forever = true);
    void onComplete(std::function<void()> callback) { completed = std::move(callback); }
    bool isPlaying() const { return playing; }

private:
    void advance(double seconds);

    std::vector<PicturePtr> list;
    double pace, time = 0;
    bool forever = true, playing = true;
    std::function<void()> completed;
};
