/*
 * Feeds CSV text straight to TableReader and checks the rows that come out and the exact words of
 * its complaints. GoodsRow names its columns in read, which readTable uses to fill each row;
 * mistakeIn returns the complaint, or an empty text if there was none.
 */
#include "game/core/tables/TableReader.h"
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <vector>

namespace
{
struct GoodsRow {
    int Index = 0;
    std::string Name;
    std::optional<double> Rate;
    PairList Cost;
    std::vector<int> Cates;

    void read(TableReader &cell)
    {
        cell("Index", Index)("Name", Name)("Rate", Rate).maybe("Cost", Cost)("Cates", Cates);
    }
};

std::string mistakeIn(const std::string &content)
{
    try {
        readTable<GoodsRow>(TableReader("L_Goods", content));
    } catch (const TableError &error) {
        return error.what();
    }
    return "";
}
}

TEST(TableReader, ReadsWhatASpreadsheetWrites)
{
    // Some of this has to vanish: the byte order mark, the blank line and the column Remark that
    // nobody asks for. The comma, line break and doubled quotes inside the quoted cell have to
    // survive. The last row has no line end, and its empty Rate stays without a value.
    auto rows =
        readTable<GoodsRow>(TableReader("L_Goods", "\xEF\xBB\xBFIndex,Cost,Name,Rate,Cates,Remark\r\n"
                                                   "7,341:1000 357:2.5,\"a \"\"b\"\",\nc\",0.5,1 2,x\r\n"
                                                   "\r\n"
                                                   "8,,,,,"));
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Name, "a \"b\",\nc");
    EXPECT_EQ(rows[0].Cost, (PairList{{341, 1000}, {357, 2.5}}));
    EXPECT_EQ(rows[0].Cates, (std::vector{1, 2}));
    EXPECT_EQ(rows[0].Rate, 0.5);
    EXPECT_EQ(rows[1].Index, 8);
    EXPECT_FALSE(rows[1].Rate);
}

TEST(TableReader, NamesTheLineAndColumnOfAMistake)
{
    const std::string head = "Index,Name,Rate,Cost,Cates\n";
    struct Case {
        const char *rows, *mistake;
    };
    for (Case c : {Case{"1,\"a\nb\",,,\nx,,,,\n", "L_Goods.csv, line 4, Index: can't read \"x\""},
                   {",,,,\n", "L_Goods.csv, line 2, Index: is empty"},
                   {"1,,,341:,\n", "L_Goods.csv, line 2, Cost: can't read \"341:\""},
                   {"99999999999,,,,\n", "L_Goods.csv, line 2, Index: can't read \"99999999999\""},
                   {"1,,,341:-5,\n", "L_Goods.csv, line 2, Cost: \"341:-5\" is below 0"},
                   {"1,,,341:0,\n", "L_Goods.csv, line 2, Cost: \"341:0\" has less than one of 341"},
                   {"1,,\n", "L_Goods.csv, line 2, has 3 cells for 5 columns"},
                   {"1,\"a,,,\n", "L_Goods.csv, line 2, a double quote isn't closed"}})
        EXPECT_EQ(mistakeIn(head + c.rows), c.mistake);
    // Index and Name are found, so Rate is the first column that read asks for in vain.
    EXPECT_EQ(mistakeIn("Index,Name\n1,a\n"), "L_Goods.csv, line 2, there is no column Rate");
    EXPECT_NE(mistakeIn(""), "");
}
