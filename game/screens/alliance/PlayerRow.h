#pragma once
#include "game/ui/widgets/LayoutNode.h"
#include <string>

struct PlayerData;

// A row about a player whose record may still be on its way: it is filled again when there is news of them.
class PlayerRow : public LayoutNode
{
protected:
    PlayerRow();

    // Fills the row for this player.
    void setPlayer(std::int64_t);
    // Without a record it has been asked for.
    virtual void fill(const PlayerData *) = 0;
    std::int64_t player() const { return pid; }

private:
    std::int64_t pid = 0;
};

// "[TAG] Name", the plain name without an alliance, and the id while the record isn't there.
std::string nameWithTag(std::int64_t playerID);
