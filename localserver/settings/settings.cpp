/*
 * Answers three web pages: a gift code, invitations of friends, and the reward for binding an
 * address. Each reads its fields from the request, finds the player by the number among them and
 * replies with a status in JSON. Presents all go through take, which notes the present's name with
 * the player and mails the goods, so each name is given to him once. The number of friends is not
 * stored but counted from the players who have noted him as their inviter.
 */
#include "engine/files/Digest.h"
#include "game/core/constants/items.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.h"
#include "localserver/settings/settings.pb.h"
#include "localserver/web/webText.h"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace
{
// The pages keep the player's number at different places, so each passes its own. A request with
// too few fields gives null, like an unknown number.
Player *asker(World &world, const std::vector<std::string> &fields, std::size_t place)
{
    return place < fields.size() ? world.find(std::atoll(fields[place].c_str())) : nullptr;
}

bool hasTaken(const Player &player, const std::string &present)
{
    return std::ranges::count(player.state<saved::WebPresents>().taken(), present) > 0;
}

// False when the player has had it already.
bool take(Player &player, const std::string &present, const PairList &goods)
{
    if (hasTaken(player, present))
        return false;
    // Gift code, friend's present, tiers and address reward share this one list, so a new present
    // needs a name that none of them uses.
    player.state<saved::WebPresents>().add_taken(present);
    sendGiftMail(player, WebGift, goods);
    return true;
}

// In capitals, however it was typed.
std::string codeIn(const std::vector<std::string> &fields, std::size_t place)
{
    std::string code = place < fields.size() ? fields[place] : "";
    // The letter is taken as unsigned because toupper is undefined for negative values, which a
    // plain char can hold for bytes above 127.
    std::ranges::transform(code, code.begin(),
                           [](unsigned char letter) { return char(std::toupper(letter)); });
    return code;
}

HttpServer::Response giftCode(World &world, const HttpServer::Request &request)
{
    enum Status { Unknown = 1, Used = 2, Granted = 3 };
    // Must be in capitals, as codeIn turns what was typed into capitals. It is also the name noted
    // as taken, so with another code here everybody could have the present again.
    constexpr const char *Code = "OASISWELCOME";
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 2);
    if (!player || codeIn(fields, 3) != Code)
        return json({{"status", int(Unknown)}});
    return json({{"status", int(take(*player, Code, {{GOLD, 500}}) ? Granted : Used)}});
}

const PairList FriendsPresent = {{GOLD, 100}, {SpeedUp15M, 2}};

std::string codeOf(const Player &player)
{
    // Player 1234 has the code OASIS1234. The capitals matter here too, since enterCode compares
    // it with what codeIn returns.
    return "OASIS" + std::to_string(player.id);
}

// "342,100"
std::vector<std::string> asTexts(const PairList &goods)
{
    std::vector<std::string> texts;
    for (const IdValue &each : goods)
        texts.push_back(std::to_string(each.id) + "," + std::to_string(std::int64_t(each.value)));
    // Amounts are cut to whole numbers on the way.
    return texts;
}

// Anybody may write a player's number. What he has decided himself is signed with the key of his login.
bool isFromHimself(const Player &player, const HttpServer::Request &request)
{
    // The proof must equal the hash of the data field followed directly by the key in decimal, so
    // it fits that one data text and that one player.
    return valueIn(request.form, "proof") ==
           sha256(field(request, "data") + std::to_string(player.validatekey()));
}

// He has his own present for it, and whose code it is has one more friend.
int enterCode(Player &player, const std::string &code)
{
    enum Status { Unknown, Used, Sent };
    const auto &all = player.world.everybody();
    // Looks through all players, building each one's code. Residents have no valid code, and the
    // player's own is answered like an unknown one.
    const auto friends = std::ranges::find_if(
        all, [&](const auto &other) { return codeOf(*other.second) == code && !isResident(*other.second); });
    if (friends == all.end() || friends->first == player.id)
        return Unknown;
    // The name does not depend on whose code it was, so a player gets this present once in all. A
    // second code returns Used and leaves his first inviter in place.
    if (!take(player, "friend", FriendsPresent))
        return Used;
    player.state<saved::WebPresents>().set_invitedby(friends->first);
    return Sent;
}

