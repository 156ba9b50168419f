#include "engine/base/split.h"
#include "game/core/constants/events.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/TableReader.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/troops/FragmentLT.h"
#include "game/screens/forge/fragments/sourceTexts.h"
#include "pieces.h"
#include "proto/DustPB.pb.h"
#include "proto/MergeEquipPB.pb.h"
#include "support/CityTest.h"
#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace
{
using enum Colors;

struct Forge : CityTest {
    Forge()
    {
        cityMgr().AddData(city({}, {{SILVER, 500}}));
        dustMgr();
        equipCardMgr();
    }

    void haveHero(int level)
    {
        tutorial::StoreItemPB hero;
        write(*hero.mutable_objectid(), {10001, 1});
        hero.set_count(1);
        hero.mutable_herodata()->mutable_baseproperty()->set_lv(level);
        storeSays(STC_USE_OR_ADD_OBJECT_BACK, hero);
    }
    void jobs(std::map<int, int> designsByTime)
    {
        tutorial::MergeEquipListPB list;
        for (const auto &[timeID, design] : designsByTime) {
            auto &job = *list.add_mergelist();
            job.set_timeid(timeID);
            job.set_reelid(design);
            job.mutable_timeinfo()->set_timeid(timeID);
            job.mutable_timeinfo()->set_remaining(60);
            *job.mutable_city() = city().cityid();
        }
        say(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, list);
    }

    std::vector<std::string> heard;
    Subscription times = timeQueueMgr().addModuleEventListener([this](const QueueChange &change) {
        const char *what = change.type == OperateType::ADD      ? "+"
                           : change.type == OperateType::REMOVE ? "-"
                                                                : "~";
        heard.push_back(what + std::to_string(change.timeID));
    });
};
}

TEST_F(Forge, SourcesNameEachMonsterOnceAndNoneThatLeavesNothing)
{
    constexpr int FirstSword = 1000000, Wanderer = 30900, FestivalMonster = 30650, Fragment = 55000;
    const std::string beasts = *sourceText(DebrisManageType::recommEquip, FirstSword, sourceType::monster),
                      name = DescriptionLT::GetName(Wanderer);
    EXPECT_NE(beasts.find(name), std::string::npos);
    EXPECT_EQ(beasts.find(name), beasts.rfind(name));
    EXPECT_EQ(chestText(Fragment, 1).find(DescriptionLT::GetName(FestivalMonster)), std::string::npos);
}

TEST_F(Forge, EveryDesignFillsFourSlotsAndLeadsToKnownPieces)
{
    for (const auto &[id, row] : EquipGemLT::MergeEquip()) {
        SCOPED_TRACE(id);
        EXPECT_EQ(EquipGemLogic::GetDesign(id).cond.size(), 4u);
        for (const IdValue &result : row.MergeResult) {
            EXPECT_EQ(EquipGemLogic::GetColor(std::int64_t(result.value)), Colors(result.id));
            EXPECT_EQ(EquipGemLT::GetEquipLV(std::int64_t(result.value)), valueOf(row.Cond, HERO_LV));
        }
        EXPECT_TRUE(row.isOrange() || !FragmentLT::getProvenance(id).empty());
    }
    EXPECT_EQ(EquipGemLT::GetMergeEquipCond(1000004),
              (PairList{{HERO_LV, 5}, {SILVER, 1000}, {70002, 1}, {70004, 2}, {70005, 1}}));
    EXPECT_EQ(EquipGemLT::GetEquipProperty(1000004), (EquipProperties{{509, 35}, {511, 14}, {512, 21}}));
}

// "Iron sword", "Golden helmet", "Dragon mail"
TEST_F(Forge, WhatIsCalledAfterAMaterialTakesIt)
{
    int called = 0;
    for (const auto &[id, row] : EquipGemLT::MergeEquip()) {
        const std::string piece = DescriptionLT::GetName(id);
        std::vector<std::int64_t> namesakes;
        for (int position = 1; position <= MaterialGrades * MaterialsOfAGrade; ++position) {
            const std::int64_t material = EquipGemLT::DustMaterileList(position);
            if (piece.starts_with(split(DescriptionLT::GetName(material), " ")[0]))
                namesakes.push_back(material);
        }
        called += !namesakes.empty();
        EXPECT_TRUE(namesakes.empty() ||
                    std::ranges::any_of(
                        namesakes, [&](std::int64_t material) { return valueOf(row.Cond, material) > 0; }))
            << piece;
    }
    EXPECT_GT(called, 0);
}

// What a piece or a gem is offered for, it is also good for.
TEST_F(Forge, PropertiesCountAtThePostTheyAreMadeFor)
{
    const auto counts = [](City_Position post) {
        return [valid = bonusesAt(post).properties](const auto &property) {
            return std::ranges::count(valid, property.first) > 0;
        };
    };
    for (const auto &[design, row] : EquipGemLT::MergeEquip())
        EXPECT_TRUE(std::ranges::all_of(EquipGemLT::GetEquipProperty(design),
                                        counts(City_Position(EquipGemLT::GetHeroCate(design)))))
            << design;
    for (const City_Position post :
         {City_Position::Commander, City_Position::Vindicator, City_Position::Aediles})
        for (std::int64_t gem = 75011; gem <= 75151; gem += 10)
            EXPECT_TRUE(!EquipGemLogic::gemSuitsPost(gem, post) ||
                        std::ranges::all_of(EquipGemLT::GetGemProperty(gem), counts(post)))
                << gem;
}

