#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include <cstdint>
#include <deque>
#include <optional>
#include <string>

class MailItem;

// What the adviser has to say about the gifts that have come by mail. It tells when she should appear.
class GiftMgr : public Manager, public ModuleEvent<>
{
public:
    void Refresh() override { queue.clear(); }

    // For every new mail. She keeps quiet during a tutorial.
    void popTodoLayer(const MailItem &);
    // About the oldest gift that still waits; nothing when she has said all.
    std::optional<std::string> comment();
    // The player has read it.
    void nextComment();

private:
    void addTipData(const MailItem &);

    std::deque<std::int64_t> queue; // the gifts' mails
};

inline constexpr auto &giftMgr = sharedMgr<GiftMgr>;
