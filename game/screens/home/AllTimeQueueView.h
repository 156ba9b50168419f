#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLBMainWidget.h"
#include <map>
#include <vector>

// All that is under way in the city and outside, over the bottom bar: a row each, with the one thing that
// helps it. The tab on top folds the list away and tells how many there are.
class AllTimeQueueView : public LayoutNode
{
public:
    AllTimeQueueView();

    // What the list and its tab cover on the screen; nothing when there is none.
    Rect area() const;

    // Came with the game's design; nothing depends on it today.
    double allHighe() const { return shownHeight; }

private:
    void changed(const QueueChange &);
    void initAllQueueListView();
    void tellOfArrivedArmies(const std::vector<QueueRecord> &news) const;
    void refreshTab();
    void updateSizeAndPos(double height);
    void animateHeight();
    double target() const { return isCloset ? 0 : double(queues.size()) * pitch; }

    // Marches count their ids for themselves.
    using RowKey = std::pair<bool, std::int64_t>;
    std::map<RowKey, Ref<TimeLBMainWidget>> rows;
    std::vector<QueueRecord> queues;
    bool isCloset = false;
    double shownHeight = 0, pitch = 0;

    Part<Node> img_list{this, "img_list"};
    Part<ScrollView> list{this, "list"};
    Part<Button> btn_close{this, "btn_close"};
    Part<Sprite> img_arrow{this, "img_arrow"};
    Part<Label> lab_count{this, "lab_count"};
};
