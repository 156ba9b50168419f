/*
 * Offers the heroes at leisure in a grid and hands the marked ones on, either to the resolve
 * window or to the question about converting them. Both buttons read select at the moment of the
 * tap, so they act on the marks as they stand then. Heroes are passed around by id and looked up
 * again where they are needed, since one may have gone meanwhile.
 */
#include "game/screens/heroes/list/HeroResolveLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/list/heroResolveWindow.h"
#include "game/ui/pages.h"

HeroResolveLayer::HeroResolveLayer(Size size) : HeroGrid(size, i18n("hero_resolve_empty"))
{
    // Buttons are numbered from 1 in this order, and showBottomCallback() enables them by these
    // numbers.
    bottom->setButtons({{i18n("hero_resolve"), [this] { make<heroResolveWindow>(select)->open(); }},
                        {i18n("hero_change_title"), [this] { convert(); }, "btn_quiet.png"}});
    fill(236);
    gViewEvent().on(this, {event_operate_hero_success, event_heroSkill_Update}, [this] { refreshData(); });
}

std::vector<TableRow> HeroResolveLayer::cells()
{
    std::vector<TableRow> all;
    for (const HeroItem *hero : heroMgr().GetSelfHeroItemList())
        if (hero->isAtLeisure())
            all.push_back(tableRow<HeroResolveCell>(GridItem{hero->id, this}));
    return all;
}

void HeroResolveLayer::showBottomCallback()
{
    for (const int button : {1, 2})
        bottom->button(button).setEnabled(!select.empty());
}

// Count, coins and experience are added up only from marked heroes that are still found: with
// three marked and one gone, the count is 2. The experience joins what star and quality give with
// what the levels have cumulated.
void HeroResolveLayer::convert() const
{
    std::vector<GlobalLT::Hero> heroes;
    std::vector<int> levels;
    for (const ObjectId id : select)
        if (const HeroItem *hero = heroMgr().GetHeroItemByID(id)) {
            heroes.push_back({hero->star, hero->quality()});
            levels.push_back(hero->lv);
        }
    askToConvert(select, std::ssize(heroes), GlobalLT::GetHeroToCoin(heroes),
                 GlobalLT::GetHeroToExp(heroes) + HeroLT::GetHeroExpCumulative(levels));
}

void HeroResolveCell::setData(const GridItem &item)
{
    // The id may no longer lead to a hero; the cell then hides itself and leaves its parts
    // unfilled.
    const HeroItem *hero = heroMgr().GetHeroItemByID(item.data);
    if (!hero)
        return setVisible(false);
    show(item, hero->quality(), false);
    showHeroName(*lab_name, hero->id.ObjectID, DescriptionLT::GetMoreInfo(hero->id.ObjectID));
    showStars(part("panel_star"), hero->star);
    part<Label>("lab_level").setText(std::to_string(hero->lv));
    part<Button>("btn_details").onTap([id = hero->id] { pushPage(HeroInfoPage, HeroNo(id)); });
}
