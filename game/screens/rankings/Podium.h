#pragma once
#include "engine/widget/PageView.h"
#include "game/ui/widgets/PageSymbol.h"
#include "proto/RankingListPB.pb.h"
#include <vector>

// The best of a ranking, one at a time, each as the figure of a hero. Arrows and swipes go
// round in a circle. What is told of the one in view is left to the class that derives from it.
class Podium
{
public:
    static constexpr int Places = 3;
    using Rows = std::vector<tutorial::RankingPB>;

protected:
    // At least one row.
    explicit Podium(Rows best) : best(std::move(best)) {}
    ~Podium() = default;

    // In a layout that includes "podium"; the first place is shown. The figures' feet stand so far above its
    // foot.
    void buildPodium(Node &layout, double floor = 44);
    const tutorial::RankingPB &selected() const { return best[std::size_t(select - 1)]; }
    int selectedPlace() const { return select; }

    virtual std::int64_t figureOf(const tutorial::RankingPB &row) const
    {
        return row.heroobject().objectid();
    }
    virtual void showSelected() = 0;

private:
    void addFigure(std::int64_t hero, double floor);
    void turn(int step);
    void choose(int place);

    const Rows best;
    int select = 1;
    Ref<PageView> pages;
    Ref<PageSymbol> dots;
};
