/*
 * Reads the game's tables and checks what the lookups say about ids, items, prices, names and
 * icons. The fixture reads them anew for each test, with the writable folder searched before the
 * assets. Through mistakeWith a test lays its own table over an installed one: it gets the
 * reader's complaint back, or an empty text, after which the lookups answer from the new figures.
 */
#include "engine/files/Files.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/SpecialIDSegmentLT.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/Language.h"
#include "game/model/shops/ShopLT.h"
#include <gtest/gtest.h>
#include <map>
#include <optional>
#include <set>
#include <string>

namespace
{
// The tables and texts that the game is installed with; a test may lay others over them.
class Tables : public testing::Test
{
protected:
    Tables()
    {
        // The order decides which file wins: with the assets first, a table written by a test
        // would never be seen.
        files().setSearchFolders({files().writableFolder(), ASSETS});
        readTables();
    }
    // Leaves the written file in place, so it also counts in later readings within the test until
    // it is removed. Errors other than a TableError pass through and fail the test.
    std::string mistakeWith(const std::string &table, const std::string &content)
    {
        files().write(files().writable(table + ".csv"), content);
        try {
            readTables();
        } catch (const TableError &error) {
            return error.what();
        }
        return "";
    }
};
}

TEST_F(Tables, TellWhatAnIdIs)
{
    struct Case {
        std::int64_t id, category;
        int library;
        std::optional<Colors> color;
    };
    // 10999 and 11000 lie on the two sides of a color border within the same category and library.
    // An id that belongs to no segment, such as 16000 or 120000, is its own category, with library
    // 0 and no color.
    for (const Case &c : {Case{10999, HERO, 1, Colors::WHITE},
                          {11000, HERO, 1, Colors::GREEN},
                          {16000, 16000, 0, {}},
                          {22710, TIME_REFRESH_ALLIANCE_QUEST, 0, {}},
                          {30649, MONSTER_BLOCK, 0, {}},
                          {FestivalMonster, MONSTER_ACTIVITY_BLOCK, 0, {}},
                          {SpeedUp15M, SEEP_UP_ITEM, 4, {}},
                          {Ballistas, ARMY, 6, Colors::GREEN},
                          {Axemen, ARMY, 6, Colors::BLUE},
                          {120000, 120000, 0, {}},
                          {1230010, EQUIPMENT, 2, Colors::PURPLE},
                          {GOLD, GOLD, 0, {}},
                          {ITEM, ITEM, 4, {}}}) {
        SCOPED_TRACE(c.id);
        EXPECT_EQ(ItemLibClassify::GetCateIDOID(c.id), c.category);
        EXPECT_EQ(ItemLibClassify::GetLibraryOID(c.id), c.library);
        EXPECT_EQ(GetPropertyColor(c.id), c.color);
    }
    EXPECT_EQ(ItemLibClassify::GetLibraryList().size(), 9u);
    EXPECT_EQ(ItemLibClassify::GetLibraryCID(PRIVATE_ITEM), std::nullopt);
    EXPECT_EQ(ItemLibClassify::GetPileNumByCID(HERO), 1);
    EXPECT_EQ(ItemLibClassify::GetPileNumByCID(SILVER), std::nullopt);
    EXPECT_TRUE(SpecialIDSegmentLT::CheckObjectIDInObjectNotForSale(SpeedUp7D));
    EXPECT_FALSE(SpecialIDSegmentLT::CheckObjectIDInObjectNotForSale(LightBoots));
    EXPECT_FALSE(SpecialIDSegmentLT::CheckObjectIDInUnlockTechID(PlateArmour));
}

TEST_F(Tables, RefuseIdsThatBreakThePlan)
{
    // The id itself is well formed, but the plan of ids gives it to another category than this
    // table's, so the reader names its line.
    EXPECT_EQ(mistakeWith("L_BuffObject", "ObjID,Cond,NeedTime,Result,Ratio\n102005,,0,401:1,0\n"),
              "L_BuffObject.csv, line 2, ObjID: the plan of ids gives 102005 to category 1004");
    // Otherwise the first broken table would still be read along with the second, and the
    // complaint could be about either.
    files().remove(files().writable("L_BuffObject.csv"));
    // Both ends of a segment belong to it, so 1 to 9 and 9 to 12 share the id 9. The mistake lies
    // between two rows, which is why no line is named.
    EXPECT_EQ(mistakeWith("itemID", "Name,Category,BEGINID,ENDID,COLOR\nHERO,1000,1,9,\nGEM,1003,9,12,\n"),
              "itemID.csv: the ids 9 and on belong to HERO and to GEM");
}

