#pragma once
#include <cstddef>
#include <optional>

// The light that runs round the lucky wheel: at full speed until the server has drawn, then ever slower,
// to rest on the cell that was won. Cells count from 1.
class RouletteSpin
{
public:
    explicit RouletteSpin(int from);

    void advance(double seconds);
    void stopOn(int won);

    int cell() const { return lit; }
    bool knowsItsEnd() const { return brakeCell.has_value(); }
    bool makesLastStep() const;
    // It has rested for a moment.
    bool isOver() const;

    // The first one for a cell that the wheel hasn't.
    static int cellOf(int index);

private:
    void step();

    int lit, steps = 0;
    std::size_t phase = 0;
    double waited = 0;
    std::optional<int> brakeCell;
};
