/*
 * Shows a single ResourceRow as a table cell. setData writes the whole row over whatever the cell
 * showed before, and the row's one callback goes to both buttons and the badge, whichever of them
 * is visible.
 */
#include "game/screens/city/pages/ResourceShowCell.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/text/I18n.h"
#include "game/screens/boosts/boosts.h"
#include "game/ui/UnlockTip.h"

ResourceShowCell::ResourceShowCell()
{
    UseCSBFile("resource_show_cell.csb");
    // Two hops on the spot in 0.8 seconds and a rest of 2 make a loop of 2.8 seconds.
    img_buff->run(forever(sequence(jumpBy(0.8, {}, 10, 2), wait(2))));
    btn_down_arrow->onTap([] { popUnlockTip(i18n("Tip_Cultrue_Down"), {1, 0}); });
}

void ResourceShowCell::setData(const ResourceRow &row)
{
    img_icon->setPicture(row.icon);
    img_icon_2->setPicture(row.sign);
    lab_detail->setText(row.detail);
    lab_val->setText(row.val);
    lab_val->setColor(row.fontColor);
    btn_get->setVisible(row.button && !row.leadsToMore);
    btn_help->setVisible(row.button && row.leadsToMore);
    for (Button *button : {&*btn_get, &*btn_help}) {
        button->setText(row.button ? i18n(row.button) : "", "button_small");
        button->setEnabled(row.isEnabled);
        button->onTap(row.callback);
    }
    img_buff->setVisible(row.badge);
    img_buff->setPicture(row.badge ? boostIcon(row.badge) : "");
    img_buff->onTap(row.callback);
    btn_down_arrow->setVisible(row.isFalling);
    // Comes after the new text is in lab_val, whose width decides the place.
    placeArrow();
}

// Right after the number.
void ResourceShowCell::placeArrow()
{
    const double gap = btn_down_arrow->width() / 2;
    const double begin = lab_val->textOrigin().x;
    // x is the arrow's centre. A number 80 wide that begins at 0 and an arrow 20 wide give 90, or
    // -10 when reading from right to left.
    const double x = layouts().isRightToLeft() ? begin - gap : begin + lab_val->layout().size().width + gap;
    const Vec2 place = lab_val->worldPoint({x, lab_val->height() / 2});
    btn_down_arrow->setAnchor(0.5, 0.5);
    btn_down_arrow->setPosition(btn_down_arrow->parent()->ownPoint(place));
}
