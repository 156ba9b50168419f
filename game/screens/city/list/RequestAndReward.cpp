/*
 * Shows one Need in a cell and keeps its name, by which the list tells whether its cells still
 * fit.
 */
#include "game/screens/city/list/RequestAndReward.h"
#include "game/core/constants/colors.h"

RequestAndReward::RequestAndReward(double width, std::string_view layout)
{
    UseCSBFile(layout, Size{width, 0});
    // Read before show() first recolours the label, or the layout's colour would be lost.
    missing = lab_name->color();
}

void RequestAndReward::show(const Need &need)
{
    const bool isMissing = need.isMet == false;
    name = need.name;
    img_icon->setPicture(need.icon);
    lab_name->setText(need.brief);
    lab_name->setColor(isMissing ? missing : COLOR_NEW_DETAIL_COLOR);
    btn_getresource->setVisible(need.jump && isMissing);
    btn_getresource->onTap(need.go);
}
