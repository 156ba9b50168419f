/*
 * Common groundwork for windows about one map tile: it loads a layout, fills its labels from the
 * tile and wires its buttons. Call loadTile before the other methods that fill the window, because
 * they look their parts up by name in the loaded layout. Buttons bound through closeOn close the
 * window before they act, while showProfile and scout leave it open.
 */
#include "game/screens/marches/tiles/TilePopup.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/marches/bookmarks/CollectSureWindow.h"
#include "game/screens/marches/tiles/DetectCostWindow.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"
#include "game/ui/placing.h"
#include "game/ui/screenJumps.h"

TilePopup::TilePopup(BlockPtr tile, const WindowFrame &frame) : WindowBase(frame), tile(std::move(tile)) {}

bool TilePopup::hasFallen(const BlockData &tile)
{
    // A tile without city data counts as not fallen.
    const OtherCity *city = tile.GetCityData();
    return city && city->cityState == BlockState::Fired;
}

WindowFrame TilePopup::cityFrame(double height, bool fallen)
{
    // A fallen city asked for at a height of 400 gets 454.
    constexpr double Ribbon = 54;
    return {.title = i18n("own_city_info"),
            .wType = WindowType::Custom,
            .Cheight = height + (fallen ? Ribbon : 0)};
}

void TilePopup::loadTile(std::string_view layout)
{
    load(layout);
    part<Label>("lab_pos").setText(i18n("worldmap_position", {{"X", tile->point.x}, {"Y", tile->point.y}}));
}

void TilePopup::showPicture(const std::string &picture)
{
    showFitted(part<Sprite>("img_block"), picture);
}

void TilePopup::showOwner(const PlayerData *owner)
{
    const std::string none = i18n("troop_lab_no_strongvs");
    // Without an owner each line shows the same placeholder, so the values taken below from an
    // empty PlayerData never reach the screen.
    const auto show = [&](const char *label, const char *key, const char *slot, const std::string &value) {
        part<Label>(label).setText(i18n(key, {{slot, owner ? value : none}}));
    };
    const PlayerData player = owner ? *owner : PlayerData();
    show("lab_owner", "worldmap_owner", "owner", filterEmoji(player.playerName));
    show("lab_id", "player_ID", "ID", std::to_string(player.playerID));
    show("lab_power", "worldmap_power", "power", convertkDecimalStyle(player.power));
    show("lab_record", "worldmap_record", "num", convertkDecimalStyle(player.kills));
    const bool allied = player.InAlliance && !player.allianceName.empty();
    show("lab_alliance", "worldmap_alliance", "Clan", allied ? player.allianceName : none);
}

void TilePopup::addTools(const std::optional<BookmarkRecord> &site, bool isGo)
{
    closeOn(part<Button>("btn_jumpToChat"), [this] { shareToChat(*tile); });
    Button &go = part<Button>("btn_go");
    go.setVisible(isGo);
    closeOn(go, [this] { jumpToTile(tile->point); });
    Node &mark = part("panel_mark");
    // With isGo the star stays hidden even if there is a bookmark, so at most one of the two
    // shows. The bookmark is dereferenced only behind this test, as it may be empty.
    mark.setVisible(site && !isGo);
    if (mark.isVisible())
        fitInto(mark, make<CollectSureWindow>(*site, *this));
    closeGaps(*mark.parent());
}

void TilePopup::closeOn(Widget &button, std::function<void()> action)
{
    // The actions set in addTools still read the tile through this window after closeWindow has
    // returned.
    button.onTap([this, action = std::move(action)] {
        closeWindow();
        action();
    });
}

void TilePopup::showProfile() const
{
    pushPage(PlayerInfoPage, PlayerNo(tile->playerID));
}

void TilePopup::scout(const std::string &picture) const
{
    make<DetectCostWindow>(tile->point, picture)->open(Layer::UpperWindows);
}