std::int64_t friendsOf(const Player &player)
{
    std::int64_t friends = 0;
    for (const auto &[id, other] : player.world.everybody())
        friends +=
            std::as_const(*other).state<saved::WebPresents>().invitedby() == player.id && !isResident(*other);
    return friends;
}

struct Tier {
    const char *name;
    int friends;
    PairList reward;
};
// The name is both what the phone sends back and what is noted as taken, so renaming a tier would
// let it be claimed again. Friends are not used up: with 5 of them both tiers can be claimed.
const Tier tiers[] = {{"first tier", 1, {{GOLD, 200}}}, {"second tier", 5, {{GOLD, 1000}, {GemBox, 3}}}};

int claimTier(Player &player, const std::string &name)
{
    enum Status { NotYet, Sent = 2, Taken };
    const Tier *tier = findBy(tiers, name, &Tier::name);
    // An unknown tier gets the same answer as too few friends.
    if (!tier || friendsOf(player) < tier->friends)
        return NotYet;
    return take(player, name, tier->reward) ? Sent : Taken;
}

HttpServer::Response invitations(World &world, const HttpServer::Request &request)
{
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 2);
    // A player found at place 2 means that there are at least three fields, so the first can be
    // read without a further check. The order of this condition matters.
    if (!player || (fields[0] == "send" && !isFromHimself(*player, request)))
        return json({{"status", 0}});
    if (fields[0] == "send")
        return json({{"status", enterCode(*player, codeIn(fields, 4))}});
    if (fields[0] == "receive")
        return json({{"status", claimTier(*player, fields.size() > 3 ? fields[3] : "")}});
    const std::int64_t friends = friendsOf(*player);
    nlohmann::json list;
    for (const Tier &tier : tiers) {
        // These numbers belong to the list alone: Taken is 2 here, but 3 in the answer of
        // claimTier.
        enum Status { NotYet, Waits, Taken };
        list.push_back({{"num", tier.friends},
                        {"name", tier.name},
                        {"status", hasTaken(*player, tier.name) ? Taken
                                   : friends >= tier.friends    ? Waits
                                                                : NotYet},
                        {"reward", asTexts(tier.reward)}});
    }
    return json({{"result", "success"},
                 {"code", codeOf(*player)},
                 {"invitecount", friends},
                 {"InviteLevel", asTexts(FriendsPresent)},
                 {"list", list}});
}

const PairList EmailPresent = {{GOLD, 500}, {SpeedUp15M, 3}, {GemBox, 2}};

// Everybody has an address here, and the reward waits until it is taken.
HttpServer::Response emailBinding(World &world, const HttpServer::Request &request)
{
    enum Status { Waits = 1, Sent = 2, Taken = 3 };
    const auto fields = enciphered(request);
    Player *player = asker(world, fields, 3);
    if (!player)
        return json({{"status", 0}});
    // Only this word hands the reward out. Any other request just shows it and whether it has been
    // taken.
    if (fields[1] == "receive")
        return json({{"status", int(take(*player, "email", EmailPresent) ? Sent : Taken)}});
    std::string reward;
    // Joins the pairs into one flat text, id,amount,id,amount, with the same comma between pairs
    // as within them.
    for (const std::string &each : asTexts(EmailPresent))
        reward += (reward.empty() ? "" : ",") + each;
    return json({{"reward", reward}, {"status", int(hasTaken(*player, "email") ? Taken : Waits)}});
}
}

void settingsRules(Handlers &on)
{
    on.web("/qelphp/PackageCode.php", giftCode);
    on.web("/qelphp/getcode.php", invitations);
    on.web("/qelphp/getbind.php", emailBinding);
}
