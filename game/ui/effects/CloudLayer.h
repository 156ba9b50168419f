#pragma once
#include "engine/tree/Sprite.h"

// Clouds that close over the screen from left and right, drift, and open again: they hide what is being built
// behind them. Nothing reacts to taps meanwhile.
class CloudLayer : public Node
{
public:
    static void show();
    static void hide();
    static bool isShown();
    static constexpr double moveTime = 0.3;

    CloudLayer();

private:
    void close();
    void open();
    void move(double away);

    Ref<Sprite> left, right;
    Subscription opening;
};
