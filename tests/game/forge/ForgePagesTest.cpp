/*
 * Drives the forge screens with taps and server messages, then checks what the pages show and
 * which requests leave. A test opens a named sample page, shapes the bag, the captives or a hero
 * through the fixture's helpers, presses buttons and reads labels or recorded requests. Most
 * helpers feed in the message a server would send, so pages and managers react as they do in play.
 * Order matters throughout: a page is often open before the data changes, and advance() lets the
 * time pass that delayed orders and questions need.
 */
#include "engine/text/Label.h"
#include "engine/widget/ListView.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TableViewController.h"
#include "pieces.h"
#include "proto/DustPB.pb.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/MergeGemPB.pb.h"
#include "support/PageTest.h"
#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{
struct ForgePages : PageTest {
    ForgePages() { itemCenter(); }

    template <class Request>
    std::vector<Request> sent(int action)
    {
        // The module is fixed here, so a request sent under another module does not show up in the
        // result.
        return requests<Request>(CMD_EQUIP_CARD, action);
    }
    void setCount(std::int64_t id, std::int64_t count)
    {
        // The message carries a change and not a total: with 3 in the bag and 1 wanted it says -2.
        // The current count is therefore read first, and asking for what is already there sends a
        // change of 0.
        tutorial::StoreItemPB change;
        change.mutable_objectid()->set_objectid(int(id));
        change.set_count(count - std::int64_t(bagMgr().GetCountByOID(id)));
        storeSays(STC_USE_OR_ADD_OBJECT_BACK, change);
    }
    void setCaptives(std::int64_t count)
    {
        // Unlike setCount this sends the number itself. The notice names the current city, the one
        // whose captives the tests mean to change.
        tutorial::CityDataListPB notice;
        auto &city = *notice.add_citydatalist();
        write(*city.mutable_cityid(), cityMgr().GetCurrentCityID());
        write(*city.mutable_cityresource()->add_resourcelist(), {SLAVE_COUNT, count});
        serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
    }
    static void setState(ObjectId hero, HeroState state)
    {
        // Writes straight into the manager's own entry, so no hero message is sent and nothing is
        // announced. The hero must already be known to the manager, since the pointer is used
        // unchecked.
        const_cast<HeroItem *>(heroMgr().GetHeroItemByID(hero))->state = state;
    }
    void emptyBag(int category)
    {
        for (const BagEntry &entry : bagMgr().GetCateBagInfo(category))
            setCount(entry.GoodID.ObjectID, 0);
    }
    // The cell of the grid in view, counted from 1.
    Node &cell(int position, const char *button)
    {
        // Tags alone are not enough: a match must also be visible and hold the named button. If
        // several nodes fit, the last one visited wins; if none does, the throw fails the test
        // with a reason instead of handing on a null node.
        Node *found = nullptr;
        gNavigationController()->topViewController()->forEach([&](Node &each) {
            if (each.tag() == position && each.isVisible() && each.find(button))
                found = &each;
        });
        return found ? *found : throw std::runtime_error("no such cell");
    }
    std::string odds(const char *name) { return node(name).find<Label>("lab_rate")->text(); }
};
}

TEST_F(ForgePages, PickedColoursSetTheOddsAndGoToTheServer)
{
    open("forge_anvil");
    // Two labels read as one string: 25% for green and 6.25% for blue. That is what two white, one
    // green and one blue material give, the second case of the odds table in ForgeRulesTest.
    EXPECT_EQ(odds("btn_rate_2") + odds("btn_rate_3"), "25%6.25%") << "the best that there is lies ready";
    tap("btn_slot_4");
    // Going back has to close the picker alone and report that it was handled. The forge page
    // stays, which is why slot 4 can be tapped again below.
    EXPECT_TRUE(gViewEvent().backToWindow()) << "the page under it would close";
    EXPECT_FALSE(shows("panel_picker"));
    tap("btn_slot_4");
    EXPECT_EQ(text("btn_material_3"), "0") << "the green one lies in another slot";
    tap("btn_material_4");
    EXPECT_FALSE(shows("panel_picker"));
    // Slot 4 now holds a white material instead of the blue one, so three of four are white, 75%,
    // and blue falls to 0%.
    EXPECT_EQ(odds("btn_rate_1") + odds("btn_rate_3"), "75%0%");

    tap("btn_craft");
    EXPECT_FALSE(shows("btn_craft_now")) << "it would forge a second piece";
    // An answer that carries an error must end the wait as well, or the button hidden after the
    // order would never come back.
    tutorial::MergeEquipPB refusal;
    refusal.set_err(Err_Smith_Busy);
    serverSays(CMD_EQUIP_CARD, STC_MERGE_EQUIP_BACK, refusal);
    EXPECT_TRUE(shows("btn_craft_now"));
    const auto orders = sent<tutorial::MergeEquipPB>(CTS_MERGE_EQUIP);
    ASSERT_EQ(orders.size(), 1u);
    std::vector<int> materials;
    for (const auto &item : orders[0].item())
        materials.push_back(int(item.key()));
    // The materials go out in slot order. Slot 3 keeps the green copper bar and slot 4 has the
    // white one just picked, so the same kind appears twice in two colours.
    EXPECT_EQ(materials, (std::vector{PineWood, Flint, int(inColour(CopperBar, Colors::GREEN)), CopperBar}));
    EXPECT_FALSE(orders[0].isinstant());
}

