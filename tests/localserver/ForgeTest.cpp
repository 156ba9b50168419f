/*
 * Plays the smithy through a phone's requests: forging, wearing, setting gems, resolving materials
 * and making them from dust. Smithy wraps the requests in helpers that return just the error code,
 * so a test reads as a row of actions with their expected errors, followed by counts of what the
 * player owns. Pieces and materials are often handed over directly first, so that one chosen rule
 * is what refuses an order. Expected costs, times and odds are taken from the game's own tables.
 */
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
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
#include <cmath>

namespace
{
using enum Colors;
// A piece has another id in each colour. The purple sword is the source from which the orange one
// is forged.
constexpr std::int64_t OrangeSword = inColour(SilverSword, ORANGE),
                       PurpleSword = inColour(SilverSword, PURPLE);

struct Smithy : ServerTest {
    template <class Request>
    int ask(int action, const Request &request)
    {
        return anna.ask(CMD_EQUIP_CARD, action, request).err();
    }
    // Without a source its ObjectID is 0 and the order goes out as an ordinary one; with a source
    // it takes the action for orange pieces.
    int forge(std::int64_t design, bool isInstant, const PairList &materials, ObjectId source = {})
    {
        tutorial::MergeEquipPB order;
        order.set_reelid(int(design));
        order.set_isinstant(isInstant);
        write(*order.mutable_equipid(), source);
        write(*order.mutable_item(), materials);
        return source.ObjectID ? ask(CTS_MERGE_EQUIP_ORANGE, order) : ask(CTS_MERGE_EQUIP, order);
    }
    // One message serves two levels: a hero holds a piece in a slot, and a piece holds a gem in a
    // socket.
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
    // Works on the first socket. Way 1 is by hand, and higher ways need tongs. Without goods she
    // must own the tongs; otherwise they are bought within the same request.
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
    // White ones, each place of the anvil by itself, as the phone sends them.
    static PairList materialsFor(std::int64_t design)
    {
        // A need for three of one material becomes three entries of one each.
        PairList places;
        for (const IdValue &need : EquipGemLogic::GetMaterials(design))
            places.insert(places.end(), std::size_t(need.value), {need.id, 1});
        return places;
    }
    // Counts entries, not amounts, as each piece is a thing of its own with its own id.
    std::int64_t pieces(std::int64_t kind)
    {
        return std::ranges::count(player.things(), kind,
                                  [](const auto &thing) { return thing.objectid().objectid(); });
    }

    Player &player = anna.player;
    const PairList white = materialsFor(RecruitsSword);
};
}

TEST_F(Smithy, ForgesOnlyWhatTheDesignTakesAndThePlayerHas)
{
    // Three spoilt copies of a good list. One repeats a material in place of another, one holds a
    // colour above white, and one adds a white and takes off a green: 1 - 1 leaves the sum right,
    // so the sign itself must be checked.
    PairList other = white, purple = white, negative = white;
    other.back().id = other.front().id;
    purple[0].id = inColour(purple[0].id, PURPLE);
    negative.insert(negative.end(), {{white[0].id, 1}, {inColour(white[0].id, GREEN), -1}});
    for (const PairList &materials : {other, purple, negative})
        EXPECT_EQ(forge(RecruitsSword, true, materials), Err_Object_Enough);
    // Sent without a source, so it arrives as an ordinary order, which orange does not allow.
    EXPECT_EQ(forge(OrangeSword, true, white), Err_Type);
    // With the materials in hand, the level is what remains to refuse the order.
    player.give(materialsFor(SovereignsSword));
    EXPECT_EQ(forge(SovereignsSword, false, materialsFor(SovereignsSword)), Err_Lv_Not_Enough);
}

