#pragma once
#include "engine/base/Geometry.h"
#include <functional>
#include <string>
#include <string_view>

// The keys that a phone lacks.
enum class TextKey { Delete, Home, End };

// What the player can type into.
class TextInput
{
public:
    virtual void type(std::string_view utf8) = 0;
    virtual void erase() = 0; // the character before the caret
    virtual void enter() = 0;
    virtual void moveCaret(int characters) = 0; // to the right
    virtual void press(TextKey) = 0;
    // What an input method has so far of the characters that it will type, and its caret in them.
    virtual void compose(std::string_view utf8, int caret) = 0;
    virtual void keyboardClosed() = 0;
    // On the screen: a touch elsewhere ends the typing.
    virtual Rect place() const = 0;
    virtual Rect caretPlace() const = 0; // with what is being composed before it

protected:
    ~TextInput() = default;
};

// The phone's keyboard, or the desktop's: all that is typed goes to the input that opened it. Tests type
// through it too.
class Keyboard
{
public:
    // Closes it for the input before.
    void open(TextInput &);
    void close();
    TextInput *input() const { return current; }
    bool isOpen() const { return current; }

    void type(std::string_view utf8);
    void erase();
    void enter();
    void moveCaret(int characters);
    void press(TextKey);
    void compose(std::string_view utf8, int caret);
    // Then the keys belong to the input method.
    bool isComposing() const { return !composed.empty(); }
    void keepComposed(); // types it as it stands

    // The app brings the keyboard to the screen and takes it away.
    std::function<void(bool open)> onToggle;

private:
    TextInput *current = nullptr;
    std::string composed;
};
