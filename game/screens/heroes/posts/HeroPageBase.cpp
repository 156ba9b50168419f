/*
 * Keeps a strip of portraits and a ring of figures on the same hero. A choice in the strip reaches
 * updateHeroInfo(), which turns the ring; a turn of the ring reaches onTouchPage(), which moves
 * the strip. The isClick flag and the comparison with curHeroItem stop the two from driving each
 * other in a circle. A derived page calls build() first, then setSlots(), and fills in its own
 * details in loadHeroInfo().
 */
#include "game/screens/heroes/posts/HeroPageBase.h"
#include "engine/layout/Layouts.h"
#include "game/core/text/I18n.h"
#include "game/rules/heroes/HeroRecord.h"
#include "game/rules/heroes/heroRules.h"
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/details/HeroTalentLayer.h"
#include "game/screens/heroes/heroLooks.h"
#include <algorithm>

HeroPageBase::HeroPageBase()
{
    setTitle(i18n("hero_title"));
}

// Defined here because the header only declares HeroEquipSlots and HeroTalentLayer, while this
// file knows both in full when the Refs to them are released.
HeroPageBase::~HeroPageBase() = default;

void HeroPageBase::build(bool isOwn)
{
    Node &root = load("yingxiong.csb");
    lightHall(root);
    strip = make<HeroSelectLayer>(isOwn);
    strip->onSelect([this](int slot, bool isClick) { updateHeroInfo(slot, isClick); });
    root.part("panel_select").addChild(strip);
    talents = make<HeroTalentLayer>(isOwn);
    root.part("panel_talent").addChild(talents);
    equipment = make<HeroEquipSlots>();
    root.part("panel_equip").addChild(equipment);
    page_role->setMirrored(false); // its ring runs as the strip above it does
    page_role->onPage([this](int) { onTouchPage(); });
    page_role->onScroll([this] { // quick fingers go on before it rests
        if (page_role->isMoving() && !ring.empty())
            LoadheroFromIndex(page_role->getCurPageIdx());
    });
}

// Slots and pages differ, since empty slots get no page: with heroes in slots 1 and 3 the ring has
// two pages, and slot 3 is page 2. The ring must be ready before refreshStrip(), which selects a
// hero and so calls updateHeroInfo() before it returns. With nobody to select that call does not
// come, hence the direct loadHeroInfo() at the end.
void HeroPageBase::setSlots(Slots slots, int slot)
{
    heroList = std::move(slots);
    curHeroItem = {};
    ring.clear();
    page_role->removeAllItems();
    for (const ObjectId hero : heroList)
        if (hero.ObjectID) {
            ring.push_back({hero, page_role->newItem()});
            page_role->addItem(ring.back().panel);
        }
    page_role->reload();
    for (Node *part : std::initializer_list<Node *>{&*panel_name, &*panel_info, &*page_role, equipment.get()})
        part->setVisible(!ring.empty());
    panel_nobody->setVisible(ring.empty());
    refreshStrip(slot);
    if (ring.empty())
        loadHeroInfo();
}

void HeroPageBase::refreshHeroes()
{
    // The hero stays the same, so updateHeroInfo() refills the details without reloading the ring.
    refreshStrip(slotOf(curHeroItem));
}

void HeroPageBase::refreshStrip(int slot)
{
    HeroSelectLayer::Slots faces;
    for (const ObjectId id : heroList) {
        const HeroRecord *hero = recordOf(id);
        faces.push_back(hero ? std::optional(faceOf(*hero)) : std::nullopt);
    }
    strip->refreshHeroList(faces, slot);
}

int HeroPageBase::slotOf(ObjectId hero) const
{
    // Slots count from 1. An id that is not in the list gives one more than its size.
    return int(std::ranges::find(heroList, hero) - heroList.begin()) + 1;
}

void HeroPageBase::updateHeroInfo(int slot, bool isClick)
{
    // The figures are made before the ring turns to them. If the ring itself caused the selection,
    // isClick is false and it is left where it is.
    const bool another = std::exchange(curHeroItem, heroList[slot - 1]) != heroList[slot - 1];
    const int page = int(std::ranges::find(ring, curHeroItem, &Page::hero) - ring.begin()) + 1;
    LoadheroFromIndex(page);
    if (isClick && another)
        page_role->reload(page);
    loadHeroInfo();
}

void HeroPageBase::onTouchPage()
{
    const int page = page_role->getCurPageIdx();
    if (page >= 1 && page <= std::ssize(ring) && ring[page - 1].hero != curHeroItem)
        strip->scrollToEvent(slotOf(ring[page - 1].hero));
}

// Figures are made only for the page and its two neighbours.
void HeroPageBase::LoadheroFromIndex(int page)
{
    constexpr double Headroom = 24;
    const double floor = panel_name->height() + 10; // above the name
    const auto count = int(ring.size());
    // The neighbours wrap around: page 1 of 5 fills indices 0, 1 and 4. With one or two pages an
    // index comes up twice, and the check for children prevents a second figure. The ring must not
    // be empty, as count is the divisor.
    for (const int step : {0, 1, count - 1}) {
        const auto &[hero, panel] = ring[(page - 1 + step) % count];
        if (!panel->children().empty())
            continue;
        auto figure = make<SpineAnimationCreate>(hero.ObjectID);
        figure->fitInto(panel->height() - floor - Headroom);
        figure->setPosition(panel->width() / 2, floor);
        panel->addChild(figure);
    }
}

void HeroPageBase::showHero(const HeroRecord &hero, City_Position post)
{
    showHeroTitle(*lab_name, hero);
    lab_level->setText(std::to_string(hero.lv));
    showStars(*panel_star, hero.star);
    // Centres the visible stars rather than the whole panel. With half the stars, a panel 100 wide
    // in a parent of 300 has 50 missing; its middle goes to 175, so the filled half spans 125 to
    // 175, around the parent's middle at 150. From right to left the shift is reversed.
    const double missing = panel_star->width() * (MaxStarNum - hero.star) / MaxStarNum;
    panel_star->setAnchor(0.5, panel_star->anchor().y);
    panel_star->setPosition(
        (panel_star->parent()->width() + (layouts().isRightToLeft() ? -missing : missing)) / 2,
        panel_star->position().y);
    talents->setData(hero, post);
}
