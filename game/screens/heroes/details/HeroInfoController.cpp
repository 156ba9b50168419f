/*
 * Builds a hero's page from the top down: the head, the talents, then the properties in what is
 * left, above a bottom bar if the hero needs ransom or revival. `top` carries the remaining height
 * from one step to the next, so loadView() must keep that order. Later hero events run
 * refreshView(), which fills the same parts again and lays out the properties anew when the bar
 * goes. Own heroes and those of other players come from different stores, and `owner` decides
 * between them throughout.
 */
#include "game/screens/heroes/details/HeroInfoController.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/paperTable.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/MoreInformation.h"
#include <algorithm>
#include <cmath>

// The player's own id becomes 0, so that `owner` alone tells whether the hero is his, however the
// page was opened.
HeroInfoController::HeroInfoController(ObjectId hero, std::int64_t playerId)
    : heroID(hero), owner(playerId == playerMgr().GetPlayerid() ? 0 : playerId)
{
    setTitle(i18n("prison_btn_hero_detail"));
}

// Looked up at each call instead of kept, and null once the hero is not there; callers check
// before they use it.
const HeroRecord *HeroInfoController::curHero() const
{
    if (owner)
        return heroMgr().GetOtherPlayerHeroByID(owner, heroID);
    return heroMgr().GetHeroItemByID(heroID);
}

void HeroInfoController::loadView()
{
    // Closes from a timer, after loadView() has returned, not in the middle of loading.
    if (!curHero())
        return after(0, [this] { closePage(*this); });
    head = make<HeroInfoHeadLayer>();
    top = room().height - head->height();
    head->setPosition(0, top);
    addChild(head, 100);
    addTalents();
    if (!owner)
        addBottom(*curHero());
    refreshView();
    gViewEvent().on(this, event_heroSkill_Update, [this] { refreshView(); });
}

// Where not all have room, half a row shows that the list goes on.
void HeroInfoController::addTalents()
{
    constexpr double Heads = 84, Properties = 560, Row = HeroInfoTalentCell::Height;
    const auto all = HeroLT::GetHeroTalentID(heroID.ObjectID);
    // With top at 900, (900 - 560 - 84) / 80 = 3.2 gives 3.5 rows: five talents get a box 84 + 280
    // = 364 high, three get 84 + 240 = 324. At least 2.5 rows are allowed, even if the properties
    // then have less than 560.
    const double fitting = std::max(2.0, std::floor((top - Properties - Heads) / Row)) + 0.5;
    const double height = Heads + Row * std::min(double(all.size()), fitting);
    const Ref<Node> box = layouts().make("hero_info_talents.csb", Size{width(), height});
    top -= height;
    box->setPosition(0, top);
    addChild(box, 100);

    talents = &box->part<TableViewController>("list_talents");
    // Runs when the table is refreshed, so locks and post are current. It dereferences curHero(),
    // which is why refreshView() returns early without a hero.
    talents->setDelegateClass([this, all] {
        TableViewController::Rows rows;
        const HeroItem *own = owner ? nullptr : heroMgr().GetHeroItemByID(heroID);
        const City_Position post = own ? own->GetPosition() : heroMgr().GetOtherPlayerHeroPost(owner, heroID);
        for (const HeroLT::Talent &talent : all)
            rows.push_back(tableRow<HeroInfoTalentCell>(
                TalentRow{talent, curHero()->isTalentIdUnlock(talent.talent), post}));
        return rows;
    });
}

void HeroInfoController::addBottom(const HeroRecord &hero)
{
    // When there is no revival to offer, the page closes.
    const auto revive = [this] {
        if (!offerRevival(heroID))
            closePage(*this);
    };
    // Ransom is tested first and wins over revival. A hero that needs neither gets no bar, and
    // `bottom` stays null.
    if (hero.awaitsRansom())
        bottom = make<CommonBottomLayer>(std::vector<CommonBottomLayer::Entry>{
            {i18n("btn_extortionPayment"), [this] { askToPayRansom(heroID); }}});
    else if (hero.state == HeroState::Dead)
        bottom = make<CommonBottomLayer>(
            std::vector<CommonBottomLayer::Entry>{{i18n("cemetery_btn_relive"), revive}});
    if (!bottom)
        return;
    bottom->button(1).setPrice(true);
    addChild(bottom, 101);
}

