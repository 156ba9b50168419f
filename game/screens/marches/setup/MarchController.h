#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ViewEvent.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/MarchChoice.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

class MarchInfoPanel;

// The player gives up his protection for a march.
inline constexpr ViewEvent<TileChange> event_delete_new_protect;

// Every march is put together here: the player chooses a commander and his troops, reads what they can do and
// how long they will be under way, and sends them.
class MarchController : public SimpleControllerBase
{
public:
    // The way in: opens the page, or says why no army can go there.
    static void March(const MarchParam &);

    explicit MarchController(MarchParam);
    ~MarchController() override;

private:
    void loadView() override;
    void viewDidLoad() override;
    void addGuide();
    TableViewController::Rows GetAllResourceCell();
    void refreshDataAndTip();
    void refreshChoice();
    void TroopChange();
    void rowTapped(ObjectId hero);
    void sliderCallback(std::int64_t kind, std::int64_t count);

    void btnMarchCallback();
    void btnGoOnMarch();

    MarchChoice choice;
    Ref<MarchInfoPanel> info;

    Part<Node> panel_choice{this, "panel_choice"}, panel_info{this, "panel_info"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
    Part<Button> btn_all_queue{this, "btn_all_queue"}, btn_march{this, "btn_march"};
    Part<Label> lab_time{this, "lab_time"};
};
