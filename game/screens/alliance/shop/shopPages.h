#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// A list of goods under the currency that pays for them.
class AllianceShopBaseController : public SimpleControllerBase
{
protected:
    AllianceShopBaseController(std::int64_t currency, const char *layout = "alliance_shop_page.csb");

    void loadView() override;
    virtual TableViewController::Rows GetAllResourceCell() const = 0;
    // Asks for the alliance's stock, and follows it and the currency.
    void followAllianceShop();
    void refresh();

    Part<TableViewController> list{this, "list"};

private:
    void showBalance();

    std::int64_t currency;
    const char *layout;
    Part<Sprite> img_money{this, "img_money"};
    Part<Label> lab_money_name{this, "lab_money_name"}, lab_money_num{this, "lab_money_num"};
};

// For loyalty: what is always on sale, then what the alliance has in stock.
class AllianceShopController : public AllianceShopBaseController
{
public:
    AllianceShopController();

private:
    void viewDidLoad() override { followAllianceShop(); }
    TableViewController::Rows GetAllResourceCell() const override;
};

// What the fund can put into that stock. The leaders buy, the others mark what they wish for.
class AllianceCatalogueController : public AllianceShopBaseController
{
public:
    AllianceCatalogueController();

private:
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const override;

    int curTag = 1;
    bool isDroit;
};

// For the medals of the war for the throne.
class AllianceHonorMedalController : public AllianceShopBaseController
{
public:
    AllianceHonorMedalController();

private:
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const override;
};
