#pragma once
#include "engine/text/Label.h"
#include "game/screens/alliance/PlayerRow.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include <string>

// The same with a portrait and a name, which is his id until the server has told who he is.
class PlayerRowCell : public PlayerRow
{
protected:
    const std::string &shownName() const { return lab_name->text(); }
    // The rest of what the row says of him.
    virtual void showPlayer(const PlayerData &) = 0;

private:
    void fill(const PlayerData *) override;

    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"};
};
