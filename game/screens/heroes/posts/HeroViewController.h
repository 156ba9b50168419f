#pragma once
#include "game/screens/heroes/posts/HeroPageBase.h"
#include "game/screens/heroes/posts/ShowheroState.h"

class HeroItem;

// The player's heroes at their posts: what each is, wears and does now, and the ways to its details, its
// skills, more experience and another hero in its place.
class HeroViewController : public HeroPageBase
{
private:
    void loadView() override;
    void listen();
    void guide();
    const HeroRecord *recordOf(ObjectId) const override;
    void loadHeroInfo() override;
    void showState(const HeroItem &);

    Slots slotsOfCity() const;
    void postChanged(ObjectId hero);
    void heroesChanged();
    void marchesChanged();

    void changeHero() const;
    void openSkills() const;
    void openStateWindow();

    bool isTipSuccess = false; // the player is being told that a hero has left
    Weak<ShowheroState> showHerostate;
    Part<Label> lab_attack{this, "lab_attack"}, lab_state{this, "lab_state"};
    Part<Button> btn_state{this, "btn_state"};
    Part<Sprite> img_state{this, "img_state"};
};
