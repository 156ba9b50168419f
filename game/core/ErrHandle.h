#pragma once
#include "game/core/constants/ErrDefine.h"
#include "game/core/screens.h"
#include <functional>
#include <optional>
#include <string>

// Tells the player why the server refused something, and other news that need a box.
struct ErrHandle {
    // The text of the code; a caller's own text is used where the code has none that must be said.
    static void Handle(int code, const std::string &description = "");
    // The same for a code that may be Err_None: true then, and nothing is told.
    static bool isGranted(int code, const std::string &description = "");

    // One button. Without a title or text, the general ones.
    static void PopupTip(MessageBox);
    // One or two buttons, as its altertype says.
    static void SureTip(MessageBox);

    // Gold or silver is missing: a box whose button leads to where there is more.
    static void PopGoToRecharge();
    static void PopTouchIDFailView(std::function<void()> giveUp = {});

    // The seconds until a new peace shield may be raised; whoever keeps the boosts fills it in.
    static inline std::optional<std::int64_t> (*shieldRest)() = nullptr;
};
