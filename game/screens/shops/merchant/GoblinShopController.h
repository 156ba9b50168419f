#pragma once
#include "game/screens/shops/CommonController.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>
#include <string>
#include <vector>

// The merchant's stall: the way to each of his shops, games and gifts. Those that are open only now and
// then come and go.
class GoblinShopController : public CommonController
{
public:
    struct Entry {
        std::string name, icon, title, text, line;
        std::function<void()> open; // without it, it is closed
        bool shines = false;
    };

private:
    void loadView() override;
    void refresh();
    // From the top down.
    std::vector<Entry> entries();
    Entry rouletteEntry();
    static void openRoulette();
    void openMagicWheel();

    bool isRouletteKnown = false;
    std::vector<Entry> listed;
    Part<TableViewController> list{this, "list"};
};
