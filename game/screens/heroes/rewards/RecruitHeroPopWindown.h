#pragma once
#include "game/screens/heroes/rewards/PopWindownBase.h"

// Who joins the player: the hero whom his shards have called, or a new kind of troops.
class RecruitHeroPopWindown : public PopWindownBase
{
public:
    explicit RecruitHeroPopWindown(std::int64_t kind);

private:
    void loadItem() override;
    void onCleanup() override;
    void addTroop();

    const std::int64_t kind;
};

// An amount of experience. It leaves by itself after some seconds.
class ConverExpPopWindown : public PopWindownBase
{
public:
    explicit ConverExpPopWindown(std::int64_t amount);

private:
    void loadItem() override;

    const std::int64_t amount;
};
