#pragma once
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/manage/ManagePage.h"
#include "game/screens/alliance/typing.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <optional>
#include <string>

// Where the leader gives the alliance another name and tag, for a card.
class AllianceRenameController : public ManagePage
{
private:
    void loadView() override;
    void follow(LabelField &, const ViewEvent<AllianceSearch> &answer);
    void fillOnce();
    void changed(LabelField &);
    void typed(LabelField &);
    // Shows the fault, if there is one. The button follows the latest verdict.
    bool passes(LabelField &, const std::optional<std::string> &fault);
    void offerCard();
    void change();

    bool filled = false;
    std::optional<LabelField> name, sign;
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
