/*
 * Builds the three tabs of the collection page: troop fragments by rank, hero shards by quality
 * and recommended equipment by post. Each tab collects its sections in one set of rows, a head
 * followed by a grid, and hands them to a table. The rows are made once per tab; the listeners of
 * the first two tabs only have the cells filled again, and these then read the current counts. The
 * recommended equipment has no such listener.
 */
#include "game/screens/forge/fragments/DebrisManageControllers.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/troops/FragmentLT.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/forge/fragments/ArmDebrisCell.h"
#include "game/screens/forge/fragments/HeroDebrisCell.h"
#include "game/screens/forge/fragments/RecommEquipCell.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
using Rows = TableViewController::Rows;

class SectionHead : public SubTitleWidget
{
public:
    // Starts without a title, which comes with setData as the content of any other row does.
    SectionHead() : SubTitleWidget("", Style::Blue) {}
    void setData(const std::string &title) { setTitleText(title); }
};

// Appends a head of its own height and then the entries, cut into lines: 9 entries at four a line
// make three lines below the head. The head is added even if there are no entries, so a caller
// that wants no bare head has to test first.
template <class Cell, class Entries>
void addSection(Rows &rows, const std::string &title, const Entries &entries, const GridRow &grid)
{
    constexpr double headHeight = 56;
    rows.push_back(tableRow<SectionHead>(title, {.cellHeight = headHeight}));
    std::ranges::move(gridRows(rowsOf<Cell>(entries), grid), std::back_inserter(rows));
}

Ref<TableViewController> listOf(Size size, Rows rows)
{
    // The table gets a copy of the rows whenever it asks, and the stored ones stay whole for the
    // next time.
    return make<TableViewController>(size, [rows = std::move(rows)] { return rows; });
}

bool isNotOpen(const TroopLT::Entry &troop)
{
    return FragmentLT::GetTroopFragmentShow(troop.debris) == FragmentShow::NotOpen;
}

Ref<Node> ArmDebrisManageLayer(Size size)
{
    const GridRow grid{.numofLines = 4, .cellHeight = 186, .cellWidth = 150};
    Rows rows;
    // Rank and troops are taken by value, so that erasing the kinds not yet open leaves the
    // table's own list as it is.
    for (auto [rank, troops] : TroopLT::TroopManage()) {
        std::erase_if(troops, isNotOpen);
        // A rank whose kinds are all still closed gets no head; those kinds appear together in the
        // last section.
        if (!troops.empty())
            addSection<ArmDebrisCell>(rows, i18n("arm_rank_title_" + std::to_string(rank)), troops, grid);
    }
    addSection<NotOpenArmDebrisCell>(rows, i18n("not_open_yet"), TroopLT::GetNotOpenTroops(), grid);

    const auto list = listOf(size, std::move(rows));
    // A plain pointer, since a Ref held by the list's own listeners could keep the list alive for
    // good. The listeners are registered under the list for the same reason.
    const auto redraw = [list = list.get()] { list->refreshData(); };
    barracksMgr().addModuleEventListener(list.get(), [redraw](const auto &) { redraw(); });
    bagMgr().addModuleEventListener(list.get(), [redraw](const BagChange &change) {
        // Other goods in the bag do not appear in these cells, so their changes cause no redraw.
        if (ItemLibClassify::GetCateIDOID(change.ObjectID) == ARMY_PIECE)
            redraw();
    });
    gViewEvent().on(list.get(), event_arm_strengthen_back, redraw);
    return list;
}

Ref<Node> HeroDebrisManageLayer(Size size)
{
    Rows rows;
    // Both ends are included, and the number of the quality also completes the key of its title.
    for (int quality = int(HeroQuality::GREEN); quality <= int(HeroQuality::PURPLE); ++quality)
        addSection<HeroDebrisCell>(rows, i18n("hero_rank_title_" + std::to_string(quality)),
                                   HeroLT::HeroManage(quality),
                                   {.numofLines = 4, .cellHeight = 170, .cellWidth = 150});
    const auto list = listOf(size, std::move(rows));
    // Recruiting and the reward of a bought hero can both change what these cells show.
    gViewEvent().on(list.get(), {event_operate_hero_success, event_get_buy_hero_reward},
                    [list = list.get()] { list->refreshData(); });
    return list;
}

Ref<Node> RecommEquipManageLayer(Size size)
{
    Rows rows;
    int post = 0;
    // The posts count from 1, as the number is raised before it is used. The lists must therefore
    // come in the order of City_Position.
    for (const auto &pieces : heroMgr().getRecommEquipList())
        addSection<RecommEquipCell>(rows, City_Position_Name(City_Position(++post)), pieces,
                                    {.numofLines = 3, .cellHeight = 170, .cellWidth = 170});
    const Ref<Node> layer = layouts().make("equip_recommend.csb", size);
    layer->part<Label>("lab_max_level")
        .setText(labelled(i18n("hero_max_lv_title"), heroMgr().GetMaxHeroLV()));
    Node &room = layer->part("panel_list");
    // The list is made to the size of the panel, which depends on the layout having been made for
    // this tab's size.
    room.addChild(listOf(room.size(), std::move(rows)));
    return layer;
}
}

void DebrisManageControllers::loadView()
{
    setTitle(i18n("debris_manage_title"));
    load("tabs_page.csb");
    panel_tab->setTabs(*tabs, {{i18n("arm_debris_tab"), ArmDebrisManageLayer},
                               {i18n("hero_debris_tab"), HeroDebrisManageLayer},
                               {i18n("recommend_equip_tab"), RecommEquipManageLayer}});
    newGuideMgr().startGuide(op_DebrisManage);
}
