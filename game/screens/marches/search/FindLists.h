#pragma once
#include "game/core/MapPoint.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableCell.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>
#include <optional>
#include <string>

// What one kind of search has found. Each list looks around as soon as it is made.
class FindListLayer : public TableCell
{
protected:
    FindListLayer(Size, const std::string &nothingFound, TableViewController::Rows (*rows)());
    void reload(bool fromTop);

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};

class FindMonsterLayer : public FindListLayer
{
public:
    // The tutorial closes the page when its army has left.
    FindMonsterLayer(Size, std::function<void()> popCallback);

private:
    void refresh(bool isFound);

    const std::function<void()> popCallback;
    std::optional<MapPoint> shown; // the first in the list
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
