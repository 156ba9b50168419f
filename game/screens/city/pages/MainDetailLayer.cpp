/*
 * Builds the castle's details as a list: a cell for the city, one for its troops and one for each
 * of five resources. The cells share one layout and fill its numbered lines through tell(). The
 * city cell changes its name on an event, while the troop and resource cells read the models again
 * on a timer. MainDetailLayer only puts the cells in order.
 */
#include "game/screens/city/pages/MainDetailLayer.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/ui/widgets/LayoutNode.h"
#include <cmath>

namespace
{
// A picture, a title and up to four lines.
class MainDetailCellLayer : public LayoutNode
{
protected:
    explicit MainDetailCellLayer(const char *icon)
    {
        UseCSBFile("zhu_chen_huadong.csb");
        part<Sprite>("img_icon").setPicture(icon);
    }
    // Numbers start at 1 and must exist in the layout, as the part is looked up by its name.
    Label &line(int number) { return part<Label>("lab_line_" + std::to_string(number)); }
    Label &figure(int number) { return part<Label>("lab_figure_" + std::to_string(number)); }
    // Writes a pair that belongs together: name is a text key for the line, count goes to the
    // figure beside it.
    void tell(int number, const char *name, std::int64_t count)
    {
        line(number).setText(i18n(name));
        figure(number).setText(convertkDecimalStyle(count));
    }

    Part<Label> lab_title{this, "lab_title"};
};

// Writes its lines once, and later changes just the title, when the city gets a new name.
class MainDetailCellCityLayer : public MainDetailCellLayer
{
public:
    MainDetailCellCityLayer() : MainDetailCellLayer("Icon_city_hall.png")
    {
        const std::string player = std::to_string(playerMgr().GetPlayerid());
        // May be null. The title then falls back to "City" with the player's id, as in City42 for
        // player 42, and both coordinates show 0.
        const OtherCity *city =
            otherMgr().GetCityData(playerMgr().GetPlayerid(), cityMgr().GetCurrentCityID());
        showName(city ? city->cityName : "City" + player);
        line(1).setText(i18n("player_ID", {{"ID", player}}));
        line(2).setText(i18n("main_position", {{"X", city ? city->x : 0}, {"Y", city ? city->y : 0}}));
        Button &button = part<Button>("btn_changename");
        // The layout is common to all the cells, but this is the one that shows the button and
        // gives it an action.
        button.setVisible(true);
        button.onTap(rename);
        gViewEvent().on(this, event_change_name_success, [this](const NewPlayerName &name) {
            // The event can come without a city name, and then the title stays.
            if (!name.newCityName.empty())
                showName(name.newCityName);
        });
    }

private:
    void showName(const std::string &name) { lab_title->setText(i18n("city_name", {{"name", name}})); }

    static void rename()
    {
        // Captures nothing, so PropWindow can keep it as a callback without depending on this
        // cell.
        const auto use = [] {
            make<ChangeNameWindow>(cityMgr().GetCurrentCityID(), i18n("title_change_name"))->open();
        };
        // With the item in the bag the naming window opens at once. Otherwise PropWindow opens for
        // the item and gets the same step as its callback.
        if (bagMgr().GetCountByOID(CITY_CHANGE_NAME) > 0)
            return use();
        make<PropWindow>(
            PropWindow::Prop{.objID = CITY_CHANGE_NAME, .title = i18n("items_lab_buy"), .useCallback = use})
            ->open();
    }
};

class MainDetailCellBattleLayer : public MainDetailCellLayer
{
public:
    explicit MainDetailCellBattleLayer(ObjectId id) : MainDetailCellLayer("icon_homepage_CE.png")
    {
        lab_title->setText(i18n("main_battle"));
        // The timer's first call comes later, so show() is also called directly to fill the lines
        // at once.
        every(1, [this, id] { show(id); });
        show(id);
    }

private:
    void show(ObjectId id)
    {
        const BuildingItem *castle = cityMgr().GetBuilding(id);
        // Without a castle, or without a march size for its level, the size is 0 and the figures
        // that build on it start from 0.
        const std::int64_t marchSize =
            castle ? BuildLT::GetMarchSize(id.ObjectID, castle->Lv).value_or(0) : 0;
        const std::size_t commanders =
            cityMgr().city().GetHeroListByPosition(City_Position::Commander).size();
        // Idle troops and traps are added up into one figure.
        tell(1, "main_army_total_count",
             barracksMgr().GetIdleTroopTotalCount(ARMY) + barracksMgr().GetIdleTroopTotalCount(TRAP_ARMY));
        tell(2, "main_troops_count", std::int64_t(commanders));
        tell(3, "main_per_troops_max", boosted(marchSize));
        tell(4, "main_max_res_carry", BarracksLogic::GetTroopLoad(marchSize));
    }

    // Adds the march bonus to the castle's size: 1000 with a share of 0.1 gives 1100. Without a
    // boost the share is 0 and the size stays.
    static std::int64_t boosted(std::int64_t marchSize)
    {
        const Buff *boost = buffMgr().GetBuff(PropertyAdditionID::MarchAmountAdd);
        const double share = boost ? roundTo(boost->bonuses.front().second, 2) : 0;
        // Rounded before the cast, which cuts off the fraction. 100 * 1.15 comes out just under
        // 115 as a double and would otherwise become 114.
        return std::int64_t(roundTo(double(marchSize) * (1 + share), 2));
    }
};

// Food also tells what the troops eat.
class MainDetailCellResourceLayer : public MainDetailCellLayer
{
public:
    MainDetailCellResourceLayer(std::int64_t resource, const char *icon)
        : MainDetailCellLayer(icon), resource(resource)
    {
        lab_title->setText(i18n("main_production", {{"mtype", DescriptionLT::GetName(resource)}}));
        every(1, [this] { show(); }); // many things change the output, and many troops eat
        show();
    }

private:
    void show()
    {
        const BuildingLogic::ResourceInfo info = BuildingLogic::GetResourceInfo(resource);
        // Counts the lines as they are filled. Food uses four, with the upkeep second; the other
        // resources use three and close the gap.
        int next = 1;
        tell(next++, "main_total_income", info.TotalOutPut);
        if (resource == FOOD) {
            const std::int64_t eaten = std::llround(barracksMgr().GetTroopUpKeep());
            // Done before tell() moves next on, so that the colour falls on the upkeep line. It is
            // set in both cases, so red goes away again when the output covers the upkeep: 500
            // eaten of 400 is red, 400 of 400 isn't.
            for (Label *label : {&line(next), &figure(next)})
                label->setColor(eaten > info.TotalOutPut ? COLOR_RED : COLOR_NEW_DETAIL_COLOR);
            tell(next++, "main_army_cost", eaten);
        }
        tell(next++, "main_own", info.TotalOwn);
        tell(next, "main_capacity", info.TotalCapacity);
    }

    const std::int64_t resource;
};
}

MainDetailLayer::MainDetailLayer(ObjectId castle, Size size) : ListView(size)
{
    addItem(make<MainDetailCellCityLayer>());
    addItem(make<MainDetailCellBattleLayer>(castle));
    // The order here is the order on the page. The first entry spells out std::pair, which fixes
    // the type for the shorter ones after it.
    for (const auto &[resource, icon] : {std::pair{FOOD, "Icon_food_output.png"},
                                         {SILVER, "Icon_coin_output.png"},
                                         {WOOD, "Icon_wood_output.png"},
                                         {STONE, "Icon_stone_output.png"},
                                         {ORE, "Icon_iron_output.png"}})
        addItem(make<MainDetailCellResourceLayer>(resource, icon));
    jumpToTop();
}