TEST_F(ForgePages, WhatAHeroWearsIsForgedOnlyAfterAQuestion)
{
    const ObjectId worn{PurpleSword, 90}, wearer{Corvin, 91};
    open("forge_anvil_orange");
    SampleHero{.id = wearer, .lv = 30, .post = City_Position::Commander}.give();
    gainPiece(pieceOf(worn, {0, 0, 0}, wearer));
    // Stocks each need at exactly the amount asked. The worn sword is itself among the needs and
    // is skipped, because gainPiece has already put it in the bag as a piece with a wearer.
    for (const IdValue &need : EquipGemLogic::GetMaterials(OrangeSword))
        if (need.id != worn.ObjectID)
            setCount(need.id, std::int64_t(need.value));
    setCount(GOLD, 1'000'000);
    gViewEvent().dispatch(event_merge_equipment_success, {}); // the page looks at the bag anew
    const auto orders = [this] { return sent<tutorial::MergeEquipPB>(CTS_MERGE_EQUIP_ORANGE); };
    ASSERT_TRUE(enabled("btn_craft_now"));
    tap("btn_craft_now");
    advance(1);
    // The first tap only raises the question; the order leaves once btn_left agrees to it.
    EXPECT_TRUE(orders().empty());
    tap("btn_left");
    ASSERT_EQ(orders().size(), 1u);
    EXPECT_EQ(ObjectId(orders()[0].equipid()), worn);
    EXPECT_TRUE(orders()[0].isinstant() && orders()[0].isadvanced());
    PairList materials = EquipGemLogic::GetMaterials(OrangeSword);
    // The sword travels in equipid and not among the items, so it is taken out of the expected
    // list. Sorting by id makes the two lists comparable.
    std::erase_if(materials, [&](const IdValue &need) { return need.id == worn.ObjectID; });
    std::ranges::sort(materials, {}, &IdValue::id);
    EXPECT_EQ(pairsOf(orders()[0].item()), materials);

    svrconn().close(); // and with the line the wait
    advance(1);
    // The same wearer is now on the march. This time the tap brings a tip, and the count of orders
    // stays at the 1 from before.
    heroMgr().UpdateData(SampleHero{.id = wearer, .lv = 30, .state = HeroState::InMarch}.entry());
    tap("btn_craft_now");
    EXPECT_TRUE(labelWith(i18n("unload_equip_hero_tip")));
    EXPECT_EQ(orders().size(), 1u);
}

TEST_F(ForgePages, AMissingMaterialLeadsToTheShopAndShutsTheButtons)
{
    open("forge_anvil");
    tap("btn_slot_1");
    tap("btn_material_1");
    ASSERT_TRUE(gNavigationController()->getLayerIsOpend("PropGetController"));
    // The material runs out while another page lies on top. When that page is popped the forge
    // must already know: slot 2 reads 0/1, and this one gap brings the white odds to 0% and shuts
    // both buttons.
    setCount(Flint, 0);
    gNavigationController()->popViewController();
    advance(0.5);
    EXPECT_EQ(text("btn_slot_2"), "0/1");
    EXPECT_EQ(odds("btn_rate_1"), "0%");
    EXPECT_FALSE(enabled("btn_craft") || enabled("btn_craft_now"));
}

