#pragma once
#include "game/core/ObjectCount.h"
#include "proto/MailPB.fwd.h"

// What came with a mail, wherever its kind carries that.
ObjectCounts attachmentsOf(const tutorial::Mail &);
