/*
 * Fills a tab bar from a fixed table of kinds and passes each choice on as a DetailTabs value.
 */
#include "game/screens/goods/bagTabs.h"
#include "game/core/text/I18n.h"

void showGoodsTabs(TabBarFiveBtnLayer &bar, bool war, std::function<void(DetailTabs)> chosen)
{
    struct Tab {
        DetailTabs tab;
        const char *title, *picture;
    };
    constexpr Tab all[] = {{Special_S, "items_type_special", "Icon_bag_special.png"},
                           {ResChest_S, "items_type_packages", "Icon_bag_resource.png"},
                           {SpeedUp_S, "items_type_speedup", "Icon_bag_speed.png"},
                           {War_S, "items_type_war", "Icon_bag_war.png"},
                           {Treasure_S, "items_type_treasure", "Icon_bag_treasure.png"}};
    std::vector<std::string> titles, pictures;
    for (const Tab &tab : all) {
        if (tab.tab == War_S && !war)
            continue;
        titles.push_back(i18n(tab.title));
        pictures.emplace_back(tab.picture);
        // Buttons are numbered from 1 by the titles added so far, so a skipped war tab leaves no
        // gap: treasure is then button 4 instead of 5. The tag still carries its kind, which is
        // what the handler gets back.
        bar.setButtonTagValue(int(titles.size()), int(tab.tab));
    }
    bar.setTitle(titles, [chosen = std::move(chosen)](int tag) { chosen(DetailTabs(tag)); });
    bar.setImgTexture(pictures);
}
