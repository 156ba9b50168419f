#pragma once
#include "game/core/net/questions.h"
#include "proto/AllianceBasePB.fwd.h"
#include <optional>
#include <string>

// An order about an alliance's membership. Only the fields that are set travel.
struct AllianceRequest {
    std::optional<std::int64_t> cid, pid, aid; // for whom it is made, whom and which alliance it concerns
    std::optional<std::string> name, sign;
    std::optional<int> topUrl, bottomUrl, language;
    std::optional<std::string> introduction;
    std::optional<bool> isAutoJoin;
};

struct AllianceBaseCmd {
    using Reply = tutorial::AllianceBasePB;
    static void sendAllianceBasePB(int action, const AllianceRequest &, Ends<Reply>,
                                   Svrconn::Kind = Svrconn::Kind::Fetch);
    static void sendCommaderAlliance(std::int64_t playerID);
};
