#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/model/alliance/AllianceInfo.h"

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
    Cate cate = heroEmpty;
    AllianceInfo alliance;
    bool overPages = false; // also while a page is still open

    bool isRevenge() const { return cate <= troop_death; }
};

// The adviser, who tells the player what is worth doing. What she says is the event; the screen shows it
// unless she is there already.
class ToDoMgr : public Manager, public ModuleEvent<Advice>
{
public:
    ToDoMgr();
    void Refresh() override { commanderAlliance.reset(); }

    // One of her chances to speak.
    void popTodoLayer();
    // Offers the shop that makes up for a loss, an Advice::Cate; the second also as the daily bonus closes.
    void RevengepopTodoLayer(int loss);
    void DailyRevengepopTodoLayer(int loss);

    // She keeps quiet as long as this is held, by a window that must not be covered.
    [[nodiscard]] Subscription holdBack();
    // Nobody holds her back.
    bool tipTag() const;

    int tipTime = 1; // the number of her next chance: the more she has had, the rarer they come

private:
    std::optional<Advice> getRandomTodo();
    void offerRevenge(const Advice &);

    std::optional<AllianceInfo> commanderAlliance; // that the server recommends
    bool isFirstIn = true, isFirstalliance = true;
    std::vector<std::shared_ptr<bool>> holders;
    Subscription recommendation;
};

ToDoMgr &toDoMgr();
