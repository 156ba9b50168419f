#pragma once
#include "engine/widget/ScrollView.h"

class NewBuildingCell;

// Kinds of building one above the other. The player turns the wheel until one stands on its middle line; the
// further from it, the smaller and fainter the others.
class BuildingWheel : public ScrollView
{
public:
    struct Entry {
        std::int64_t kind = 0;
        bool isLock = false;
    };
    using Listener = std::function<void(std::int64_t kind)>;

    BuildingWheel(Size, const std::vector<Entry> &, Listener chosen);
    ~BuildingWheel() override;

    // Entries count from 0, from the top.
    void choose(std::size_t entry, double seconds = 0);

private:
    void moved() override;
    void tell(ScrollEvent) override;
    // How many entries the wheel is turned from its first.
    double turned() const;

    std::vector<Ref<NewBuildingCell>> cells;
    Listener chosen;
};
