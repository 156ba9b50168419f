#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/model/alliance/AllianceInfo.h"
#include <optional>
#include <string>

// What the adviser has to say.
struct Advice {
    enum Cate {
        // The merchant has a shop that makes up for a loss.
        pvplost = 10,
        hero_death = 11,
        troop_death = 12,
        // A post waits for a hero; an alliance waits for the player.
        heroEmpty = 13,
        allianceCommander = 14,
    };
    Cate cate{}; // at first nothing that is worth saying
    AllianceInfo alliance;

    bool isRevenge() const { return cate <= troop_death; }
};

// The adviser, who tells the player what is worth doing. What she says is the event; the screen shows it once
// he is free to listen.
class ToDoMgr : public Manager, public ModuleEvent<Advice>
{
public:
    ToDoMgr();
    void Refresh() override;

    // One of her chances to speak.
    void popTodoLayer();
    // The merchant offers the shop that makes up for a loss, an Advice::Cate, once a day and each time that
    // it opens. Each day he waits for the greeting, which the second follows: it names one that is open.
    void RevengepopTodoLayer(int loss);
    void DailyRevengepopTodoLayer();
    // It hasn't lost its point meanwhile.
    bool isWorthSaying(const Advice &) const;
    // The player sees it now.
    void said(const Advice &);

    bool tipTag = true; // she may speak; a script that plays the game would trip over her
    int tipTime = 1;    // the number of her next chance: the more she has had, the rarer they come

private:
    std::optional<Advice> getRandomTodo();

    std::optional<AllianceInfo> commanderAlliance; // that the server recommends
    std::string greetedOn;                         // a day
    bool isFirstIn = true, isFirstalliance = true;
    Subscription recommendation;
};

inline constexpr auto &toDoMgr = sharedMgr<ToDoMgr>;
