#pragma once
#include "engine/widget/TableView.h"
#include <functional>
#include <string_view>

// A list whose rows come from a data source and are used again. A row may answer taps.
class UIListViewEx : public TableView
{
public:
    static constexpr std::string_view CLICKED_TAG = "Clicked";

    // What a row may be, to hear of taps on it.
    struct TapListener {
        virtual ~TapListener() = default;
        virtual void listenerHandler(UIListViewEx &, std::string_view tag, Vec2 point) = 0;
    };
    // Rows count from 1.
    struct DataSource {
        std::function<int()> GetDataArrCount;
        std::function<Ref<Node>(int index)> GetItem;
        std::function<void(Node &item, int index)> setData;
        std::function<double(int index)> height;
    };

    using TableView::TableView;

    void setDelegateClass(DataSource);
    // All rows anew, from the first one on.
    void refresh();
    // The rows that are loaded, or one of them.
    void refreshData() { redraw(); }
    void UpdateOneItemByIndex(int index) { redraw(index - 1); }

protected:
    void tapped(const Touch &) override;
};
