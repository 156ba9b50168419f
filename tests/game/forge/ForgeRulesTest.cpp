/*
 * Runs the forge's tables, rules and managers without opening a page. The fixture sets up a city
 * with 500 silver, and tests give pieces, gems, heroes and jobs by feeding in server messages,
 * then ask the logic what it makes of them. Other tests walk through whole tables and check that
 * their rows agree with each other. Changes of the time queues are written to a shared list, to
 * which some tests add events of their own, so that the order between different sources can be
 * checked too.
 */
#include "engine/base/split.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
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
#include <cmath>
#include <map>
#include <string>
#include <vector>

namespace
{
using enum Colors;

struct Forge : CityTest {
    Forge()
    {
        // The city comes first, with the silver that the tests start from. The two calls after it
        // drop their results; they only touch the managers before a test feeds in its messages.
        cityMgr().AddData(city({}, {{SILVER, 500}}));
        dustMgr();
        equipCardMgr();
    }

    void haveHero(int level)
    {
        // A hero arrives as a store item of count 1 that carries hero data. The id is the same in
        // each call, and the level is the one thing a test chooses.
        tutorial::StoreItemPB hero;
        write(*hero.mutable_objectid(), {Corvin, 1});
        hero.set_count(1);
        hero.mutable_herodata()->mutable_baseproperty()->set_lv(level);
        storeSays(STC_USE_OR_ADD_OBJECT_BACK, hero);
    }
    void jobs(std::map<int, int> designsByTime)
    {
        // The message is the full list of running jobs, so a job left out of it counts as over.
        // The map runs in rising order of time id, and each job has 60 seconds left in the
        // player's own city.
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
    // Declared after the list it writes to, and so destroyed before it. Whatever is neither an
    // addition nor a removal is written as "~".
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
    const std::string beasts = *sourceText(DebrisManageType::recommEquip, RecruitsSword, sourceType::monster),
                      name = DescriptionLT::GetName(WanderingMonster);
    EXPECT_NE(beasts.find(name), std::string::npos);
    // The first and the last place of the name are the same, so it stands there exactly once.
    EXPECT_EQ(beasts.find(name), beasts.rfind(name));
    EXPECT_EQ(chestText(MilitiaFragment, 1).find(DescriptionLT::GetName(FestivalMonster)), std::string::npos);
}

TEST_F(Forge, EveryDesignFillsFourSlotsAndLeadsToKnownPieces)
{
    for (const auto &[id, row] : EquipGemLT::MergeEquip()) {
        SCOPED_TRACE(id);
        EXPECT_EQ(EquipGemLogic::GetDesign(id).cond.size(), 4u);
        EXPECT_FALSE(EquipGemLT::GetEquipProperty(id).empty());
        // A result pairs a colour with the piece that comes out in it. The piece must really be of
        // that colour, and its level must be the hero level that the design asks for.
        for (const IdValue &result : row.MergeResult) {
            EXPECT_EQ(EquipGemLogic::GetColor(std::int64_t(result.value)), Colors(result.id));
            EXPECT_EQ(EquipGemLT::GetEquipLV(std::int64_t(result.value)), valueOf(row.Cond, HERO_LV));
        }
        EXPECT_TRUE(row.isOrange() || !FragmentLT::getProvenance(id).empty());
    }
}

// "Iron sword", "Golden helmet", "Dragon mail"
TEST_F(Forge, WhatIsCalledAfterAMaterialTakesIt)
{
    int called = 0;
    for (const auto &[id, row] : EquipGemLT::MergeEquip()) {
        const std::string piece = DescriptionLT::GetName(id);
        std::vector<std::int64_t> namesakes;
        // Gathers the materials whose first word begins the piece's name. Several can share that
        // word, and then it is enough that the design needs one of them.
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
    // Guards against an empty success: if no name matched any more, the check above would hold for
    // each design without testing anything.
    EXPECT_GT(called, 0);
}

// What a piece or a gem is offered for, it is also good for.
TEST_F(Forge, PropertiesCountAtThePostTheyAreMadeFor)
{
    // Builds a test for one post: its valid properties are worked out once and kept in the
    // returned function, which looks each property up among them.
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
        for (std::int64_t gem = Ruby; gem <= Opal; gem += 10)
            EXPECT_TRUE(!EquipGemLogic::gemSuitsPost(gem, post) ||
                        std::ranges::all_of(EquipGemLT::GetGemProperty(gem), counts(post)))
                << gem;
}

TEST_F(Forge, ChestsHoldFragmentsOfOpenTroopsOnly)
{
    int fragments = 0;
    for (TableReader cell("L_BoxAwardInfo"); cell.next();) {
        // A fresh vector for each row, so that no award is carried over from the row before.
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
    for (const int level : {5, 12, HeroMaxLv}) {
        const auto recommended = EquipGemLT::GetRecommEquip(level);
        for (int slot = 0; slot < EquipSlots; ++slot)
            for (int post = 0; post < 3; ++post) {
                // Two tiers of the same piece lie 3 ids apart in the first four slots and 6 in the
                // others. A distance from the base piece that divides evenly by this means the
                // same line of pieces.
                const std::int64_t piece = recommended[post][slot], tier = slot < 4 ? 3 : 6;
                EXPECT_EQ((piece - recommEquip[slot][post]) % tier, 0) << piece;
                EXPECT_LE(EquipGemLT::GetEquipLV(piece), level) << piece;
                // The next tier must be above the hero's level, or else there is none, which a
                // level of 0 stands for. Together with the check before it this makes the
                // recommended piece the highest one allowed.
                const int next = EquipGemLT::GetEquipLV(piece + tier);
                EXPECT_TRUE(next > level || !next) << piece;
            }
    }
}

TEST_F(Forge, TheColoursOfTheMaterialsSetTheOdds)
{
    // With two white, one green and one blue, blue has a quarter of the materials but gets only
    // 0.0625. The missing 0.1875 goes to white, 0.5 + 0.1875 = 0.6875. Blue beside purple keeps
    // its full quarter. A material with count 0 takes no part, and no materials give no odds. The
    // fractions are exact in binary, so they can be compared directly.
    const std::pair<PairList, ForgeOdds> cases[] = {
        {{{RawHide, 3}, {inColour(RawHide, GREEN), 1}}, {{WHITE, 0.75}, {GREEN, 0.25}}},
        {{{RawHide, 2}, {inColour(CoarseCloth, GREEN), 1}, {inColour(CopperBar, BLUE), 1}},
         {{WHITE, 0.6875}, {GREEN, 0.25}, {BLUE, 0.0625}}},
        {{{inColour(RawHide, BLUE), 1}, {inColour(RawHide, PURPLE), 3}, {RawHide, 0}},
         {{BLUE, 0.25}, {PURPLE, 0.75}}},
        {{{inColour(RawHide, PURPLE), 4}}, {{PURPLE, 1}}},
        {{}, {}},
    };
    for (const auto &[materials, odds] : cases)
        EXPECT_EQ(EquipGemLogic::GetRate(materials, false), odds);
    // For an orange design the colours do not matter: four white materials still give orange for
    // certain.
    EXPECT_EQ(EquipGemLogic::GetRate({{RawHide, 4}}, true), (ForgeOdds{{ORANGE, 1}}));
}

TEST_F(Forge, SlotsGetTheBestColoursThatAreLeft)
{
    // Looks for a design with three materials of which the first is needed twice, so that one
    // material fills two slots. The table has to contain one, since the result is used unchecked.
    const auto design = std::ranges::find_if(EquipGemLT::MergeEquip(), [](const auto &entry) {
        const PairList needs = EquipGemLogic::GetMaterials(entry.first);
        return needs.size() == 3 && needs[0].value == 2;
    });
    const PairList needs = EquipGemLogic::GetMaterials(design->first);
    const std::int64_t twice = needs[0].id, green = inColour(twice, GREEN),
                       purple = inColour(needs[1].id, PURPLE);
    // The first material is there once in white and once in green, the second twice in purple, the
    // third not at all.
    gain(twice, 1);
    gain(green, 1);
    gain(purple, 2);
    // The double need is split into two slots of one each, the green first and then the white. The
    // purple slot counts 2 in the bag for a need of 1, and the last slot is still listed, with 0.
    EXPECT_EQ(EquipGemLogic::GetDesign(design->first).cond,
              (std::vector<ForgeSlot>{{green, 1, 1}, {twice, 1, 1}, {purple, 1, 2}, {needs[2].id, 1, 0}}));
}

TEST_F(Forge, ListsWhatCanBeMadeFirstWhateverTheSilver)
{
    // Replaces the 500 silver of the fixture with none. The best design must still count as one
    // that can be made, with the lack of silver told separately.
    cityMgr().AddData(city({}, {{SILVER, 0}}));
    haveHero(EquipGemLT::GetEquipLV(CopperSword));
    // Relies on the ids from RawHide to Flint following one another without gaps; four of each
    // cover whatever these designs need.
    for (int material = RawHide; material <= Flint; ++material)
        gain(material, 4);
    const auto list = EquipGemLogic::GetDesignList(EquipCate::Weapon, Attack_Cate);
    ASSERT_GT(list.size(), 3u);
    EXPECT_EQ(list[0].equipID, CopperSword);
    EXPECT_TRUE(list[0].isMerge && !list[0].retData.silverEnough);
    EXPECT_EQ(list[1].equipID, RecruitsSword);
    EXPECT_EQ(list[2].equipID, SoldiersSword);
    EXPECT_FALSE(list[2].isMerge) << "no hero is of its level";
}

TEST_F(Forge, TheSmithAsksForAsMuchSilverAsThePageWrites)
{
    tutorial::LimitActivityListPB list;
    auto &sale = *list.add_data();
    sale.set_id(int(Get_Forge));
    // The sale began before the present server time and ends after it, so it is running during the
    // test.
    sale.set_begintime(activityMgr().getServerTimeStr(-10));
    sale.set_endtime(activityMgr().getServerTimeStr(10));
    const double price = valueOf(EquipGemLT::GetMergeEquipCond(RecruitsSword), SILVER);
    // A negative result lowers the price: -0.42 leaves 58% of it and -0.41 leaves 59%. The price
    // is rounded and not cut off, so a product that falls a hair below a whole number does not
    // lose a coin.
    for (const double change : {-0.42, -0.41}) {
        sale.set_result(change);
        say(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, list);
        EXPECT_EQ(EquipGemLogic::CheckMergeCond(RecruitsSword).silver, std::round(price * (1 + change)));
    }
}

TEST_F(Forge, AnOrangeDesignSparesWornPiecesAndThoseWithGems)
{
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(OrangeSword), ObjectId());
    // A worn piece is still taken when there is no other. Once piece 1 is there, unworn and
    // without gems, it goes before both the worn piece 3 and piece 2 with its ruby.
    gainPiece(pieceOf({PurpleSword, 3}, {0, 0, 0}, {Corvin, 1}));
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(OrangeSword), ObjectId(PurpleSword, 3));
    gainPiece(pieceOf({PurpleSword, 1}));
    gainPiece(pieceOf({PurpleSword, 2}, {0, Ruby, 0}));
    EXPECT_EQ(EquipGemLogic::GetSourcePiece(OrangeSword), ObjectId(PurpleSword, 1));
}

TEST_F(Forge, ListsWornPiecesFirstThenTheBest)
{
    auto setAside = pieceOf({inColour(RecruitsSword, PURPLE), 4});
    // Status 1 keeps the purple sword out of the merge list, although its colour is the best of
    // the four.
    setAside.mutable_equipdata()->set_status(1);
    for (const auto &piece : {pieceOf({IronSword, 1}), pieceOf({inColour(RecruitsSword, BLUE), 2}),
                              pieceOf({RecruitsSword, 3}, {}, {Corvin, 1}), setAside})
        gainPiece(piece);
    std::vector<std::int64_t> order;
    for (const BagEntry &entry : EquipGemLogic::GetMergeList(EQUIPMENT))
        order.push_back(entry.GoodID.PrivateID);
    // The worn white sword 3 leads, then the blue 2, then the iron sword 1. The bag's own list
    // still has all four, so the filter works on what it returns and not on the bag.
    EXPECT_EQ(order, (std::vector<std::int64_t>{3, 2, 1}));
    EXPECT_EQ(bagMgr().GetCateBagInfo(EQUIPMENT).size(), 4u);
    EXPECT_EQ(bagMgr().GetCateBagInfo(EQUIPMENT).front().LV, EquipGemLT::GetEquipLV(IronSword));
}

TEST_F(Forge, OffersOnlyGemsOfThePostAndOfKindsNotInlaid)
{
    gainPiece(pieceOf({RecruitsSword, 1}, {Ruby, 0, 0}));
    // Ruby + 2 is a higher grade of the ruby already inlaid and so of the same kind; it may not be
    // offered to any of the three posts.
    for (const int gem : {Ruby + 2, Sapphire, Garnet + 1, Jasper + 2, Topaz + 3, 75999})
        gain(gem, 1);
    const auto offered = [](City_Position post) {
        std::vector<std::int64_t> ids;
        for (const BagEntry &gem : EquipGemLogic::GetGemsFor({RecruitsSword, 1}, post))
            ids.push_back(gem.GoodID.ObjectID);
        return ids;
    };
    using Ids = std::vector<std::int64_t>;
    EXPECT_EQ(offered(City_Position::Commander), (Ids{Garnet + 1, Sapphire}));
    EXPECT_EQ(offered(City_Position::Vindicator), (Ids{Jasper + 2, Sapphire}));
    // The expected order runs from the highest grade down: + 3, + 2, + 1 and then the plain
    // sapphire. The other two posts get the same order with the unsuitable kinds left out.
    EXPECT_EQ(offered(City_Position::Civilian), (Ids{Topaz + 3, Jasper + 2, Garnet + 1, Sapphire}));
}

TEST_F(Forge, TellsOfGemsThatComeAndGoAndAddsThemUp)
{
    gainPiece(pieceOf({RecruitsSword, 1}, {Sapphire, 0, Emerald}));
    const auto listening = equipCardMgr().gemsChanged.add([this](const GemChange &change) {
        heard.push_back((change.isInlaid ? "+" : "-") + std::to_string(change.gem));
    });
    // Three changes at once, two events. The sapphire only rises by a grade and is not told of;
    // the ruby fills an empty slot and the emerald leaves its own.
    changePiece(pieceOf({RecruitsSword, 1}, {Sapphire + 1, Ruby + 1, 0}));
    EXPECT_EQ(heard, (std::vector{"+" + std::to_string(Ruby + 1), "-" + std::to_string(Emerald)}));
    // This message names the first slot only and empties it. The ruby in the second slot stays, so
    // the sum is the sword's own properties plus those of Ruby + 1.
    changePiece(pieceOf({RecruitsSword, 1}, {0}));
    EquipProperties sum = EquipGemLT::GetEquipProperty(RecruitsSword);
    for (const auto &[property, value] : EquipGemLT::GetGemProperty(Ruby + 1))
        sum[property] += value;
    EXPECT_EQ(equipCardMgr().GetEquipInfo({RecruitsSword, 1})->GetProperty(), sum);
}

TEST_F(Forge, SendsNothingAboutAnotherPlayersPiece)
{
    tutorial::EquipPB foreign;
    *foreign.mutable_equipid() = pieceOf({RecruitsSword, 9}).objectid();
    equipCardMgr().AddOtherEquipData(foreign);
    // The piece can be looked up, so the zero at the end means that the two calls held back and
    // not that the piece was unknown.
    ASSERT_TRUE(equipCardMgr().GetEquipInfo({RecruitsSword, 9}));
    equipCardMgr().WearEquip({Corvin, 1}, {RecruitsSword, 9}, 4);
    equipCardMgr().DisintegrateEquip({RecruitsSword, 9});
    EXPECT_EQ(asked(CMD_EQUIP_CARD, CTS_REQUEST_EQUIP_CARD) + asked(CMD_EQUIP_CARD, CTS_BREAK_EQUIP), 0);
}

TEST_F(Forge, AJobEndsWithTheListThatLacksIt)
{
    // The success event writes into the same list as the queue changes, which lets the last check
    // compare their order.
    const auto success = gViewEvent().on(event_merge_equipment_success, [this](const ForgeSuccess &done) {
        heard.push_back(std::to_string(done.reelID));
    });
    jobs({{5, RecruitsSword}});
    const auto time = equipCardMgr().GetForgeTime(RecruitsSword);
    jobs({{5, RecruitsSword}});
    EXPECT_EQ(equipCardMgr().GetForgeTime(RecruitsSword), time) << "its bars go on";
    jobs({{6, CopperSword}});
    // The first list adds time 5 and the repeated one adds nothing. The third lacks 5 but has 6:
    // first comes the success with its design, then the removal of 5, then the new time.
    EXPECT_EQ(heard, (std::vector<std::string>{"+5", std::to_string(RecruitsSword), "-5", "+6"}));
}

TEST_F(Forge, DustSlotsAreCountedAndTheirTimeEndsWithASpeedUp)
{
    // Before any list has come, one slot already counts as open.
    EXPECT_EQ(dustMgr().GetDustIsUnlockItemCount(), 1);
    tutorial::MergeDustListPB list;
    for (const int status : {2, 1, 2, 1}) {
        auto &slot = *list.add_dustslot();
        slot.set_isunlock(true);
        slot.set_id(3);
        slot.set_status(status);
    }
    // A fifth slot left at its defaults is not unlocked, so four of the five count as open. The
    // statuses are split evenly among those four.
    list.add_dustslot();
    list.mutable_dustslot(1)->set_remaining(90);
    list.mutable_dustslot(1)->mutable_timeinfo()->set_timeid(8);
    list.mutable_dustslot(1)->mutable_timeinfo()->set_remaining(90);
    say(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
    EXPECT_EQ(dustMgr().GetDustIsUnlockItemCount(), 4);
    EXPECT_EQ(dustMgr().GetCanItem(), 2);
    // The list has started time 8 with 90 seconds, heard as "+8". An update to 30 is heard as a
    // change, "~8", and one to 0 ends the time, "-8".
    for (const int left : {30, 0}) {
        TimeInfo time(left);
        time.timeID = 8;
        dustMgr().UpdateTimeQueue(time);
    }
    EXPECT_EQ(heard, (std::vector<std::string>{"+8", "~8", "-8"}));
}
