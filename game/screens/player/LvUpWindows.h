#pragma once
#include "game/model/player/LvUpMgr.h"
#include "game/screens/player/LvUpWindownBase.h"

// The castle has a new level.
class BuildLvUpWindown : public LvUpWindownBase
{
public:
    explicit BuildLvUpWindown(const LvUp &);
};

// So has the heroes' altar, which lets one more of them lead an army, or the gold mine.
class HeroAltarPopView : public LvUpWindownBase
{
public:
    explicit HeroAltarPopView(const LvUp &);
};

// A hero with a post has learnt something.
class HeroLvUpWindown : public LvUpWindownBase
{
public:
    explicit HeroLvUpWindown(const LvUp &);
};

// A kind of troops has been made stronger.
class TroopLvUpWindown : public LvUpWindownBase
{
public:
    explicit TroopLvUpWindown(const LvUp &);
};
