#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/forge/SmithyPage.h"

// The four ways to take a gem out of its socket: by hand, which breaks it, or with one of three tongs.
class GemDownItemsController : public SmithyPage
{
public:
    GemDownItemsController(ObjectId equipment, ObjectId gem, int socket)
        : equipid(equipment), gemoid(gem), slot(socket)
    {
    }

private:
    void loadView() override;

    const ObjectId equipid, gemoid;
    const int slot;
};
