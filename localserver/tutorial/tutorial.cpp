#include "game/core/constants/guides.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "proto/StepStatePB.pb.h"

namespace
{
// Whoever plays here knows the game already.
void guides(Player &player)
{
    tutorial::StepStatePB reply;
    for (const auto &[first, last] : {std::pair{op_Welcome, op_RecommendTask}, {op_ExpPool, op_Task}})
        for (int guide = int(first); guide <= int(last); ++guide) {
            auto &step = *reply.add_stepstate();
            step.set_step(guide);
            step.set_state(true);
        }
    player.send(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, reply);
}
}

void tutorialRules(Handlers &on)
{
    on.on(CMD_GAME_GUILD, CTS_GUILD_UPDATE_STEP, guides);
}