TEST_F(ForgePages, OnlyTheDesignOnShowBurns)
{
    open("forge_anvil_burning");
    EXPECT_TRUE(shows("bar_time") && !shows("btn_craft"));
    EXPECT_EQ(odds("btn_rate_1") + odds("btn_rate_2"), "75%25%") << "of what went in, not of what is left";
    // The new list has a job, but for another design. It runs in the current city, so the design
    // alone tells it apart, and the bar must give way to the craft button.
    tutorial::MergeEquipListPB list;
    auto &other = *list.add_mergelist();
    other.set_timeid(3);
    other.set_reelid(RecruitsSword);
    write(*other.mutable_city(), cityMgr().GetCurrentCityID());
    serverSays(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, list);
    EXPECT_TRUE(!shows("bar_time") && shows("btn_craft"));
}

TEST_F(ForgePages, CombinesAfterASecondAndShowsWhatIsLeft)
{
    open("forge_combine_gems");
    const std::string first = text("lab_name");
    setCount(Ruby + 6, 1);
    EXPECT_EQ(text("lab_name"), first) << "though a new kind lies in front of it";
    emptyBag(GEM);
    // Four gems make one of the next grade: 3 leave the button shut, 4 open it. The four sapphires
    // are a second kind that could be combined too, which the check after the order relies on.
    setCount(Ruby + 1, 3);
    EXPECT_FALSE(enabled("btn_combine"));
    setCount(Ruby + 1, 4);
    setCount(Sapphire, 4);
    advance(4);
    tap("btn_combine");
    // The tap itself sends nothing; the order follows within the next second.
    EXPECT_TRUE(sent<tutorial::MergeGemPB>(CTS_MERGE_GEM).empty());
    advance(1);
    const auto orders = sent<tutorial::MergeGemPB>(CTS_MERGE_GEM);
    ASSERT_EQ(orders.size(), 1u);
    // The order names the gem that comes out, not the one that goes in: four of Ruby + 1 become
    // one Ruby + 2.
    EXPECT_EQ(std::pair(orders[0].gemid(), orders[0].count()), std::pair(Ruby + 2, std::int64_t(1)));
    // Plays the server's part: the four gems are gone and the new one has come. The sapphires
    // could be combined now, yet the button stays shut.
    setCount(Ruby + 1, 0);
    setCount(Ruby + 2, 1);
    EXPECT_FALSE(enabled("btn_combine")) << "who taps on takes no gems of another kind";
    emptyBag(GEM);
    EXPECT_EQ(text("lab_prompt"), i18n("select_gem"));
    EXPECT_FALSE(enabled("btn_combine"));
}

TEST_F(ForgePages, LeavingDuringACombineDropsItAndItsShield)
{
    open("forge_combine_gems");
    EXPECT_EQ(text("lab_prompt"), i18n("max_level_gem"));
    emptyBag(GEM);
    setCount(Ruby + 1, 9);
    advance(4);
    tap("btn_combine");
    advance(1);
    // Nine gems make two whole combines, 8 of the 9, and one is left over.
    EXPECT_EQ(text("lab_num"), "2/2");
    tap("btn_use");
    ASSERT_TRUE(shows("combine_shield"));
    gNavigationController()->popViewController();
    // Two seconds is longer than the delay before an order goes out, so an order that outlived the
    // page would be seen here.
    advance(2);
    EXPECT_FALSE(shows("combine_shield"));
    EXPECT_TRUE(sent<tutorial::MergeGemPB>(CTS_MERGE_GEM).empty());
}

