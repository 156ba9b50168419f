#include "game/model/tasks/ToDoMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"

ToDoMgr &toDoMgr()
{
    return sharedMgr<ToDoMgr>();
}

ToDoMgr::ToDoMgr()
    : recommendation(gViewEvent().on(event_AllianceCommandData_back,
                                     [this](const AllianceInfo &alliance) { commanderAlliance = alliance; }))
{
}

void ToDoMgr::popTodoLayer()
{
    if (newGuideMgr().isGuideing())
        return;
    if (const std::optional<Advice> advice = getRandomTodo())
        dispatchModuleEvent(*advice);
}

// An empty post is worth one word; an alliance a few, ever more rarely.
std::optional<Advice> ToDoMgr::getRandomTodo()
{
    if (std::exchange(isFirstIn, false) && std::ranges::count(heroMgr().GetSelfHeroBattleList(), nullptr) > 0)
        return Advice{Advice::heroEmpty};
    if (allianceBaseMgr().GetAllianceID())
        commanderAlliance.reset();
    if (!commanderAlliance)
        return {};
    if (std::exchange(isFirstalliance, false) || tipTime == 2 || tipTime == 5 || tipTime == 10)
        return Advice{Advice::allianceCommander, *commanderAlliance};
    return {};
}

void ToDoMgr::RevengepopTodoLayer(int loss)
{
    offerRevenge({.cate = Advice::Cate(loss)});
}

void ToDoMgr::DailyRevengepopTodoLayer(int loss)
{
    offerRevenge({.cate = Advice::Cate(loss), .overPages = true});
}

void ToDoMgr::offerRevenge(const Advice &advice)
{
    if (tipTag() && !newGuideMgr().isGuideing())
        dispatchModuleEvent(advice);
}

Subscription ToDoMgr::holdBack()
{
    std::erase_if(holders, [](const auto &holds) { return !*holds; });
    return Subscription(holders.emplace_back(std::make_shared<bool>(true)));
}

bool ToDoMgr::tipTag() const
{
    return std::ranges::none_of(holders, [](const auto &holds) { return *holds; });
}
