#pragma once
#include "game/core/constants/chat.h"
#include "localserver/chat/chat.pb.h"
#include <string>

class CommandMessage;
class Player;
class World;

using ChatLine = saved::Chat::Line;

// Said now. Who speaks, and how he looks, is the server's word.
ChatLine lineOf(const World &, ChatType, const std::string &content);
ChatLine lineOf(const Player &, ChatType, const std::string &content);
ChatLine ofKind(ChatCate, ChatLine);

// Keeps the line, unless it is a banner's, and sends it to those who may read it. Its speaker's phone knows
// the line that it has sent by the time that it gave it.
void publish(World &, const ChatLine &, const std::string &speakersTime = "");
void sendLine(const Player &to, const ChatLine &);
void historyRequest(Player &, CommandMessage &);
void forgetChannel(World &, std::int64_t aid);
