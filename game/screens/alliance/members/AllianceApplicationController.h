#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/alliance/AllianceSearchView.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include <string>

struct PlayerSearch;

// Where the leaders recruit: neighbours to invite or any player by his id, the applicants, and those invited.
class AllianceApplicationController : public AlliancePage
{
public:
    enum Tab { Invite = 1, Applications = 2, Invitations = 3 };

    explicit AllianceApplicationController(Tab first = Invite);

private:
    void loadView() override;
    void viewDidLoad() override;
    void switchTo(int tab);
    void searchFor(const std::string &typed);
    void searched(const PlayerSearch &);
    // In place of the neighbours; 0 brings them back.
    void showFound(std::int64_t player);
    TableViewController::Rows GetAllResourceCell() const;

    int type;
    std::int64_t searchID = 0, found = 0;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<AllianceSearchView> search{this, "search"};
    Part<TableViewController> list{this, "list"};
};
