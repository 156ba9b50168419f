/*
 * Lets a test speak for the server about equipment: pieceOf builds the record of one piece, and
 * gainPiece and changePiece send it through storeSays, differing just in the action that tells a
 * new piece from a changed one.
 */
#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/equipment.h"
#include "game/core/messageParts.h"
#include "game/model/forge/EquipGemLogic.h"
#include "proto/StoreHouse.fwd.h"
#include "support/GameTest.h"
#include "support/printed.h"
#include <vector>

// An orange piece is made out of a purple one.
inline constexpr std::int64_t OrangeSword = inColour(SilverSword, Colors::ORANGE),
                              PurpleSword = inColour(SilverSword, Colors::PURPLE);

// GoogleTest finds this by its name and argument and uses it to print a slot when a comparison
// fails.
inline void PrintTo(const ForgeSlot &slot, std::ostream *out)
{
    printFields(*out, slot.key, slot.value, slot.own);
}

// What the server says about equipment.

inline tutorial::StoreItemPB pieceOf(ObjectId id, std::vector<int> gems = {0, 0, 0}, ObjectId wearer = {})
{
    tutorial::StoreItemPB piece;
    write(*piece.mutable_objectid(), id);
    piece.set_count(1);
    auto &data = *piece.mutable_equipdata();
    data.set_lv(EquipGemLT::GetEquipLV(id.ObjectID));
    for (const int gem : gems) {
        auto &socket = *data.add_gemslot();
        // Read after the socket was added, so the indices run from 1: three gems get 1, 2 and 3.
        socket.set_index(data.gemslot_size());
        socket.set_gemid(gem);
    }
    // Without a wearer the list of owners stays unset.
    if (wearer.ObjectID)
        write(*data.mutable_belonglist()->add_belonglist()->mutable_belongid(), wearer);
    return piece;
}

inline void storeSays(int action, const tutorial::StoreItemPB &thing)
{
    tutorial::StoreHouseMsg notice;
    *notice.add_item() = thing;
    serverSays(CMD_STORE_HOUSE, action, notice);
}

inline void gainPiece(const tutorial::StoreItemPB &piece)
{
    storeSays(STC_USE_OR_ADD_OBJECT_BACK, piece);
}

inline void changePiece(const tutorial::StoreItemPB &piece)
{
    storeSays(STC_USE_UPDATE_OBJECT_BACK, piece);
}
