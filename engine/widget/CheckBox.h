#pragma once
#include "engine/widget/Button.h"
#include <functional>
#include <string_view>

// A box that a tap ticks and unticks.
class CheckBox : public Button
{
public:
    explicit CheckBox(std::string_view on = "check_on.png", std::string_view off = "check_off.png");

    void setPictures(std::string_view on, std::string_view off);
    // Calls nobody.
    void setChecked(bool);
    bool isChecked() const { return checked; }
    // The player changed it.
    void onChange(std::function<void(bool checked)> callback) { changed = std::move(callback); }

protected:
    void tapped(const Touch &) override;

private:
    PicturePtr on, off;
    bool checked = false;
    std::function<void(bool)> changed;
};
