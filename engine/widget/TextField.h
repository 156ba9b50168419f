#pragma once
#include "engine/text/TextLayout.h"
#include "engine/tree/Keyboard.h"
#include "engine/widget/Panel.h"
#include <functional>
#include <string>
#include <string_view>

class Label;

enum class TextEvent {
    Began, // the keyboard opened
    Changed,
    Returned, // the return key, which also ends the typing in a field of one line
    Ended,    // the keyboard closed
};

// A box that the player types into. A tap opens the keyboard.
class TextField : public Panel, public TextInput
{
public:
    explicit TextField(std::string_view placeholder = "", std::string_view picture = "field.png");
    ~TextField() override;

    // Calls nobody, so that a listener may put the text right.
    void setText(std::string_view);
    const std::string &text() const { return content; }
    void setPlaceholder(std::string_view);

    // In characters, whatever their bytes; 0 is no limit.
    void setMaxLength(int characters);
    void setDigitsOnly(bool on) { digitsOnly = on; }
    // The return key begins a new line.
    void setMultiline(bool);
    // A long text goes on below, and the return key still ends the typing.
    void setWrapping(bool);
    void setStyle(std::string_view textStyle);
    void setAlignment(TextAlign);
    void setPadding(double across, double down);

    void open();
    void close();
    bool isOpen() const;

    void onEvent(std::function<void(TextEvent)> callback) { listener = std::move(callback); }
    // Only these, for short.
    void onChange(std::function<void()> callback) { changed = std::move(callback); }
    void onReturn(std::function<void()> callback) { returned = std::move(callback); }

    void type(std::string_view utf8) override;
    void erase() override;
    void enter() override;
    void moveCaret(int characters) override;
    void press(TextKey) override;
    void keyboardClosed() override;
    void compose(std::string_view utf8, int caret) override;
    Rect place() const override { return worldBox(); }
    Rect caretPlace() const override { return toWorld().bounds(composedPlace()); }
    bool touch(TouchPhase, const Touch &) override;

    void setSize(Size) override;
    using Node::setSize;

protected:
    void tapped(const Touch &) override;
    void drawChildren(Canvas &, const Look &) override;
    void onExit() override;

private:
    int length() const;
    void change(const std::u32string &text, int caretNow);
    int composedEnd() const { return caret + int(composed.size()); }
    int caretShown() const { return composed.empty() ? caret : caret + composedCaret; }
    Rect composedPlace() const;
    void show();
    void tell(TextEvent);

    Ref<Panel> window;
    Ref<Label> words, hint;
    std::string content;
    int caret = 0, longest = 0;
    double paddingX = 14, paddingY = 6, typedAt = 0;
    TextAlign alignment = TextAlign::Start;
    bool digitsOnly = false, multiline = false, wrapping = false;
    std::function<void(TextEvent)> listener;
    std::function<void()> changed, returned;
    std::u32string composed; // shown at the caret until it is typed
    int composedCaret = 0;
};
