/*
 * Lets the player choose what to look for and sends the search. The mode in fType decides the
 * rest: monsters and cities take a level from the text field, resources and materials an index,
 * resNum, into the list from kinds(). setBottomData() changes the mode, closes the picker and
 * redraws the choice. A tap on the button runs searchAgainEvent(), which sends through search(),
 * starts the waiting state and then tells the owner; for materials nothing is sent and the owner
 * is told at once.
 */
#include "game/screens/marches/search/FindBottomLayer.h"
#include "engine/files/Preferences.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/map/WorldMapLT.h"
#include <algorithm>

namespace
{
// Every mode but Monsters gets the city key, so this is meant for the two modes with a level.
const char *levelKey(FindBottomLayer::Mode mode)
{
    return mode == FindBottomLayer::Monsters ? "find_monster_lv1" : "find_city_lv1";
}

// Text that can't be read counts as 0, which stands for any level.
int numberIn(const std::string &text)
{
    int number = 0;
    return readCell(text, number) ? number : 0;
}
}

FindBottomLayer::FindBottomLayer(Info description) : info(std::move(description))
{
    UseCSBFile("sou_suo_di_bu.csb");
    setButtonString(info.text);
    btn_search->onTap([this] { searchAgainEvent(); });
    img_sub->onTap([this] { step(-1); });
    img_add->onTap([this] { step(1); });
    img_bg->setPressFeedback(false);
    img_bg->onTap([this] {
        if (kindList)
            removeTipCallback();
        else if (!picksLevel())
            openKinds();
    });
    input_level->onEvent([this](TextEvent event) {
        if (event == TextEvent::Ended)
            setLevel(level());
    });
    setBottomData(Monsters);
}

int FindBottomLayer::storedLevel(Mode mode)
{
    return numberIn(preferences().text(levelKey(mode), "0"));
}

void FindBottomLayer::setBottomData(Mode mode)
{
    fType = mode;
    removeTipCallback();
    panel_level->setVisible(picksLevel());
    lab_name->setVisible(!picksLevel());
    if (picksLevel())
        return setLevel(storedLevel(mode));
    // Resources and materials share resNum but have 7 and 6 kinds. Silver, index 6, becomes index
    // 5 when the mode turns to materials.
    resNum = std::min(resNum, int(kinds().size()) - 1);
    lab_name->setText(i18n(kinds()[std::size_t(resNum)].name));
}

void FindBottomLayer::setButton(bool enabled, const std::string &caption)
{
    btn_search->setEnabled(enabled);
    setButtonString(caption);
}

// --- The picker

std::span<const FindBottomLayer::Kind> FindBottomLayer::kinds() const
{
    static constexpr Kind resourceList[] = {
        {"find_any", 0},     {"farm", FOOD},     {"stone_farm", STONE},  {"gold_farm", GOLD},
        {"wood_farm", WOOD}, {"iron_farm", ORE}, {"silver_farm", SILVER}};
    // Index and id must stay equal here, because setKind() hands the index to callback2 as the
    // grade.
    static constexpr Kind materialList[] = {{"find_any", 0},  {"material1", 1}, {"material2", 2},
                                            {"material3", 3}, {"material4", 4}, {"material5", 5}};
    return fType == Materials ? std::span<const Kind>(materialList) : resourceList;
}

int FindBottomLayer::level() const
{
    return numberIn(input_level->text());
}

void FindBottomLayer::setLevel(int wanted)
{
    const int highest = fType == Monsters ? WorldMapLT::highestMonsterLevel()
                                          : BuildLT::GetBuildingMaxLevel(Build_Cate::Build_Castle);
    input_level->setText(std::to_string(std::clamp(wanted, 0, highest)));
}

void FindBottomLayer::setKind(int index)
{
    resNum = index;
    setBottomData(fType);
    if (fType == Materials && info.callback2)
        info.callback2(resNum);
}

void FindBottomLayer::step(int by)
{
    const int count = int(kinds().size());
    if (picksLevel())
        setLevel(level() + by);
    else
        setKind((resNum + by + count) % count);
}

void FindBottomLayer::openKinds()
{
    constexpr double RowHeight = 58, Margin = 6;
    kindList = make<Panel>("panel_slate.png");
    // The current kind gets no row. With 7 kinds the panel is 6 * 58 + 12 = 360 high, the first
    // row's centre lies at 325 and the last one's at 35.
    kindList->setSize(img_bg->width(), RowHeight * double(kinds().size() - 1) + 2 * Margin);
    kindList->setAnchor(0, 0);
    kindList->setPosition(0, img_bg->height());
    double y = kindList->height() - Margin - RowHeight / 2;
    for (int index = 0; const Kind &kind : kinds()) {
        if (index != resNum) {
            auto row = make<Button>("btn_quiet.png", [this, index] { setKind(index); });
            row->setName(kind.name);
            row->setSize(kindList->width() - 2 * Margin, RowHeight - 4);
            row->setText(i18n(kind.name), "button_small");
            row->setPosition(kindList->width() / 2, y);
            kindList->addChild(row);
            y -= RowHeight;
        }
        ++index;
    }
    img_bg->addChild(kindList);
    img_sub->setEnabled(false);
    img_add->setEnabled(false);
}

// May be called with no list open; then it just enables the two step buttons.
void FindBottomLayer::removeTipCallback()
{
    if (kindList)
        std::exchange(kindList, {})->removeFromParent();
    img_sub->setEnabled(true);
    img_add->setEnabled(true);
}

// --- The button

void FindBottomLayer::searchAgainEvent()
{
    removeTipCallback();
    if (fType != Materials) {
        if (!search())
            return;
        screens().startWaiting();
    }
    if (info.callback)
        info.callback();
}

// Whether it went out.
bool FindBottomLayer::search()
{
    if (fType == Resources)
        return mapSearchMgr().ReqResourceData(homePoint(), kinds()[std::size_t(resNum)].id, false);
    // The typed text is clamped before it is compared or sent.
    setLevel(level());
    const int next = playerMgr().GetBeatedLevel() + 1;
    // With level 11 beaten, 12 may be looked for and 13 is refused.
    if (fType == Monsters && level() > next) {
        say(i18n("find_tip", {{"num", next}}));
        return false;
    }
    const bool sent = fType == Monsters ? mapSearchMgr().ReqMonsterData(homePoint(), level())
                                        : mapSearchMgr().ReqCityData(homePoint(), level(), false);
    // Only a search that went out is remembered for storedLevel().
    if (sent)
        preferences().set(levelKey(fType), std::to_string(level()));
    return sent;
}
