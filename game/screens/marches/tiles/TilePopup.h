#pragma once
#include "game/model/map/BlockData.h"
#include "game/ui/WindowBase.h"
#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct BookmarkRecord;
struct PlayerData;

// A window about one tile of the kingdom. Its layout has a picture and may have the owner's lines, and the
// buttons that share the place, keep it or lead there.
class TilePopup : public WindowBase
{
protected:
    TilePopup(BlockPtr, const WindowFrame &);
    static bool hasFallen(const BlockData &city);
    // Of a city. One that has fallen gets room for a ribbon that says what that means.
    static WindowFrame cityFrame(double height, bool fallen);

    void loadTile(std::string_view layout);
    void showPicture(const std::string &);
    // Nobody: the lines say so.
    void showOwner(const PlayerData *);
    // With a bookmark, the star that keeps it. Over a list of found tiles, the way there instead.
    void addTools(const std::optional<BookmarkRecord> &, bool isGo = false);
    // The button closes the window and then does this.
    void closeOn(Widget &, std::function<void()>);
    void showProfile() const;
    void scout(const std::string &picture) const;

    BlockPtr tile;
};
