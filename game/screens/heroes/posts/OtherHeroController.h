#pragma once
#include "game/screens/heroes/posts/HeroPageBase.h"
#include "game/ui/pages.h"

// The heroes at the posts of another player's city, to be looked at. Their list must have come.
class OtherHeroController : public HeroPageBase
{
public:
    explicit OtherHeroController(PlayerNo player) : playerID(std::int64_t(player)) {}

private:
    void loadView() override;
    const HeroRecord *recordOf(ObjectId) const override;
    void loadHeroInfo() override;
    void heroPropertyButtonCallBack() const;

    const std::int64_t playerID;
};
