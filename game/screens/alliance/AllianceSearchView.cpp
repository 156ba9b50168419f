/*
 * Passes the text of a search box to callbacks that the owner sets. The search button and the
 * return key have separate callbacks, and only the button is held back after a tap. The search and
 * cancel callbacks must be set before their buttons are tapped, while the return callback may be
 * missing.
 */
#include "game/screens/alliance/AllianceSearchView.h"
#include "game/core/gViewEvent.h"
#include "game/ui/WaitingView.h"
#include "game/ui/guardTyping.h"

AllianceSearchView::AllianceSearchView()
{
    UseCSBFile("lian_meng_huandong_3.csb");
    setBtnState(State::View);
    edit_search->setEnabled(false);
    gViewEvent().on(this, event_editbox_enable_change, [this] { edit_search->setEnabled(true); });
    guardTyping(*edit_search, {.masked = false});
    edit_search->onReturn([this] {
        if (!returned)
            return;
        WaitingView::startWaiting(&*btn_search);
        returned(edit_search->text());
    });
    btn_search->onTap([this] { searchTapped(); });
    btn_cancel->onTap([this] {
        // Cleared first, so that the callback finds the box empty.
        edit_search->setText("");
        cancel();
    });
}

void AllianceSearchView::setBtnState(State state)
{
    btn_search->setVisible(state == State::View);
    btn_cancel->setVisible(state == State::Cancel);
}

void AllianceSearchView::searchTapped()
{
    constexpr double FiveFrames = 5.0 / 60;
    // Exchange sets the flag and tells whether it was set already, so a second tap within 5 / 60
    // of a second, about 0.083, is dropped.
    if (std::exchange(resting, true))
        return;
    after(FiveFrames, [this] { resting = false; });
    WaitingView::startWaiting(&*btn_search);
    search(edit_search->text());
}
