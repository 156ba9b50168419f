#pragma once
#include "game/screens/heroes/rewards/PopWindownBase.h"

// The hero whom the player's shards have called.
class RecruitHeroPopWindown : public PopWindownBase
{
public:
    explicit RecruitHeroPopWindown(std::int64_t kind) : PopWindownBase(PopWindownType::HeroOne), heroID(kind)
    {
    }

private:
    void loadItem() override;
    void onCleanup() override;

    const std::int64_t heroID;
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
