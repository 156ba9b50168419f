/*
 * Draws the player's troops as squads on the parade ground. The controller compares the squads and
 * running boosts with those it last drew and rebuilds the whole parade if either differs. Each
 * squad is a widget of its own: it places its figures, carries a hidden plate with its strength,
 * glows under a boost, and plays a short fight when tapped. The controller reaches the plates
 * later by their name.
 */
#include "game/screens/city/extras/SoldiersViewController.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Widget.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/layers.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/city/pages/boostTip.h"
#include "game/screens/city/scene/mapPieces.h"

namespace
{
constexpr Size SquadSize{120, 120};
// In the order in which they are filled.
constexpr Vec2 FigurePlaces[] = {{106, 34}, {61, 56}, {57, 10}, {15, 32}};

// Four rows of four.
Vec2 paradePlace(std::size_t squad)
{
    constexpr Vec2 First{1223, 1275}, AlongRow{-165, -82}, NextRow{-194, 86};
    // Squad 5 is the second in the second row: 1223 - 165 - 194 = 864 and 1275 - 82 + 86 = 1279.
    return First + AlongRow * double(squad % 4) + NextRow * double(squad / 4);
}

struct Arm {
    // A null figure stands for an arm shown as a still picture, which can't play movements.
    const char *figure, *sound;
};
Arm armOf(TroopType type)
{
    switch (type) {
    case TroopType::Ranged:
        return {"city_bowman", Sound::Archer};
    case TroopType::Cavalry:
        return {"city_rider", Sound::Cavalry};
    case TroopType::Siege:
        return {nullptr, Sound::Catapult};
    default:
        return {"city_guard", Sound::Soldier};
    }
}

std::vector<int> troopBoosts()
{
    using Bonus = PropertyAdditionID;
    // Filled in a fixed order, so that two lists with the same boosts compare equal in setData.
    std::vector<int> running;
    for (const int bonus :
         {Bonus::TroopAttackBuff, Bonus::TroopDefenseBuff, Bonus::ReduceUpKeep, Bonus::HeroExpAdd})
        if (buffMgr().GetBuff(bonus))
            running.push_back(bonus);
    return running;
}

class SoldiersView : public Widget
{
public:
    SoldiersView(const ParadeSquad &squad, const std::vector<int> &running)
        : arm(armOf(squad.type)), boosts(squad.troops > 0 ? running : std::vector<int>())
    {
        setName("squad");
        setSize(SquadSize);
        setAnchor(0.5, 0.5);
        setPressFeedback(false);
        setTapSound("-");
        onTap([this] { startAnimetion(); });
        addChild(figures, 1);
        // The number of figures must not exceed the four entries of FigurePlaces.
        for (int figure = 0; figure < squad.figures; ++figure)
            addFigure(FigurePlaces[figure]);
        if (squad.troops > 0)
            addPlate(squad.troops);
        if (!boosts.empty())
            addGlow();
    }

private:
    void addFigure(Vec2 place)
    {
        if (arm.figure)
            figures->addChild(townsman(arm.figure, place), depthAt(place));
        else
            figures->addChild(standing("city_engine.png", {SquadSize.width / 2, 34}));
    }

    void addPlate(std::int64_t troops)
    {
        const Ref<Node> plate = unmirrored("city_plate.csb");
        plate->setName("plate");
        plate->part<Label>("lab_plate").setText(convertSousandToK(double(troops)));
        plate->setPosition(SquadSize.width / 2, 20);
        plate->setScale(0.8);
        // Stays hidden until setNameVisible finds it by its name.
        plate->setVisible(false);
        addChild(plate, 2);
    }

    void addGlow()
    {
        auto glow = make<Particles>("Buff_RW_Green");
        glow->setScale(2);
        glow->setPosition(SquadSize.center());
        addChild(std::move(glow));
    }

    void startAnimetion()
    {
        constexpr double Seconds = 2;
        playSoundDeffect(arm.sound);
        if (!boosts.empty())
            popBoostTip(*stage().scene(), make<PopBuffTipLayer>(boosts), int(Layer::Tips));
        // Sound and tip answer each tap, but a fight under way is not started again. The sequence
        // below keeps the widget acting for its 2 seconds.
        if (isActing())
            return;
        play("fight");
        // The engine has no fight to play, so the layer that holds it jumps four times instead.
        if (!arm.figure)
            figures->run(jumpBy(Seconds, {}, 10, 4));
        run(sequence(wait(Seconds), call([this] { play("stand"); })));
    }

    void play(const char *movement)
    {
        for (const Ref<Node> &figure : figures->children())
            if (auto *person = dynamic_cast<Armature *>(figure.get()))
                person->play(movement, Play::Loop);
    }

    const Arm arm;
    const std::vector<int> boosts;
    Ref<Node> figures = make<Node>();
};
}

SoldiersViewController::SoldiersViewController()
{
    gViewEvent().on(this, {event_hospital_cure_army, event_call_buff_back}, [this] { setData(); });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        if (change.ObjectID == Build_Cate::Build_Castle) // its marches grow, and so do the squads
            setData();
    });
    setData();
}

void SoldiersViewController::setData()
{
    // exchange hands back the old list while squads already holds the new one, so this compares
    // old with new. Both lists are renewed before the test; joining the two lines with && would
    // leave the boosts stale whenever the squads differ.
    const bool sameSquads = std::exchange(squads, paradeSquads()) == squads;
    const bool sameBoosts = std::exchange(boosts, troopBoosts()) == boosts;
    if (sameSquads && sameBoosts)
        return;
    removeAllChildren();
    for (std::size_t number = 0; number < squads.size(); ++number) {
        const auto squad = make<SoldiersView>(squads[number], boosts);
        squad->setPosition(paradePlace(number));
        // The depth comes from the position, so that has to be set first.
        addChild(squad, depthAt(squad->position()));
    }
}

void SoldiersViewController::setNameVisible(bool shown)
{
    for (const Ref<Node> &squad : children())
        if (Node *plate = squad->find("plate"))
            plate->setVisible(shown);
}
