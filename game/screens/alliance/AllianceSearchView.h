#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/core/ViewEvent.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

inline constexpr ViewEvent<> event_editbox_enable_change;

// A box and a button to look for an alliance or a player. It takes no text before
// event_editbox_enable_change.
class AllianceSearchView : public LayoutNode
{
public:
    using Search = std::function<void(const std::string &text)>;

    AllianceSearchView();
    void setViewCallback(Search callback) { search = std::move(callback); }
    void addReturnListener(Search callback) { returned = std::move(callback); }
    // The box is empty by then.
    void setCancelCallback(std::function<void()> callback) { cancel = std::move(callback); }

    enum class State { View, Cancel };
    // Which of the two buttons is shown.
    void setBtnState(State);
    TextField &box() const { return *edit_search; }

private:
    void searchTapped();

    Search search, returned;
    std::function<void()> cancel;
    bool resting = false; // after a search
    Part<TextField> edit_search{this, "edit_search"};
    Part<Button> btn_search{this, "btn_search"}, btn_cancel{this, "btn_cancel"};
};
