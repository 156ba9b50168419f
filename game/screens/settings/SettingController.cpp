/*
 * Builds the settings as one scrolling list: switches kept on the phone, the choice of language,
 * and a row for each push notice. The switches write straight to the preferences, while a push row
 * sends its wish to the player manager and changes its picture when event_push_set_back comes. The
 * language is first leafed through by index, and takes effect only after the player has confirmed
 * it, by way of a return to the login.
 */
#include "game/screens/settings/SettingController.h"
#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/widget/CheckBox.h"
#include "game/core/Launcher.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/keepPreferences.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/login/GameTop.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/login/TouchIDBindCell.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/CloudLayer.h"

namespace
{

// A setting that stays on this phone. Whoever acts on it reads its key then.
struct LocalSwitch {
    const char *key, *text;
    bool isOn = true; // as long as the player hasn't chosen
    // When set, the player's id is appended to the key, so that two players on one phone keep
    // separate choices.
    bool ofPlayer = false;
};
// The order is tied to the layout: the entry at index 0 fills lab_switch_1 and btn_switch_1, and
// so on. A new entry needs widgets with the next number in xuan_xiang.csb.
constexpr LocalSwitch switches[] = {
    {"music_setting", "setting_music_lab"},    {"sound_setting", "setting_song_lab"},
    {"instant_setting", "instant_tip", false}, {"battle_setting", "battle_win", true, true},
    {"SysChat_setting", "receiveSysChat"},
};

std::string keyOf(const LocalSwitch &setting)
{
    return setting.key + (setting.ofPlayer ? std::to_string(playerMgr().GetPlayerid()) : "");
}

void store(const LocalSwitch &setting, bool on)
{
    preferences().set(keyOf(setting), on ? "on" : "off");
    keepPreferences();
    playBackgroudMusic(); // it may have been switched off, or the last that was heard
}

struct Offer {
    LanguageType code;
    std::string name;
};
std::vector<Offer> languages()
{
    const auto names = getAllianceLanguage();
    // This channel is offered two languages. The names keep their indices, so Arabic is names[2]
    // even though it stands second in this list.
    if (Launcher.CHID == LauncherCHID::huawei)
        return {{LanguageType::ENGLISH, names[0]}, {LanguageType::ARABIC, names[2]}};
    return {{LanguageType::ENGLISH, names[0]},
            {LanguageType::CHINESE, names[1]},
            {LanguageType::ARABIC, names[2]},
            {LanguageType::TRADITIONALCHINESE, names[3]}};
}

// Behind the clouds the game goes back to the login, where all that is shown is made anew. That goes on when
// the page is left meanwhile, or the clouds would stay.
void changeLanguage(LanguageType chosen)
{
    // Captures the language by value and nothing of the page, so it can still run when the page is
    // gone. The language is set before the managers are refreshed, and the clouds are lifted last,
    // to cover the whole change.
    const auto enterLogin = [chosen] {
        preferences().set("DefaultLanguage", std::int64_t(chosen));
        setGameLanguage(chosen);
        keepPreferences();
        global().gameStatus = gameStatusEnum::EnterLogin;
        gametop().ShutDown();
        gModuleMgr().RefreshAllMgr();
        CloudLayer::hide();
    };
    CloudLayer::show();
    scheduler().after(CloudLayer::moveTime, enterLogin).detach();
}

// The place of the language that the player reads; none when the list lacks it.
std::optional<int> languageInUse()
{
    // Compared by the language's text code, not by the enum; the result is an index into
    // languages(), which may be a shorter list on some channels.
    const std::vector<Offer> all = languages();
    for (std::size_t i = 0; i < all.size(); ++i)
        if (std::string_view(webLanguage(all[i].code)) == getGameLanguage())
            return int(i);
    return std::nullopt;
}

}