TEST_F(Forge, ChestsHoldFragmentsOfOpenTroopsOnly)
{
    int fragments = 0;
    for (TableReader cell("L_BoxAwardInfo"); cell.next();) {
        std::vector<std::int64_t> things;
        cell("Award", things);
        for (const std::int64_t thing : things)
            if (ItemLibClassify::GetCateIDOID(thing) == ARMY_PIECE) {
                ++fragments;
                EXPECT_NE(FragmentLT::GetTroopFragmentShow(thing), FragmentShow::NotOpen) << thing;
            }
    }
    EXPECT_GT(fragments, 0);
}

TEST_F(Forge, RecommendsTheHighestTierThatAHeroMayWear)
{
    EXPECT_EQ(EquipGemLT::GetRecommEquip(0), EquipGemLT::GetRecommEquip(9));
    EXPECT_EQ(EquipGemLT::GetRecommEquip(10)[1],
              (std::vector<std::int64_t>{1100007, 1200007, 1300007, 1000007, 1400013, 1400016}));
    EXPECT_EQ(EquipGemLT::GetRecommEquip(60)[0][3], 1000030);
}

TEST_F(Forge, TheColoursOfTheMaterialsSetTheOdds)
{
    const std::pair<PairList, ForgeOdds> cases[] = {
        {{{70000, 3}, {70500, 1}}, {{WHITE, 0.75}, {GREEN, 0.25}}},
        {{{70000, 2}, {70501, 1}, {71002, 1}}, {{WHITE, 0.6875}, {GREEN, 0.25}, {BLUE, 0.0625}}},
        {{{71000, 1}, {71500, 3}, {70000, 0}}, {{BLUE, 0.25}, {PURPLE, 0.75}}},
        {{{71500, 4}}, {{PURPLE, 1}}},
        {{}, {}},
    };
    for (const auto &[materials, odds] : cases)
        EXPECT_EQ(EquipGemLogic::GetRate(materials, false), odds);
    EXPECT_EQ(EquipGemLogic::GetRate({{70000, 4}}, true), (ForgeOdds{{ORANGE, 1}}));
}

TEST_F(Forge, SlotsGetTheBestColoursThatAreLeft)
{
    gain(70000, 1);
    gain(70500, 1);
    gain(71501, 2);
    EXPECT_EQ(EquipGemLogic::GetDesign(1000000).cond,
              (std::vector<ForgeSlot>{{70500, 1, 1}, {70000, 1, 1}, {71501, 1, 2}, {70002, 1, 0}}));
}

TEST_F(Forge, ListsWhatCanBeMadeFirstWhateverTheSilver)
{
    haveHero(5);
    for (int material = 70000; material <= 70005; ++material)
        gain(material, 2);
    const auto list = EquipGemLogic::GetDesignList(EquipCate::Weapon, Attack_Cate);
    ASSERT_GT(list.size(), 3u);
    EXPECT_EQ(list[0].equipID, 1000003);
    EXPECT_TRUE(list[0].isMerge && !list[0].retData.silverEnough);
    EXPECT_EQ(list[1].equipID, 1000000);
    EXPECT_EQ(list[2].equipID, 1000006);
    EXPECT_FALSE(list[2].isMerge) << "no hero is of level 10";
}

TEST_F(Forge, TheSmithAsksForAsMuchSilverAsThePageWrites)
{
    tutorial::LimitActivityListPB list;
    auto &sale = *list.add_data();
    sale.set_id(int(Get_Forge));
    sale.set_begintime(activityMgr().getServerTimeStr(-10));
    sale.set_endtime(activityMgr().getServerTimeStr(10));
    for (const auto &[change, silver] : {std::pair(-0.42, 29), {-0.41, 30}}) { // of 50: 29, and 29.5
        sale.set_result(change);
        say(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, list);
        EXPECT_EQ(EquipGemLogic::CheckMergeCond(1000000).silver, silver);
    }
}

TEST_F(Forge, AnOrangeDesignSparesWornPiecesAndThoseWithGems)
{
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(1040018), ObjectId());
    gainPiece(pieceOf({1030018, 3}, {0, 0, 0}, {10001, 1}));
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(1040018), ObjectId(1030018, 3));
    gainPiece(pieceOf({1030018, 1}));
    gainPiece(pieceOf({1030018, 2}, {0, 75011, 0}));
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(1040018), ObjectId(1030018, 1));
}

