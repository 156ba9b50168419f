/*
 * Fills a row with an alliance's facts and offers the actions that fit the row's kind. The
 * handlers are set once, in the constructor, and read aid when tapped, so a new setData is enough
 * to turn them to another alliance. Each order to the server first puts its button into waiting.
 */
#include "game/screens/alliance/join/AllianceListCell.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"

AllianceListCell::AllianceListCell()
{
    UseCSBFile("lian_meng_huandong_1.csb");
    lab_state->setText(i18n("applying") + "...");
    panel_icon->onTap([this] { pushPage(AllianceInfoPage, {AllianceNo(aid)}); });
    // Ties a button to an order. The button is held by reference, which holds good because it is a
    // part of this cell; the order is moved into the handler, which outlives this call.
    const auto give = [](Button &button, std::function<void()> order) {
        button.onTap([&button, order = std::move(order)] {
            WaitingView::startWaiting(&button);
            order();
        });
    };
    give(*btn_join, [this] { allianceBaseMgr().ApplyAlliance(aid); });
    give(*btn_agree, [this] { allianceBaseMgr().AgreeInvite(aid); });
    give(*btn_refuse, [this] { allianceBaseMgr().RejectInvite(aid); });
    give(*btn_revoke, [this] { allianceBaseMgr().CancelApplyAlliance(aid); });
}

void AllianceListCell::setData(const Row &row)
{
    const AllianceInfo &alliance = row.alliance;
    // Stored before showButtons, which reads aid and not the row's own copy.
    aid = alliance.aid;
    badge->setBadge(alliance.bottomUrl, alliance.topUrl);
    lab_name->setText(nameWithSign(alliance.sign, alliance.name));
    lab_leader->setText(factLine("alliance_leader", alliance.presidentName));
    lab_language->setText(languageLine(alliance.language));
    lab_member->setText(factLine("alliance_member", headCountText(alliance.headCount)));
    lab_power->setText(factLine("alliance_power", convertNumberWithUnit(double(alliance.power))));
    lab_kills->setText(labelled(i18n("killed_num"), convertNumberWithUnit(double(alliance.kills))));
    lab_gift->setText(factLine("gift_level", std::to_string(alliance.giftlevel)));
    showButtons(row);
}

// Sets the visibility of every button on each call, so nothing remains from a row of another kind.
void AllianceListCell::showButtons(const Row &row)
{
    for (Button *button : {&*btn_join, &*btn_agree, &*btn_refuse, &*btn_revoke})
        button->setTakes(aid);
    const bool open = row.alliance.isAutoJoin;
    btn_join->setVisible(row.kind == Kind::Ranked || row.kind == Kind::Found);
    btn_join->setText(open ? i18n("alliance_join") : i18n("apply"), "button_small");
    // An open alliance can be joined at any time. For one that wants applications, a Found row
    // turns the button off while the player's application waits, and a Ranked row leaves it on.
    btn_join->setEnabled(open || row.kind == Kind::Ranked || !AllianceLogic::CheckAllianceIsInApplyList(aid));
    btn_agree->setVisible(row.kind == Kind::Invitation);
    btn_refuse->setVisible(row.kind == Kind::Invitation);
    btn_revoke->setVisible(row.kind == Kind::Application);
    lab_state->setVisible(row.kind == Kind::Application);
}
