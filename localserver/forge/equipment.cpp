/*
 * Keeps the player's pieces of equipment and who wears them. A piece is a stored thing with
 * equipment data, and wearing it is written down twice: the piece names its wearer, and the hero's
 * slot names the piece. wear sets both sides and release clears both; the other functions go
 * through these two, so that the sides don't drift apart. Changes are reported to the client as
 * they are made.
 */
#include "localserver/forge/equipment.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/heroes.h"
#include "game/rules/forge/EquipCardItem.h"
#include "localserver/World.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroes.h"
#include <algorithm>
#include <optional>
#include <vector>

namespace
{
using Thing = tutorial::StoreItemPB;
using Hero = tutorial::HeroData;

// Gives the rules' view of a stored piece, with its wearer and properties worked out. It is a
// separate record: changing it leaves the stored thing as it was.
EquipCardItem recordOf(const Thing &thing)
{
    EquipCardItem piece{.id = ObjectId(thing.objectid())};
    piece.update(thing.equipdata());
    return piece;
}

bool marches(const Hero &hero)
{
    return HeroState(hero.baseproperty().state()) == HeroState::InMarch;
}

ObjectId wornAt(const Hero &hero, int slot)
{
    const auto &slots = hero.equipslot();
    // A slot out of range gives an empty id, just like a bare one, so callers needn't check the
    // number first.
    return slot >= 1 && slot <= slots.size() ? ObjectId(slots[slot - 1].object()) : ObjectId();
}

// Why a hero can't wear a kind of piece in a slot.
int fault(const Player &player, const Hero &hero, std::int64_t kind, int slot)
{
    // A slot takes the kinds whose ids lie between the first and the last of its equipment type.
    // The hero's post must fit too, and his level must reach the piece's: a piece of level 30 is
    // refused at 29 and allowed at 30.
    const auto kinds = EquipGemLT::GetEquipTypeList(slot);
    if (kinds.empty() || slot > hero.equipslot_size() || kind < firstEquipmentOf(kinds.front()) ||
        kind > lastEquipmentOf(kinds.front()))
        return Err_Equip_Type;
    if (EquipGemLT::GetHeroCate(kind) != int(heroPost(player, ObjectId(hero.object()))))
        return Err_Occupation;
    return EquipGemLT::GetEquipLV(kind) > hero.baseproperty().lv() ? Err_Lv_Not_Enough : Err_None;
}

// Whoever wears it, doesn't any more.
void release(Player &player, ObjectId id)
{
    // An id that is empty, unknown or not worn ends here quietly, which lets wear call this for a
    // bare slot. The wearer is read before the link is cleared, as it is needed afterwards to find
    // the hero's slot.
    Thing *piece = findPiece(player, id);
    const auto wearer = piece ? recordOf(*piece).wearer : std::nullopt;
    if (!wearer)
        return;
    piece->mutable_equipdata()->clear_belonglist();
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, *piece);
    if (Hero *hero = findHero(player, *wearer)) {
        for (auto &slot : *hero->mutable_equipslot())
            if (ObjectId(slot.object()) == id)
                slot.clear_object();
        tellHero(player, *wearer);
    }
}
}

Thing *findPiece(Player &player, ObjectId id)
{
    // Other goods are kept in the same list, and the equipment data is what tells a piece from
    // them.
    Thing *thing = findBy(player.things(), id, idOfThing);
    return thing && thing->has_equipdata() ? thing : nullptr;
}

ObjectId givePiece(Player &player, std::int64_t kind, int source)
{
    // Every piece gets an id of its own, so two of the same kind can be worn, fitted and destroyed
    // separately.
    Thing &piece = player.addThing(kind, player.world.newID());
    auto &data = *piece.mutable_equipdata();
    *data.mutable_equipid() = piece.objectid();
    data.set_lv(EquipGemLT::GetEquipLV(kind));
    // Sockets are numbered from 1 but stored from 0, hence the socket - 1 in setSocket.
    for (int socket = 1; socket <= GemSockets; ++socket)
        data.add_gemslot()->set_index(socket);
    player.tellThing(STC_USE_OR_ADD_OBJECT_BACK, piece, source);
    return ObjectId(piece.objectid());
}

void destroyPiece(Player &player, ObjectId id)
{
    // The order matters. The piece is taken off while it can still be found, and copied before it
    // is erased, because the message and the return of its gems need its data afterwards. The
    // piece must exist, as the lookup isn't checked.
    release(player, id);
    Thing gone = *findPiece(player, id);
    eraseBy(player.things(), id, idOfThing);
    gone.set_count(-1);
    player.tellThing(STC_USE_OR_ADD_OBJECT_BACK, gone);
    for (const auto &socket : gone.equipdata().gemslot())
        if (socket.gemid())
            player.change(socket.gemid(), 1);
}

