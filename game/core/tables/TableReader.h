#pragma once
#include "game/core/tables/TableCell.h"
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// A mistake in a table, with its file, line and column.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Reads a table: a file of comma-separated cells as a spreadsheet writes it, its first line naming the
// columns. A row is a struct that says which column fills which member:
//
//     struct StoreHouseRow {
//         int Index;
//         std::vector<int> ObjectCate;
//         void read(TableReader &cell) { cell("Index", Index).once()("ObjectCate", ObjectCate); }
//     };
//     for (StoreHouseRow &row : readTable<StoreHouseRow>("L_StoreHouse")) ...
//
// Members may be numbers, texts, bool, std::optional (an empty cell), std::vector (blanks between the
// entries) and pairs such as 341:1000: so many of a thing, or so much of a bonus. A number below 0, a thing
// that there isn't and a price or prize of nothing are mistakes, unless cell.any() reads the column.
class TableReader
{
public:
    // The table's name, without ".csv". Throws a TableError when there is no such file.
    explicit TableReader(const std::string &name);
    TableReader(std::string name, std::string content);

    bool next();
    template <class Member>
    TableReader &operator()(std::string_view column, Member &member)
    {
        const auto cell = this->cell(column);
        return cell ? readWithSense(column, member, filled(column, *cell, NamesThings<Member>)) : *this;
    }
    // What has been read of the row by now tells it from all others. Who serves by a table where another row
    // says the same refuses it: only one of them would count.
    TableReader &once();
    // What may cost nothing, or bring nothing: an empty list.
    template <class Member>
    TableReader &maybe(std::string_view column, Member &member)
    {
        const auto cell = this->cell(column);
        return cell ? readWithSense(column, member, *cell) : *this;
    }
    // A column whose numbers may be anything: below 0, or pairs that begin with a place or seconds, say.
    template <class Member>
    TableReader &any(std::string_view column, Member &member)
    {
        const auto cell = this->cell(column);
        return cell ? read(column, member, *cell) : *this;
    }
    // A number above 0, such as the seconds after which something comes again.
    template <class Number>
    TableReader &positive(std::string_view column, Number &member)
    {
        (*this)(column, member);
        if (member <= 0)
            mistake(std::string(column) + ": must be above 0");
        return *this;
    }
    // A column that not all tables of such rows have: without it the member stays as it is.
    template <class Member>
    TableReader &ifThere(std::string_view column, Member &member)
    {
        const auto cell = cellIfThere(column);
        return cell ? readWithSense(column, member, filled(column, *cell)) : *this;
    }
    // For rows that follow each other without a gap, such as levels.
    void expectTurn(const std::string &column, std::int64_t number, std::int64_t turn) const
    {
        if (number != turn)
            mistake(column + ": is " + std::to_string(number) + " where " + std::to_string(turn) +
                    " follows");
    }
    // Tells of a mistake in the row last read.
    [[noreturn]] void mistake(const std::string &what) const;
    void refuse(const std::string &what) const; // one with which a phone can go on

    // Who publishes tables, or serves by them, refuses a mistake. A phone has to play with what there is:
    // from now on it logs the mistake and goes on, without the row if that can't be read.
    static void forgive();
    static void takeNote(const TableError &);

private:
    template <class Member>
    TableReader &read(std::string_view column, Member &member, std::string_view cell)
    {
        if (!readCell(cell, member))
            mistake(std::string(column) + ": " +
                    (cell.empty() ? "is empty" : "can't read \"" + std::string(cell) + "\""));
        return *this;
    }
    template <class Member>
    TableReader &readWithSense(std::string_view column, Member &member, std::string_view cell)
    {
        read(column, member, cell);
        if constexpr (!std::is_same_v<Member, std::string>)
            expectNoneNegative(column, cell);
        if constexpr (NamesThings<Member>)
            expectThings(column, cell, thingsIn(member));
        return *this;
    }
    std::string_view filled(std::string_view column, std::string_view cell, bool mustBe = true) const
    {
        if (mustBe && cell.empty())
            mistake(std::string(column) + ": is empty");
        return cell;
    }
    void expectNoneNegative(std::string_view column, std::string_view cell) const;
    void expectThings(std::string_view column, std::string_view cell, const PairList &things) const;
    // A phone gets nothing where there is no such column: it leaves the member as it is.
    std::optional<std::string_view> cell(std::string_view column);
    std::optional<std::string_view> cellIfThere(std::string_view column);
    bool readLine();

    std::string name, content;
    std::size_t at = 0;
    int line = 0, lines = 0;
    std::vector<std::string> cells;
    std::size_t used = 0;
    std::vector<std::string> columns;
    std::unordered_map<std::string, int> names; // of the rows so far, with their lines
    std::vector<std::size_t> places; // where the members' columns stand, in the order they are asked for
    std::size_t asked = 0;
};

template <class Row>
std::vector<Row> readTable(TableReader reader)
{
    std::vector<Row> rows;
    while (reader.next())
        try {
            rows.emplace_back().read(reader);
        } catch (const TableError &mistake) {
            reader.takeNote(mistake);
            rows.pop_back();
        }
    return rows;
}

template <class Row>
std::vector<Row> readTable(const std::string &name)
{
    return readTable<Row>(TableReader(name));
}

// By one of their columns:  std::map<int, Goods> goods = readTable("L_Goods", &Goods::Index);
template <class Row, class Key>
std::map<Key, Row> readTable(const std::string &name, Key Row::*id)
{
    std::map<Key, Row> rows;
    for (Row &row : readTable<Row>(name))
        rows[row.*id] = std::move(row);
    return rows;
}

// Rows that this column numbers from 1 on, such as levels.
template <class Row>
std::vector<Row> readNumbered(const std::string &name, const char *column, int Row::*number)
{
    std::vector<Row> rows;
    for (TableReader cell(name); cell.next();) {
        rows.emplace_back().read(cell);
        cell.expectTurn(column, rows.back().*number, std::ssize(rows));
    }
    return rows;
}

// A table that has one row.
template <class Row>
Row readRow(const std::string &name)
{
    const std::vector<Row> rows = readTable<Row>(name);
    if (rows.size() != 1)
        throw TableError(name + ".csv, line 2, needs one row, and has " + std::to_string(rows.size()));
    return rows.front();
}
