#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/player/LvUpWindownBase.h"
#include <string>
#include <vector>

// A hero has risen by a star: what that brings, and the talent that it opens.
struct StarUp {
    struct Row {
        std::string des, content, contentValue; // what, before, now
    };
    ObjectId herodata;
    int beforeStar = 0, afterStar = 0;
    std::string openTalent; // empty: none
    std::vector<Row> data;
};

// popupQueue().addToWindow([risen] { return make<HeroStarUpWindown>(risen); });
class HeroStarUpWindown : public LvUpWindownBase
{
public:
    explicit HeroStarUpWindown(const StarUp &);

private:
    void showTalent(const std::string &name);
    void showStar(const StarUp &, double y);
    // The stars hop one after the other, again and again.
    void startAnimes(std::size_t step);

    std::vector<Ref<Sprite>> stars;
    const std::size_t afterStar;
};
