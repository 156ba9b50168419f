#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

class Player;
class TableReader;
class World;

// Something that the server's own people say: in the chat, on a board or in a letter. Each of them may say
// it, unless it names its speaker.
struct Remark {
    static constexpr std::array Languages{"en", "cn", "hk", "alb"};

    // Where it is said: "kingdom" and "alliance" are the chat's channels, and "local" is what the kingdom
    // reads without a button to translate it, an emoticon or a place.
    std::string kind, speaker;
    std::map<std::string, std::string> texts; // by language

    void read(TableReader &);
    // What needs no words, such as an emoticon, is the same in each language.
    const std::string &in(const std::string &language) const;
};

const std::vector<Remark> &residentTalk();
// Any one of a kind; an empty one if there is none.
Remark someRemark(World &, const std::string &kind);
// A resident speaks as his name is written: "en", "cn" or "alb".
std::string tongueOf(const Player &resident);
