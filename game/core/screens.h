#pragma once
#include "game/core/constants/layers.h"
#include "game/core/constants/windows.h"
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class Counted;
class TimeInfo;

// A box with a title, a text and one or two buttons. A button's action runs, then the box closes.
struct MessageBox {
    std::string title; // empty: the general one
    std::string content;
    BtnAlterType altertype = BtnAlter_Yes;
    std::string btnTitle; // empty: "OK"
    bool costsGold = false;
    std::function<void()> callback;
    std::string rBtnTitle;
    std::function<void()> rBtnCallback;
    bool advisesRight = false;             // that button is the green one
    std::function<void()> isCloseCallback; // closed without a button
    bool hideCloseBtn = false;
    Layer layer = Layer::Windows;

    std::int64_t time = 0;        // seconds that its text counts down
    std::function<bool()> isOver; // it closes by itself once nothing it says is true any more
};

// What managers and rules ask of the screen without knowing it. The screens fill it in when the game
// starts; until then, and in tests, the log says what would be seen.
struct Screens {
    std::function<void(const MessageBox &)> showMessage;
    // News at the foot of the screen.
    std::function<void(const std::string &title, const std::string &text)> showToast;
    // The same with a picture beside it.
    std::function<void(const std::string &title, const std::string &text, const std::string &picture)>
        showPictureToast;
    // One short floating sentence in the middle of the screen.
    std::function<void(const std::string &text)> showTip;
    // Goods that the player has just got fly to where they are kept.
    struct Gain {
        std::int64_t objectid = 0, count = 0;
        int sourceType = 0; // a SystemCate
    };
    std::function<void(const std::vector<Gain> &)> showGains;
    // The veil over the screen while an answer is awaited.
    std::function<void()> startWaiting; // see WaitingView
    // The loading screen; its text is a key.
    std::function<void(const std::string &text)> startLoading;
    std::function<void()> stopLoading;
    std::function<void()> checkFingerprint;
    // Pages to which a refusal leads. Each opens once.
    std::function<void()> openRecharge;
    std::function<void(int category)> openGetResource;
    // Items that make a running time shorter.
    std::function<void(std::shared_ptr<const TimeInfo>)> openSpeedUp;
};

Screens &screens();

// What is said and asked most: a box with a text, and one that runs "yes" when the player agrees.
void say(const std::string &text);
void say(const std::string &title, const std::string &text);
void ask(const std::string &question, std::function<void()> yes, std::function<bool()> isOver = nullptr);
void ask(const std::string &title, const std::string &question, std::function<void()> yes);
// For a page, window or row that may be gone by then; "yes" counts as long as it is there.
void ask(const std::string &question, Counted *asker, std::function<void()> yes,
         std::function<bool()> isOver = nullptr);
void ask(const std::string &title, const std::string &question, Counted *asker, std::function<void()> yes);
// For what costs gold: "yes" is golden, so no hasty finger says it.
void askToPay(const std::string &question, std::function<void()> yes, std::function<bool()> isOver = nullptr);
