/*
 * Builds the gallery page from a layout file: the tab bar picks one of five sections, and TabPages
 * shows what the function of that section makes. Tab numbers start at 1 and run on past the
 * sections, where a number means a sample window opened over the windows tab.
 */
#include "game/app/gallery/gallery.h"
#include "engine/app/Display.h"
#include "game/app/gallery/sections.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

namespace
{

struct Tab {
    const char *title, *icon;
    Ref<Node> (*make)(Size room);
};
constexpr Tab sections[] = {{"gallery_bars", "icon_plan_defense.png", barsSection},
                            {"gallery_rows", "icon_plan_quest.png", rowsSection},
                            {"gallery_texts", "icon_plan_academy.png", textsSection},
                            {"gallery_windows", "icon_building_status.png", windowsSection},
                            {"gallery_times", "icon_building_condition.png", timesSection}};
// Counts from 1, so it has to follow when the windows row moves in the table above.
constexpr int WindowsTab = 4, Tabs = int(std::size(sections));

class Gallery : public LayoutNode
{
public:
    Gallery(int tab, Size room)
    {
        UseCSBFile("gallery_page.csb", room);
        std::vector<std::string> titles, icons;
        for (const Tab &section : sections) {
            titles.push_back(i18n(section.title));
            icons.push_back(section.icon);
        }
        tabs->setTitle(titles, [this](int chosen) { view->show(chosen, sections[chosen - 1].make); });
        tabs->setImgTexture(icons);
        tabs->setNewIcon(WindowsTab, true);
        bottom->setButtons({{i18n("btn_title_help"), [] { screens().showTip(i18n("empty_tip")); }},
                            {i18n("btn_title_moreinfo"), [] { screens().showTip(i18n("empty_tip")); }}});
        // Comes after setTitle, which supplies the callback that fills the view. Tab 7 switches to
        // tab 4 and opens window 7 - 5 = 2, put off through after so that it does not open inside
        // the constructor.
        tabs->switchTab(tab > Tabs ? WindowsTab : tab);
        if (tab > Tabs)
            after(0, [tab] { openSampleWindow(tab - Tabs); });
    }

private:
    Part<TabBarFiveBtnLayer> tabs{this, "tabs"};
    Part<TabPages> view{this, "view"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};

}

Ref<Node> makeGallery(int tab, std::optional<Size> room)
{
    return make<Gallery>(tab, room.value_or(display().size));
}