TEST_F(Forge, ListsWornPiecesFirstThenTheBest)
{
    auto setAside = pieceOf({1030000, 4});
    setAside.mutable_equipdata()->set_status(1);
    for (const auto &piece :
         {pieceOf({1000009, 1}), pieceOf({1020000, 2}), pieceOf({1000000, 3}, {}, {10001, 1}), setAside})
        gainPiece(piece);
    std::vector<std::int64_t> order;
    for (const BagEntry &entry : EquipGemLogic::GetMergeList(EQUIPMENT))
        order.push_back(entry.GoodID.PrivateID);
    EXPECT_EQ(order, (std::vector<std::int64_t>{3, 2, 1}));
    EXPECT_EQ(bagMgr().GetCateBagInfo(EQUIPMENT).size(), 4u);
    EXPECT_EQ(bagMgr().GetCateBagInfo(EQUIPMENT).front().LV, 15);
}

TEST_F(Forge, OffersOnlyGemsOfThePostAndOfKindsNotInlaid)
{
    gainPiece(pieceOf({1000000, 1}, {75011, 0, 0}));
    for (const int gem : {75013, 75021, 75042, 75073, 75104, 75999})
        gain(gem, 1);
    const auto offered = [](City_Position post) {
        std::vector<std::int64_t> ids;
        for (const BagEntry &gem : EquipGemLogic::GetGemsFor({1000000, 1}, post))
            ids.push_back(gem.GoodID.ObjectID);
        return ids;
    };
    using Ids = std::vector<std::int64_t>;
    EXPECT_EQ(offered(City_Position::Commander), (Ids{75042, 75021}));
    EXPECT_EQ(offered(City_Position::Vindicator), (Ids{75073, 75021}));
    EXPECT_EQ(offered(City_Position::Civilian), (Ids{75104, 75073, 75042, 75021}));
}

TEST_F(Forge, TellsOfGemsThatComeAndGoAndAddsThemUp)
{
    gainPiece(pieceOf({1000000, 1}, {75021, 0, 75031}));
    const auto listening = equipCardMgr().gemsChanged.add([this](const GemChange &change) {
        heard.push_back((change.isInlaid ? "+" : "-") + std::to_string(change.gem));
    });
    changePiece(pieceOf({1000000, 1}, {75022, 75012, 0}));
    EXPECT_EQ(heard, (std::vector<std::string>{"+75012", "-75031"}));
    changePiece(pieceOf({1000000, 1}, {0}));
    EXPECT_EQ(equipCardMgr().GetEquipInfo({1000000, 1})->GetProperty(),
              (EquipProperties{{500, 30}, {501, 4}, {502, 4}}));
}

TEST_F(Forge, SendsNothingAboutAnotherPlayersPiece)
{
    tutorial::EquipPB foreign;
    *foreign.mutable_equipid() = pieceOf({1000000, 9}).objectid();
    equipCardMgr().AddOtherEquipData(foreign);
    ASSERT_TRUE(equipCardMgr().GetEquipInfo({1000000, 9}));
    equipCardMgr().WearEquip({10001, 1}, {1000000, 9}, 4);
    equipCardMgr().DisintegrateEquip({1000000, 9});
    EXPECT_EQ(asked(CMD_EQUIP_CARD, CTS_REQUEST_EQUIP_CARD) + asked(CMD_EQUIP_CARD, CTS_BREAK_EQUIP), 0);
}

TEST_F(Forge, AJobEndsWithTheListThatLacksIt)
{
    const auto success = gViewEvent().on(event_merge_equipment_success, [this](const ForgeSuccess &done) {
        heard.push_back(std::to_string(done.reelID));
    });
    jobs({{5, 1000000}});
    const auto time = equipCardMgr().GetForgeTime(1000000);
    jobs({{5, 1000000}});
    EXPECT_EQ(equipCardMgr().GetForgeTime(1000000), time) << "its bars go on";
    jobs({{6, 1000003}});
    EXPECT_EQ(heard, (std::vector<std::string>{"+5", "1000000", "-5", "+6"}));
}

TEST_F(Forge, DustSlotsAreCountedAndTheirTimeEndsWithASpeedUp)
{
    EXPECT_EQ(dustMgr().GetDustIsUnlockItemCount(), 1);
    tutorial::MergeDustListPB list;
    for (const int status : {2, 1, 2, 1}) {
        auto &slot = *list.add_dustslot();
        slot.set_isunlock(true);
        slot.set_id(3);
        slot.set_status(status);
    }
    list.add_dustslot();
    list.mutable_dustslot(1)->set_remaining(90);
    list.mutable_dustslot(1)->mutable_timeinfo()->set_timeid(8);
    list.mutable_dustslot(1)->mutable_timeinfo()->set_remaining(90);
    say(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
    EXPECT_EQ(dustMgr().GetDustIsUnlockItemCount(), 4);
    EXPECT_EQ(dustMgr().GetCanItem(), 2);
    for (const int left : {30, 0}) {
        TimeInfo time(left);
        time.timeID = 8;
        dustMgr().UpdateTimeQueue(time);
    }
    EXPECT_EQ(heard, (std::vector<std::string>{"+8", "~8", "-8"}));
}