TEST_F(ForgePages, ComparesPiecesWithTheWornOne)
{
    open("forge_wear");
    EXPECT_EQ(text("btn_wear"), i18n("btn_unequip"));
    // After the worn one: orange of level 30, purple of 10, green of 15, white of 50 and of 5.
    std::string better;
    // The worn sword is a blue one and the hero is of level 24. Positions 2 and 5, of levels 30
    // and 50, are out of reach and get no arrow; positions 3 and 4, purple and green within reach,
    // do; the white one of level 5 does not.
    for (int position = 1; position <= 6; ++position)
        better += cell(position, "btn_equip").find("img_moreEquip")->isVisible() ? '^' : '.';
    EXPECT_EQ(better, "..^^..");
    tap(cell(2, "btn_equip"));
    EXPECT_FALSE(enabled("btn_wear")) << "the hero is of level 24";
    tap(cell(3, "btn_equip"));
    const std::int64_t chosen = inColour(SoldiersSword, Colors::PURPLE);
    // Searching with the kind alone lands on the first piece of that kind, whatever its private
    // number. The sample has to own one, as the result is not checked against the end.
    const auto propertiesOf = [](std::int64_t kind) {
        const auto &own = equipCardMgr().equiplist();
        return own.lower_bound(ObjectId(kind))->second.GetPropertyPer();
    };
    std::string difference;
    for (const auto &[id, worn] : propertiesOf(inColour(SoldiersSword, Colors::BLUE))) {
        const EquipProperty other = propertiesOf(chosen).at(id);
        // Both differences are the chosen piece minus the worn one. The share is rounded to four
        // places so that the remains of a subtraction of doubles do not reach the text. A fall
        // gets a bare space before its number, a rise or no change gets a plus.
        const double more = other.value - worn.value, share = roundTo(other.percentage - worn.percentage, 4);
        difference += (difference.empty() ? "" : " ") + DescriptionLT::GetName(id) + (more < 0 ? " " : " +") +
                      convertkDecimalStyle(std::int64_t(more)) + " [" + convertPercent(share) + "]";
    }
    EXPECT_EQ(text("EquipCompareLayer"), difference);
    tap("btn_wear");
    const auto orders = sent<tutorial::EquipCard>(CTS_REQUEST_EQUIP_CARD);
    ASSERT_EQ(orders.size(), 1u);
    EXPECT_EQ(std::pair(orders[0].equipid().objectid(), orders[0].index()), std::pair(int(chosen), 4));
    EXPECT_FALSE(shows("btn_wear"));
}

TEST_F(ForgePages, EmptySlotsOfferOneKeyAndLeadToTheForgeWithoutPieces)
{
    open("forge_hero_slots");
    EXPECT_TRUE(shows("img_head_add") && !shows("img_weapon_add"));
    const ObjectId commander = heroMgr().GetSelfHeroItemList().front()->id;
    // The first try is made with the commander on the march and must end in a tip without a
    // request. Put back to idle, the same tap sends exactly one.
    setState(commander, HeroState::InMarch);
    tap("BtnEquipSelect");
    EXPECT_TRUE(labelWith(i18n("unload_equip_hero_tip")));
    EXPECT_TRUE(sent<tutorial::OneKeyReloadPB>(CTS_ONE_KEY_RELOAD).empty());
    setState(commander, HeroState::Idle);
    tap("BtnEquipSelect");
    EXPECT_EQ(sent<tutorial::OneKeyReloadPB>(CTS_ONE_KEY_RELOAD).size(), 1u);
    // Takes away the accessories by id, counting from the first accessory upwards. A count of -1
    // turns the message that gives a piece into one that removes it.
    for (const BagEntry &piece : bagMgr().GetCateBagInfo(EQUIPMENT))
        if (piece.GoodID.ObjectID >= firstEquipmentOf(EquipCate::Accessory)) {
            auto gone = pieceOf(piece.GoodID);
            gone.set_count(-1);
            gainPiece(gone);
        }
    EXPECT_FALSE(shows("BtnEquipSelect")) << "three slots are left to fill";
    tap("img_necklace_2");
    ASSERT_TRUE(gNavigationController()->getLayerIsOpend("CraftController"));
    EXPECT_NE(text("list").find("war ring"), std::string::npos);
}

