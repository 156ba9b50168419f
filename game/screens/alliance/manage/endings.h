#pragma once
#include "game/screens/alliance/manage/ManagePage.h"
#include "game/ui/pages.h"
#include <string>

// Where the leader makes another member the leader.
class AllianceDemiseController : public ManagePage
{
private:
    void loadView() override;
};

// A warning, and a button that asks once more before it ends something. The alliance's home, which it
// was opened from, leaves with all that lies over it when that is done.
class AllianceEndingPage : public ManagePage
{
public:
    struct Ending {
        std::string title, warning, question;
        const char *icon;
        void (*order)();
    };
    explicit AllianceEndingPage(Ending ending) : ending(std::move(ending)) {}

private:
    void loadView() override;

    const Ending ending;
};
// The leader dissolves the alliance; anybody else leaves it.
Ref<UIViewController> dismissPage(Nothing);
Ref<UIViewController> exitPage(Nothing);
