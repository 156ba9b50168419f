/*
 * Draws one welfare track: a bar with a gift at each threshold. The constructor takes the steps
 * from the rules and adds a mark for each, then fill shows the current progress and runs again on
 * each event_alliance_pay_back. A gift is locked, ready or claimed; fill shows this by picture and
 * shaking, and tapped decides by the same data. Both rely on gifts, steps and the track's reached
 * steps sharing one index.
 */
#include "game/screens/alliance/gifts/WelfareBar.h"
#include "engine/base/dice.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/alliance/AllianceRights.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>
#include <random>

namespace
{
// Stopping alone could leave the gift tilted in mid-swing, so the rotation is set back as well.
void standStill(Node &gift)
{
    gift.stopActions();
    gift.setRotation(0);
}

void shake(Node &gift)
{
    // Drawn once per call, so each gift keeps its own pause between 3 and 7 and the ready ones
    // don't all shake in step.
    const double rest = std::uniform_real_distribution(3.0, 7.0)(dice());
    gift.run(forever(
        sequence(repeat(2, sequence(rotateTo(0.1, -20), rotateTo(0.2, 20), rotateTo(0.1, 0))), wait(rest))));
}

std::string listOf(const PairList &rewards)
{
    const PlayerData *player = otherMgr().GetOwnData();
    // Rewards count twice for the alliance's president while doubling is on: a value of 50 is
    // listed as 100. Without the player's own record they are listed singly.
    const bool doubled =
        allianceExtMgr().getisDouble() && player && player->alliancePost == AORG_APOS_PRESIDENT;
    std::string lines;
    for (const IdValue &reward : rewards) {
        if (!lines.empty())
            lines += '\n';
        lines += severalOf(DescriptionLT::GetName(reward.id), std::int64_t(reward.value) * (doubled ? 2 : 1));
    }
    return lines;
}
}

WelfareBar::WelfareBar(alliancePayType kind, Words words)
    : kind(kind), words(words), steps(AllianceLT::GetActiveOrLogin(kind))
{
    UseCSBFile("lian_meng6.csb");
    lab_title->setText(i18n(words.title));
    lab_des->setText(i18n(words.description));
    // The marks must exist before fill runs, since it goes through gifts.
    for (std::size_t step = 0; step < steps.size(); ++step)
        addStep(step);
    gViewEvent().on(this, event_alliance_pay_back, [this] { fill(); });
    fill();
}

void WelfareBar::addStep(std::size_t step)
{
    // Places the mark by its threshold relative to the last one: 10, 20 and 40 give 0.25, 0.5 and
    // 1. On a scale 400 wide, the first lies at 100, or at 300 in a layout from right to left.
    const double share = double(steps[step].LoginMemberCount) / double(steps.back().LoginMemberCount);
    const Ref<Node> mark = layouts().make("alliance_welfare_step.csb");
    mark->setAnchor(0.5, 0);
    mark->setPosition(panel_scale->width() * (layouts().isRightToLeft() ? 1 - share : share), 0);
    mark->part<Label>("lab_threshold").setText(convertkDecimalStyle(steps[step].LoginMemberCount));
    // The last step lies at the end of the scale and gets no mark image.
    mark->part("img_mark").setVisible(step + 1 < steps.size());
    panel_scale->addChild(mark);

    gifts.emplace_back(&mark->part<Button>("btn_gift"));
    gifts.back()->setName("btn_gift_" + std::to_string(steps[step].Id));
    gifts.back()->onTap([this, step] { tapped(step); });
}

void WelfareBar::fill()
{
    const WelfareTrack &track = allianceExtMgr().getWelfare(kind);
    lab_value->setText(i18n(words.value, {{"num", track.value}}));
    // Without steps there is no last threshold to divide by. A value beyond it stays at 100
    // percent.
    if (!steps.empty())
        bar_value->setPercent(
            std::min(100.0, 100.0 * double(track.value) / double(steps.back().LoginMemberCount)));
    for (std::size_t step = 0; step < gifts.size(); ++step) {
        // The track lists only steps that have been reached, so its size tells which gifts are
        // still locked: with two entries, steps 0 and 1 are reached.
        const bool reached = step < track.steps.size(), claimed = reached && track.steps[step].isGet;
        gifts[step]->setPicture(claimed ? "btn_alliance_gift_open.png" : "btn_alliance_gift.png");
        // Comes first for each gift, because fill runs repeatedly and a new shake would otherwise
        // join one still running.
        standStill(*gifts[step]);
        if (reached && !claimed)
            shake(*gifts[step]);
    }
}

void WelfareBar::tapped(std::size_t step)
{
    const auto &reached = allianceExtMgr().getWelfare(kind).steps;
    const TipSource source{steps[step].Id};
    // A locked gift shows what it would bring.
    if (step >= reached.size())
        return popUnlockTip(listOf(steps[step].Reward), source);
    if (reached[step].isGet)
        return popUnlockTip(i18n("tip_repeat_get_invite_reward"), source);
    // The gift rests as soon as it is requested; the next fill sets its picture, and lets it shake
    // again if it is still unclaimed.
    standStill(*gifts[step]);
    allianceExtMgr().GetAlliancePayReward(reached[step].index, kind);
}
