#pragma once

// Small rules of single features.
inline constexpr int max_share_num = 5;      // battle reports that may be shared a day
inline constexpr int RouletteItemCount = 12; // fields of the goblin's wheel
inline constexpr int DialogueDuration = 5;   // seconds that an adviser's bubble stays
inline constexpr int DialogueInterval = 10;  // and stays away
