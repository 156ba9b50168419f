#pragma once
#include "game/core/tables/TableReader.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A title that the throne gives: the king's first, then the lesser ones.
struct ThroneTitle {
    int TitleID = 0, BuffItemID = 0, Count = 0, Level = 0;

    void read(TableReader &);
};

// How players come by a skin.
enum class ExteriorWay { Bought = 0, Hero = 1, Achievement = 2, Throne = 3, HallOfFame = 4 };

enum class ExteriorKind { IconType = 1, BuddleType = 2, CityType = 3 };

// A skin: a portrait, a chat bubble or a city.
struct ExteriorRow {
    int Id = 0;
    ExteriorWay Type = ExteriorWay::Bought;
    std::optional<int> Quality; // of portraits
    std::vector<int> Target;    // what the player must own or reach
    PairList Price;             // seconds (-1: for ever) and gold

    void read(TableReader &);
};

// What the tables say of players: their portraits, titles and skins, and which words they can't use.
struct PlayerLT {
    // The portraits that players can choose are 1 to 10; skins follow from 140000 on.
    static std::string GetIcon(int portrait);
    // The frame around it.
    static std::string GetIconBg(int portrait);
    // All that every player may choose.
    static std::vector<int> GetAllIcon();

    // A forbidden word in the text, if there is one: nobody else may read such a text.
    static std::optional<std::string> CheckLeachKeyWord(std::string_view text);
    // The text with "***" for that word, as it is shown while the player types.
    static std::string maskLeachKeyWord(std::string text);

    static const std::vector<ThroneTitle> &getThroneTitleList();
    // The item whose picture is the title's badge.
    static std::optional<int> getBuffIdByTitleID(int titleID);

    static ExteriorKind kindOf(int skin);
    static const std::vector<ExteriorRow> &getExterList(ExteriorKind);
    static const ExteriorRow *getExteriorsingleInfo(ExteriorKind, int id);
};
