#pragma once
#include "engine/text/Label.h"
#include "game/core/TimeInfo.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>

// The label shows what is left of a running time, alone or in the words of a text with {time}, until it
// follows another one. Without a time it is empty. The page may hear of the end.
//   follow(*lab_time, march.timeInfo, "last_time_go");
void follow(Label &, std::shared_ptr<const TimeInfo>, std::string_view key = {},
            std::function<void()> ended = nullptr);

// The label shows what the function gives, now and each second, until it follows something else.
//   follow(*lab_load, [march] { return outOf(march->gathered(), march->maxGather); });
void follow(Label &, std::function<std::string()> words);
