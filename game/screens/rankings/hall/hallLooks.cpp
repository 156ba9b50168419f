/*
 * Makes the pieces that several hall pages share: picture names, the table of points, the two
 * panels of a band and the running play time. The band panels turn table data into nodes, and
 * privilegesPanel hands its rows to sectionPanel, which works out the height and stacks them.
 */
#include "game/screens/rankings/hall/hallLooks.h"
#include "engine/base/whole.h"
#include "engine/layout/Layouts.h"
#include "engine/time/Scheduler.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/rankings/hall/HallPrivilegeInfocell.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"

std::string honorEmblem(int level)
{
    return "Icon_honour_" + std::to_string(level) + ".png";
}

InfoSection pointsByPlace()
{
    InfoSection table{.tbHead = {i18n("honor_rank3"), i18n("honor_score")}};
    for (const auto &[place, points] : HonorLT::HonorRankDetail())
        table.tbData.push_back({place, points});
    return table;
}

Ref<Node> weeklyRewardPanel(const HallBand &band)
{
    const Ref<Node> panel = layouts().make("hall_week_reward.csb");
    // The number goes up for each reward, whether or not the layout has a place for it. Rewards
    // beyond the layout's places are left out.
    for (int number = 1; const IdValue &reward : band.Reward)
        if (Node *place = panel->find("reward_" + std::to_string(number++)))
            fitInto(*place, make<UpPopItemCellLayer>(Reward{reward.id, whole(reward.value)}));
    return panel;
}

Ref<Node> privilegesPanel(const HallBand &band)
{
    std::vector<Ref<Node>> rows;
    // A band may lack a skin of any kind, and then that row is missing. The skins keep this order
    // and the bonuses follow them.
    for (const auto &[skin, kind] : {std::pair{band.city, ExteriorKind::CityType},
                                     {band.avatars, ExteriorKind::IconType},
                                     {band.chat, ExteriorKind::BuddleType}})
        if (skin)
            rows.push_back(make<HallPrivilegeInfocell>(kind, *skin));
    for (const IdValue &bonus : band.buff)
        rows.push_back(make<HallPrivilegeInfocell>(bonus));
    return sectionPanel("panel_slate.png", rows);
}

// Each part brings a gap with it, and one gap is taken off at the start because the last part
// needs none. Parts of 50 and 30 give 34 + 56 + 36 = 126, which is two paddings of 20, the 80 of
// the parts and one gap of 6.
Ref<Node> sectionPanel(const char *picture, const std::vector<Ref<Node>> &parts)
{
    constexpr double Padding = 20, Gap = 6;
    double height = 2 * Padding - Gap;
    for (const Ref<Node> &part : parts)
        height += part->height() + Gap;
    auto panel = make<Panel>(picture);
    panel->setSize(SectionWidth + 2 * Padding, height);
    // Parts hang from their top edge, and top moves down. In a panel of 126 the first part of 50
    // hangs at 106 and the second at 50, so one of 30 ends at 20, the lower padding.
    for (double top = height - Padding; const Ref<Node> &part : parts) {
        part->setAnchor(0.5, 1);
        part->setPosition(panel->width() / 2, top);
        panel->addChild(part);
        top -= part->height() + Gap;
    }
    return panel;
}

void followPlayTime(Label &label, std::int64_t seconds, std::string words)
{
    // Keeps the moment when the count would have been 0, not a counter, so late or missed updates
    // do no harm. With 100 seconds played at time 1000, since is 900, and at 1005 the label shows
    // 105.
    follow(label, [words = std::move(words), since = scheduler().unixTime() - seconds] {
        const std::string time = getTimeStringBySeconds(scheduler().unixTime() - since);
        return words.empty() ? time : labelled(words, time);
    });
}
