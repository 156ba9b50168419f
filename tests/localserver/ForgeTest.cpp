#include "game/core/constants/heroes.h"
#include "game/core/messageParts.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/forge/DustSlot.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroes.h"
#include "proto/DustPB.pb.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/MergeGemPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>

namespace
{
struct Smithy : ServerTest {
    template <class Request>
    int ask(int action, const Request &request)
    {
        return anna.ask(CMD_EQUIP_CARD, action, request).err();
    }
    int forge(int design, bool isInstant, const PairList &materials, ObjectId source = {})
    {
        tutorial::MergeEquipPB order;
        order.set_reelid(design);
        order.set_isinstant(isInstant);
        write(*order.mutable_equipid(), source);
        write(*order.mutable_item(), materials);
        return source.ObjectID ? ask(CTS_MERGE_EQUIP_ORANGE, order) : ask(CTS_MERGE_EQUIP, order);
    }
    static tutorial::EquipCard card(ObjectId holder, ObjectId thing, int index)
    {
        tutorial::EquipCard order;
        write(*order.mutable_rolecardid(), holder);
        write(*order.mutable_equipid(), thing);
        order.set_index(index);
        return order;
    }
    int putOn(ObjectId holder, ObjectId thing, int index)
    {
        return ask(CTS_REQUEST_EQUIP_CARD, card(holder, thing, index));
    }
    int removeGem(ObjectId piece, int gem, int way, int goods = 0)
    {
        tutorial::EquipCard order = card(piece, gem, 1);
        order.set_gemdowntype(way);
        order.set_buy(goods != 0);
        order.set_shopid(goods);
        return ask(CTS_REQUEST_DOWN_EQUIP_CARD, order);
    }
    int handleSlot(DustOperation operation, int slot)
    {
        tutorial::DustSlotHandlePB order;
        order.set_type(int(operation));
        order.set_slot(slot);
        return ask(CTS_DUST_SLOT_HANDLE, order);
    }
    int orderMaterial(int position)
    {
        tutorial::MergeMaterialPB order;
        order.set_id(position);
        return ask(CTS_MERGE_MATERIAL, order);
    }
    std::int64_t pieces(int kind)
    {
        return std::ranges::count(player.things(), kind,
                                  [](const auto &thing) { return thing.objectid().objectid(); });
    }

    Player &player = anna.player;
    const PairList white{{70000, 1}, {70000, 1}, {70001, 1}, {70002, 1}};
};
}

TEST_F(Smithy, ForgesOnlyWhatTheDesignTakesAndThePlayerHas)
{
    EXPECT_EQ(forge(1000000, true, {{70000, 2}, {70001, 2}}), Err_Object_Enough);
    EXPECT_EQ(forge(1000000, true, {{71500, 2}, {70001, 1}, {70002, 1}}), Err_Object_Enough);
    EXPECT_EQ(forge(1000000, true, {{70000, 3}, {70500, -1}, {70001, 1}, {70002, 1}}), Err_Object_Enough);
    EXPECT_EQ(forge(1040018, true, white), Err_Type);
    player.give(EquipGemLogic::GetMaterials(1000030));
    EXPECT_EQ(forge(1000030, false, EquipGemLogic::GetMaterials(1000030)), Err_Lv_Not_Enough);
}

TEST_F(Smithy, OneJobRunsAtATimeAndACancelGivesItsMaterialsBack)
{
    const std::int64_t hides = player.count(70000), swords = pieces(1000000);
    ASSERT_EQ(forge(1000000, false, white), Err_None);
    EXPECT_EQ(forge(1000000, false, white), Err_Smith_Busy);
    const auto list = anna.last<tutorial::MergeEquipListPB>(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK);
    player.cancel(list.mergelist(0).timeid());
    EXPECT_EQ(player.count(70000), hides);

    ASSERT_EQ(forge(1000000, false, white), Err_None);
    pass(5);
    EXPECT_EQ(pieces(1000000), swords + 1);
    EXPECT_EQ(player.count(70000), hides - 2);
}

TEST_F(Smithy, DrawsTheQualityByTheOdds)
{
    constexpr int Tries = 400;
    player.give({{70000, Tries}, {70500, Tries}, {70001, Tries}, {70002, Tries}, {GOLD, 100 * Tries}});
    for (int i = 0; i < Tries; ++i)
        ASSERT_EQ(forge(1000000, true, {{70000, 1}, {70500, 1}, {70001, 1}, {70002, 1}}), Err_None);
    EXPECT_NEAR(double(pieces(1010000)), Tries / 4, 45); // five times the usual spread
    EXPECT_EQ(pieces(1020000), 0);
}

TEST_F(Smithy, AnOrangePieceUsesUpItsSourceAndFreesItsGems)
{
    for (auto &thing : player.things())
        if (thing.has_herodata())
            thing.mutable_herodata()->mutable_baseproperty()->set_lv(30);
    PairList materials = EquipGemLogic::GetMaterials(1040018);
    materials.pop_back();
    player.give(materials);
    player.change(GOLD, 100000);
    EXPECT_EQ(forge(1040018, true, materials, givePiece(player, 1020018)), Err_Object_Enough);
    EXPECT_EQ(forge(1040018, true, materials, givePiece(ben.player, 1030018)), Err_Object_Enough);

    const ObjectId source = givePiece(player, 1030018);
    const std::int64_t rubies = player.count(75011);
    ASSERT_EQ(putOn(source, 75011, 2), Err_None);
    EXPECT_EQ(forge(1040018, true, materials, source), Err_None);
    EXPECT_EQ(std::pair(pieces(1030018), pieces(1040018)), std::pair(std::int64_t(0), std::int64_t(1)));
    EXPECT_EQ(player.count(75011), rubies);
}

