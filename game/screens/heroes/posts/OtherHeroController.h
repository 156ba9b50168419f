#pragma once
#include "game/screens/heroes/posts/HeroPageBase.h"

// The heroes at the posts of another player's city, to be looked at. Their list must have come.
class OtherHeroController : public HeroPageBase
{
public:
    explicit OtherHeroController(ObjectId player) : playerID(player.ObjectID) {}

private:
    void loadView() override;
    const HeroRecord *recordOf(ObjectId) const override;
    void loadHeroInfo() override;
    void heroPropertyButtonCallBack() const;

    const std::int64_t playerID;
};
