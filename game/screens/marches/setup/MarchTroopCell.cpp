/*
 * Keeps one troop count in step between two buttons, a slider and a text field. They all end in
 * choose(), which holds the count within its limits, redraws the row and tells the page; the page
 * may answer with setData(). Until typing ends, or on Android until the slider is let go, the page
 * isn't told of the new count.
 */
#include "game/screens/marches/setup/MarchTroopCell.h"
#include "engine/phone/Phone.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/TableCell.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/troops/BarracksMgr.h"
#include <algorithm>
#include <cmath>

MarchTroopCell::MarchTroopCell()
{
    UseCSBFile("chu_zheng_ye_mia_huadong_0.csb");
    btn_down->onTap([this] { choose(row.curCount - 1); });
    btn_up->onTap([this] { choose(row.curCount + 1); });
    slider->onChange([this](int percent) { sliderCallback(percent); });
    slider->onRelease([this](int) { choose(row.curCount); });
    input_count->onEvent([this](TextEvent event) {
        if (event == TextEvent::Began) {
            choose(row.curCount);                               // the page offers nothing else by itself now
            input_count->setText(std::to_string(row.curCount)); // digits only, as they are typed
        } else if (event == TextEvent::Changed) {
            typed();
        } else if (event == TextEvent::Ended) {
            choose(typedCount());
        }
    });
}

void MarchTroopCell::setData(const MarchTroopRowData &data)
{
    // What he is just choosing, the page doesn't know yet.
    const bool isSameKind = row.troopID == data.troopID;
    const bool isTyping = isSameKind && input_count->isOpen();
    const bool isSliding = isSameKind && slider->isPressed() && phone().isAndroid();
    // Taken before row is overwritten, or the count under the finger would be lost. A cell that
    // gets another kind of troops takes the count from data.
    const std::int64_t count = isSliding ? row.curCount : data.curCount;
    row = data;
    row.curCount = std::min(count, row.totalCount);
    img_head->setTroop(row.troopID);
    lab_name->setText(DescriptionLT::GetName(row.troopID));
    lab_lv->setText(i18n("prison_lv", {{"lv", barracksMgr().getTroopLv(row.troopID)}}));
    lab_total->setText(i18n("of_whole", {{"whole", row.totalCount}}));
    if (!isTyping)
        input_count->setText(convertkDecimalStyle(row.curCount));
    showSlider();
}

void MarchTroopCell::sliderCallback(int percent)
{
    // With 5 troops, 50 percent gives (250 + 49) / 100 = 2 and 51 percent gives 3. 0 and 100
    // percent hit none and all exactly.
    const std::int64_t count = (row.totalCount * percent + 49) / 100; // a half goes down
    if (!phone().isAndroid())
        return choose(count);
    // The page hears of it when the finger lets go.
    row.curCount = count;
    showSlider();
}

std::int64_t MarchTroopCell::typedCount() const
{
    std::int64_t count = 0;
    return readCell(input_count->text(), count) ? std::min(count, row.totalCount) : 0;
}

void MarchTroopCell::typed()
{
    const std::int64_t count = typedCount();
    // Written back at each change, so that too high a number shrinks at once: 999 becomes 300 if
    // there are 300. Zero or unreadable text empties the field.
    input_count->setText(count > 0 ? std::to_string(count) : "");
}

void MarchTroopCell::choose(std::int64_t count)
{
    // The buttons pass one less or one more without looking, so -1 and total + 1 arrive here.
    row.curCount = std::max<std::int64_t>(0, std::min(count, row.totalCount));
    input_count->setText(convertkDecimalStyle(row.curCount));
    showSlider();
    // The page may fill this row anew.
    if (const TroopCountCallback tell = row.callback)
        tell(row.troopID, row.curCount);
}

void MarchTroopCell::showSlider()
{
    // Without troops the slider rests at 0, as there is nothing to divide by.
    slider->setPercent(
        row.totalCount > 0 ? int(std::lround(100.0 * double(row.curCount) / double(row.totalCount))) : 0);
}
