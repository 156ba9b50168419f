/*
 * Lets the player pick a trap from a grid and shows under it either the layer that builds it or
 * the one that leads to the academy. Taps and news meet in btnTroopCheck(), which sets selected,
 * fills the fitting lower layer and gives the grid the height that is left. The grid's rows come
 * from GetAllResourceCell(), which reads selected and the running order. News therefore needs no
 * more than a call with the trap already chosen.
 */
#include "game/screens/troops/CityWallBuildLayer.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/widgets/SingleTableCon.h"
#include <algorithm>

// Under a trap that the academy has yet to unlock.
class TroopLockLayer : public LayoutNode
{
public:
    TroopLockLayer()
    {
        UseCSBFile("bingzhongxiangqing.csb");
        btn_academy->onTap(openAcademy);
    }

    void SetData(std::int64_t trapID)
    {
        lab_capacity->setText(TroopTrainLayer::capacityText());
        // Set anew for each trap, because the tap carries the ID it was given.
        btn_info->onTap([trapID] { openTroopInfo(trapID); });
    }

private:
    Part<Label> lab_capacity{this, "lab_capacity"};
    Part<Button> btn_academy{this, "btn_academy"}, btn_info{this, "btn_info"};
};

namespace
{
constexpr int Columns = 3;

class TroopCellLayer : public LayoutNode
{
public:
    struct Data {
        TroopItem trap;
        bool isSelect = false, isUsing = false;
        std::function<void()> callback;
    };
    TroopCellLayer() { UseCSBFile("troop_cell.csb"); }

    void setData(const Data &data)
    {
        icon->setTroop(data.trap.ObjectID);
        icon->setCaption(data.trap.UnLock ? convertNumberWithUnit(double(data.trap.idle())) : "");
        icon->setGrey(!data.trap.UnLock);
        lab_name->setText(DescriptionLT::GetName(data.trap.ObjectID));
        img_lock->setVisible(!data.trap.UnLock);
        effect_building->setVisible(data.isUsing);
        btn_trap->setPicture(data.isSelect ? "panel_gold.png" : "panel_slate.png");
        btn_trap->setName("trap_" + std::to_string(data.trap.ObjectID));
        btn_trap->onTap(data.callback);
    }

private:
    Part<Panel> btn_trap{this, "btn_trap"};
    Part<TroopIcon> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Node> img_lock{this, "img_lock"}, effect_building{this, "effect_building"};
};

// 0 while the wall builds nothing.
std::int64_t beingBuilt()
{
    const auto orders = barracksMgr().GetQueueOrders(TrapProQue);
    // Only the first order in the queue marks a trap as being built.
    return orders.empty() ? 0 : orders.front().ObjectID;
}
}

CityWallBuildLayer::CityWallBuildLayer(Size room) : lockLayer(make<TroopLockLayer>())
{
    setSize(room);
    grid = make<TableViewController>(room, [this] { return GetAllResourceCell(); });
    addChild(grid);
    addChild(trainLayer);
    addChild(lockLayer);
    gViewEvent().on(this, {event_ArmyCount_Change, event_tech_level}, [this] { btnTroopCheck(selected); });
    // Research ends long after its reply.
    barracksMgr().addModuleEventListener(this, [this](auto &) { btnTroopCheck(selected); });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        // Other queues report here too, and would redraw the grid for nothing.
        if (change.queueType == TrapProQue)
            btnTroopCheck(selected);
    });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        if (change.ObjectID == Build_Cate::Build_Wall) // a higher one has room for more
            btnTroopCheck(selected);
    });
    const std::int64_t running = beingBuilt();
    // Opens at the trap under construction or else at the first kind, so the list must hold at
    // least one. This call also gives the grid its real height, as it was made as large as the
    // whole room.
    choose(running ? running : barracksMgr().getTroops(TRAP_ARMY).front()->ObjectID);
}

// The header only declares TroopLockLayer by name. The destructor releases lockLayer and so stands
// here, where the type is complete.
CityWallBuildLayer::~CityWallBuildLayer() = default;

TableViewController::Rows CityWallBuildLayer::GetAllResourceCell()
{
    const std::int64_t isUsingId = beingBuilt();
    TableViewController::Rows cells;
    for (const TroopItem *trap : barracksMgr().getTroops(TRAP_ARMY)) {
        const std::int64_t id = trap->ObjectID;
        const auto select = [this, id] {
            // A tap on the trap already chosen would only redraw and scroll the grid, so it is
            // ignored.
            if (id != selected)
                choose(id);
        };
        cells.push_back(
            tableRow<TroopCellLayer>(TroopCellLayer::Data{*trap, id == selected, id == isUsingId, select}));
    }
    return gridRows(cells, {.numofLines = Columns, .cellHeight = 142, .cellWidth = 198});
}

void CityWallBuildLayer::choose(std::int64_t trapID)
{
    // This may change the grid's height, so it goes before the scrolling.
    btnTroopCheck(trapID);
    const auto traps = barracksMgr().getTroops(TRAP_ARMY);
    const auto place = std::ranges::find(traps, trapID, &TroopItem::ObjectID) - traps.begin();
    // With 3 columns, the trap at index 7 is in row 2, counted from 0.
    grid->tableView().showRow(int(place) / Columns);
}

void CityWallBuildLayer::btnTroopCheck(std::int64_t trapID)
{
    selected = trapID;
    const bool unlocked = barracksMgr().CheckTroopLock(trapID);
    trainLayer->setVisible(unlocked);
    lockLayer->setVisible(!unlocked);
    if (unlocked)
        trainLayer->setData(trapID);
    else
        lockLayer->SetData(trapID);

    const double below = unlocked ? trainLayer->shownHeight() : lockLayer->height();
    // Taken before the resize, so that the refresh learns by how much the height changed. In a
    // room 900 high, a lower layer that goes from 300 to 400 takes the grid from 600 to 500 and
    // passes -100.
    const double before = grid->height();
    grid->setPosition(0, below);
    grid->setContentSize({width(), height() - below});
    grid->refreshWithLine(grid->height() - before);
}
