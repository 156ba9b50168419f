#pragma once
#include "game/screens/city/extras/GeneralAnime.h"

// The people of the city: five advisers and those who walk its streets. Over the treasurer a chest shows that
// one can be opened, over the officer a mark that the troops starve.
class CityAdvisers : public Node
{
public:
    explicit CityAdvisers(Node &ground);

private:
    Ref<Adviser> add(Ref<Adviser>);
    void addTreasurer();
    void addOfficer();
    void ShowBoxIsCanOpen();
    void showSoldiersIsDead();

    Node &ground;
    Ref<Adviser> treasurer, officer;
    Ref<Node> chest, hunger;
};