TEST_F(Tables, TellWhatItemsGive)
{
    const auto food = ObjectLT::GetResult(Food5K);
    ASSERT_EQ(food.size(), 1u);
    EXPECT_EQ(food[0].key, FOOD);
    EXPECT_GT(food[0].value, 0);
    EXPECT_EQ(ObjectLT::GetBuffResult(Peace8H), (std::map<std::int64_t, double>{{455, 1}, {456, 1}}));
    // Eight hours are 8 * 3600 = 28800 seconds. Food has no duration, which is told by an empty
    // optional and not by 0.
    EXPECT_EQ(ObjectLT::GetNeedTime(Peace8H), 28800);
    EXPECT_EQ(ObjectLT::GetNeedTime(Food5K), std::nullopt);
    EXPECT_GT(ObjectLT::GetSpeedUps()[SpeedUp15M], 0);
    EXPECT_TRUE(ObjectLT::GetResult(1).empty());
}

TEST_F(Tables, BalanceCultureHeroesAndChests)
{
    // The test brings its own figures, so the results below don't change when the game is balanced
    // anew. Nothing below means anything unless this table is accepted, hence the ASSERT.
    ASSERT_EQ(
        mistakeWith("L_GlobalConfig",
                    "Id,Data1,Data2,Data3,Data4,Data5,Data6,Remark\n"
                    "1,0.7,-0.2,,,,,\n2,0.5,-0.3,,,,,\n3,0.3,-0.5,,,,,\n4,3,300,,,,,\n5,10,14,,,,,\n"
                    "15,342,2800,342,21000,,,\n19,342,3500,342,28000,,,\n31,1,10,5,1,,,\n32,2,30,25,1,,,\n"
                    "33,3,50,60,1,,,\n34,4,150,200,1,,,\n35,5,300,400,1,,,\n"
                    "41,2000,1000,,,,,\n42,6000,2000,,,,,\n43,20000,6000,,,,,\n"
                    "62,20004,5,,,,,\n63,20014,6,,,,,\n64,20011,7,,,,,\n65,20013,8,,,,,\n66,20007,2,,,,,\n"
                    "93,5400,10800,21600,43200,,,\n101,3.5,3.5,3.5,3.5,0,0,\n102,1,1.2,1.4,1.6,1.86,2.6,\n"
                    "103,2.85,3.1,3.57,4.5,5.3,0,\n111,1400,1750,2100,2800,0,0,\n"
                    "112,432000,20,0,0,0,0,\n"),
        "");
    // Rows 1 to 3 pair a limit with a loss, and a limit counts as reached when it is met exactly:
    // 0.71 loses nothing, 0.7 loses 0.2 of 100 and leaves 80. Below the last limit the loss stays
    // at 0.5.
    for (auto [culture, output] :
         {std::pair{0.71, 100.0}, {0.7, 80.0}, {0.5, 70.0}, {0.3, 50.0}, {0.0, 50.0}})
        EXPECT_DOUBLE_EQ(GlobalLT::GetOutputPunish(culture, 100), output);
    // Row 5 asks 14 gold for each 10 missing, and a started ten counts in full: 11 missing make
    // two tens and cost 28.
    for (auto [missing, gold] : {std::pair{0, 0}, {1, 14}, {10, 14}, {11, 28}, {100, 140}})
        EXPECT_EQ(GlobalLT::GetResumeNeedGold(missing), gold);
    EXPECT_EQ(GlobalLT::GetNeedChip(0), 30);
    EXPECT_EQ(GlobalLT::GetNeedChip(5), 0);
    EXPECT_EQ(GlobalLT::GetDebrisToExp({{1, 2}}), 4000);
    EXPECT_EQ(GlobalLT::GetHeroToCoin({{3, 3}}), 360000);
    EXPECT_EQ(GlobalLT::GetBuyheroTensGold(3), 28000);
    EXPECT_EQ(GlobalLT::GetBuyheroOnceGold(1), std::nullopt);
    EXPECT_EQ(GlobalLT::GetBuildUnlockCond(Build_Cate::Build_Smithy), 2);
    EXPECT_EQ(GlobalLT::GetBuildUnlockCond(Build_Cate::Build_Castle), std::nullopt);
    // Grades run on from row 102 to row 103 with six to a row: grade 6 is the last of the first
    // row, 2.6, and grade 7 the first of the next, 2.85. Outside of 1 to 12 the factor is 0.
    for (auto [grade, factor] : {std::pair{0, 0.0}, {6, 2.6}, {7, 2.85}, {11, 5.3}, {13, 0.0}})
        EXPECT_EQ(GlobalLT::GetGrade(grade), factor);
    // The prices in row 111 begin with 5, which gets the first of them, 1400; below that there is
    // no price.
    EXPECT_EQ(GlobalLT::GetChestOpenGold(4), std::nullopt);
    EXPECT_EQ(GlobalLT::GetChestOpenGold(5), 1400);
    // Row 112 holds 432000 seconds, which are 120 hours.
    EXPECT_EQ(GlobalLT::GetChestLifeAndReduce().live, 120);
}

