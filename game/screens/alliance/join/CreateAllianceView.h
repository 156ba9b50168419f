#pragma once
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/pickers.h"
#include "game/screens/alliance/typing.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>
#include <string>

// The form with which a player founds an alliance. Its button waits until the server has said that both name
// and tag are free.
class CreateAllianceView : public LayoutNode
{
public:
    explicit CreateAllianceView(Size);

private:
    struct Entry : LabelField {
        using LabelField::LabelField;
        int asked = 0; // and not yet answered
        bool isFree = false;
    };

    void follow(Entry &, const ViewEvent<AllianceSearch> &answer);
    void typed(Entry &);
    void lookedUp(Entry &, bool taken);
    // Shows the fault, if there is one, and turns the button off then.
    bool objects(LabelField &, const std::optional<std::string> &fault);
    void create();

    std::optional<Entry> name, sign;
    Part<AllianceChangeBadgeWidget> badge_picker{this, "badge_picker"};
    Part<AllianceLanguageController> language{this, "language"};
    Part<Button> btn_create{this, "btn_create"};
};