PushCell::PushCell()
{
    UseCSBFile("push_cell.csb");
    btn_push->setPressFeedback(false);
    btn_push->onTap([this] {
        WaitingView::startWaiting(&*btn_push);
        // Sends the opposite of the state that is shown, but leaves shown and the picture as they
        // are. They change when setData is called with the state the player manager then reports.
        playerMgr().SetPsuhData(shown.pushType, !shown.state);
    });
}

void PushCell::setData(const PushChoice &choice)
{
    shown = choice;
    lab_push->setText(i18n("push_text_" + std::to_string(int(choice.pushType))));
    btn_push->setPicture(choice.state ? "turn_on.png" : "turn_off.png");
}

SettingController::SettingController(Size size) : ListView(size)
{
    setBounce(false);
    if (phone().isIos() && phone().fingerprint.supported())
        addItem(make<TouchIDBindCell>());
    addSwitches();
    addPushes();
    // The event doesn't say which notice changed, so each row asks for its own state again.
    gViewEvent().on(this, event_push_set_back, [this] {
        for (const Ref<PushCell> &row : pushes)
            row->setData({row->pushType(), playerMgr().GetPushState(row->pushType())});
    });
    jumpToTop();
}

void SettingController::addSwitches()
{
    const Ref<Node> block = layouts().make("xuan_xiang.csb", Size{width(), 0}, {"btn_left", "btn_right"});
    bind(*block);
    addItem(block);
    for (std::size_t i = 0; i < std::size(switches); ++i) {
        const LocalSwitch &setting = switches[i];
        const std::string number = std::to_string(i + 1);
        block->part<Label>("lab_switch_" + number).setText(i18n(setting.text));
        const std::string before = preferences().text(keyOf(setting), setting.isOn ? "on" : "off");
        // Writes down the default of a switch that starts on, so that whoever reads the key finds
        // "on" before the player has touched it. A switch that starts off, such as
        // instant_setting, stays unwritten until it is changed.
        if (setting.isOn)
            preferences().set(keyOf(setting), before);
        const auto button = &block->part<CheckBox>("btn_switch_" + number);
        button->setPressFeedback(false);
        button->setChecked(before == "on");
        // The reference may be kept, because switches lasts as long as the program.
        button->onChange([&setting](bool on) { store(setting, on); });
    }
    preferences().flush();

    // language is still 0 here, so a step by the index lands on that index. A language that isn't
    // on offer shows the first one instead.
    turnLanguage(languageInUse().value_or(0));
    btn_left->onTap([this] { turnLanguage(-1); });
    btn_right->onTap([this] { turnLanguage(1); });
    btn_change->setText(i18n("alliance_change"), "button_small");
    btn_change->onTap([this] { askForLanguage(); });
}

void SettingController::addPushes()
{
    if (!playerMgr().getPushData().empty())
        addItem(layouts().make("push_head.csb", Size{width(), 0}));
    for (const auto &[type, state] : playerMgr().getPushData()) {
        if (type == PushPrivateChat)
            continue;
        pushes.push_back(make<PushCell>());
        pushes.back()->setData({type, state});
        addItem(pushes.back());
    }
}

void SettingController::turnLanguage(int by)
{
    const std::vector<Offer> all = languages();
    // Adding the size keeps the sum from going below zero. With 4 languages, a step of -1 from 0
    // gives (0 - 1 + 4) % 4 = 3, and a step of 1 from 3 gives 8 % 4 = 0.
    language = (language + by + int(all.size())) % int(all.size());
    lab_language->setText(all[std::size_t(language)].name);
}

void SettingController::askForLanguage()
{
    // An empty result equals no index, so a player whose language isn't in the list can confirm
    // any of those shown.
    if (language == languageInUse())
        return popUnlockTip(i18n("same_lan_tip"));
    // The code is picked when the message opens, not when it is confirmed, so the answer belongs
    // to the language that was asked about.
    screens().showMessage(
        {.title = i18n("warming"),
         .content = i18n("setting_language_tip"),
         .btnTitle = i18n("btn_title_sure"),
         .callback = [chosen = languages()[std::size_t(language)].code] { changeLanguage(chosen); }});
}