TEST_F(ForgePages, AQuestionClosesOnceItsSlotOrOrderIsOver)
{
    open("forge_dust");
    // Sends a whole dust list: the slots up to openSlots are open, and slot 1 has an order in
    // production whose time id is the second argument. A different time id makes it another run of
    // the order.
    const auto hearOf = [&](int openSlots, int running) {
        tutorial::MergeDustListPB list;
        for (int slot = 1; slot <= DustSlots; ++slot)
            list.add_dustslot()->set_isunlock(slot <= openSlots);
        auto &order = *list.mutable_dustslot(0);
        order.set_id(9);
        order.set_status(DustSlot::Producing);
        order.set_remaining(4100);
        fillTime(*order.mutable_timeinfo(), running, DustQue, 4100, 5400);
        serverSays(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
        advance(1);
    };
    hearOf(5, 1);
    // The nodes are looked up once, before the loop, so the page must keep them through each list
    // that arrives. One question is about opening slot 6, the others are about the order in slot
    // 1.
    for (Node *button :
         {&node("panel_slot_6"), &node("btn_cancel"), node("panel_slot_1").find("btn_minus")}) {
        press(*button);
        ASSERT_TRUE(shows("btn_left")) << button->name();
        // Opens slot 6 and replaces time id 1 by 2 in one message, which ends the ground of each
        // question. The next call restores the first state for the next button.
        hearOf(6, 2);
        EXPECT_FALSE(shows("btn_left")) << button->name();
        hearOf(5, 1);
    }
}

TEST_F(ForgePages, OrdersStopWhereCaptivesOrSlotsEndAndGoOutOnce)
{
    // The first material and the last one of the whole list, so that the two prices come from
    // different grades.
    const std::int64_t cheap = EquipGemLT::GetMaterialCombine(1)->slaves,
                       dear = EquipGemLT::GetMaterialCombine(MaterialGrades * MaterialsOfAGrade)->slaves;
    open("forge_dust");
    setCaptives(cheap);
    tap("panel_slot_3");
    setCaptives(cheap + dear); // more have come meanwhile
    // Taps, gives the panel time to open, looks for the reason in its text, and closes it again so
    // that the next step finds the page free.
    const auto refused = [this](const char *button, const char *why) {
        tap(button);
        advance(1);
        const bool said = text("panel_view").find(i18n(why)) != std::string::npos;
        tap("btn_close");
        return said;
    };
    tap("btn_material_2");
    tap("btn_lower");
    tap("btn_material_1");
    // One cheap and one dear material use up cheap + dear captives exactly. The label shows 0 left
    // against the price of the grade in view.
    EXPECT_EQ(text("lab_slave"), "0/" + convertkDecimalStyle(dear));
    EXPECT_TRUE(refused("btn_material_1", "tip_errdefine_3931"));
    // Index 1 is the second choice, the dear one; taking it back leaves material 2 alone in the
    // row.
    tap(*node<ListView>("list_chosen").items().at(1)->find("btn_minus"));
    // Enough captives for four cheap orders. With 2, 3 and 6 chosen a fourth could still be paid
    // for, so the refusal that follows can only come from the slots.
    setCaptives(4 * cheap);
    tap("btn_higher");
    tap("btn_material_3");
    tap("btn_material_6");
    EXPECT_TRUE(refused("btn_material_1", "tip_errdefine_3113"));

    const Vec2 agree = node("btn_left").worldBox().center();
    tapAt(agree);
    advance(3);
    // The same point is tapped again three seconds later. The list below still holds three orders,
    // so the second tap has sent none.
    tapAt(agree);
    std::vector<int> ordered;
    for (const auto &order : sent<tutorial::MergeMaterialPB>(CTS_MERGE_MATERIAL))
        ordered.push_back(order.id());
    EXPECT_EQ(ordered, (std::vector{2, 3, 6}));
    serverSays(CMD_EQUIP_CARD, STC_MERGE_MATERIAL_BACK, tutorial::MergeMaterialPB());
    advance(1);
    EXPECT_FALSE(shows("btn_material_1")) << "whatever becomes of the others";
    tap("panel_slot_3");
    // This stands for an answer to one of the earlier orders, arriving after the picker was opened
    // again for slot 3.
    serverSays(CMD_EQUIP_CARD, STC_MERGE_MATERIAL_BACK, tutorial::MergeMaterialPB());
    advance(1);
    EXPECT_TRUE(shows("btn_material_1")) << "it has ordered nothing yet";
}

TEST_F(ForgePages, TheRowOfChosenMaterialsEndsWithTheLatest)
{
    open("forge_dust");
    tutorial::MergeDustListPB list;
    for (int slot = 1; slot <= DustSlots; ++slot)
        list.add_dustslot()->set_isunlock(true);
    serverSays(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
    setCount(Dust_COUNT, 1000);
    // Captives for exactly seven cheap materials, the number chosen in the loop below.
    setCaptives(7 * EquipGemLT::GetMaterialCombine(1)->slaves);
    tap("panel_slot_1");
    // A reference to the list's own items, so back() and size() follow each press. After each
    // choice the newest minus button must be within reach, which means the row has scrolled to its
    // end.
    const auto &chosen = node<ListView>("list_chosen").items();
    for (int count = 1; count <= 7; ++count) {
        press("btn_material_1");
        EXPECT_EQ(obstacleTo(*chosen.back()->find("btn_minus")), "") << count;
    }
    while (chosen.size() > 2)
        press(*chosen.back()->find("btn_minus"));
    // Two items are left and the drag tries to push the first out of view; it must stay reachable.
    drag("list_chosen", {-300, 0});
    advance(1);
    EXPECT_EQ(obstacleTo(*chosen.front()->find("btn_minus")), "") << "there is nothing to scroll to";
}

TEST_F(ForgePages, AResolvedMaterialLeavesTheListWhereItIs)
{
    open("forge_resolve");
    // Thirty kinds in two colours make sixty entries, to give the list something to scroll.
    for (int kind = 0; kind < 30; ++kind)
        for (const std::int64_t color : {std::int64_t(RawHide), inColour(RawHide, Colors::GREEN)})
            setCount(color + kind, 1);
    serverSays(CMD_EQUIP_CARD, STC_BREAK_MATERIAL_BACK, tutorial::BreakMaterialPB());
    auto &list = node<TableViewController>("list").tableView();
    list.jumpToBottom();
    const Vec2 place = list.offset();
    // Proves that the list really has scrolled. Without this the comparison at the end could hold
    // for a list that never moved.
    ASSERT_GT(place.y, list.leastOffset().y);
    serverSays(CMD_EQUIP_CARD, STC_BREAK_MATERIAL_BACK, tutorial::BreakMaterialPB());
    EXPECT_EQ(list.offset(), place);
}

TEST_F(ForgePages, ResolvesOneMaterialByAmountAndSeveralWhole)
{
    open("forge_resolve");
    emptyBag(MATERIAL);
    setCount(RawHide, 1);
    setCount(Leather, 2);
    advance(4);
    // The answer makes the page take up the bag as it now is; nothing is chosen yet, so the search
    // button stays shut.
    serverSays(CMD_EQUIP_CARD, STC_BREAK_MATERIAL_BACK, tutorial::BreakMaterialPB());
    EXPECT_FALSE(enabled("btn_search"));
    tap(cell(1, "btn_object"));
    tap("btn_search");
    advance(1);
    // Two taps up end at the 2 pieces of leather in the bag, so dust and price are both doubled.
    tap("btn_up");
    tap("btn_up");
    const MaterialResolveRow &leather = *EquipGemLT::GetMaterialResolve(Leather),
                             &hide = *EquipGemLT::GetMaterialResolve(RawHide);
    EXPECT_EQ(text("lab_gain"), "x" + convertkDecimalStyle(2 * leather.dust));
    EXPECT_EQ(text("btn_use"), convertkDecimalStyle(2 * leather.Demand));
    tap("btn_close");

    // Hide joins the leather already chosen. With several materials each goes in whole: 2 of
    // leather and 1 of hide, for the dust as well as for the cost.
    tap(cell(2, "btn_object"));
    tap("btn_search");
    advance(1);
    EXPECT_EQ(text("lab_gain"), convertkDecimalStyle(2 * leather.dust + hide.dust));
    EXPECT_EQ(text("lab_cost"), convertkDecimalStyle(2 * leather.Demand + hide.Demand));
    tap("btn_resolve_all");
    const auto orders = sent<tutorial::BreakMaterialPB>(CTS_BREAK_MATERIAL);
    ASSERT_EQ(orders.size(), 1u);
    // Both materials travel in one request, the leather first.
    ASSERT_EQ(orders[0].item_size(), 2);
    EXPECT_EQ(orders[0].item(0).key(), Leather);
}

TEST_F(ForgePages, SourcesTellWhereMaterialsAreAndLeadThere)
{
    open("forge_piece_info");
    EXPECT_EQ(node<ListView>("list_materials").items().size(), 4u);
    EXPECT_TRUE(text("lab_source").starts_with("These monsters"));
    // The second source swaps the text from monsters to boxes, and the go button then has to close
    // this page and open the one for those boxes.
    tap("source_2");
    EXPECT_TRUE(text("lab_source").starts_with("Its materials may lie in these boxes"));
    tap("btn_go");
    EXPECT_FALSE(shows("btn_go"));
    EXPECT_TRUE(gNavigationController()->getLayerIsOpend("PropGetController"));
}
