/*
 * Spoils table cells, columns and rows in one way per test run and checks that the readers refuse
 * the damage or that a running world bears it. The fixture copies the tables to the writable
 * folder and learns which readers need which table. The test then damages the tables in memory,
 * and each attempt is written out and read back at once. What was accepted stays, until mistakes
 * between tables are undone one table at a time. Two further tests pin the wording of mistakes and
 * the tables in which rows may repeat.
 */
#include "engine/base/Log.h"
#include "engine/base/split.h"
#include "game/core/constants/times.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/Handlers.h"
#include "support/Parrot.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <fstream>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace
{
// What hands and spreadsheets do to a cell.
struct Damage {
    // The part is a regular expression and "becomes" its replacement. Where both are empty, the
    // test picks what to do by the name.
    const char *name;
    const char *part = "", *becomes = "";
};
// In "366:100 97010:1" the first number is 366 and the last is the 1 at the very end, so "Unknown"
// gives "98765432:100 97010:1" and "Negative" gives "366:100 97010:-100".
constexpr const char *FirstNumber = "\\d+", *LastNumber = "[\\d.]+$";
const Damage damages[] = {{"Letter", LastNumber, "$&o"},
                          {"Empty", ".+"},
                          {"Nothing", LastNumber, "0"},
                          {"Negative", LastNumber, "-100"},
                          {"Unknown", FirstNumber, "98765432"},
                          {"Swapped"}, // with its neighbour
                          {"Renamed"}, // the column
                          {"Copied"},  // the row
                          {"Deleted"}};

// The game's own way to write waits for the disk, thousands of times.
void put(const std::string &table, const std::string &text)
{
    // The stream is a temporary, so it is flushed and closed at the end of the statement, before a
    // reader opens the file.
    std::ofstream(files().writable(table + ".csv")) << text;
}

struct Table {
    std::string name;
    std::vector<std::string> columns;
    std::vector<std::vector<std::string>> rows;
    // Filled by findReaders(). A table without readers is left out of the damage.
    std::vector<const LookupBase *> readers;

    explicit Table(const std::string &tableName) : name(tableName)
    {
        // Reads from the assets and not through the search folders, so a new Table is whole even
        // while a damaged copy lies in the writable folder. undoWhatBrings() relies on this.
        const std::string text = readFile(ASSETS "/tables/" + name + ".csv").value();
        columns = split(text.substr(0, text.find('\n')), ",");
        for (TableReader cell(name, text); cell.next();) {
            rows.emplace_back();
            for (const std::string &column : columns)
                cell(column, rows.back().emplace_back());
        }
    }
    // Cells are quoted and the quotes in them doubled, so commas, quotes and line breaks survive:
    // a"b is written as "a""b". The header goes out bare, as the constructor splits it at plain
    // commas.
    void write() const
    {
        std::string text;
        for (const std::string &column : columns)
            text += (text.empty() ? "" : ",") + column;
        for (const auto &row : rows)
            for (std::size_t i = 0; i < row.size(); ++i) {
                text += i == 0 ? "\n\"" : ",\"";
                for (const char letter : row[i])
                    text.append(letter == '"' ? 2 : 1, letter);
                text += '"';
            }
        put(name, text);
    }
    // Why the game doesn't take it as it stands.
    std::string mistake() const
    {
        write();
        // All of them forget before the first one builds, so none is built while another reader of
        // this table still holds the old rows.
        for (const LookupBase *reader : readers)
            reader->forget();
        try {
            for (const LookupBase *reader : readers)
                reader->build();
        } catch (const TableError &error) {
            return error.what();
        }
        return "";
    }
};

class DamagedTables : public testing::TestWithParam<Damage>
{
protected:
    DamagedTables()
    {
        for (const std::string &file : files().list(ASSETS "/tables/"))
            tables.emplace_back(file.substr(0, file.find('.'))).write();
        // The writable folder comes first, so that the copies there hide the assets of the same
        // name.
        files().setSearchFolders({files().writableFolder(), ASSETS});
        readTables();
        findReaders();
    }
    // Whoever can't do without a table names it.
    void findReaders()
    {
        // With all tables emptied, a reader fails on one it needs. That one is written back whole
        // and noted, and the reader tries again until it builds. Its tables are emptied once more
        // afterwards, or the next reader wouldn't miss them.
        const auto empty = [](const Table &table) { put(table.name, ""); };
        std::ranges::for_each(tables, empty);
        for (const LookupBase *reader : LookupBase::all()) {
            std::vector<Table *> read;
            for (bool isBuilt = false; !isBuilt;) {
                reader->forget();
                try {
                    reader->build();
                    isBuilt = true;
                } catch (const TableError &error) {
                    const std::string what = error.what();
                    const auto named =
                        std::ranges::find(tables, what.substr(0, what.find('.')), &Table::name);
                    ASSERT_NE(named, tables.end()) << what;
                    named->write();
                    named->readers.push_back(reader);
                    read.push_back(&*named);
                }
            }
            for (const Table *table : read)
                empty(*table);
        }
        for (const Table &table : tables)
            table.write();
    }

    // What is refused is put right again. What is taken stays, and must do no harm.
    template <class Part>
    void damage(const Table &table, Part &part, const Part &damaged)
    {
        // The part must lie inside the table, since mistake() writes the table with the change in
        // it. Damage that changes nothing, such as a pattern without a match, isn't counted.
        const Part whole = std::exchange(part, damaged);
        if (part == whole || table.mistake().empty())
            return;
        ++refused;
        part = whole;
        // Called for its effect: it writes the whole table again and lets the readers build from
        // it.
        table.mistake();
    }
    // One table may name what another one should have. The first mistake that is left.
    static std::string mistakeInAll()
    {
        try {
            readTables();
        } catch (const TableError &error) {
            return error.what();
        }
        return "";
    }
    void undoWhatBrings(const std::string &mistake)
    {
        // The table that is named shows the mistake but needn't be the cause. So one table after
        // another is made whole until the named one is accepted, and those that didn't help get
        // their damage back.
        const auto named = std::ranges::find(tables, mistake.substr(0, mistake.find('.')), &Table::name);
        ASSERT_NE(named, tables.end()) << mistake;
        for (Table &table : tables) {
            Table whole(table.name);
            // Calling it twice restores the first state. The readers aren't swapped, as the fresh
            // table has none.
            const auto exchange = [&] {
                std::swap(table.rows, whole.rows);
                std::swap(table.columns, whole.columns);
                table.mistake();
            };
            exchange();
            if (named->mistake().empty())
                return;
            exchange();
        }
        FAIL() << mistake;
    }
    // Three players ask for everything, at random and in earnest.
    void askForAll(World &world)
    {
        for (const char *account : {"newcomer", "settled", "veteran"}) {
            Player &player = *world.rolesOf(account)[0];
            // This stays in place after the function returns. It reaches the parrot through the
            // fixture, which outlives the test's world.
            player.toPhone = [&](CommandMessage message) { parrot.hear(std::string(message.ReadBinary())); };
            // The first round sends requests without a body, the second with one from the parrot,
            // which has heard the answers by then.
            for (const bool withWords : {false, true})
                for (const auto &[module, action] : handlers().requests()) {
                    CommandMessage request(module, action, player.id);
                    if (withWords)
                        request.WriteBinary(parrot.say());
                    world.handle(player, request);
                }
        }
    }

    Parrot parrot;
    std::vector<Table> tables;
    int refused = 0;
};
}

