/*
 * Cuts the text of a table into cells and turns them into typed members. The constructor reads the
 * column names with readLine, and each next() fills the same cells again, so a view that cell()
 * gave ends with its row. Columns are found by name once and then by the order of asking, so a
 * row's read must ask for the same columns in the same order every time. Mistakes are thrown as
 * TableError; one flag shared by all readers decides whether refuse and takeNote throw or only
 * log.
 */
#include "game/core/tables/TableReader.h"
#include "engine/base/Log.h"
#include "engine/base/readNumber.h"
#include "engine/files/Files.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include <algorithm>
#include <cmath>

namespace
{
bool isForgiving = false;

std::string contentOf(const std::string &name)
{
    std::optional<std::string> content = files().read(name + ".csv");
    if (!content)
        throw TableError(name + ".csv is missing");
    return std::move(*content);
}

// "1e-05" isn't below 0.
bool hasNegative(std::string_view cell)
{
    // A minus anywhere counts, so the value in "5:-3" is found too; only one right after an e
    // belongs to an exponent.
    for (std::size_t at = 0; (at = cell.find('-', at)) != cell.npos; ++at)
        if (at == 0 || (cell[at - 1] != 'e' && cell[at - 1] != 'E'))
            return true;
    return false;
}

// Whether players have a number of it, as of gold, so that none of it is no price and no prize. A bonus may
// be a fraction, and a level that something asks for 0.
bool isOwned(std::int64_t id)
{
    if (SILVER <= id && id <= Red_Count)
        return id != HERO_EXP && id != HERO_LV;
    constexpr int Technologies = 7;
    const int library = ItemLibClassify::GetLibraryOID(id);
    return library != 0 && library != Technologies;
}
}

std::string_view cutAt(std::string_view &rest, char sign)
{
    // "350:2000" gives "350" and leaves "2000". Without the sign the piece is the whole rest, and
    // min keeps the cut from running past its end.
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
    // Only the first colon parts the two: "1:2:3" gives the id 1 and hands "2:3" on as the value.
    std::string_view id = cutAt(cell, ':');
    return readCell(id, pair.id) && readCell(cell, pair.value);
}

TableReader::TableReader(const std::string &name) : TableReader(name, contentOf(name)) {}

TableReader::TableReader(std::string tableName, std::string text)
    : name(std::move(tableName)), content(std::move(text))
{
    // A byte order mark would otherwise become part of the first column's name, which no row could
    // then find.
    if (content.starts_with("\xEF\xBB\xBF"))
        at = 3;
    if (!readLine())
        mistake("the line with the columns' names is missing");
    // The cells are kept for reuse and never shrink, so used, not cells.size(), tells how many
    // belong to the line.
    columns.assign(cells.begin(), cells.begin() + used);
}

bool TableReader::next()
{
    // Starts the order of asking anew, so that the row's first column is places[0] again.
    asked = 0;
    do {
        if (!readLine())
            return false;
    } while (used == 1 && cells[0].empty());
    // With equal counts, a place found among the columns is also a valid index into the cells.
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
                // The ++at steps over the opening quote, and on later rounds over the second of a
                // doubled one: "a""b" adds a, then a quote, then b.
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
        // Takes a whole unquoted cell, or whatever follows a closing quote. At the end of the
        // content min stands in for the missing separator.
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

std::optional<std::string_view> TableReader::cell(std::string_view column)
{
    // Must be worked out before cellIfThere, which adds the place. A missing column is thus
    // refused when first asked for, not again for every row.
    const bool isNew = asked == places.size();
    const auto cell = cellIfThere(column);
    if (!cell && isNew)
        refuse("there is no column " + std::string(column));
    return cell;
}

std::optional<std::string_view> TableReader::cellIfThere(std::string_view column)
{
    // A missing column is remembered as columns.size(), one past the last, so later rows need no
    // search either.
    if (asked == places.size())
        places.push_back(std::find(columns.begin(), columns.end(), column) - columns.begin());
    const std::size_t place = places[asked++];
    if (place == columns.size())
        return {};
    return cells[place];
}

TableReader &TableReader::once()
{
    if (isForgiving)
        return *this;
    std::string name;
    for (std::size_t i = 0; i < asked; ++i)
        name += (i == 0 ? "" : ", ") + columns[places[i]] + " " + cells[places[i]];
    // emplace keeps the earlier entry, so the message names the line where the same cells stood
    // first.
    if (const auto [known, isNew] = names.emplace(name, line); !isNew)
        mistake(name + ": stands in line " + std::to_string(known->second) + " already");
    return *this;
}

void TableReader::expectNoneNegative(std::string_view column, std::string_view cell) const
{
    if (hasNegative(cell))
        mistake(std::string(column) + ": \"" + std::string(cell) + "\" is below 0");
}

void TableReader::expectThings(std::string_view column, std::string_view cell, const PairList &things) const
{
    const auto start = [&] { return std::string(column) + ": \"" + std::string(cell) + "\" "; };
    for (const IdValue &thing : things) {
        if (thing == IdValue()) // the tables' own word for nothing
            continue;
        const std::string id = std::to_string(thing.id);
        if (!DescriptionLT::IsNamed(thing.id))
            refuse(start() + "names " + id + ", and there is no text " + id + ".Name");
        if (thing.value < 1 && isOwned(thing.id))
            refuse(start() + "has less than one of " + id);
    }
}

void TableReader::refuse(const std::string &what) const
{
    // Throws and catches at once to get the file and line into the text; this returns only when
    // mistakes are forgiven.
    try {
        mistake(what);
    } catch (const TableError &mistake) {
        takeNote(mistake);
    }
}

void TableReader::forgive()
{
    isForgiving = true;
}

void TableReader::takeNote(const TableError &mistake)
{
    if (!isForgiving)
        throw mistake;
    logError(mistake.what());
}

void TableReader::mistake(const std::string &what) const
{
    throw TableError(name + ".csv, line " + std::to_string(line) + ", " + what);
}
