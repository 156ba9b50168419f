/*
 * Shows the chance of each of four qualities and lists the properties of the piece that the marked
 * quality would give. The constructor fills the layout once and lists the design's own properties;
 * setData() then writes the chances and resets the mark through btnRateCallback(), the same path
 * that a tap takes. An orange design shows the other panel and keeps its first list.
 */
#include "game/screens/forge/craft/EquipQualityRateView.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"

namespace
{
struct Quality {
    Colors color;
    const char *button, *fill;
    Color words;
};
// One row for each button, and the loops below all run over this table. Its button names have to
// match those in quality_rate.csb.
constexpr Quality qualities[] = {
    {Colors::WHITE, "btn_rate_1", "bg_forge_white.png", {255, 255, 255}},
    {Colors::GREEN, "btn_rate_2", "bg_forge_green.png", {159, 240, 184}},
    {Colors::BLUE, "btn_rate_3", "bg_forge_blue.png", {150, 208, 255}},
    {Colors::PURPLE, "btn_rate_4", "bg_forge_purple.png", {222, 176, 255}},
};

void showProperties(ListView &list, std::int64_t equipment)
{
    // The list is filled again on each choice of a quality, so the old rows go first.
    list.removeAllItems();
    for (const auto &[key, value] : EquipGemLT::GetEquipProperty(equipment)) {
        const Ref<Node> row = layouts().make("shu_xing_tiao.csb", list.size());
        row->part<Label>("lab_property").setText(labelled(DescriptionLT::GetName(key)));
        row->part<Label>("lab_value").setText(convertkDecimalStyle(std::int64_t(value)));
        list.addItem(row);
    }
}
}

EquipQualityRateView::EquipQualityRateView(Size size, std::int64_t design, bool isOrange)
    : design(design), isOrange(isOrange)
{
    setSize(size);
    addChild(layouts().make("quality_rate.csb", size));
    part("panel_rates").setVisible(!isOrange);
    part("panel_orange").setVisible(isOrange);
    for (const Quality &quality : qualities) {
        Button &button = part<Button>(quality.button);
        button.setPressFeedback(false);
        // The color is copied into the callback, so each button keeps its own.
        button.onTap([this, color = quality.color] { btnRateCallback(color); });
        button.part<ProgressBar>("bar_rate").setFill(quality.fill);
        button.part<ProgressBar>("bar_rate").setMidpoint(0.25);
        button.part<Label>("lab_rate").setColor(quality.words);
    }
    showProperties(part<ListView>("list_property"), design);
}

void EquipQualityRateView::setData(const ForgeOdds &odds)
{
    if (isOrange)
        return;
    for (const Quality &quality : qualities) {
        // A quality missing from the odds counts as 0, since at() would throw for it. A chance of
        // 0.25 fills the bar to 25.
        const double chance = odds.contains(quality.color) ? odds.at(quality.color) : 0;
        Node &button = part(quality.button);
        button.part<ProgressBar>("bar_rate").setPercent(100 * chance);
        button.part<Label>("lab_rate").setText(convertPercent(chance));
    }
    btnRateCallback(Colors::WHITE);
}

void EquipQualityRateView::btnRateCallback(Colors color)
{
    for (const Quality &quality : qualities)
        part(quality.button).part("img_shine").setVisible(quality.color == color);
    // A result of 0 moves the mark but leaves the former properties standing.
    if (const std::int64_t result = EquipGemLT::GetMergeResult(design, int(color)))
        showProperties(part<ListView>("list_property"), result);
}
