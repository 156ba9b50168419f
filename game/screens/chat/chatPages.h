/*
 * Defines the constant for the chat page, typed by ChatType.
 */
#pragma once
#include "game/core/constants/chat.h"
#include "game/ui/pages.h"

inline constexpr Page<ChatType> ChatChannelPage{"ChatController"};
