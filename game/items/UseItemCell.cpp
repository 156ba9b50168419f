/*
 * Shows one kind of speed-up and spends one on the queue that came with it. setData must come
 * before a tap can do anything, because a new row has no timeInfo.
 */
#include "game/items/UseItemCell.h"
#include "engine/text/Label.h"
#include "game/core/QueueLogic.h"
#include "game/core/TimeQueueMgr.h"
#include "game/screens/WaitingView.h"
#include "game/tables/DescriptionLT.h"
#include "game/text/I18n.h"
#include "game/text/NumberText.h"
#include "game/widgets/frames.h"

UseItemCell::UseItemCell()
{
    UseCSBFile("shang_dian_huadong.csb");
    btn_buy_new->setText(i18n("items_lab_use"), "button_small");
    btn_buy_new->onTap([this] { use(); });
}

void UseItemCell::setData(const SpeedUpItem &data)
{
    item = data;
    const std::string frame = getQualityFrame(item.ObjectID);
    // Goods without a frame for their quality get the white one.
    img_bg->setPicture(frame.empty() ? "frame_white.png" : frame);
    img_icon->setPicture(DescriptionLT::GetIcon(item.ObjectID));
    lab_desc->setText(DescriptionLT::GetName(item.ObjectID));
    lab_detail->setText(DescriptionLT::GetDes(item.ObjectID));
    lab_ownnum->setText(i18n("items_own") + convertThousandToKM(double(item.count)));
}

void UseItemCell::use()
{
    // Looks the queue up again at each tap, because the row still holds its timeInfo after the
    // queue is gone; no item is spent then.
    if (!item.timeInfo || !QueueLogic::GetTimeQueue(item.timeInfo->queueCate, item.timeInfo->timeID))
        return; // it ended meanwhile
    WaitingView::startWaiting(&*btn_buy_new);
    // One item per tap, however many the player owns.
    timeQueueMgr().SpeedUp(item.timeInfo->timeID, int(item.ObjectID), 1);
}
