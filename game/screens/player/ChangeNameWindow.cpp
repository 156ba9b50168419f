/*
 * Takes a new name for the player or a city, tidies it while he types and sends it off. Each edit
 * runs through typed and update, which write the tidied text back, count it and switch the button;
 * confirm tests the text once more before the request goes out. The tutorial is tied in at two
 * places: playOver and renamed each move it on, but only if it waits for their own step.
 */
#include "game/screens/player/ChangeNameWindow.h"
#include "game/core/Wish.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

namespace
{

constexpr std::size_t LongestName = 10;

// Signs that fonts lack: emoji, and the symbols from U+2000 on.
bool hasForeignSign(std::string_view text)
{
    // In UTF-8 the lead byte E2 covers U+2000 to U+2FFF, and bytes from F0 on start the signs
    // beyond U+FFFF. Accented letters pass: é is C3 A9.
    return std::ranges::any_of(text, [](unsigned char byte) { return byte == 0xE2 || byte >= 0xF0; });
}

void refuse(const char *why)
{
    say(i18n("tip_error_title"), i18n(why));
}

}

bool bearsDefaultName()
{
    const PlayerData *own = otherMgr().GetOwnData();
    // For the ID 42 that is "Player.42". While the player's data is missing, the answer is no.
    return own && own->playerName == "Player." + std::to_string(own->playerID);
}

ChangeNameWindow::ChangeNameWindow(std::optional<ObjectId> city, const std::string &title)
    : WindowBase({.title = title.empty() ? i18n("title_change_name") : title,
                  .wType = WindowType::Custom,
                  .Cheight = 370,
                  .isClose = newGuideMgr().isGuideing()}),
      city(city)
{
    load("change_name_window.csb");
    lab_tip->setText(i18n(city ? "change_citys_name" : "change_player_name"));
    lab_tip_2->setText(i18n("change_name_tip"));
    lab_tip_2->setVisible(!city && bearsDefaultName());
    edit_name->onEvent([this](TextEvent event) {
        if (event == TextEvent::Changed)
            typed();
    });
    btn_confirm->setText(i18n("btn_change_name"));
    btn_confirm->onTap([this] { confirm(); });
    // Starts with a count of 0 and the button disabled.
    update("");
    newGuideMgr().SetGuideWidget(GuidePlace::NameBox, *edit_name);
}

void ChangeNameWindow::playOver()
{
    if (newGuideMgr().isWaitingFor(GuidePlace::DeedOfNaming))
        newGuideMgr().doNextStep();
}

void ChangeNameWindow::typed()
{
    std::string text = edit_name->text();
    std::ranges::replace(text, '%', '*');
    // A single such sign empties the whole field, whereas a percent sign is merely replaced.
    if (hasForeignSign(text))
        text.clear();
    update(text);
}

void ChangeNameWindow::update(std::string text)
{
    // Cuts by characters, not bytes, so twelve letters become ten whatever their script.
    text = utf8sub(text, 1, LongestName);
    const std::size_t length = utf8len(text);
    const bool forbidden = PlayerLT::CheckLeachKeyWord(text).has_value();
    lab_count->setText(outOf(length, LongestName));
    btn_confirm->setEnabled(length > 0 && !forbidden);
    // Written only when it differs: should setText raise Changed again, the second pass finds
    // equal text and stops.
    if (text != edit_name->text())
        edit_name->setText(text);
    if (forbidden)
        refuse("reenter_because_of_shielded");
}

void ChangeNameWindow::confirm()
{
    constexpr std::size_t ManyBytes = 10;
    const std::string &text = edit_name->text();
    const auto name = trimStr(text);
    if (PlayerLT::CheckLeachKeyWord(text))
        return refuse("reenter_because_of_shielded");
    if (!name)
        return refuse(text.empty()              ? "content_nil"
                      : text.size() > ManyBytes ? "content_too_long"
                                                : "content_wrong_style");
    WaitingView::startWaiting(&*btn_confirm);
    if (city)
        cityMgr().ChangeCityName(*city, *name);
    else
        playerMgr().ChangeName(*name);
    whenGranted(this, [this] { renamed(); });
}

void ChangeNameWindow::renamed()
{
    // The constructor registered the field under this same place. Renaming outside that step
    // leaves the tutorial alone.
    if (newGuideMgr().isWaitingFor(GuidePlace::NameBox))
        newGuideMgr().doNextStep();
    closeWindow();
}
