/*
 * Plays the picture sequences of monsters on sprites that the caller owns. Frames are loaded once
 * for each art and state and then shared through a cache: a fall runs once and stops at its last
 * picture, the other states repeat until something stops them. cleanAnimaiton() empties the cache.
 */
#include "game/screens/map/MonsterAnimationManager.h"
#include "engine/anim/FrameAnimation.h"
#include "engine/base/dice.h"
#include "engine/tree/Action.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/map/MonsterAnimationLT.h"
#include <algorithm>
#include <map>
#include <memory>
#include <numeric>
#include <string>
#include <vector>

namespace
{
using State = MonsterAnimationManager::State;
using Frames = std::shared_ptr<const std::vector<PicturePtr>>;

std::map<std::pair<std::int64_t, State>, Frames> animationData;

std::vector<PicturePtr> loadStataAnimation(std::int64_t artID, State state)
{
    // The fall needs no row in the table: its frames are numbered 0 to 2 for each monster.
    if (state == State::fall)
        return framePictures(std::to_string(artID) + "_%02d_fall.png", {0, 1, 2});
    const MonsterFrames *row = MonsterAnimationLT::frames(artID);
    if (!row)
        return {};
    const bool idle = state == State::idle;
    // A negative count is taken as none. A first frame of 5 and a count of 4 give 5, 6, 7 and 8.
    std::vector<int> numbers(std::size_t(std::max(0, idle ? row->IdleNumber : row->AttackNumber)));
    std::iota(numbers.begin(), numbers.end(), idle ? row->IdleBegin : row->AttackBegin);
    return framePictures(std::to_string(artID) + (idle ? "_%02d.png" : "_%02d_attack.png"), numbers);
}

Frames loadedAnimation(std::int64_t artID, State state)
{
    Frames &frames = animationData[{artID, state}];
    // An empty list is kept too, so art without frames isn't looked up again until the cache is
    // cleaned.
    if (!frames)
        frames = std::make_shared<const std::vector<PicturePtr>>(loadStataAnimation(artID, state));
    return frames;
}
}

std::int64_t MonsterAnimationManager::artOf(std::int64_t blockID)
{
    // Gives 0 when the icon's name doesn't begin with a number.
    return std::atoll(DescriptionLT::GetIcon(blockID).c_str());
}

bool MonsterAnimationManager::isMonster(std::int64_t artID)
{
    return MonsterAnimationLT::frames(artID);
}

bool MonsterAnimationManager::playMonsterAnimation(Sprite &monster, std::int64_t artID, State state,
                                                   bool flipped)
{
    const Frames frames = loadedAnimation(artID, state);
    // Returns before the sprite is touched, so whatever it was doing goes on.
    if (frames->empty())
        return false;
    // Otherwise the earlier animation would go on setting pictures in turn with the new one.
    monster.stopActions();
    const double count = double(frames->size()), secondsAFrame = state == State::idle ? 0.125 : 0.1;
    if (state == State::fall) {
        monster.run(during(count * secondsAFrame, [&monster, frames, count](double part) {
            // At the very end part * count is 3, one past the last picture, so it is held at 2.
            monster.setPicture((*frames)[std::size_t(std::min(part * count, count - 1))]);
        }));
        return true;
    }
    monster.setFlipped(flipped);
    // The random first frame keeps monsters of one kind from moving in step; the remainder wraps
    // the index back to the beginning.
    monster.run(
        forever(during(count * secondsAFrame, [&monster, frames, count, first = dice()()](double part) {
            monster.setPicture((*frames)[(first + std::size_t(part * count)) % frames->size()]);
        })));
    return true;
}

void MonsterAnimationManager::cleanAnimaiton()
{
    // Running animations hold their own share of the frames, so they play on unharmed.
    animationData.clear();
}
