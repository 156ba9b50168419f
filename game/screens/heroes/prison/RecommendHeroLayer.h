#pragma once
#include "game/core/ModuleMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <deque>

// Tells the player that a hero was captured at its post, and leads to where another is appointed.
class RecommendHeroLayer : public LayoutNode
{
public:
    explicit RecommendHeroLayer(const HeroCapture &);
};

// These notices come one after the other. Those that wait are forgotten with the player, and with the scene.
class CaptureNotices : public Manager
{
public:
    void Refresh() override { showList.clear(); }
    void addShowTips(const HeroCapture &);
    void showNextTips();

private:
    std::deque<HeroCapture> showList;
    Weak<Node> shown;
};

inline constexpr auto &captureNotices = sharedMgr<CaptureNotices>;
