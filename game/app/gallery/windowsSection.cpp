/*
 * Builds a scrolling menu of sample windows from one constant table. An entry pairs a text key and
 * a picture with a plain function that opens the sample, so the menu needs no code of its own for
 * a single window. The same table serves openSampleWindow, which opens a sample by its place
 * without the menu.
 */
#include "game/app/gallery/sections.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/MoreInformation.h"
#include <string>
#include <vector>

namespace
{

void question()
{
    ask(i18n("tip_cancle_content"), [] { screens().showTip(i18n("btn_title_sure")); });
}

void window(WinBaseStyle style)
{
    make<WindowWithALabel>(DescriptionLT::GetDes(SILVER),
                           WindowFrame{.title = DescriptionLT::GetName(SILVER), .style = style})
        ->open();
}

void information()
{
    // A row pushed below has three cells, one for each heading in tbHead.
    InfoSection levels{
        .desc = DescriptionLT::GetDes(SILVER),
        .subTitle = DescriptionLT::GetName(SILVER),
        .tbHead = {i18n("gallery_level"), DescriptionLT::GetName(401), DescriptionLT::GetName(SILVER)},
        .currLv = 3,
        .invalid = {5}};
    // The third cell grows with the square of the level: level 3 gives "+3%" and 3 * 3 * 1500 =
    // 13500, level 30 gives 1350000, which an int still holds.
    for (int level = 1; level <= 30; ++level)
        levels.tbData.push_back({level, "+" + std::to_string(level) + "%", level * level * 1500});
    make<MoreInformation>(MoreInformation::Contents{{.title = DescriptionLT::GetName(SILVER)}, {levels}})
        ->open();
}

struct Sample {
    const char *title, *icon;
    // A bare function pointer takes only lambdas without captures, and that lets the table be
    // constexpr.
    void (*open)();
};
// The order counts: openSampleWindow numbers the entries from 1, so a new one put in the middle
// shifts those after it.
constexpr Sample samples[] = {
    {"gallery_message", "icon_mail_message.png", [] { say(i18n("tip_cancle_content")); }},
    {"gallery_question", "icon_bbs.png", question},
    {"gallery_window", "icon_player_info.png", [] { window(WinBaseStyle::COMMON); }},
    {"gallery_reward", "icon_invite_code.png", [] { window(WinBaseStyle::NOT_BUTTON); }},
    {"gallery_throne", "icon_crown.png", [] { window(WinBaseStyle::THRONE); }},
    {"btn_title_moreinfo", "icon_academy.png", information},
    {"gallery_tip", "icon_feedback.png", [] { screens().showTip(i18n("gallery_tip")); }},
    {"gallery_refusal", "icon_block_list.png", [] { ErrHandle::Handle(Err_Shop_Cond); }},
    {"gallery_waiting", "icon_settings.png", [] { WaitingView::startWaiting(nullptr, 3); }},
};
}

Ref<Node> windowsSection(Size room)
{
    std::vector<MenuEntry> entries;
    for (const Sample &sample : samples)
        entries.push_back({i18n(sample.title), sample.icon, sample.open});
    auto menu = make<MenuScrollView>(Size{room.width, room.height - 10});
    menu->setItemList(entries);
    return menu;
}

void openSampleWindow(int number)
{
    // Numbers start at 1 and the array at 0. With nine samples, 9 opens the last one, while 0 and
    // 10 do nothing.
    if (number >= 1 && number <= int(std::size(samples)))
        samples[number - 1].open();
}
