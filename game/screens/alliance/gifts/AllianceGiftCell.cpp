/*
 * Shows a gift box and requests its opening on a tap. The handler is set once in the constructor
 * and reads box.index only when tapped, so it fits whichever box setData stored last.
 */
#include "game/screens/alliance/gifts/AllianceGiftCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/Countdown.h"

AllianceGiftCell::AllianceGiftCell()
{
    UseCSBFile("li_wu_huadong.csb");
    btn_open->onTap([this] {
        WaitingView::startWaiting(&*btn_open);
        allianceExtMgr().ReqGetAllianceGift(box.index);
    });
}

void AllianceGiftCell::setData(const GiftBox &shown)
{
    box = shown;
    img_icon->setPicture(DescriptionLT::GetIcon(box.item));
    lab_name->setText(DescriptionLT::GetName(box.item));
    follow(*lab_time, box.timeInfo);
}
