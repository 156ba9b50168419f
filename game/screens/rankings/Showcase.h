#pragma once
#include "engine/text/Label.h"
#include "game/core/constants/rankings.h"
#include "game/screens/rankings/Podium.h"
#include "game/ui/UIViewController.h"

// A podium as a page, with the ways to the card of the player in view and to the whole ranking.
class Showcase : public SimpleControllerBase, protected Podium
{
protected:
    Showcase(RankingListType kind, Rows best) : Podium(std::move(best)), kind(kind) {}

    void loadView() override;
    void showSelected() override;

    Part<Label> lab_title{this, "lab_hero_name"}, lab_power{this, "lab_power"};

private:
    const RankingListType kind;
};