TEST_F(Tables, DescribeIdsInThePlayersLanguage)
{
    EXPECT_EQ(DescriptionLT::GetName(GOLD), "Gold");
    // The tables aren't read again: the language is looked up with each call.
    setGameLanguage(LanguageType::CHINESE);
    EXPECT_EQ(DescriptionLT::GetName(GOLD), "金币");
    // An unknown id has no name, but the longer text reports the id, so that a gap in the table
    // shows on the screen.
    EXPECT_EQ(DescriptionLT::GetName(5), "");
    EXPECT_EQ(DescriptionLT::GetMoreInfo(5), "L_D表配置错误，5没有对应数据。");

    EXPECT_EQ(DescriptionLT::GetIcon(GOLD), "gold.png");
    EXPECT_EQ(DescriptionLT::GetIcon(FOOD, {.isBig = true}), "res_grain_HD.png");
    EXPECT_EQ(DescriptionLT::GetIcon(5, {.isBig = true}), "na.png");
    EXPECT_EQ(DescriptionLT::GetIcon(Ruby + 1), "gem_1_2.png");
    EXPECT_EQ(DescriptionLT::GetIcon(Osric, {.prefix = "avatar_"}), "avatar_10003.png");
    EXPECT_EQ(DescriptionLT::GetIcon(150103), "150101.png") << "the levels of a talent look alike";
    EXPECT_EQ(DescriptionLT::GetIcon(BlackKnightFragment, {.ending = ""}), "73000");
}

TEST_F(Tables, NameWhateverThePlayerMayOwn)
{
    struct Row {
        std::int64_t id = 0;
        void read(TableReader &cell) { cell("Index", id); }
    };
    // Gathers the items, what they give and what the shops sell. Goods that turn up in several
    // places are checked once.
    std::set<std::int64_t> ids;
    for (const Row &row : readTable<Row>("L_Object")) {
        ids.insert(row.id);
        for (const ObjectResult &part : ObjectLT::GetResult(row.id))
            ids.insert(part.key);
    }
    for (const int shop : {SHOP_ITEM, BUFF_SHOP_ITEM, CITY_LV_REWARD_SHOP_ITEM, GOBLIN_SHOP_ITEM,
                           ActivityExchange_Shop_ITEM, THRONE_SHOP, ARM_MONEY_SHOP})
        for (const int goods : ShopLT::GetShopIDList(shop))
            for (const ObjectResult &part : ShopLT::GetGoods(goods)->Result)
                ids.insert(part.key);
    // Guards against an empty collection, with which the loops below would pass without checking a
    // name.
    ASSERT_GT(ids.size(), 300u);
    for (const auto language : {LanguageType::ENGLISH, LanguageType::CHINESE, LanguageType::ARABIC}) {
        setGameLanguage(language);
        for (const std::int64_t id : ids) {
            const bool forged = ItemLibClassify::GetCateIDOID(id) == EQUIPMENT; // named by the forge
            EXPECT_TRUE(forged || !DescriptionLT::GetName(id).empty()) << id;
        }
    }
}

// A friend's server may know goods that this build doesn't, and lack a column that this one has.
TEST_F(Tables, APhoneGoesOnWithWhatItUnderstands)
{
    constexpr int Unknown = 3666;
    // Has to come before the tables are read, since it changes how the reader treats what it
    // doesn't understand.
    TableReader::forgive();
    EXPECT_EQ(mistakeWith("L_Shop",
                          "Index,Cond,Result,oldCond,DetailTab,Order\n"
                          "120000,342:280,3666:1,342:280,6,2\n120001,342:1400,42012:1,342:1400,6,3\n"),
              "");
    // The unknown goods stay in the row under their id, and the row after it is read as usual: its
    // price, 1400, comes from 342:1400.
    EXPECT_EQ(ShopLT::GetGoods(120000)->Result.front().key, Unknown);
    EXPECT_EQ(ShopLT::GetGoods(120001)->price(), 1400);
    // The Index "1st" is no number, which a strict reader would refuse; here the reading goes on.
    EXPECT_EQ(mistakeWith("L_Avatar", "Index,avararID,bgColor\n1st,1.png,1\n2,2.png,2\n"), "");
}