TEST_F(Smithy, AHeroWearsOnlyWhatSuitsItsSlotPostAndLevel)
{
    const ObjectId hero = heroesAt(player, City_Position::Commander).at(0);
    EXPECT_EQ(putOn(hero, givePiece(player, 1000000), 1), Err_Equip_Type);
    EXPECT_EQ(putOn(hero, givePiece(player, 1000001), 4), Err_Occupation);
    EXPECT_EQ(putOn(hero, givePiece(player, 1000030), 4), Err_Lv_Not_Enough);
    EXPECT_EQ(putOn(hero, givePiece(ben.player, 1000000), 4), Err_Weapon_NULL);

    EXPECT_EQ(putOn(hero, givePiece(player, 1000000), 4), Err_None);
    EXPECT_EQ(putOn(hero, givePiece(player, 1000003), 4), Err_None);
    EXPECT_EQ(wornProperty(player, hero, 500), 35) << "in place of the first";

    givePiece(player, 1400000);
    EXPECT_EQ(wearTheBest(player, hero), Err_None);
    EXPECT_EQ(piecesWornBy(player, hero).size(), 5u) << "one ring for two slots";
}

TEST_F(Smithy, AHeroWearsWhatMakesHimStrongest)
{
    constexpr int WhiteOfHighLevel = 1000021, Orange = 1040018;
    const ObjectId hero = heroesAt(player, City_Position::Commander).at(0);
    findHero(player, hero)->mutable_baseproperty()->set_lv(35);
    const ObjectId weapons[] = {givePiece(player, WhiteOfHighLevel), givePiece(player, Orange),
                                givePiece(player, Orange)};
    setSocket(player, weapons[1], 1, 75011);
    EXPECT_EQ(wearTheBest(player, hero), Err_None);
    EXPECT_EQ(heroRecord(player, hero)->equipSlot[3].Object, weapons[1]) << "with its gem";
}

TEST_F(Smithy, GemsNeedAFreeSocketAndComeOutByTheRightTongs)
{
    const ObjectId piece = givePiece(player, 1000000);
    player.change(75013, 2);
    EXPECT_EQ(putOn(piece, 75013, 4), Err_Not_Found_Gem_Slot);
    EXPECT_EQ(putOn(piece, 75147, 1), Err_Not_Enough);
    ASSERT_EQ(putOn(piece, 75013, 1), Err_None);
    EXPECT_EQ(putOn(piece, 75011, 2), Err_Type);

    EXPECT_EQ(removeGem(piece, 75013, 2, 120024), Err_GemDown_Cate) << "too weak";
    EXPECT_EQ(removeGem(piece, 75013, 3, 120024), Err_GemDown_Cate) << "the price of cheaper ones";
    EXPECT_EQ(removeGem(piece, 75013, 3), Err_Not_Enough);
    beginDay(6);
    const std::int64_t gold = player.count(GOLD), price = std::int64_t(ShopLT::GetGoods(120025)->price());
    EXPECT_EQ(removeGem(piece, 75013, 3, 120025), Err_None);
    EXPECT_EQ(gold - player.count(GOLD), price * 9 / 10) << "the shops are cheaper today";
    EXPECT_EQ(player.count(75013), 2);
    ASSERT_EQ(putOn(piece, 75013, 1), Err_None);
    EXPECT_EQ(removeGem(piece, 75013, 1), Err_None);
    EXPECT_EQ(player.count(75013), 1) << "by hand it breaks";
}

TEST_F(Smithy, CombinesFourIntoOneAndResolvesForSilver)
{
    tutorial::MergeGemPB combine;
    combine.set_gemid(75032);
    for (const auto &[count, err] : {std::pair{-1, Err_Type}, {3, Err_Not_Enough}, {2, Err_None}}) {
        combine.set_count(count);
        EXPECT_EQ(ask(CTS_MERGE_GEM, combine), err);
    }
    EXPECT_EQ(player.count(75031) * 10 + player.count(75032), 12);

    tutorial::BreakMaterialPB resolve;
    resolve.add_item()->set_key(70500);
    resolve.mutable_item(0)->set_value(2);
    player.change(SILVER, 8000 - player.count(SILVER));
    const std::int64_t dust = player.count(Dust_COUNT);
    EXPECT_EQ(ask(CTS_BREAK_MATERIAL, resolve), Err_None);
    EXPECT_EQ(player.count(Dust_COUNT) - dust, 8);
    EXPECT_EQ(player.count(SILVER), 0);
}

TEST_F(Smithy, DustOrdersAreMadeOneAfterTheOther)
{
    player.change(SLAVE_COUNT, 5000);
    EXPECT_EQ(handleSlot(DustOperation::addMaterial, 3), Err_Type);
    ASSERT_EQ(handleSlot(DustOperation::addMaterial, 2), Err_None);
    ASSERT_EQ(orderMaterial(7), Err_None);
    ASSERT_EQ(orderMaterial(8), Err_None);
    EXPECT_NE(orderMaterial(1), Err_None);
    EXPECT_EQ(handleSlot(DustOperation::chanelMaterial, 1), Err_Type) << "it is being made";

    const auto made = [this] {
        return player.count(70006) + player.count(70506) + player.count(70007) + player.count(70507);
    };
    for (const int expected : {1, 2}) {
        pass(5401);
        EXPECT_EQ(handleSlot(DustOperation::collect, 1), Err_None);
        EXPECT_EQ(made(), expected);
    }
}
