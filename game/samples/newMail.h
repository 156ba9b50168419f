#pragma once
#include "game/core/constants/mail.h"
#include "game/core/messageParts.h"
#include "proto/MailPB.pb.h"

// For whoever puts mails together: the local server, sample pages and tests.

// A mail of some kind with its rewards, in the box and the list that the kind has for them. What else the
// kind tells of is filled in by the caller:
//   tutorial::Mail mail = newMail(MAIL_SOLO_EVENT_RANK, {{GOLD, 500}});
//   mail.mutable_rankinfo()->set_ranking(3);
tutorial::Mail newMail(MessageType, const PairList &rewards = {});
