#pragma once
#include "engine/widget/ScrollView.h"
#include "game/model/city/BuildingLogic.h"
#include <functional>
#include <optional>
#include <vector>

class NewBuildingCell;

// Kinds of building one above the other. The player turns the wheel until one stands on its middle line; the
// further from it, the smaller and fainter the others.
class BuildingWheel : public ScrollView
{
public:
    using Listener = std::function<void(std::int64_t kind)>;

    BuildingWheel(Size, const std::vector<BuildingLogic::Offer> &, Listener chosen);
    ~BuildingWheel() override;

    // Entries count from 0, from the top.
    void choose(std::size_t entry, double seconds = 0);
    // Which one is chosen, and which the city may not have yet.
    void show(std::int64_t chosenKind);

private:
    void moved() override;
    // How many entries the wheel is turned from its first.
    double turned() const;

    std::vector<Ref<NewBuildingCell>> cells;
    std::optional<std::size_t> onLine; // the chosen one, once nobody drags
    Listener chosen;
};