TEST_P(DamagedTables, AreRefusedOrDoNoHarm)
{
    std::string caught;
    onCaughtError([&](const CaughtError &error) { caught += error.message + "\n"; });
    World world;
    askForAll(world); // much is under way when the tables change

    const auto &[name, part, becomes] = GetParam();
    // A column name is tried once for tables that share their first reader.
    std::set<std::pair<const LookupBase *, std::string>> known; // tables of one kind are read by one rule
    for (Table &table : tables)
        for (std::size_t column = 0; column < table.columns.size() && !table.readers.empty(); ++column) {
            if (!known.insert({table.readers.front(), table.columns[column]}).second)
                continue;
            // Asked anew for each column, because accepted deletions add up and may leave no row
            // to damage.
            if (table.rows.empty())
                break;
            // Later columns move on to other rows: with 3 rows, column 4 damages row 1. The
            // reference is taken anew each time, since damage() may replace all rows.
            std::vector<std::string> &row = table.rows[column % table.rows.size()];
            // The name is a plain pointer, so it is compared with a string to compare the letters
            // and not the addresses.
            if (name == std::string("Renamed"))
                damage(table, table.columns[column], table.columns[column] + "s");
            else if (name == std::string("Copied")) {
                auto rows = table.rows;
                rows.push_back(row);
                damage(table, table.rows, rows);
            } else if (name == std::string("Deleted")) {
                auto rows = table.rows;
                rows.erase(rows.begin() + std::ptrdiff_t(column % rows.size()));
                damage(table, table.rows, rows);
            } else if (name == std::string("Swapped"))
                damage(table, row[column], row[(column + 1) % row.size()]);
            else
                damage(table, row[column],
                       std::regex_replace(row[column], std::regex(part), becomes,
                                          std::regex_constants::format_first_only));
        }
    // Guards against a run in which hardly anything was refused and the rest would prove little.
    EXPECT_GT(refused, 50);
    // Tables that pass alone may still contradict each other, and undoing one mistake can uncover
    // the next.
    for (std::string mistake; !(mistake = mistakeInAll()).empty();)
        undoWhatBrings(mistake);

    // A week lets what began under the whole tables run on under the damaged ones.
    world.skip(7 * ONE_DAY_SEC);
    askForAll(world);
    EXPECT_EQ(caught, "");
}

