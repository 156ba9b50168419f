/*
 * Fills the four numbered rows that sum up a march. show() takes the present choice and sends each
 * row through showRow(), which finds the widgets by a name that ends in the row's number, paints
 * them and hooks up the plus and the tap. The first two rows are troops and load; the other two
 * show speed and duration for a resource field, and the defense and attack boosts for other
 * targets. The choice isn't kept, so show() has to run again whenever it changes.
 */
#include "game/screens/marches/setup/MarchInfoPanel.h"
#include "engine/widget/Button.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/tutorial/guideOrder.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/city/pages/boostTip.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/numberColors.h"

using Bonus = PropertyAdditionID;

MarchInfoPanel::MarchInfoPanel(Node &page) : page(page)
{
    UseCSBFile("March_top.csb");
}

void MarchInfoPanel::show(const MarchChoice &choice)
{
    updateCityBattlePeopleLimit(choice);
    showRow(Load, {.icon = "march_load.png",
                   .name = i18n("march_load"),
                   .value = convertkDecimalStyle(choice.load()),
                   .explanation = "march_goods_max_tip"});
    if (choice.isRes())
        return showGathering(choice);
    showBoost(Third, Bonus::TroopDefenseBuff, "boost_troops_defense.png", "buff_name_452");
    showBoost(Fourth, Bonus::TroopAttackBuff, "boost_troops_attack.png", "buff_name_451");
}

void MarchInfoPanel::updateCityBattlePeopleLimit(const MarchChoice &choice)
{
    const std::int64_t count = choice.troopCount(), limit = choice.limitCount();
    const double base = double(cityMgr().city().GetMarchSize(Build_Cate::Build_Castle));
    const bool boosted = showRow(
        Troops, {.icon = "boost_march_scale.png",
                 .name = i18n("march_troops"),
                 .value = i18n("part_of_whole", {{"part", count}, {"whole", limit}}),
                 .explanation = "march_base_people_title",
                 .bonus = Bonus::MarchAmountAdd,
                 .tip = [=] { return PopBuffTipLayer::people(Bonus::MarchAmountAdd, base, double(limit)); }});
    // Comes after showRow(), which has just set the plain color and would paint over this one. A
    // full march is marked as well as one that is too big: with a limit of 500, a count of 500 is
    // marked and 499 isn't. A running boost keeps its own color, and an empty march stays plain.
    if (!boosted && count != 0 && limit <= count)
        part<Label>("lab_value_", Troops).setColor(missingColor());
}

void MarchInfoPanel::showGathering(const MarchChoice &choice)
{
    // Read without a check, so this may run only for a choice that is a resource field and brings
    // its blockData, as show() sees to.
    const BlockData &field = *choice.param.blockData;
    const ObjectId hero = choice.selected() ? choice.selected()->hero : ObjectId();
    const BattleLogic::Boosted speed = BattleLogic::GetResourceGatherSpeed(field.blockID, hero);
    const bool gold = field.lastResource.id == GOLD;
    // The speed is reckoned by the hour. Gold is shown that way; the rest is divided by 60, so
    // 1200 an hour reads as 20 a minute.
    showRow(Third, {.icon = "boost_collect_speed.png",
                    .name = i18n("march_speed"),
                    .value = gold ? i18n("march_an_hour", {{"num", std::llround(speed.total)}})
                                  : i18n("march_a_minute", {{"num", std::llround(speed.total / 60)}}),
                    .explanation = "march_gather_speed",
                    .bonus = gold ? 0 : int(Bonus::Gathering), // gold has one that no boost raises
                    .tip = [speed] {
                        return PopBuffTipLayer::people(Bonus::Gathering, speed.base / 60, speed.total / 60);
                    }});

    // The march brings home what it can carry or what the field still holds, whichever is less. A
    // load of 5000 on a field with 3000 left, at 1500 an hour, takes 3000 / 1500 * 3600 = 7200
    // seconds. A speed of 0 shows 0 rather than dividing by it.
    const double amount = std::min(double(choice.load()), field.lastResource.value);
    double seconds = speed.total > 0 ? amount / speed.total * 3600 : 0;
    const bool isOnlyOne = worldMapMgr().GetArmyList().empty(); // or another may be sooner
    // The short time replaces only a longer one, and only while no army is out and the FirstLoad
    // step of the guide isn't finished.
    const bool isQuick =
        isOnlyOne && seconds > FirstGatheringTime && !newGuideMgr().getGuideIsFinish(FirstLoad);
    if (isQuick)
        seconds = FirstGatheringTime;
    showRow(Fourth, {.icon = "hourglass.png",
                     .name = i18n(isQuick ? "march_first_gathering" : "march_duration"),
                     .value = getTimeStringBySecondsWithDays(seconds),
                     .explanation = isQuick ? "march_first_gathering_tip" : "march_gather_time"});
}

void MarchInfoPanel::showBoost(Place place, int bonus, const char *icon, const char *name)
{
    showRow(place, {.icon = icon,
                    .name = i18n(name),
                    .value = buffMgr().GetBuff(bonus) ? i18n("is_using") : i18n("not_use"),
                    .explanation = name,
                    .bonus = bonus,
                    .tip = [bonus] { return make<PopBuffTipLayer>(std::vector{bonus}); }});
}

bool MarchInfoPanel::showRow(Place place, const Row &row)
{
    // A bonus of 0 stands for none: the row gets neither glow nor plus, and a tap opens its
    // explanation.
    const bool boosted = row.bonus && buffMgr().GetBuff(row.bonus);
    part<Sprite>("img_icon_", place).setPicture(row.icon);
    part<Label>("lab_name_", place).setText(row.name);
    part<Label>("lab_value_", place).setText(row.value);
    part<Label>("lab_value_", place).setColor(boosted ? goodColor() : plainColor());
    part<Node>("img_glow_", place).setVisible(boosted);
    part<Node>("img_buff_", place).setVisible(boosted);

    Button &plus = part<Button>("btn_add_", place);
    plus.setVisible(row.bonus && !boosted);
    plus.onTap([bonus = row.bonus] { openOver<BuffItemController>(bonus); });
    // The row is copied because the caller's is gone by the time of the tap. Its tip may be empty,
    // as for the load, since it is called only when boosted, and that needs a bonus. Whether it is
    // boosted is settled here and holds until the next showRow().
    part<Panel>("row_", place).onTap([this, place, row, boosted] {
        if (boosted)
            showTipCallBack(row.tip());
        else
            popUnlockTip(i18n(row.explanation), {place, 0});
    });
    return boosted;
}

void MarchInfoPanel::showTipCallBack(Ref<PopBuffTipLayer> tip)
{
    popBoostTip(page, std::move(tip));
}
