#pragma once
#include "game/core/screens.h"
#include "game/ui/WindowBase.h"
#include <functional>
#include <string>

// A title and a text.
class WindowWithALabel : public WindowBase
{
public:
    explicit WindowWithALabel(const std::string &content, const WindowFrame & = {.wType = WindowType::Small},
                              const std::string &coordinate = "");
    void setLabelText(const std::string &text) { lab_tip->setText(text); }

protected:
    // Keeps the foot of the window free: the text has the room above it.
    void keepFree(double foot);

private:
    Ref<Label> lab_tip;
    double head; // the height that a coordinate takes above the text
};

// In front of the window from which it comes.
void showMessage(const MessageBox &);
// What a thing is or how it works, in a window of that size.
void explain(const std::string &title, const std::string &text, WindowType = WindowType::Small);

// A button for the foot of a window's view so wide, beside its middle.
Ref<Button> footButton(const char *picture, const std::string &title, double width, double aside,
                       std::function<void()> action);

// The game's message box: a title, a text and one or two buttons. Some show a price, a time that runs out,
// or what a change into experience costs and brings.
class SimpleTipWindow : public WindowWithALabel
{
public:
    struct More {
        WindowFrame frame{.wType = WindowType::Small};
        std::string coordinate;
        bool isGold = false;     // the button's title is a price in gold
        std::int64_t timeCD = 0; // seconds of a chest's place, counted down under the box
        std::int64_t coinNum = 0, expNum = 0, ownerCoin = 0;
    };
    explicit SimpleTipWindow(MessageBox);
    SimpleTipWindow(MessageBox, const More &);

    // From now on the text counts down: until the chest given is lost, or a peace shield ends.
    void Settime(std::int64_t seconds, std::int64_t chestID = 0);
    // Closed without a button.
    void closeWindow() override;

private:
    Ref<Button> addButton(const char *picture, const std::string &title, double x,
                          std::function<void()> action);
    void addTransferRows(const More &);

    MessageBox box;
};
