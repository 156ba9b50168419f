/*
 * Declares the recharge page, which keeps the ids of the offers it last drew so that it can tell
 * whether a notice from the manager changes them.
 */
#pragma once
#include "engine/widget/Button.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/PageSymbol.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

struct RechargeRow;

// Where gold is bought: the timed offers take turns at the top, the packs stand below.
class FirstPayLayer : public PlacePage
{
public:
    FirstPayLayer() : PlacePage("treasury.csb") {}

private:
    void loadView() override;

    void buildPager();
    void fillNextPage();
    void successCallback();
    TableViewController::Rows GetAllResourceCell();
    void choose(const RechargeRow &, const Node &button);
    void openOfflineLine();
    void setMonthData();
    void openGiveBack();

    // offers[i] belongs to pages[i]. buildPager replaces both together, and fillNextPage relies on
    // the match.
    std::vector<int> offers;
    std::vector<Ref<Panel>> pages;
    Ref<Node> web;
    Part<PageView> pager{this, "pager"};
    Part<TableViewController> list{this, "list"};
    Part<PageSymbol> dots{this, "dots"};
    Part<Node> img_no_offer{this, "img_no_offer"};
    Part<Button> btn_give_back{this, "btn_give_back"};
};
