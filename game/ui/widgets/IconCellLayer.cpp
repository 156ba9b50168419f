/*
 * Fills a portrait's cell from a choice, or hides it when the id is 0, and hands the id to the
 * choice's listener on a tap.
 */
#include "game/ui/widgets/IconCellLayer.h"

void IconCellLayer::setData(const PortraitChoice &choice)
{
    setVisible(choice.iconID != 0);
    if (!isVisible())
        return;
    img_icon->setPicture(choice.icon);
    img_frame->setPicture(choice.frame);
    img_select->setVisible(choice.isSelecte);
    img_icon_bg->onTap([choice] {
        if (choice.listener)
            choice.listener(choice.iconID);
    });
}
