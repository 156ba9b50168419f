#pragma once
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/screens/heroes/rewards/PopWindownBase.h"
#include <functional>
#include <optional>
#include <vector>

// What a draw at the altar has brought, with a button that draws the same again.
class DrawPopWindown : public PopWindownBase
{
public:
    using Prizes = std::vector<ObjectCount>;

    // The popup that suits the prizes, in place of an earlier draw's.
    static void show(const Prizes &, const HeroDraw &);

protected:
    DrawPopWindown(PopWindownType, Prizes, const HeroDraw &);
    // Leads to the details of a hero of this kind that has come with the draw.
    void seeHeroInfoCallback(std::int64_t kind, int which = 0);

    // It comes to where a finger may be about to close the popup, and stays grey until its price is read.
    void offerAgain();

    const Prizes prizes;

private:
    void showPrice();
    void againCallback();

    const HeroDraw draw;
    const std::optional<std::int64_t> featured = buyHeroMgr().getRewardHeroID();
};

// One hero.
class HeroOnePopWindown : public DrawPopWindown
{
public:
    HeroOnePopWindown(const Prizes &, const HeroDraw &);

private:
    void loadItem() override;
    void onCleanup() override;
};

// One thing that is no hero.
class DebrisOnePopWindown : public DrawPopWindown
{
public:
    DebrisOnePopWindown(const Prizes &, const HeroDraw &);

private:
    void loadItem() override;
    void onCleanup() override;
};

// Ten things, one after the other; each hero among them whirls in and makes the others wait.
class DebrisTenPopWindown : public DrawPopWindown
{
public:
    DebrisTenPopWindown(const Prizes &, const HeroDraw &);

private:
    void loadItem() override;
    void whirlIn(Node &cell, double delay, std::function<void()> then);
};
