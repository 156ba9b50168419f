#pragma once
#include "game/ui/TextEntryPage.h"
#include <string>

// Writes on an alliance's board or, for the king, the notice of the throne war. It stays until the text is
// taken.
class InputAllianceDiscussController : public TextEntryPage
{
public:
    explicit InputAllianceDiscussController(std::int64_t aid, bool isThrone = false);

private:
    void post(const std::string &) override;

    const std::int64_t aid;
    const bool isThrone;
};
