#pragma once
#include "engine/text/Label.h"
#include "game/core/constants/rankings.h"
#include "game/screens/rankings/RankPage.h"
#include "game/ui/widgets/TableViewController.h"

// One whole ranking under the player's own place in it. It follows every answer about this ranking.
class RankDetailLayer : public RankPage
{
public:
    // An event's ranking has been asked for by whoever opens it.
    explicit RankDetailLayer(RankingListType kind, std::int64_t event = 0) : kind(kind), event(event) {}

private:
    void loadView() override;
    void addBottomBar();
    void updateRankList();
    void RankingRewardCallBack() const;
    bool hasButton() const;
    bool isSecret() const;

    const RankingListType kind;
    const std::int64_t event;
    Part<TableViewController> list{this, "list"};
    Part<Label> lab_my_rank{this, "lab_my_rank"};
    Part<Node> panel_empty{this, "panel_empty"};
};

// How the event before this one has ended.
class LastRankDetailLayer : public RankPage
{
public:
    explicit LastRankDetailLayer(RankingListType);
};
