#pragma once
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>
#include <string>

// What one kind of search has found. Each list looks around as soon as it is made.
class FindListLayer : public LayoutNode
{
public:
    // The player looks for something else. Whatever else is new leaves the list where he has scrolled it.
    void beginAtTop() { list->tableView().jumpToTop(); }

protected:
    FindListLayer(Size, const std::string &nothingFound, TableViewController::Rows (*rows)());
    void reload();

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};

class FindMonsterLayer : public FindListLayer
{
public:
    // The tutorial closes the page when its army has left.
    FindMonsterLayer(Size, std::function<void()> popCallback);

private:
    void refresh();

    const std::function<void()> popCallback;
};

class FindResourceLayer : public FindListLayer
{
public:
    explicit FindResourceLayer(Size);
};

class FindCityLayer : public FindListLayer
{
public:
    explicit FindCityLayer(Size);
};
