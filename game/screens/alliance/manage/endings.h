#pragma once
#include "game/ui/UIViewController.h"

// Where the leader makes another member the leader.
class AllianceDemiseController : public SimpleControllerBase
{
public:
    AllianceDemiseController();

private:
    void viewDidLoad() override;
};

// A warning, and a button that asks once more before it ends something. The alliance's home, which it
// was opened from, leaves with all that lies over it when that is done.
class AllianceEndingPage : public SimpleControllerBase
{
protected:
    struct Ending {
        std::string title, warning, question;
        const char *icon;
        void (*order)();
    };
    explicit AllianceEndingPage(Ending);

private:
    void viewDidLoad() override;

    const Ending ending;
};

// The leader dissolves the alliance.
class AllianceDismissController : public AllianceEndingPage
{
public:
    AllianceDismissController();
};

// Anybody else leaves it.
class AllianceExitController : public AllianceEndingPage
{
public:
    AllianceExitController();
};
