#pragma once
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/screens/heroes/rewards/PopWindownBase.h"

// What a draw at the altar has brought, with a button that draws the same again.
class DrawPopWindown : public PopWindownBase
{
public:
    using Prizes = std::vector<ObjectCount>;

    // The popup that suits the prizes, in place of an earlier draw's.
    static void show(const Prizes &, const HeroDraw &);

protected:
    DrawPopWindown(PopWindownType, Prizes, const HeroDraw &, const std::string &title = "");
    // Leads to the details of a hero of this kind that has come with the draw.
    void seeHeroInfoCallback(std::int64_t kind, int which = 0);

    // It comes to where a finger may be about to close the popup, and stays grey until its price is read.
    void offerAgain();

    const Prizes prizes;

private:
    void showPrice();
    void againCallback();

    const HeroDraw draw; // the next
};

// One hero. It also greets a new kind of troops, without buttons.
class HeroOnePopWindown : public DrawPopWindown
{
public:
    HeroOnePopWindown(const Prizes &, const HeroDraw &);
    explicit HeroOnePopWindown(std::int64_t troopKind);
    static Ref<HeroOnePopWindown> troop(std::int64_t kind) { return make<HeroOnePopWindown>(kind); }

private:
    void loadItem() override;
    void onCleanup() override;
    void addTroop(std::int64_t kind);

    const bool isTroop = false;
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
    Vec2 placeOf(std::size_t prize) const;
    void whirlIn(Node &cell, double delay, std::function<void()> then);
};
