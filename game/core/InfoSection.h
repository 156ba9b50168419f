#pragma once
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// What a cell of a table holds. Numbers are shown as short as they can be, a picture stands before the words.
struct InfoValue {
    InfoValue(std::string text) : text(std::move(text)) {}
    InfoValue(const char *text) : text(text) {}
    InfoValue(std::string text, std::string picture) : text(std::move(text)), picture(std::move(picture)) {}
    template <class Number>
    requires std::integral<Number> || std::floating_point<Number> InfoValue(Number value)
        : number(double(value))
    {
    }

    std::string text, picture;
    std::optional<double> number;
};
using InfoRow = std::vector<InfoValue>;

// A part of what the information window tells: a description, a headline, and a table with its head. What is
// empty isn't shown.
struct InfoSection {
    std::string desc, subTitle;
    std::vector<std::string> tbHead;
    std::vector<InfoRow> tbData;
    std::optional<std::int64_t> currLv; // the row that begins with it is lit up; else as in the first section
    std::vector<int> invalid;           // rows that have no effect, counted from 1
    bool isReversal = false;            // the narrow column is the last one
};
