#pragma once
#include "engine/text/Label.h"
#include "engine/widget/TextField.h"
#include <functional>
#include <optional>
#include <string>

// An alliance's name or tag as it is typed, with its length beside it and a hint under it.
class LabelField
{
public:
    enum Kind { Name, Sign };
    // Finds "edit_name", "lab_name_count" and "lab_name_hint", or the same for "sign".
    LabelField(Node &form, Kind);

    TextField &box() const { return *field; }
    const std::string &text() const { return field->text(); }
    // Each change, and when the player has finished.
    void onTyped(std::function<void()> changed, std::function<void()> finished);
    void showLength(bool fits);
    void showHint(const std::string &);
    void showFault(const std::string &);
    std::string usualHint() const;
    std::string takenText() const;
    // What the phone has against the text; nothing if it may be sent.
    std::optional<std::string> fault() const;
    // Asks the server whether an alliance bears it.
    void lookUp() const;

    const Kind kind;
    const int limit; // in bytes

private:
    Ref<TextField> field;
    Ref<Label> count, hint;
};
