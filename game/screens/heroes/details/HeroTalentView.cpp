/*
 * Shows what the next star brings a hero and raises it for shards. `star` is the star on display:
 * show() sets it, and the question, the delayed order and follow() compare with it to notice a
 * rise. A raise runs from askToRaise() through raise() to the server, and comes back as an event
 * to follow(), which queues the celebration and draws the page again. Bag changes take the same
 * way, so the shard count stays current.
 */
#include "game/screens/heroes/details/HeroTalentView.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/player/HeroStarUpWindown.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/popWinManagerController.h"
#include <cmath>

namespace
{
// Without a value after the arrow, there is no arrow.
class HeroTraitInfoCell : public LayoutNode
{
public:
    HeroTraitInfoCell() { UseCSBFile("hero_trait_row.csb"); }

    void setData(const StarUp::Row &row)
    {
        // A row with one value puts it in lab_only and leaves lab_now empty, so only one of the
        // two labels has text.
        const bool rises = !row.contentValue.empty();
        lab_des->setText(row.des);
        lab_now->setText(rises ? row.content : "");
        lab_only->setText(rises ? "" : row.content);
        lab_next->setText(row.contentValue);
        img_arrow->setVisible(rises);
    }

private:
    Part<Label> lab_des{this, "lab_des"}, lab_now{this, "lab_now"}, lab_next{this, "lab_next"},
        lab_only{this, "lab_only"};
    Part<Sprite> img_arrow{this, "img_arrow"};
};

// From one star to the next; from the highest, only what is.
StarUp riseFrom(const HeroItem &hero, int star)
{
    const bool rises = star < MaxStarNum;
    // An id of 0 means that the next star opens no talent; the name then stays empty, and the list
    // leaves out that row.
    const std::int64_t kind = hero.id.ObjectID, talent = HeroLT::GetHeroTalentIDByStar(kind, star + 1);
    StarUp rise{.herodata = hero.id,
                .beforeStar = star,
                .afterStar = star + 1,
                .openTalent = talent ? DescriptionLT::GetName(talent) : ""};
    // Calls valueAt once for each column: at star 3 with 3 and 4. At MaxStarNum the second is not
    // called, as there are no values beyond it, and the empty text hides the arrow.
    const auto add = [&](const std::string &name, const auto &valueAt) {
        rise.data.push_back({name, valueAt(star), rises ? valueAt(star + 1) : ""});
    };
    add(i18n("player_info_title_power"),
        [&](int at) { return convertkDecimalStyle(std::llround(hero.getHeroPower(at))); });
    for (const int property : HeroBasePropID)
        add(DescriptionLT::GetName(property),
            [&](int at) { return fillText("%.2f", {HeroLT::GetHeroBaseProp(kind, hero.lv, property, at)}); });
    return rise;
}
}

void HeroTalentView::loadView()
{
    setTitle(i18n("hero_upgrade"));
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return after(0, [this] { closePage(*this); });
    lightHall(load("jin_jie_ying_xiong.csb"));
    // The bar fills from the right where the language is read that way.
    pro_chip->setMidpoint(layouts().isRightToLeft() ? 1 : 0);
    SpineAnimationCreate::standIn(*panel_role, hero.ObjectID);

    btn_upgrade->onTap([this] { askToRaise(); });
    btn_info->onTap([] { explain(i18n("hero_upgrade"), i18n("hero_tailen_desc")); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    show(*item);
    gViewEvent().on(this, event_heroSkill_Update, [this] { follow(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { follow(); });
}

void HeroTalentView::show(const HeroItem &item)
{
    // Comes first, because showShards() reads it.
    star = item.star;
    lab_level->setText(heroLevelText(item.lv));
    showHeroName(*lab_name, hero.ObjectID, DescriptionLT::GetName(hero.ObjectID));
    lab_nature->setText(characterOf(hero.ObjectID));
    panel_max->setVisible(star >= MaxStarNum);
    panel_rise->setVisible(star < MaxStarNum);
    showStars(*panel_now, star);
    showStars(*panel_next, star + 1);
    showShards(item);
    list->refreshWithLine();
}

void HeroTalentView::showShards(const HeroItem &item)
{
    const std::int64_t shard = HeroLT::GetHeroDebris(hero.ObjectID).value_or(0);
    const auto count = std::int64_t(bagMgr().GetCountByOID(shard));
    // At the highest star need is 0, which below stands for "cannot rise": it drops the "of",
    // changes the button's words and disables it.
    const int need = star < MaxStarNum ? GlobalLT::GetNeedChip(star) : 0;
    img_chip->setPicture(DescriptionLT::GetIcon(shard));
    img_chip_frame->setPicture(getheroQualityFrame(item.quality(), true));
    lab_chip->setText(need ? outOf(count, need) : convertkDecimalStyle(count));
    // The comparison also covers a need of 0, so there is no division by it. 30 of 40 shards give
    // 75.
    pro_chip->setPercent(count >= need ? 100 : 100 * double(count) / need);
    btn_upgrade->setText(i18n(need ? "hero_upgrade" : "hero_max"));
    btn_upgrade->setEnabled(need && count >= need);
}

TableViewController::Rows HeroTalentView::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    // Without the hero an empty StarUp leaves the list empty.
    const StarUp rise = item ? riseFrom(*item, item->star) : StarUp();
    if (!rise.openTalent.empty())
        rows.push_back(tableRow<HeroTraitInfoCell>(StarUp::Row{i18n("delock_talent"), rise.openTalent, ""}));
    for (const StarUp::Row &row : rise.data)
        rows.push_back(tableRow<HeroTraitInfoCell>(row));
    return rows;
}

void HeroTalentView::askToRaise()
{
    // Tells whether the question is out of date: the hero is gone, or no longer at the star for
    // which the price was quoted. Id and star are copied, so it compares with the moment of
    // asking, not with what the page shows later.
    const auto isOver = [id = hero, asked = star] { // the next star costs more
        const HeroItem *item = heroMgr().GetHeroItemByID(id);
        return !item || item->star != asked;
    };
    const auto agreed = [this] { raise(); };
    ask(i18n("EvolveHero_limit_num_tip", {{"count", GlobalLT::GetNeedChip(star)}}), this, agreed, isOver);
}

// The light comes first, the order a second later.
void HeroTalentView::raise()
{
    playSoundDeffect(Sound::HeroAdvanced);
    auto light = make<Armature>("Hero_Update");
    light->setPosition(panel_role->size().center());
    // A plain pointer, for a Ref here would make the light own itself.
    light->onComplete([light = light.get()](const std::string &) { light->removeFromParent(); });
    light->play("Animation1", Play::Once);
    panel_role->addChild(light, 1);
    // Waiting starts with the light, so that the second before the order is covered, too.
    WaitingView::startWaiting(nullptr, WaitingView::DefaultTime);
    // Keeps the star of this moment; show() may change the member before the timer fires.
    after(1, [this, asked = star] {
        WaitingView::startWaiting();
        if (star == asked) // else it has risen meanwhile
            heroMgr().UpgradeHero(hero);
    });
}

void HeroTalentView::follow()
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;
    // Compared before show() overwrites `star`, so each rise is celebrated once. The rows are
    // worked out now, not when the window's turn comes. A jump from 2 to 4 shows just the last
    // step, 3 to 4.
    if (item->star > star)
        popupQueue().addToWindow(
            [risen = riseFrom(*item, item->star - 1)] { return make<HeroStarUpWindown>(risen); });
    show(*item);
}
