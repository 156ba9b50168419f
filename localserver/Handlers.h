#pragma once
#include "proto/CommandMessage.h"
#include "proto/globalcmd.h"
#include <functional>
#include <map>

class Player;

// Which requests the server answers, and how. Each feature adds its own:
//   on(CMD_CITY_MODULE, CTS_MOVE_CITY, moveCity);
// where moveCity takes the Player and the request's message, the CommandMessage itself, or only the Player.
class Handlers
{
public:
    Handlers();

    template <class Request>
    void on(int module, int action, void (*handler)(Player &, const Request &))
    {
        table[{module, action}] = [handler](Player &player, CommandMessage &message) {
            Request request;
            // No body at all stands for a message with nothing in it.
            if (!message.empty()) {
                const std::string_view block = message.ReadBinary();
                if (message.failed() || !request.ParseFromArray(block.data(), int(block.size())))
                    return false;
            }
            handler(player, request);
            return true;
        };
    }
    void on(int module, int action, void (*handler)(Player &, CommandMessage &))
    {
        table[{module, action}] = [handler](Player &player, CommandMessage &message) {
            handler(player, message);
            return !message.failed();
        };
    }
    void on(int module, int action, void (*handler)(Player &))
    {
        table[{module, action}] = [handler](Player &player, CommandMessage &) {
            handler(player);
            return true;
        };
    }

    // Answers with a message that has nothing in it.
    void answer(int module, int request, int reply);

    // False when the body isn't what the request needs.
    bool handle(Player &, CommandMessage &) const;

private:
    std::map<std::pair<int, int>, std::function<bool(Player &, CommandMessage &)>> table;
};

// The features, each with a file of its name in features/.
void nothingYetRequests(Handlers &);
void storeRequests(Handlers &);
void playerRequests(Handlers &);
void buffRequests(Handlers &);
void mapRequests(Handlers &);
void bookmarkRequests(Handlers &);
void searchRequests(Handlers &);
void questRequests(Handlers &);
void guideRequests(Handlers &);
void chestRequests(Handlers &);
void timeRequests(Handlers &);
void allianceRequests(Handlers &);
void shopRequests(Handlers &);
void commentRequests(Handlers &);
void chatRequests(Handlers &);
void cityRequests(Handlers &);
void buildingRequests(Handlers &);
void troopRequests(Handlers &);
void exteriorRequests(Handlers &);
void rankingRequests(Handlers &);
void researchRequests(Handlers &);
