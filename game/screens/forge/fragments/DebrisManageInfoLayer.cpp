/*
 * A window about one thing to collect, be it troop fragments, hero shards or a piece of equipment:
 * what the player has of it and where to get more. upadteViewByType fills the part about the
 * thing, and for heroes it runs again after a recruitment. initSourceCell builds the source
 * buttons once and chooses the first. The chosen source is kept in selected, which gotoEvent reads
 * to decide where to go. For troops a source stands for a chest, otherwise for a sourceType, so
 * isTroops decides how it is read.
 */
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/Wish.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/troops/FragmentLT.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/forge/fragments/sourceTexts.h"
#include "game/screens/goods/PropGetController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/textLabels.h"

namespace
{
using DebrisManageType::armDebris, DebrisManageType::heroDebris;
constexpr std::size_t Crowded = 5; // sources, from which on chests are drawn smaller

const char *titleOf(DebrisManageType mode)
{
    // The keys are those of the collection page's tabs, so the window bears the name of the tab
    // its thing belongs to.
    return mode == armDebris    ? "arm_debris_tab"
           : mode == heroDebris ? "hero_debris_tab"
                                : "recommend_equip_tab";
}

const char *iconOf(sourceType kind)
{
    switch (kind) {
    case sourceType::chests:
        return "icon_fragment_box.png";
    case sourceType::material_box:
        return "icon_fragment_material.png";
    case sourceType::monster:
        return "icon_fragment_monster.png";
    case sourceType::recruit:
        return "icon_fragment_recruit.png";
    // Kinds without a picture of their own share this one, alkan among them.
    default:
        return "icon_aciticity.png";
    }
}

void goTo(sourceType kind)
{
    // There is no default: a kind that is not listed leads nowhere.
    switch (kind) {
    case sourceType::chests:
        return pushPage(ChestsPage);
    case sourceType::material_box:
        return openGetMore(MATERIAL_GET_MORE_SHOP_ITEM);
    case sourceType::monster:
        return jumpToMap();
    case sourceType::recruit:
        return openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar);
    case sourceType::alkan:
        screens().openRecharge();
    }
}

std::int64_t owned(std::int64_t id)
{
    return std::int64_t(bagMgr().GetCountByOID(id));
}

// With a need the text sets the count against it, otherwise it gives the count alone.
std::string ownedText(std::int64_t count, std::optional<std::int64_t> needed = {})
{
    return labelled(i18n("items_own"), needed ? outOf(count, *needed) : convertkDecimalStyle(count));
}
}

DebrisManageInfoLayer::DebrisManageInfoLayer(const DebrisInfo &info)
    : WindowBase({.title = i18n(titleOf(info.debrisType)), .wType = WindowType::Custom, .Cheight = 660}),
      info(info)
{
    load("debris_manage_info.csb");
    part<Label>("lab_sources")
        .setText(i18n(info.debrisType == DebrisManageType::recommEquip ? "material_get_path_title"
                                                                       : "get_path_title"));
    list_text->setAlignment(layouts().isRightToLeft() ? 1 : 0);
    btn_go->onTap([this] { gotoEvent(); });
    // Recruiting leaves this window open, so the shard count and the button have to be drawn
    // again. Unlocking troops closes it instead, and a piece of equipment has no action here.
    if (info.debrisType == heroDebris)
        gViewEvent().on(this, event_operate_hero_success, [this] { upadteViewByType(); });
    upadteViewByType();
    initSourceCell();
}

void DebrisManageInfoLayer::upadteViewByType()
{
    // Comes before the parts for each type, since showFragment and showShard put a rank frame in
    // place of the quality frame set here.
    showFramed(*img_frame, sought());
    lab_name->setText(DescriptionLT::GetName(sought()));
    lab_name->setColor(getHeroQualityColor(HeroLT::GetHeroQuality(info.id)));
    if (isTroops())
        showFragment();
    else if (info.debrisType == heroDebris)
        showShard();
    else
        showPiece();
}

void DebrisManageInfoLayer::showFragment()
{
    img_frame->setPicture(getArmRankFrame(info.rank));
    // For troops that are already unlocked, or not to be had for fragments, the count is all there
    // is to tell; no need is shown and no button is set up.
    if (barracksMgr().CheckTroopLock(info.id) ||
        FragmentLT::GetTroopFragmentShow(info.debris) != FragmentShow::ByFragments)
        return lab_own->setText(ownedText(owned(info.debris)));
    // Level 1 stands for the unlocking, as on the cell in the list.
    const TroopCond cost = TroopLT::GetTroopCond(info.id, 1);
    const std::int64_t count = owned(cost.fragment);
    lab_own->setText(ownedText(count, cost.fragments));
    lab_unlock->setVisible(true);
    btn_action->setVisible(true);
    btn_action->setText(i18n("alliance_open_help_slot"), "button_small");
    // The same test as in ArmDebrisCell, so the button works in just those cases in which the cell
    // says that the troops can be unlocked.
    btn_action->setEnabled(count > 0 && count >= cost.fragments);
    btn_action->onTap([this] {
        WaitingView::startWaiting(&*btn_action);
        barracksMgr().ReqUnLockTroop(info.id);
        // The tap alone does not close the window; that is left until the request has been
        // granted.
        whenGranted(this, [this] { closeWindow(); });
    });
}

