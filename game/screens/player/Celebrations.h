#pragma once
#include "engine/tree/Node.h"
#include "game/core/ModuleMgr.h"
#include "game/model/player/LvUpMgr.h"
#include <deque>
#include <functional>

// Celebrates what the player has reached, one thing after the other. What happens before the main screen
// stands passes in silence.
class Celebrations : public Manager
{
public:
    Celebrations();
    void Refresh() override;

    // A celebration has gone.
    void updateLvUpLayer();

    // Celebrates by how much the player's power has risen; "played" gets the place on the screen from where
    // it flies to its number. False when there is nothing to celebrate.
    bool addPowerUpLayer(std::int64_t risen, std::function<void(Vec2 from)> played);
    void removePowerUpLayer(const Node &band);

private:
    void add(LvUp);
    void popLvUpLayer();

    Subscription rises;
    std::deque<LvUp> dataList;        // wait, the oldest first
    std::deque<Weak<Node>> powerList; // the bands on the screen, oldest first
};

inline constexpr auto &celebrations = sharedMgr<Celebrations>;