TEST_F(Smithy, OneJobRunsAtATimeAndACancelGivesItsMaterialsBack)
{
    // Each entry of the list stands for one piece, so counting the entries gives the amount
    // needed.
    const std::int64_t material = white[0].id, needed = std::ranges::count(white, material, &IdValue::id);
    player.change(SILVER, std::int64_t(valueOf(EquipGemLT::GetMergeEquipCond(RecruitsSword), SILVER)));
    const std::int64_t owned = player.count(material), swords = pieces(RecruitsSword);
    ASSERT_EQ(forge(RecruitsSword, false, white), Err_None);
    EXPECT_EQ(forge(RecruitsSword, false, white), Err_Smith_Busy);
    // The cancel needs the id of the timer, which the phone learns from this list.
    const auto list = anna.last<tutorial::MergeEquipListPB>(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK);
    player.cancel(list.mergelist(0).timeid());
    EXPECT_EQ(player.count(material), owned);

    // Can be ordered again only because the cancel has freed the smithy. This time the work runs
    // to its end, and the materials stay spent.
    ASSERT_EQ(forge(RecruitsSword, false, white), Err_None);
    pass(EquipGemLT::GetNeedTime(RecruitsSword) + 1);
    EXPECT_EQ(pieces(RecruitsSword), swords + 1);
    EXPECT_EQ(player.count(material), owned - needed);
}

