/*
 * Passes what is typed to the one input that has the keyboard open, drops it when none has, and
 * remembers text still being composed so that it can be typed as it stands.
 */
#include "engine/tree/Keyboard.h"
#include "engine/base/Log.h"
#include <utility>

void Keyboard::open(TextInput &input)
{
    if (current == &input)
        return;
    close();
    current = &input;
    if (onToggle)
        onToggle(true);
}

void Keyboard::close()
{
    // Emptied before the callbacks, so a close() from inside onToggle or keyboardClosed() finds
    // nothing more to do.
    TextInput *before = std::exchange(current, nullptr);
    composed.clear();
    if (!before)
        return;
    if (onToggle)
        onToggle(false);
    guarded([&] { before->keyboardClosed(); });
}

void Keyboard::type(std::string_view utf8)
{
    composed.clear();
    if (current)
        guarded([&] { current->type(utf8); });
}

void Keyboard::erase()
{
    if (current)
        guarded([&] { current->erase(); });
}

void Keyboard::enter()
{
    if (current)
        guarded([&] { current->enter(); });
}

void Keyboard::moveCaret(int characters)
{
    if (current)
        guarded([&] { current->moveCaret(characters); });
}

void Keyboard::press(TextKey key)
{
    if (current)
        guarded([&] { current->press(key); });
}

void Keyboard::compose(std::string_view utf8, int caret)
{
    composed = current ? utf8 : "";
    if (current)
        guarded([&] { current->compose(utf8, caret); });
}

void Keyboard::keepComposed()
{
    // Moved out first, for type() clears composed before it hands on the text.
    type(std::exchange(composed, {}));
}
