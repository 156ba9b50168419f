#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/ui/widgets/TableCell.h"

struct PlayerData;

// A row with a player's portrait and name. It shows his id until the server has told who he is.
class PlayerRowCell : public TableCell
{
protected:
    PlayerRowCell();
    void setPlayer(std::int64_t);
    std::int64_t player() const { return pid; }
    const std::string &shownName() const { return lab_name->text(); }
    // The rest of what the row says of him.
    virtual void showPlayer(const PlayerData &) = 0;

private:
    std::int64_t pid = 0;
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"};
};
