#pragma once
#include "game/screens/tutorial/GuideSpeaker.h"
#include <optional>

class GuideHole;

// Somebody speaks over the darkened screen; a tap anywhere goes on.
class GuideDialogueLayer : public GuideSpeaker
{
public:
    explicit GuideDialogueLayer(GuideFigure);
    void runAction(const GuideStep &);

private:
    bool isClose = false;
};

// The player is shown what to tap, without a word.
class GuideShadeLayer : public Node
{
public:
    explicit GuideShadeLayer(const GuideStep &);

private:
    void tapped(double delay);
};

// The adviser asks for a tap, and shows where.
class GuideDAndSLayer : public GuideSpeaker
{
public:
    GuideDAndSLayer();
    void runAction(const GuideStep &);

private:
    void holeMoved(std::optional<Rect>);
    void tapped(const GuideStep &);

    Ref<GuideHole> hole;
};

// The adviser shows something until a tap, or for a moment.
class GuideDelayLayer : public GuideSpeaker
{
public:
    explicit GuideDelayLayer(const GuideStep &);
};
