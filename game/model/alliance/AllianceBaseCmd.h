#pragma once
#include <cstdint>
#include <deque>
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

// Sends such orders and remembers them. Replies don't say what they answer, but those of one action come in
// the order of their requests.
class AllianceBaseCmd
{
public:
    void sendAllianceBasePB(int action, AllianceRequest);
    // The oldest open request of the action, which is no longer open then.
    std::optional<AllianceRequest> take(int action);
    void forget() { requests.clear(); }

    static void sendCommaderAlliance(std::int64_t playerID);

private:
    struct Pending {
        int action;
        AllianceRequest request;
    };
    std::deque<Pending> requests;
};