void HeroInfoController::refreshView()
{
    const HeroRecord *hero = curHero();
    if (!hero)
        return;
    // An idle hero needs neither offer any more. The bar has to be cleared before
    // showProperties(), which takes its lower edge from it.
    if (bottom && hero->state == HeroState::Idle)
        std::exchange(bottom, nullptr)->removeFromParent();
    if (owner)
        head->showOther(*hero);
    else
        head->showOwn(*heroMgr().GetHeroItemByID(heroID));
    talents->refreshWithLine();
    showProperties();
}

void HeroInfoController::showProperties()
{
    const double foot = bottom ? bottom->height() : 0;
    // The layout's height is fixed when it is made, so it is made again only when the lower edge
    // moves; otherwise just the table is filled. With top at 536 and a bar 100 high it is 436
    // high, and 536 once the bar is gone.
    if (!properties || properties->position().y != foot) {
        if (properties)
            properties->removeFromParent();
        properties = layouts().make("hero_info_properties.csb", Size{width(), top - foot});
        properties->setPosition(0, foot);
        addChild(properties, 100);
        Button &more = properties->part<Button>("btn_more_info");
        more.setVisible(!owner);
        more.onTap([this] { btnMoreInfo(); });
    }

    InfoSection table = MoreInfoLogic::GetHeroMoreInfo(heroID, owner, false).front();
    table.tbHead = {i18n("hero_attribute"), i18n("Attribute_total")};
    // The total is rounded to two places; a cell without a number becomes 0.
    for (InfoRow &row : table.tbData)
        row[1] = roundTo(row[1].number.value_or(0), 2);
    fillPaper(properties->part("panel_table"), table, {2.2, 1, 1}, true);
}

// Each property as the hero's own part and that of its equipment.
void HeroInfoController::btnMoreInfo() const
{
    const HeroRecord *hero = curHero();
    if (!hero)
        return;
    InfoSection table{.desc = i18n("Attribute_introduce"),
                      .subTitle = i18n("Attribute_more"),
                      .tbHead = {i18n("hero_attribute"), i18n("Attribute_base"), i18n("Attribute_equipment")},
                      .isReversal = true};
    const std::int64_t kind = heroID.ObjectID;
    // Looks the hero up by its id alone, without an owner; showProperties() hides the button for
    // other players' heroes.
    const auto [valid, invalid] = HeroLogic::GetHeroAdditionList(heroID);
    for (const auto &list : {valid, invalid})
        for (const auto &[property, value] : list) {
            if (!value.number)
                continue;
            // Base plus growth per level: 50 + 2 * 1.5 * 10 = 80 for a base of 50, growth 2, rate
            // 1.5 and level 10. This must match how the total is made up, since whatever exceeds
            // it is put down to equipment.
            const double base =
                HeroLT::GetHeroBase(kind, property, hero->star) +
                HeroLT::GetHeroGrow(kind, property) * HeroLT::GetHeroGrowRate(kind, hero->star) * hero->lv;
            const double worn = *value.number - base;
            // With a base of 80, a total of 95.5 shows 15.5 for equipment; 80.6 leaves only 0.6,
            // which shows as 0, as does a negative rest.
            table.tbData.push_back(
                {DescriptionLT::GetName(property), roundTo(base, 2), worn < 1 ? 0 : roundTo(worn, 2)});
        }
    make<MoreInformation>(
        MoreInformation::Contents{.frame = {.title = i18n("Attribute_hero")}, .info = {table}})
        ->open();
}
