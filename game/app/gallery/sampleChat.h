#pragma once
#include "game/rules/chat/ChatMessage.h"
#include <vector>

// The chat hears these as if the server had sent them.
void hearLine(const ChatMessage &);
void hearHistory(ChatType, const std::vector<ChatMessage> &oldestFirst);
void hearSharesLeft(int);
