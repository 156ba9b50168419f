#pragma once
#include "engine/text/Label.h"
#include "engine/widget/TextField.h"

// An alliance's name or tag as it is typed, with its length beside it and a hint under it.
class LabelField
{
public:
    // Finds "edit_name", "lab_name_count" and "lab_name_hint", or the same for "sign".
    LabelField(Node &form, const std::string &part);

    TextField &box() const { return *field; }
    const std::string &text() const { return field->text(); }
    // Each change, and when the player has finished.
    void onTyped(std::function<void()> changed, std::function<void()> finished);

    void showLength(int limit, bool fits);
    void showHint(const std::string &);
    void showFault(const std::string &);

private:
    Ref<TextField> field;
    Ref<Label> count, hint;
};

// What the phone has against a name that isn't empty, or a tag; nothing if it may be sent.
std::optional<std::string> faultOfName(const std::string &);
std::optional<std::string> faultOfSign(const std::string &);
std::string usualNameHint();
std::string usualSignHint();
