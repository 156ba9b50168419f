#pragma once
#include "engine/text/Label.h"
#include "game/screens/heroes/prison/Captive.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <functional>

// One captive from head to foot. For a prisoner the player asks a ransom, lets it go or has it executed; for
// an own hero, pays the ransom or calls on the alliance. The page leaves when the hero's time is up.
class PrisonerInfoController : public SimpleControllerBase
{
public:
    explicit PrisonerInfoController(Captive captive) : data(std::move(captive)) {}

private:
    void loadView() override;
    void loadPrisoner();
    void loadOwnHero();
    void takeNews();
    void showTimes();

    void askToRelease();
    void checkExecution();
    // Runs the action while the page is there, and leaves it.
    std::function<void()> lastly(std::function<void()>);

    Captive data;
    Part<Node> panel_role{this, "panel_role"}, panel_release{this, "panel_release"},
        panel_kill{this, "panel_kill"}, panel_level{this, "panel_level"};
    Part<Label> lab_name{this, "lab_name"}, lab_release{this, "lab_release"}, lab_kill{this, "lab_kill"},
        lab_extortion{this, "lab_extortion"};
    Part<Button> btn_mail{this, "btn_mail"}, btn_extortion{this, "btn_extortion"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
