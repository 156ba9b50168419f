/*
 * Shows a won battle: banners unfold from the middle, then the loot pops in piece by piece, and
 * the popup settles once the pieces are there. The constructor filters the loot and starts
 * playOpenAction(), whose upper banner calls loadItem() when it has come to rest; that leads to
 * lootSettled(), directly or after a wait. leave() plays the opening backwards and removes the
 * layer at its end. The guide is told of the way through in lootSettled() and in onCleanup().
 */
#include "game/screens/reports/WinReportLayer.h"
#include "game/core/constants/chests.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/goods/PrizeRows.h"

namespace
{
constexpr Vec2 Middle{320, 520}; // from where the banners unfold

ActionPtr unfold(Node &banner)
{
    // The place from the layout has to be read before the banner is moved to the middle, since it
    // is where moveTo() brings it back.
    const Vec2 rest = banner.position();
    banner.setPosition(Middle);
    banner.setScale(0);
    // The banner is at half size after 0.1 seconds and full at 0.3, while its way home lasts from
    // 0.1 to 0.5.
    return together(sequence(scaleTo(0.1, 0.5), ease(Ease::SineIn, scaleTo(0.2, 1))),
                    sequence(wait(0.1), ease(Ease::BackOut, moveTo(0.4, rest))));
}

ActionPtr fold()
{
    // Shrinking waits for the last tenth of the half second, so the banner is seen travelling
    // before it vanishes.
    return together(ease(Ease::BackIn, moveTo(0.5, Middle)), sequence(wait(0.4), scaleTo(0.1, 0)));
}
}

WinReportLayer::WinReportLayer(const BattleReport &report)
    : BattlePopup("win_pop_layer.csb", report, Sound::WinWindown), loot(report.resourceList)
{
    bind(*this); // its own parts weren't there when the base found the others
    img_light->setColor(COLOR_TITLE_GOLD);
    // Empty entries go before loadItem() counts the loot, or they would take up cells and lengthen
    // the wait.
    std::erase_if(loot, [](const ObjectCount &pair) { return pair.id == 0 || pair.count == 0; });
    scroll_loot->onTap([this] { close(); });
    scroll_loot->setTouchEnabled(false);
    playOpenAction();
}

void WinReportLayer::playOpenAction()
{
    img_top->run(sequence(unfold(*img_top), call([this] { loadItem(); })));
    img_bottom->run(unfold(*img_bottom));
    panel_light->setScale(0);
    panel_light->setOpacity(0);
    panel_light->run(sequence(wait(0.1), ease(Ease::SineIn, together(fadeIn(0.4), scaleTo(0.4, 0.8)))));
}

void WinReportLayer::loadItem()
{
    const PrizeRows rows(loot.size(), scroll_loot->size());
    rows.prepare(*scroll_loot);
    for (std::size_t i = 0; i < loot.size(); ++i) {
        const auto cell = make<GetItemCellLayer>(Reward{loot[i].id, loot[i].count});
        rows.put(*cell, i);
        scroll_loot->content().addChild(cell);
        addGuide(loot[i].id, *cell);
        popIn(*cell, 0.2 + 0.1 * double(i));
    }
    if (loot.empty())
        return lootSettled();
    // In a lesson he looks at them for a moment, before anybody speaks.
    const double look = newGuideMgr().isWaitingFor(GuidePlace::MarchButton) ? 0.5 : 0;
    // Three pieces begin to pop in at 0.2, 0.3 and 0.4 seconds, and the popup settles at 0.7. From
    // PrizeRows::Awaited pieces on the wait grows no longer, so a large loot doesn't hold the
    // player up.
    run(sequence(wait(0.4 + 0.1 * double(std::min(loot.size(), PrizeRows::Awaited)) + look),
                 call([this] { lootSettled(); })));
}

void WinReportLayer::addGuide(std::int64_t key, Node &cell)
{
    if (key == SLAVE_COUNT)
        newGuideMgr().SetGuideWidget(GuidePlace::WonCaptives, cell, [] {});
    else if (key == PlainChest)
        newGuideMgr().SetGuideWidget(GuidePlace::WonChest, cell, [] {});
    else if (key == HERO_EXPPOOL)
        newGuideMgr().SetGuideWidget(GuidePlace::WonExperience, cell, [popup = Weak<WinReportLayer>(this)] {
            // The guide keeps this callback apart from the popup, so a weak reference is asked
            // whether there is still something to close.
            if (popup)
                popup.get()->close();
        });
}

void WinReportLayer::lootSettled()
{
    settle();
    // Touches were off while the pieces came in; they are let through only for a loot of at least
    // PrizeRows::Awaited pieces.
    scroll_loot->setTouchEnabled(loot.size() >= PrizeRows::Awaited);
    if (newGuideMgr().isWaitingFor(GuidePlace::MarchButton)) {
        img_tip->setVisible(false);
        newGuideMgr().doNextStep();
    }
}

void WinReportLayer::leave()
{
    BattlePopup::leave();
    img_bottom->run(fold());
    panel_light->run(ease(Ease::SineOut, fadeOut(0.5)));
    panel->run(sequence(wait(0.25), ease(Ease::SineOut, together(scaleTo(0.25, 0), moveTo(0.25, Middle)))));
    // The upper banner's fold takes 0.5 seconds, as long as the panel's 0.25 of waiting and 0.25
    // of shrinking, so the layer is removed when both have ended.
    img_top->run(sequence(fold(), call([this] { removeFromParent(); })));
}

void WinReportLayer::onCleanup()
{
    if (newGuideMgr().isWaitingFor(GuidePlace::MarchButton))
        newGuideMgr().doNextStep(); // a tap has closed it before its prizes had settled
    else
        newGuideMgr().stepDone(GuidePlace::WonExperience);
}
