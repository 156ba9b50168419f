/*
 * Shows a list of pictures one after another, each for the same time, and builds such lists from a
 * name pattern and numbers. If a frame is missing the list is empty, and the animation then shows
 * no frame and ends at its first step.
 */
#include "engine/anim/FrameAnimation.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include <algorithm>
#include <cmath>
#include <numeric>

// "%02d" with 7 gives the width "02" and so "07", while 123 stays whole; "%3d" fills with spaces.
// Without a "%" or a "d" after it, the pattern comes back unchanged.
std::string frameName(std::string_view pattern, int number)
{
    const auto mark = pattern.find('%');
    const auto end = pattern.find('d', mark);
    if (end == pattern.npos)
        return std::string(pattern);
    std::string digits = std::to_string(number);
    const std::string width(pattern.substr(mark + 1, end - mark - 1)); // such as "02"
    const auto wanted = std::size_t(std::clamp(std::atoi(width.c_str()), 0, 20));
    if (digits.size() < wanted)
        digits.insert(0, wanted - digits.size(), width.starts_with('0') ? '0' : ' ');
    return std::string(pattern.substr(0, mark)) + digits + std::string(pattern.substr(end + 1));
}

std::vector<PicturePtr> framePictures(std::string_view pattern, const std::vector<int> &numbers)
{
    std::vector<PicturePtr> result;
    for (const int number : numbers) {
        const std::string name = frameName(pattern, number);
        result.push_back(pictures().find(name));
        if (!result.back()) {
            logOnce("there is no frame \"" + name + "\"");
            return {};
        }
    }
    return result;
}

FrameAnimation::FrameAnimation(std::string_view pattern, int first, int count, double secondsAFrame)
    : FrameAnimation(
          [&] {
              // First 5 and count 3 give 5, 6 and 7; a negative count gives none.
              std::vector<int> numbers(std::size_t(std::max(0, count)));
              std::iota(numbers.begin(), numbers.end(), first);
              return framePictures(pattern, numbers);
          }(),
          secondsAFrame)
{
}

// The least pace keeps advance() from dividing by zero.
FrameAnimation::FrameAnimation(std::vector<PicturePtr> pictures, double secondsAFrame)
    : list(std::move(pictures)), pace(std::max(0.001, secondsAFrame))
{
    whileShown([this](double seconds) { advance(seconds); });
    if (!list.empty())
        setPicture(list.front());
}

void FrameAnimation::play(bool again)
{
    forever = again;
    playing = true;
    time = 0;
    if (!list.empty())
        setPicture(list.front());
}

void FrameAnimation::advance(double seconds)
{
    if (!playing)
        return;
    time += seconds;
    const double length = pace * double(list.size());
    // An empty list ends here even when it should repeat, as the lines below need a length above
    // zero and a picture to show.
    if (time >= length && (!forever || list.empty())) {
        playing = false;
        if (!list.empty())
            setPicture(list.back());
        if (completed)
            guarded([call = completed] { call(); });
        return;
    }
    time = std::fmod(time, length);
    // At 0.1 s a frame, four frames last 0.4 s, so 0.55 s becomes 0.15 and shows index 1. The
    // limit guards against rounding up past the last frame.
    setPicture(list[std::min(list.size() - 1, std::size_t(time / pace))]);
}
