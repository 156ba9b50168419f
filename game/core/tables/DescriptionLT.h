#pragma once
#include <cstdint>
#include <string>

struct IconLook {
    bool isBig = false;
    const char *prefix = ""; // heroes are shown with "avatar_"
    const char *ending = ".png";
};

// What the player sees of an id: names, texts and pictures of objects, resources and categories, in the
// player's language. An id without such a text gives an empty one.
struct DescriptionLT {
    static std::string GetName(std::int64_t id);
    // Whether there is such a thing. Without any texts nobody can tell; the forge names equipment.
    static bool IsNamed(std::int64_t id);
    static std::string GetDes(std::int64_t id);
    static std::string GetTip(std::int64_t id);
    // For the information window; an id that nobody has described says so.
    static std::string GetMoreInfo(std::int64_t id);

    // The file of its picture: "102005.png", "na.png" when it has none.
    static std::string GetIcon(std::int64_t id, const IconLook &look = {});
};
