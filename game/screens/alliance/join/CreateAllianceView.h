#pragma once
#include "engine/widget/Button.h"
#include "game/screens/alliance/pickers.h"
#include "game/screens/alliance/typing.h"
#include "game/ui/widgets/TableCell.h"

// The form with which a player founds an alliance. Its button waits until the server has said that both name
// and tag are free.
class CreateAllianceView : public TableCell
{
public:
    explicit CreateAllianceView(Size);

private:
    void nameChanged();
    void nameTyped();
    void nameLookedUp(bool taken);
    void signChanged();
    void signTyped();
    void signLookedUp(bool taken);
    // Shows the fault, if there is one, and turns the button off then.
    bool objects(LabelField &, const std::optional<std::string> &fault);
    void create();

    std::optional<LabelField> name, sign;
    int namesAsked = 0;                          // and not yet answered
    bool name_state = false, sign_state = false; // found to be free
    Part<AllianceChangeBadgeWidget> badge_picker{this, "badge_picker"};
    Part<AllianceLanguageController> language{this, "language"};
    Part<Button> btn_create{this, "btn_create"};
};
