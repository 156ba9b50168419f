/*
 * Builds small tips that split a number into what it is without a boost and what the boost adds or
 * saves, or that list several boosts with their time left. The static methods look up the running
 * boost by its bonus, work out the two parts and pass them as finished text to the constructor.
 * The numbers are fixed at that moment and don't follow later changes. popUp() then shows a tip
 * for a short while.
 */
#include "game/screens/boosts/PopBuffTipLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/boosts/boosts.h"
#include <algorithm>
#include <cmath>

namespace
{
struct Running {
    double value = 0;
    std::int64_t remaining = 0;
};

// Of several that give the same bonus, the one that came last.
Running runningBoost(int bonus)
{
    // Each match overwrites the one before, so shares aren't added up. A bonus that nothing gives
    // leaves both values at 0, and the tips then show a share of 0.
    Running found;
    for (const Buff &buff : buffMgr().GetBuffList())
        for (const auto &[given, share] : buff.bonuses)
            if (given == bonus)
                found = {share, buff.timeInfo->remaining()};
    return found;
}

// What the number is called that a boost raises.
std::int64_t nameOfNumber(int bonus)
{
    using Id = PropertyAdditionID;
    constexpr std::pair<int, int> names[] = {
        {Id::StoneProduction, 512}, {Id::FoodProduction, 510},   {Id::OreProduction, 513},
        {Id::WoodProduction, 511},  {Id::SliverProduction, 514}, {Id::MarchAmountAdd, 505},
        {Id::TroopAttackBuff, 500}, {Id::TroopDefenseBuff, 501}, {Id::Gathering, 507},
    };
    // A bonus that isn't in the table is looked up under its own number.
    const auto name = std::ranges::find(names, bonus, &std::pair<int, int>::first);
    return name == std::end(names) ? bonus : name->second;
}

std::string rounded(double number)
{
    return convertkDecimalStyle(std::llround(number));
}

Ref<PopBuffTipLayer> split(int bonus, double without, double share)
{
    return make<PopBuffTipLayer>(bonus, DescriptionLT::GetName(nameOfNumber(bonus)) + " " + rounded(without),
                                 "(+" + rounded(share) + ")");
}
}

Ref<PopBuffTipLayer> PopBuffTipLayer::production(int bonus, double base, double total)
{
    // The share is taken from the base, not from the total, which may contain other bonuses. With
    // a base of 1000, a total of 1400 and a boost of 0.25, the share is 250 and the tip reads 1150
    // and +250.
    const double share = base * runningBoost(bonus).value;
    return split(bonus, total - share, share);
}

Ref<PopBuffTipLayer> PopBuffTipLayer::people(int bonus, double base, double now)
{
    // Rounded down before it is subtracted, so that both parts are whole if now is, and add up to
    // it: a base of 101 with 0.25 gives 25, and 126 is split into 101 and +25.
    const double share = std::floor(base * runningBoost(bonus).value);
    return split(bonus, now - share, share);
}

Ref<PopBuffTipLayer> PopBuffTipLayer::upkeep(double eaten)
{
    // What is eaten already has the saving in it, so the amount before is worked out backwards:
    // 1000 eaten with a value of 0.25 gives 1250 before and -250 saved.
    const double before = eaten * (1 + runningBoost(PropertyAdditionID::ReduceUpKeep).value);
    return make<PopBuffTipLayer>(PropertyAdditionID::ReduceUpKeep,
                                 labelled(i18n("food_cost"), rounded(before)),
                                 "(-" + rounded(before - eaten) + ")");
}

PopBuffTipLayer::PopBuffTipLayer(int bonus, const std::string &number, const std::string &share)
{
    const Ref<Node> root = layouts().make("buff_tip_pop.csb");
    // The tip takes the size of its layout, and the layout is set to its corner so that the two
    // coincide. bind() has to come before the texts, as it connects the labels with the nodes of
    // the layout.
    setSize(root->size());
    root->setAnchor(0, 0);
    root->setPosition(0, 0);
    addChild(root);
    bind(*root);
    lab_name->setText(labelled(boostName(bonus), i18n("exterior_using")));
    lab_cur->setText(number);
    lab_add->setText(share);
}

PopBuffTipLayer::PopBuffTipLayer(const std::vector<int> &bonuses) : Panel("panel_slate.png")
{
    constexpr double Margin = 8;
    double y = 0;
    // Runs from the last bonus to the first while y grows, so the first one gets the highest y.
    // With cells 40 high, two of them stand at 8 and 48, and the panel ends up 96 high: 80 for the
    // cells and a margin of 8 at both ends.
    for (auto bonus = bonuses.rbegin(); bonus != bonuses.rend(); ++bonus) {
        auto cell = make<PopBuffTipCell>(*bonus);
        cell->setPosition(0, y + Margin);
        y += cell->height();
        setSize(cell->width(), y + 2 * Margin);
        addChild(std::move(cell));
    }
}

void PopBuffTipLayer::popUp()
{
    // Ends a showing that is still under way. Otherwise its fading and hiding would go on and take
    // the tip away too early.
    stopActions();
    setVisible(true);
    setOpacity(0);
    run(sequence(fadeIn(0.1), wait(2), fadeOut(0.3), hide()));
}

PopBuffTipCell::PopBuffTipCell(int bonus)
{
    UseCSBFile("buff_tip_pop_2.csb");
    icon->setPicture(boostIcon(bonus));
    lab_name->setText(boostName(bonus));
    lab_time->setText(getTimeStringBySeconds(runningBoost(bonus).remaining));
}
