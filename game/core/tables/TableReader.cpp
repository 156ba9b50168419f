#include "game/core/tables/TableReader.h"

#include <charconv>

#include "engine/files/Files.h"

namespace
{
std::string contentOf(const std::string &name)
{
    std::optional<std::string> content = files().read(name + ".csv");
    if (!content)
        throw TableError(name + ".csv is missing");
    return std::move(*content);
}

template <class Number>
bool readNumber(std::string_view cell, Number &number)
{
    auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), number);
    return error == std::errc() && end == cell.data() + cell.size();
}
}

std::string_view cutAt(std::string_view &rest, char sign)
{
    std::string_view piece = rest.substr(0, rest.find(sign));
    rest.remove_prefix(std::min(piece.size() + 1, rest.size()));
    return piece;
}

bool readCell(std::string_view cell, std::int64_t &number)
{
    return readNumber(cell, number);
}

bool readCell(std::string_view cell, double &number)
{
    return readNumber(cell, number) && std::isfinite(number);
}

bool readCell(std::string_view cell, bool &yes)
{
    yes = cell == "1";
    return yes || cell == "0";
}

bool readCell(std::string_view cell, std::string &text)
{
    text = cell;
    return true;
}

bool readCell(std::string_view cell, IdValue &pair)
{
    std::string_view id = cutAt(cell, ':');
    return readCell(id, pair.id) && readCell(cell, pair.value);
}

TableReader::TableReader(const std::string &name) : TableReader(name, contentOf(name)) {}

TableReader::TableReader(std::string tableName, std::string text)
    : name(std::move(tableName)), content(std::move(text))
{
    if (content.starts_with("\xEF\xBB\xBF"))
        at = 3;
    if (!readLine())
        mistake("the line with the columns' names is missing");
    columns.assign(cells.begin(), cells.begin() + used);
}

bool TableReader::next()
{
    asked = 0;
    do {
        if (!readLine())
            return false;
    } while (used == 1 && cells[0].empty());
    if (used != columns.size())
        mistake("has " + std::to_string(used) + " cells for " + std::to_string(columns.size()) + " columns");
    return true;
}

// A cell in double quotes may hold commas, line breaks and, written twice, double quotes.
bool TableReader::readLine()
{
    if (at >= content.size())
        return false;
    line = ++lines;
    used = 0;
    while (true) {
        if (used == cells.size())
            cells.emplace_back();
        std::string &cell = cells[used++];
        cell.clear();
        if (at < content.size() && content[at] == '"') {
            while (true) {
                std::size_t end = content.find('"', ++at);
                if (end == std::string::npos)
                    mistake("a double quote isn't closed");
                cell.append(content, at, end - at);
                at = end + 1;
                if (at >= content.size() || content[at] != '"')
                    break;
                cell += '"';
            }
            lines += std::count(cell.begin(), cell.end(), '\n');
        }
        std::size_t end = std::min(content.find_first_of(",\n", at), content.size());
        cell.append(content, at, end - at);
        at = end + 1;
        if (end < content.size() && content[end] == ',')
            continue;
        if (cell.ends_with('\r'))
            cell.pop_back();
        return true;
    }
}

std::string_view TableReader::cell(std::string_view column)
{
    const auto cell = cellIfThere(column);
    if (!cell)
        mistake("there is no column " + std::string(column));
    return *cell;
}

std::optional<std::string_view> TableReader::cellIfThere(std::string_view column)
{
    if (asked == places.size())
        places.push_back(std::find(columns.begin(), columns.end(), column) - columns.begin());
    const std::size_t place = places[asked++];
    if (place == columns.size())
        return {};
    return cells[place];
}

void TableReader::mistake(const std::string &what) const
{
    throw TableError(name + ".csv, line " + std::to_string(line) + ", " + what);
}
