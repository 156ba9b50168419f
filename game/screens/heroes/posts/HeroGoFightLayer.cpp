/*
 * Shows the candidates for one post and sends the player's choice to HeroMgr. The list asks
 * GetAllResourceCell() for its rows, which also switches between the list and the notice for an
 * empty one; each row calls appoint() with its hero's id. The page closes when the change is
 * granted, or at once if the chosen hero already holds the post.
 */
#include "game/screens/heroes/posts/HeroGoFightLayer.h"
#include "game/core/Wish.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/screens/heroes/list/HeroListCell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/MoreInformation.h"
#include "game/ui/widgets/SubTitle.h"
#include <algorithm>

namespace
{
std::string characterFor(int post)
{
    return DescriptionLT::GetMoreInfo(City_Position_Char(post));
}

// The fourth character suits no post.
void explainCharacters()
{
    constexpr int Characters = 4;
    InfoSection strengths{.tbHead = {i18n("hero_tip_char"), i18n("hero_tip_intro")}};
    InfoSection posts{.tbHead = {i18n("hero_tip_char"), i18n("hero_tip_PopPosition")}};
    // Both tables get a row in each round, so they list the characters in the same order. Numbers
    // 1 to 3 are also cast to posts; 4 gets a text instead of a post's name.
    for (int i = 1; i <= Characters; ++i) {
        strengths.tbData.push_back({characterFor(i), City_Position_Des(i)});
        posts.tbData.push_back({characterFor(i), i < Characters ? City_Position_Name(City_Position(i))
                                                                : i18n("troop_lab_no_strongvs")});
    }
    make<MoreInformation>(MoreInformation::Contents{.frame = {.title = i18n("hero_tip_char_title")},
                                                    .info = {strengths, posts}})
        ->open();
}
}

void HeroGoFightLayer::loadView()
{
    setTitle(i18n("hero_go_fight"));
    load("hero_go_fight.csb");
    lab_post->setText(i18n("prison_position", {{"name", City_Position_Name(post)}}));
    lab_character->setText(labelled(i18n("heroSelect_tip"), characterFor(int(post))));
    btn_more_info->onTap(explainCharacters);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

// The player may have recruited meanwhile.
void HeroGoFightLayer::onEnter()
{
    SimpleControllerBase::onEnter();
    list->refreshWithLine();
}

// Runs at every refresh of the list. Only the first hero finds rows still empty, so only his
// HeroRow gets true as its last value.
TableViewController::Rows HeroGoFightLayer::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const HeroItem *hero : HeroLogic::candidatesFor(post, beHero))
        rows.push_back(
            tableRow<HeroListCell>(HeroRow{hero->id, [this, id = hero->id] { appoint(id); }, rows.empty()},
                                   {.cellHeight = HeroListCell::Height}));
    panel_choice->setVisible(!rows.empty());
    empty->setVisible(rows.empty());
    // Compares all heroes at leisure with the candidates, before any hint is added to rows. With 5
    // at leisure and 3 candidates somebody was left out, and a hint below the heroes says so;
    // without candidates the same text goes into the empty notice.
    const auto idle = std::ranges::count_if(heroMgr().GetSelfHeroItemList(), &HeroItem::isAtLeisure);
    const bool missesSomebody = idle > std::ssize(rows);
    if (rows.empty())
        empty->setContents({i18n(missesSomebody ? "same_hero_twice_tip" : "hero_empty_tip"),
                            [] { openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar); },
                            i18n("hero_empty_goto")});
    else if (missesSomebody)
        rows.push_back(tableRow<SubTitleBase>(i18n("same_hero_twice_tip"), {.cellHeight = 66}));
    // Comes last because it puts a hint in front: counted earlier, it would pass for a candidate.
    if (post == City_Position::Vindicator && !rows.empty())
        rows.insert(rows.begin(), tableRow<SubTitleBase>(i18n("protector_risk_tip"), {.cellHeight = 66}));
    return rows;
}

void HeroGoFightLayer::appoint(ObjectId hero)
{
    // An answer that came while the page was open may have given the hero the post.
    if (const HeroItem *chosen = heroMgr().GetHeroItemByID(hero); chosen && chosen->GetPosition() == post) {
        closePage(*this);
        return;
    }
    // The replaced hero is named only if he still holds this post; otherwise an empty id is sent,
    // as for a free post.
    const HeroItem *before = heroMgr().GetHeroItemByID(beHero); // he may have been captured since
    if (!heroMgr().SetHeroPosition(hero, before && before->GetPosition() == post ? beHero : ObjectId(), post))
        return;
    // Reached only if SetHeroPosition() accepted the request; after a refusal the page stays open
    // and no waiting starts.
    WaitingView::startWaiting();
    whenGranted(this, [this] { closePage(*this); });
}