TEST_F(Smithy, DrawsTheQualityByTheOdds)
{
    constexpr int Tries = 400;
    PairList materials = white;
    // One green material among white ones makes green possible, but nothing above it, as the last
    // check shows.
    materials[0].id = inColour(materials[0].id, GREEN);
    player.change(GOLD, 1'000'000'000);
    for (int i = 0; i < Tries; ++i) {
        // Each try uses its materials up, so they are handed over anew.
        player.give(materials);
        ASSERT_EQ(forge(RecruitsSword, true, materials), Err_None);
    }
    // The number of green swords scatters around Tries * odds with this standard deviation. At
    // odds of 0.25 that would be 100 with a spread of about 8.7, so anything within 43 would pass.
    // Five spreads make a failure by mere chance very rare.
    const double odds = ForgeRules::GetRate(materials, false).at(GREEN),
                 spread = std::sqrt(Tries * odds * (1 - odds));
    EXPECT_NEAR(double(pieces(inColour(RecruitsSword, GREEN))), Tries * odds, 5 * spread);
    EXPECT_EQ(pieces(inColour(RecruitsSword, BLUE)), 0);
}

TEST_F(Smithy, AnOrangePieceUsesUpItsSourceAndFreesItsGems)
{
    // Raises each hero to the level of the sword, so that the level does not stand in the way.
    for (auto &thing : player.things())
        if (thing.has_herodata())
            thing.mutable_herodata()->mutable_baseproperty()->set_lv(EquipGemLT::GetEquipLV(OrangeSword));
    PairList materials = EquipGemLogic::GetMaterials(OrangeSword);
    // The last need is left out because the source piece takes its place and is sent on its own.
    materials.pop_back();
    player.give(materials);
    player.change(GOLD, 1'000'000'000);
    // A source of the wrong colour is refused, and so is a purple one that belongs to Ben.
    EXPECT_EQ(forge(OrangeSword, true, materials, givePiece(player, inColour(SilverSword, BLUE))),
              Err_Object_Enough);
    EXPECT_EQ(forge(OrangeSword, true, materials, givePiece(ben.player, PurpleSword)), Err_Object_Enough);

    const ObjectId source = givePiece(player, PurpleSword);
    // Counted before the gem is set. The count is the same again after forging, so the ruby has
    // come out of the used-up source.
    const std::int64_t rubies = player.count(Ruby);
    ASSERT_EQ(putOn(source, Ruby, 2), Err_None);
    EXPECT_EQ(forge(OrangeSword, true, materials, source), Err_None);
    EXPECT_EQ(std::pair(pieces(PurpleSword), pieces(OrangeSword)),
              std::pair(std::int64_t(0), std::int64_t(1)));
    EXPECT_EQ(player.count(Ruby), rubies);
}

TEST_F(Smithy, AHeroWearsOnlyWhatSuitsItsSlotPostAndLevel)
{
    const ObjectId hero = heroesAt(player, City_Position::Commander).at(0);
    // Four reasons to refuse, one at a time: the wrong slot, the wrong post, too low a level and a
    // piece owned by someone else.
    EXPECT_EQ(putOn(hero, givePiece(player, RecruitsSword), 1), Err_Equip_Type);
    EXPECT_EQ(putOn(hero, givePiece(player, RecruitsHammer), 4), Err_Occupation);
    EXPECT_EQ(putOn(hero, givePiece(player, SovereignsSword), 4), Err_Lv_Not_Enough);
    EXPECT_EQ(putOn(hero, givePiece(ben.player, RecruitsSword), 4), Err_Weapon_NULL);

    EXPECT_EQ(putOn(hero, givePiece(player, RecruitsSword), 4), Err_None);
    EXPECT_EQ(putOn(hero, givePiece(player, CopperSword), 4), Err_None);
    constexpr int Attack = PropertyAdditionID::AtkAddition;
    // Equals the copper sword's attack alone; if the first sword still counted, the sum would be
    // higher.
    EXPECT_EQ(wornProperty(player, hero, Attack), EquipGemLT::GetEquipProperty(CopperSword).at(Attack))
        << "in place of the first";

    // A ring fits two slots, but a single one must not be worn in both.
    givePiece(player, RecruitsWarRing);
    EXPECT_EQ(wearTheBest(player, hero), Err_None);
    EXPECT_EQ(piecesWornBy(player, hero).size(), 5u) << "one ring for two slots";
}

TEST_F(Smithy, AHeroWearsWhatMakesHimStrongest)
{
    const ObjectId hero = heroesAt(player, City_Position::Commander).at(0);
    findHero(player, hero)->mutable_baseproperty()->set_lv(EquipGemLT::GetEquipLV(GoldenSword));
    // The two orange swords are alike until one gets a gem, so the ruby alone decides between
    // them.
    const ObjectId weapons[] = {givePiece(player, GoldenSword), givePiece(player, OrangeSword),
                                givePiece(player, OrangeSword)};
    setSocket(player, weapons[1], 1, Ruby);
    EXPECT_EQ(wearTheBest(player, hero), Err_None);
    // The record counts slots from 0 while requests count from 1, so this is the slot that putOn
    // calls 4.
    EXPECT_EQ(heroRecord(player, hero)->equipSlot[3].Object, weapons[1]) << "with its gem";
}

TEST_F(Smithy, GemsNeedAFreeSocketAndComeOutByTheRightTongs)
{
    const ObjectId piece = givePiece(player, RecruitsSword);
    player.change(Ruby + 2, 2);
    // Refused in turn for a socket the piece lacks, a gem she does not own, and a second ruby
    // beside the one already set, even in another socket.
    EXPECT_EQ(putOn(piece, Ruby + 2, 4), Err_Not_Found_Gem_Slot);
    EXPECT_EQ(putOn(piece, Onyx + 6, 1), Err_Not_Enough);
    ASSERT_EQ(putOn(piece, Ruby + 2, 1), Err_None);
    EXPECT_EQ(putOn(piece, Ruby, 2), Err_Type);

    EXPECT_EQ(removeGem(piece, Ruby + 2, 2, SHOP_TONGS[0]), Err_GemDown_Cate) << "too weak";
    EXPECT_EQ(removeGem(piece, Ruby + 2, 3, SHOP_TONGS[0]), Err_GemDown_Cate) << "the price of cheaper ones";
    EXPECT_EQ(removeGem(piece, Ruby + 2, 3), Err_Not_Enough);
    // On this day shops take a tenth off, so a price of 500 would become 450.
    beginDay(6);
    const std::int64_t gold = player.count(GOLD),
                       price = std::int64_t(ShopLT::GetGoods(SHOP_TONGS[1])->price());
    EXPECT_EQ(removeGem(piece, Ruby + 2, 3, SHOP_TONGS[1]), Err_None);
    EXPECT_EQ(gold - player.count(GOLD), price * 9 / 10) << "the shops are cheaper today";
    // Tongs bring the gem back whole. Set again and pulled out by hand, it is lost, and one of the
    // two remains.
    EXPECT_EQ(player.count(Ruby + 2), 2);
    ASSERT_EQ(putOn(piece, Ruby + 2, 1), Err_None);
    EXPECT_EQ(removeGem(piece, Ruby + 2, 1), Err_None);
    EXPECT_EQ(player.count(Ruby + 2), 1) << "by hand it breaks";
}

TEST_F(Smithy, CombinesFourIntoOneAndResolvesForSilver)
{
    tutorial::MergeGemPB combine;
    combine.set_gemid(Emerald + 1);
    // Four gems make one of the next step. Three would need 12 and are refused, two take 8.
    for (const auto &[count, err] : {std::pair{-1, Err_Type}, {3, Err_Not_Enough}, {2, Err_None}}) {
        combine.set_count(count);
        EXPECT_EQ(ask(CTS_MERGE_GEM, combine), err);
    }
    // Checks two counts in one number: 1 emerald left and 2 combined give 1 * 10 + 2 = 12, so she
    // began with 9.
    EXPECT_EQ(player.count(Emerald) * 10 + player.count(Emerald + 1), 12);

    tutorial::BreakMaterialPB resolve;
    resolve.add_item()->set_key(inColour(RawHide, GREEN));
    resolve.mutable_item(0)->set_value(2);
    const MaterialResolveRow &each = *EquipGemLT::GetMaterialResolve(inColour(RawHide, GREEN));
    // Sets the silver to exactly the price of two, whatever she had, so that it must come down to
    // 0.
    player.change(SILVER, 2 * each.Demand - player.count(SILVER));
    const std::int64_t dust = player.count(Dust_COUNT);
    EXPECT_EQ(ask(CTS_BREAK_MATERIAL, resolve), Err_None);
    EXPECT_EQ(player.count(Dust_COUNT) - dust, 2 * each.dust);
    EXPECT_EQ(player.count(SILVER), 0);
}

TEST_F(Smithy, DustOrdersAreMadeOneAfterTheOther)
{
    constexpr int First = 7, Second = 8;
    const MaterialCombineRow &making = *EquipGemLT::GetMaterialCombine(First);
    // Sets the slaves to what two orders need and adds dust for two.
    player.change(
        {{SLAVE_COUNT, 2 * making.slaves - player.count(SLAVE_COUNT)}, {Dust_COUNT, 2 * making.dust}});
    // Slots open one after the other: the third is refused while the second is still closed.
    EXPECT_EQ(handleSlot(DustOperation::addMaterial, 3), Err_Type);
    ASSERT_EQ(handleSlot(DustOperation::addMaterial, 2), Err_None);
    ASSERT_EQ(orderMaterial(First), Err_None);
    ASSERT_EQ(orderMaterial(Second), Err_None);
    EXPECT_NE(orderMaterial(1), Err_None);
    EXPECT_EQ(handleSlot(DustOperation::chanelMaterial, 1), Err_Type) << "it is being made";

    // An order may come out white or green, so both colours are counted for both materials.
    const auto made = [this] {
        return player.count(Leather) + player.count(inColour(Leather, GREEN)) + player.count(Linen) +
               player.count(inColour(Linen, GREEN));
    };
    // After one span just one order is done, so the second waited for the first. It is then
    // collected from slot 1 as well, having moved up.
    for (const int expected : {1, 2}) {
        pass(making.Time + 1);
        EXPECT_EQ(handleSlot(DustOperation::collect, 1), Err_None);
        EXPECT_EQ(made(), expected);
    }
}
