/*
 * Builds a monster's card from the rule tables and the map tile. The constructor fills in the
 * fixed texts, then showRewards() and showLock() decide which icons and buttons are seen, and
 * showWandering() adds life and remaining time for one category of monsters. open() puts the
 * finished card above the windows. Attacking, rallying and sharing each take the card away before
 * they lead on.
 */
#include "game/screens/marches/tiles/NewMonsterInfoLayer.h"
#include "engine/tree/Action.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/marches/bookmarks/CollectSureWindow.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"
#include "game/ui/widgets/LoadingBarBase.h"

NewMonsterInfoLayer::NewMonsterInfoLayer(BlockPtr monster) : tile(std::move(monster))
{
    UseCSBFile("monster_info.csb");
    setTouchEnabled(true);
    img_monster->setPicture(DescriptionLT::GetIcon(tile->blockID));
    lab_name->setText(tileName(*tile));
    lab_level->setText(levelText(WorldMapLT::GetLV(tile->blockID)));
    lab_desc->setText(DescriptionLT::GetDes(tile->blockID));
    lab_pos->setText(placeText(tile->point));
    lab_close->run(forever(sequence(fadeIn(1), wait(0.2), fadeOut(1))));
    fitInto(*panel_mark,
            make<CollectSureWindow>(BookmarkRecord{tile->point, tileName(*tile), tile->blockID}, *this));
    showRewards();
    showLock();
    if (ItemLibClassify::GetCateIDOID(tile->blockID) == MONSTER_TIME_BLOCK)
        showWandering();

    Panel_2->setPressFeedback(false);
    Panel_2->onTap([this] { removeFromParent(); });
    gViewEvent().addBackSecondEventView(this, [this] { removeFromParent(); });
    btn_declare->onTap([this] { rally(); });
    btn_attack->onTap([this] {
        removeFromParent();
        marchTo(tile);
    });
    btn_jumpToChat->onTap([this] {
        removeFromParent();
        shareToChat(*tile);
    });
}

void NewMonsterInfoLayer::open()
{
    addWidgetToCurWindow(this, Layer::UpperWindows);
}

// A tip opened from a reward icon must not outlast the card.
void NewMonsterInfoLayer::onCleanup()
{
    stopUnlockTip();
}

void NewMonsterInfoLayer::showRewards()
{
    const MonsterSpoils spoils = WorldMapLT::GetRewardTypeCount(tile->blockID);
    // The layout decides what an icon stands for: its tag is the SpoilKind. Each child of the
    // panel has to carry such a tag and be a Widget, since the cast doesn't check.
    for (const Ref<Node> &icon : panel_rewards->children()) {
        const auto kind = SpoilKind(icon->tag());
        icon->setVisible(spoils.has(kind));
        static_cast<Widget &>(*icon).onTap([this, kind] {
            popUnlockTip(WorldMapLT::GetRewardDetail(tile->blockID, kind), {int(kind), 0});
        });
    }
    closeGaps(*panel_rewards, 30);
}

// The player works his way up, one level after the other.
void NewMonsterInfoLayer::showLock()
{
    // Whoever has beaten level 4 may attack level 5 and anything below; at level 6 the label names
    // 5 as the next one, and both attack buttons are hidden.
    const int next = playerMgr().GetBeatedLevel() + 1;
    const bool locked = next < WorldMapLT::GetLV(tile->blockID);
    lab_lock->setText(i18n("monster_not_unlock_title", {{"lv", next}}));
    lab_lock->setVisible(locked);
    btn_attack->setVisible(!locked);
    btn_declare->setVisible(!locked);
    // Being in an alliance is enough to enable the button; the building is looked at only when it
    // is tapped, in rally().
    btn_declare->setEnabled(allianceBaseMgr().GetAllianceID() != 0);
}

void NewMonsterInfoLayer::showWandering()
{
    // The progress is a fraction. 0.457 fills the bar to 45.7, while its text is cut to 45%.
    const double percent = tile->progress * 100;
    auto life = make<LoadingBarBase>(LoadingBarBase::conTypeNew, panel_bar->size());
    life->refreshView(percent, std::to_string(int(percent)) + "%");
    panel_bar->addChild(life);
    panel_life->setVisible(true);
    follow(*lab_time, tile->timeInfo, "after_over", [this] { removeFromParent(); });
}

void NewMonsterInfoLayer::rally()
{
    // The card stays open if the building is still locked.
    if (!isUnlocked(Build_Cate::Build_WarHalls))
        return;
    removeFromParent();
    rallyAgainst(tile);
}
