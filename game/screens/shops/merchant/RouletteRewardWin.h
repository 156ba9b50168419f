#pragma once
#include "engine/widget/Panel.h"
#include "game/core/ObjectCount.h"
#include <functional>
#include <vector>

// The prize of a spin, on a card that turns over in front of the darkened screen.
class RouletteRewardWin : public Panel
{
public:
    void open();
    // The order for the prize is over. Heard as long as somebody holds this window.
    std::function<void()> whenTaken = [] {};

protected:
    void take();
    RouletteRewardWin(const ObjectCount &, int rank);
    // Face down, so far from the middle.
    Node &addCard(Vec2 offset);
    void turnOver(Node &card);
    void playRankSound() const;

private:
    ObjectCount prize;
    int rank;
};

// For chips: one card, which a tap collects.
class RouletteBaseRewardWin : public RouletteRewardWin
{
public:
    RouletteBaseRewardWin(const ObjectCount &, int rank);
};

// For gold: four cards, of which the player turns one.
class RouletteExRewardWin : public RouletteRewardWin
{
public:
    RouletteExRewardWin(const ObjectCount &, int rank);

private:
    void choose(Node &card);

    std::vector<Ref<Panel>> backs;
};