bool isOnTheMarch(Player &player, ObjectId id)
{
    // False also when the piece is unknown, when nobody wears it or when its wearer can't be
    // found.
    const Thing *piece = findPiece(player, id);
    const auto wearer = piece ? recordOf(*piece).wearer : std::nullopt;
    const Hero *hero = wearer ? findHero(player, *wearer) : nullptr;
    return hero && marches(*hero);
}

std::vector<tutorial::EquipPB> piecesWornBy(const Player &player, ObjectId hero)
{
    std::vector<tutorial::EquipPB> pieces;
    for (const Thing &thing : player.things())
        if (thing.has_equipdata() && recordOf(thing).wearer == hero)
            pieces.push_back(thing.equipdata());
    return pieces;
}

double wornProperty(const Player &player, ObjectId hero, int property)
{
    double sum = 0;
    // A thing without equipment data reads as an empty message here, so it is passed over, and no
    // record is built for pieces that nobody wears.
    for (const Thing &thing : player.things())
        if (thing.equipdata().has_belonglist())
            if (const EquipCardItem piece = recordOf(thing); piece.wearer == hero)
                sum += piece.GetProperty()[property];
    return sum;
}

void takeOffAll(Player &player, ObjectId hero)
{
    // The loop runs over copies, so it isn't disturbed when release changes the stored pieces.
    for (const tutorial::EquipPB &piece : piecesWornBy(player, hero))
        release(player, ObjectId(piece.equipid()));
}

int wear(Player &player, ObjectId heroID, ObjectId pieceID, int slot)
{
    Hero *hero = findHero(player, heroID);
    Thing *piece = findPiece(player, pieceID);
    if (!hero || !piece)
        return hero ? Err_Weapon_NULL : Err_Role_NULL;
    if (const int err = fault(player, *hero, pieceID.ObjectID, slot))
        return err;
    // Neither side may be away: not the hero who is to wear it, nor the one who wears it now.
    if (marches(*hero) || isOnTheMarch(player, pieceID))
        return Err_Equip_Else;
    // Both old ties go before the new one is made. Otherwise the slot's former piece would still
    // name this hero, or the piece would hang on two heroes. release only edits things and never
    // adds or erases any, so the pointers above stay good.
    release(player, wornAt(*hero, slot));
    release(player, pieceID);
    *piece->mutable_equipdata()->mutable_belonglist()->add_belonglist()->mutable_belongid() = hero->object();
    *hero->mutable_equipslot(slot - 1)->mutable_object() = piece->objectid();
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, *piece);
    tellHero(player, heroID);
    return Err_None;
}

int takeOff(Player &player, ObjectId heroID, ObjectId piece, int slot)
{
    const Hero *hero = findHero(player, heroID);
    // The slot must hold the very piece named, so a request based on an outdated view changes
    // nothing.
    if (!hero || !findPiece(player, piece) || wornAt(*hero, slot) != piece)
        return Err_OldWeapon_NULL;
    if (marches(*hero))
        return Err_Down_Error;
    release(player, piece);
    return Err_None;
}

int wearTheBest(Player &player, ObjectId heroID)
{
    const Hero *hero = findHero(player, heroID);
    if (!hero || marches(*hero))
        return hero ? Err_Equip_Else : Err_Role_NULL;
    for (int slot = 1; slot <= EquipSlots; ++slot) {
        if (wornAt(*hero, slot).ObjectID)
            continue;
        // Starts with an empty id, which is still there if nothing fits, and then the slot stays
        // bare. Each slot looks through the things afresh, so a piece put on for an earlier slot
        // has a wearer by now and is passed over.
        std::pair<double, ObjectId> best;
        for (const Thing &thing : player.things()) {
            const ObjectId id(thing.objectid());
            if (!thing.has_equipdata() || fault(player, *hero, id.ObjectID, slot) != Err_None)
                continue;
            if (const EquipCardItem piece = recordOf(thing); !piece.wearer)
                best = std::max(best, {piece.power(), id});
        }
        if (best.second.ObjectID)
            wear(player, heroID, best.second, slot);
    }
    return Err_None;
}

void setSocket(Player &player, ObjectId id, int socket, std::int64_t gem)
{
    // The piece must exist and the socket be within its range; inlay and removeGem check both
    // beforehand.
    Thing &piece = *findPiece(player, id);
    piece.mutable_equipdata()->mutable_gemslot(socket - 1)->set_gemid(int(gem));
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, piece);
    // The wearer is sent as well, because gems add to his properties.
    if (const auto wearer = recordOf(piece).wearer)
        tellHero(player, *wearer);
}