INSTANTIATE_TEST_SUITE_P(By, DamagedTables, testing::ValuesIn(damages),
                         [](const auto &info) { return info.param.name; });

TEST(TableMistakes, AreNamedWithTheirLine)
{
    files().setSearchFolders({files().writableFolder(), ASSETS});
    struct Case {
        std::string table, part, becomes, mistake;
    };
    for (const Case &c : std::initializer_list<Case>{
             {"L_DailyLoginReward", "366:100", "3666:100",
              ", line 2, Reward: \"3666:100 97010:1 96500:2\" names 3666"},
             {"L_DailyLoginReward", "366:100", "366:-100",
              ", line 2, Reward: \"366:-100 97010:1 96500:2\" is below 0"},
             {"L_Shop", "342:280", "342:0", ", line 2, Cond: \"342:0\" has less than one of 342"},
             {"L_Shop", "342:280", "", ", line 2, Cond: is empty"},
             {"L_HeroGetExpShop", "97008:1", "97008:3", ", line 2, Result: must be one piece"},
             {"L_Shop", "102004:1", "102003:1", ", Index: 120015 must sell 102004"},
             {"L_Shop", "102007:1", "102003:1", ", Result: must sell 102007"},
             {"L_Avatar", "\n2,", "\n1,", ", line 3, Index 1: stands in line 2 already"},
             {"L_Monster", "\n30501,2", "\n30500,2", ", line 3, BlockID 30500: stands in line 2 already"},
             {"L_Throne", ",300,", ",0,", ", line 2, AddExploitInterval: must be above 0"},
             {"L_ThroneNpc", ",1200,", ",0,", ", line 2, AtttackInterval: must be above 0"},
             {"L_ThroneWarConfig", ",900,", ",9000,", ", line 2, WinnerTitle: there is no title 9000"},
             {"L_ThroneWarTitle", "900,45028", "900,46005", ", line 2, BuffItemID: 46005 is no boost"},
             {"L_Boxdropout", "\n2,", "\n22,", ", line 3, ID: is 22 where 2 follows"},
             {"L_ActivationReward", "\n11,", "\n12,", ": the event 11 has no milestones"},
             {"L_MonsterAnimation", "30500", "3050o", ", line 2, MonsterID: can't read \"3050o\""}}) {
        const std::string file = files().writable(c.table + ".csv");
        files().write(
            file, std::regex_replace(files().read(c.table + ".csv").value(), std::regex(c.part), c.becomes));
        try {
            readTables();
            // Doesn't end the test, so the file is still removed and the other cases run.
            ADD_FAILURE() << c.table << " with " << c.becomes;
        } catch (const TableError &error) {
            EXPECT_TRUE(std::string(error.what()).starts_with(c.table + ".csv" + c.mistake)) << error.what();
        }
        // The next case may use the same table and reads it through the search folders, where this
        // copy would hide the whole one.
        files().remove(file);
    }
}

// A bonus comes twice in a round of days, a prize lies twice in a wheel.
TEST(TableMistakes, ARowMayStandTwiceWhereEachCounts)
{
    files().setSearchFolders({files().writableFolder(), ASSETS});
    for (const std::string table : {"L_LimitActivity", "L_Roulette", "L_Wheel"}) {
        const std::string rows = files().read(table + ".csv").value();
        // Adds all rows below the header a second time, without the header.
        files().write(files().writable(table + ".csv"), rows + rows.substr(rows.find('\n') + 1));
    }
    EXPECT_NO_THROW(readTables());
}
