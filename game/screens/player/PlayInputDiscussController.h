#pragma once
#include "game/ui/TextEntryPage.h"
#include <string>

// Writes a comment on a player's wall.
class PlayInputDiscussController : public TextEntryPage
{
public:
    explicit PlayInputDiscussController(std::int64_t playerID);

private:
    void post(const std::string &) override;

    std::int64_t playerID;
};