void DebrisManageInfoLayer::showShard()
{
    img_frame->setPicture(getheroQualityFrame(info.rank));
    lab_own->setText(ownedText(owned(info.debris), ShardsForHero));
    btn_action->setVisible(true);
    btn_action->setText(i18n("recruit_hero"), "button_small");
    // Tested on each redraw, so that after a recruitment the button goes off if too few shards are
    // left for another.
    btn_action->setEnabled(owned(info.debris) >= ShardsForHero);
    btn_action->onTap([this] { recruitHeroEvent(); });
}

void DebrisManageInfoLayer::showPiece()
{
    // The level is joined to the text that upadteViewByType has just written. Without that fresh
    // name, a second run would add the level twice.
    lab_name->setText(ofLevel(i18n("Goods_LV", {{"lv", EquipGemLT::GetEquipLV(info.id)}}), lab_name->text()));
    lab_own->setText(labelled(i18n("build_request")));
    list_materials->setVisible(true);
    // Each unit gets its own icon: a need of 3 shows three. Needs that are not materials, such as
    // other goods, show none. The list is not emptied first, which works because this runs once
    // per window.
    for (const IdValue &need : EquipGemLogic::GetMaterials(info.id))
        for (int unit = 0; unit < need.value && ItemLibClassify::GetCateIDOID(need.id) == MATERIAL; ++unit) {
            const Ref<Node> icon = layouts().make("debris_material.csb");
            showFramed(icon->part<Panel>("img_material"), need.id);
            list_materials->addItem(icon);
        }
}

void DebrisManageInfoLayer::recruitHeroEvent() const
{
    // Only the shard's id goes into the answer, so it does not depend on this window.
    ask(i18n("recruit_hero"), i18n("confirm_recruit_hero", {{"name", DescriptionLT::GetName(info.debris)}}),
        [shard = info.debris] { heroMgr().RecruitHero(shard); });
}

// They share the window's width.
void DebrisManageInfoLayer::initSourceCell()
{
    sources = FragmentLT::getProvenance(sought());
    // Without sources nothing gets selected, and the go button then merely closes the window.
    if (sources.empty())
        return;
    // A panel 600 wide with four sources gives slots of 150, starting at 0, 150, 300 and 450.
    const Size slot{Panel_4->width() / double(sources.size()), Panel_4->height()};
    for (std::size_t at = 0; at < sources.size(); ++at) {
        const Ref<Node> cell = makeSourceCell(sources[at], slot);
        // With the anchor in the corner, the position below is the slot's left edge.
        cell->setAnchor(0, 0);
        cell->setPosition(slot.width * double(at), 0);
        // The divider stands between neighbours, so the first cell has none.
        cell->part("img_divide").setVisible(at > 0);
        Panel_4->addChild(cell);
    }
    // Only now, as the choice is marked by going through the cells already in the panel.
    updateSourceInfo(sources.front());
}

Ref<Node> DebrisManageInfoLayer::makeSourceCell(int source, Size slot)
{
    const Ref<Node> cell = layouts().make("debris_source_btn.csb", slot, {"img_divide"});
    cell->setName("source_" + std::to_string(source));
    // updateSourceInfo knows the cell of the chosen source by this tag.
    cell->setTag(source);
    Button &button = cell->part<Button>("btn_source");
    // The sources of troops are all chests and share one picture; the label below tells their
    // ranks apart.
    button.setPicture(isTroops() ? "icon_monster_box.png" : iconOf(sourceType(source)));
    button.onTap([this, source] { updateSourceInfo(source); });
    if (isTroops())
        cell->part<Label>("lab_rank").setText(chestRankName(info.debris, source));
    return cell;
}

void DebrisManageInfoLayer::updateSourceInfo(int source)
{
    // Stores the new choice and compares the former one: a second tap on the same source changes
    // nothing. At first there is no former choice, which equals no source, so the first call
    // always goes through.
    if (std::exchange(selected, source) == source)
        return;
    const bool isCrowded = isTroops() && sources.size() >= Crowded;
    // Expects nothing but source cells in the panel, as each child must have these two parts.
    for (const Ref<Node> &cell : Panel_4->children()) {
        const bool isChosen = cell->tag() == source;
        // The chosen button is drawn at 1.2 and the others at 1; for a crowded row of chests that
        // becomes 1 and 0.8.
        cell->part("btn_source").setScale((isChosen ? 1.2 : 1) - (isCrowded ? 0.2 : 0));
        cell->part("img_arrow").setVisible(isChosen);
    }
    const auto text = isTroops() ? chestText(info.debris, source)
                                 : sourceText(info.debrisType, sought(), sourceType(source));
    if (!text)
        return;
    const Ref<Label> words = paragraph(*text, "ink", list_text->width());
    words->setName("lab_source");
    // The former text goes first, so that one paragraph is shown at a time.
    list_text->removeAllItems();
    list_text->addItem(words);
    // The player may have scrolled down in the former text.
    list_text->jumpToTop();
}

void DebrisManageInfoLayer::gotoEvent()
{
    // Closed before the jump, so that the window does not stay over the place it leads to.
    closeWindow();
    if (selected)
        goTo(isTroops() ? sourceType::chests : sourceType(*selected));
}
