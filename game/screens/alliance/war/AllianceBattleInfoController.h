#pragma once
#include "game/core/ViewEvent.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/alliance/war/warCards.h"
#include "game/ui/widgets/TableViewController.h"

inline constexpr ViewEvent<> event_Return_OpenSlot_Back;

// One rally of the alliance: the armies that have joined it, the slots that are free, and for its leader
// those that can still be unlocked. The page leaves when the rally is over.
class AllianceBattleInfoController : public AlliancePage
{
public:
    explicit AllianceBattleInfoController(DeclarationRecord rally) : rally(std::move(rally)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    bool isOwn() const;
    bool isSettingOut() const { return rally.timeInfo.remaining() <= 1; }

    void changed(const DeclarationRecord &);
    void leaveIfOver();
    void join() const;
    void unlock() const;

    DeclarationRecord rally;
    bool showsSlots = false;
    Ref<AllianceBattleTopLayer> banner = make<AllianceBattleTopLayer>();
    Part<Node> panel_banner{this, "panel_banner"};
    Part<TableViewController> list{this, "list"};
};
