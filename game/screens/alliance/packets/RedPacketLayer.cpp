#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"

void RedPacketLayer::Choice::bind(Node &window, int row, const char *picture)
{
    const std::string number = std::to_string(row);
    label = window.find<Label>("lab_value_" + number);
    slider = window.find<Slider>("slider_" + number);
    window.find("value_" + number)->find<Sprite>("img_value")->setPicture(picture);
    window.find<Button>("btn_down_" + number)->onTap([this] { set(chosen - 1); });
    window.find<Button>("btn_up_" + number)->onTap([this] { set(chosen + 1); });
    slider->onChange([this](int percent) {
        const int value = most * percent / 100;
        if (!movingSlider)
            set(value, value <= least);
    });
    set(least);
}

void RedPacketLayer::Choice::set(int value, bool moveSlider)
{
    chosen = std::clamp(value, least, most);
    label->setText(std::to_string(chosen));
    if (!moveSlider)
        return;
    movingSlider = true;
    slider->setPercent(100 * chosen / most);
    movingSlider = false;
}

RedPacketLayer::RedPacketLayer()
    : WindowBase({.title = i18n("lab_redPacket_title"), .wType = WindowType::Custom, .Cheight = 460}),
      redNum(RedPacket::MinRedNum, RedPacket::MaxredNum),
      CountNum(RedPacket::MinCountNum, RedPacket::MaxCountNum)
{
    load("RedBagSelect_json.csb");
    redNum.bind(*this, 1, "red_packet.png");
    CountNum.bind(*this, 2, "gold_HD.png");
    btn_send->onTap([this] { send(); });
    gViewEvent().on(this, event_redPacket_successBack, [this] { closeWindow(); });
    onTouch([this](TouchPhase phase, const Touch &touch) {
        if (phase == TouchPhase::Ended && !find("img_bg")->covers(touch.point))
            closeWindow();
        return true;
    });
}

void RedPacketLayer::send()
{
    if (bagMgr().GetCountByOID(GOLD) < CountNum.value()) {
        const WindowFrame frame{.title = i18n("tip_default_title"), .wType = WindowType::Small};
        return make<WindowWithALabel>(i18n("tip_errdefine_102"), frame)->open();
    }
    WaitingView::startWaiting(&*btn_send);
    allianceExtMgr().sendRedPacket(CountNum.value(), redNum.value());
}
