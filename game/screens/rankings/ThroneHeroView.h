#pragma once
#include "game/screens/rankings/Showcase.h"
#include "proto/RankingListPB.fwd.h"

// The gallery of those who were king most often, each as the hero of his portrait.
class ThroneHeroView : public Showcase
{
public:
    explicit ThroneHeroView(Rows kings) : Showcase(RL_THRONE_WAR_WIN_PID, std::move(kings)) {}

private:
    void loadView() override;
    std::int64_t figureOf(const tutorial::RankingPB &) const override;
    void showSelected() override;
};
