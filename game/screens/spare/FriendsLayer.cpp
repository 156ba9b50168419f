/*
 * Fills the friends page with two tabs that share one list. twoBtnListener swaps the rows between
 * friends to look at and friends to add, and gives the list the height that the search panel
 * leaves over. Both kinds of cell take the same FriendRow from samples.
 */
#include "game/screens/spare/FriendsLayer.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"

namespace
{

// Makes seven rows: for i = 2 the name is C, the tile 120,120, the id 3 and the power 3000.
template <class Cell>
TableViewController::Rows samples()
{
    TableViewController::Rows rows;
    for (int i = 0; i < 7; ++i) {
        const std::string tile = std::to_string(100 + 10 * i);
        rows.push_back(tableRow<Cell>(
            FriendRow{std::string(1, char('A' + i)), tile + "," + tile, i + 1, 1000 * (i + 1)}));
    }
    return rows;
}

}

void FriendsLookCell::setData(const FriendRow &row)
{
    lab_name->setText(row.name);
    lab_id->setText(std::to_string(row.id));
    lab_power->setText(convertkDecimalStyle(row.power));
    lab_pos->setText(row.pos);
}

FriendsAddCell::FriendsAddCell()
{
    UseCSBFile("tian_jia_hao_you.csb");
    btn_agree->setText(i18n("agree"), "button_small");
    btn_refuse->setText(i18n("refuse"), "button_small");
}

void FriendsLayer::loadView()
{
    setTitle(i18n("friend"));
    load("friends_page.csb");
    tabs->setTitle({i18n("friend"), i18n("Add_friend")}, [this](int tab) { twoBtnListener(tab); });
    twoBtnListener(1);
}

// Tabs count from 1. The list is loaded last, once its rows and its height are settled.
void FriendsLayer::twoBtnListener(int tab)
{
    panel_search->setVisible(tab == 2);
    list->setDelegateClass(tab == 1 ? samples<FriendsLookCell> : samples<FriendsAddCell>);
    list->loadView({list->width(), list->parent()->height() - (tab == 2 ? panel_search->height() : 0)});
}
