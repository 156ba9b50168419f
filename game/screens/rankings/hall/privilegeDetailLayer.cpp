/*
 * Shows one band at a time and rebuilds the whole list of sections whenever the level changes. The
 * level is the only state: turn moves it round the table and setLayerData draws the band that has
 * it. The requirement panel is made here, the reward and privilege panels come from hallLooks.
 */
#include "game/screens/rankings/hall/privilegeDetailLayer.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/text/I18n.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/rankings/hall/hallLooks.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
// A band of a single place shows one number and a wider one shows both ends: 1 and 1 give "1", 4
// and 10 give "4~10".
Ref<Node> requirementPanel(const HallBand &band)
{
    const std::string range =
        std::to_string(band.first) + (band.last > band.first ? "~" + std::to_string(band.last) : "");
    const Ref<Node> panel = layouts().make("hall_requirement.csb");
    panel->part<Label>("lab_range").setText(range);
    panel->part<Label>("lab_least").setText(i18n("hall_at_least", {{"num", HonorLT::LeastScore}}));
    return panel;
}
}

void privilegeDetailLayer::loadView()
{
    setTitle(i18n("text_moreinfo_privilege"));
    load("hall_privilege_detail.csb");
    bindArrows(*this, [this](int step) { turn(step); });
    setLayerData();
}

void privilegeDetailLayer::turn(int step)
{
    const int levels = int(HonorLT::getHonorFameRewardsList().size());
    // Levels count from 1, so the sum is done from 0 and moved back. Adding levels keeps it from
    // going negative: of 5 levels, a step of -1 from 1 gives (0 - 1 + 5) % 5 + 1 = 5, and a step
    // of 1 from 5 gives 1.
    level = (level - 1 + step + levels) % levels + 1;
    setLayerData();
}

void privilegeDetailLayer::setLayerData()
{
    const std::vector<HallBand> &bands = HonorLT::getHonorFameRewardsList();
    const auto *band = findBy(bands, level, &HallBand::level);
    // A level that the table lacks leaves the page as it was.
    if (!band)
        return;
    part<Sprite>("img_emblem").setPicture(honorEmblem(level));
    // The old sections must go first, or those of the new band would be added below them.
    sections->removeAllItems();
    sections->addItem(make<SubTitleWidget>(i18n("build_request")));
    sections->addItem(requirementPanel(*band));
    sections->addItem(make<SubTitleWidget>(i18n("week_reward")));
    sections->addItem(weeklyRewardPanel(*band));
    sections->addItem(make<SubTitleWidget>(i18n("text_moreinfo_privilege")));
    sections->addItem(privilegesPanel(*band));
    // The last band may have been scrolled down, and the new one should be read from its start.
    sections->jumpToTop();
}
