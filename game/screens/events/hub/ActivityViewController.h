#pragma once
#include "engine/widget/ListView.h"
#include "game/core/constants/events.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/PageSymbol.h"
#include <functional>
#include <string>
#include <vector>

// The events hub: the festivals in a pager that turns by itself, and under it a row for each running event.
class ActivityViewController : public SimpleControllerBase
{
private:
    void loadView() override;
    void refreshView();
    void addFestivals();
    struct Row {
        std::string name;
        std::function<Ref<Node>()> make;
    };
    void showRows();
    void addEventRows(std::vector<Row> &due, soloType);

    Ref<PageView> pager;
    Ref<PageSymbol> dots;
    Ref<ListView> list;
    Ref<EmptyListLayer> nothing;
};
