/*
 * Gives the game one table of functions through which it shows messages, tips and pages. The
 * entries set here mostly write a line to the log, and those for waiting, the end of loading and
 * the fingerprint do nothing. The say, ask and askToPay helpers fill a MessageBox and pass it to
 * showMessage; the entry set here only logs title and content, so with it a question's yes is
 * never called.
 */
#include "game/core/screens.h"
#include "engine/base/Listeners.h"
#include "engine/base/Log.h"

Screens &screens()
{
    // Handed out by reference, so an entry can be replaced at run time. showPictureToast looks up
    // showToast anew at each call and so follows such a replacement; its third argument is
    // dropped.
    static Screens instance{
        .showMessage = [](const MessageBox &box) { logLine("message: " + box.title + ": " + box.content); },
        .showToast = [](const std::string &title,
                        const std::string &text) { logLine("toast: " + title + ": " + text); },
        .showPictureToast = [](const std::string &title, const std::string &text,
                               const std::string &) { screens().showToast(title, text); },
        .showTip = [](const std::string &text) { logLine("tip: " + text); },
        .showGains =
            [](const std::vector<Screens::Gain> &gains) {
                for (const Screens::Gain &gain : gains)
                    logLine("gained: " + std::to_string(gain.objectid) + " x " + std::to_string(gain.count));
            },
        .startWaiting = [] {},
        .startLoading = [](const std::string &text) { logLine("loading: " + text); },
        .stopLoading = [] {},
        .checkFingerprint = [] {},
        .openRecharge = [] { logLine("page: recharge"); },
        .openGetResource = [](int category) { logLine("page: get more of " + std::to_string(category)); },
        .openSpeedUp = [](const auto &) { logLine("page: speed up"); },
    };
    return instance;
}

void say(const std::string &text)
{
    screens().showMessage({.content = text});
}

void say(const std::string &title, const std::string &text)
{
    screens().showMessage({.title = title, .content = text});
}

void ask(const std::string &question, std::function<void()> yes, std::function<bool()> isOver)
{
    screens().showMessage({.content = question,
                           .altertype = BtnAlter_YesNo,
                           .callback = std::move(yes),
                           .isOver = std::move(isOver)});
}

void ask(const std::string &title, const std::string &question, std::function<void()> yes)
{
    screens().showMessage(
        {.title = title, .content = question, .altertype = BtnAlter_YesNo, .callback = std::move(yes)});
}

void ask(const std::string &question, Counted *asker, std::function<void()> yes, std::function<bool()> isOver)
{
    // Only yes is tied to the asker through heldBy. isOver is passed on as it is, so whatever it
    // captures must stay valid for as long as the box may call it.
    ask(question, heldBy(asker, std::move(yes)), std::move(isOver));
}

void ask(const std::string &title, const std::string &question, Counted *asker, std::function<void()> yes)
{
    ask(title, question, heldBy(asker, std::move(yes)));
}

void askToPay(const std::string &question, std::function<void()> yes, std::function<bool()> isOver)
{
    // Differs from the plain ask only in costsGold, which tells showMessage that this yes spends
    // gold.
    screens().showMessage({.content = question,
                           .altertype = BtnAlter_YesNo,
                           .costsGold = true,
                           .callback = std::move(yes),
                           .isOver = std::move(isOver)});
}
