#pragma once
#include "engine/draw/Picture.h"
#include "game/rules/chat/ChatMessage.h"

// A speech bubble that a player may wear.
struct BubbleSkin {
    int id;
    const char *diaImg; // its side follows: left or right
    Color diaWordColor;
    const char *diaAnimeName = nullptr; // what moves about the portrait
    Vec2 diaPos, ownDiaPos;             // and where, from its middle
};

// The system and the alliance speak in the plain one.
const BubbleSkin &skinOf(const ChatMessage &);
// Nothing unless its speaker's VIP is active.
PicturePtr vipBadgeOf(const ChatMessage &);
