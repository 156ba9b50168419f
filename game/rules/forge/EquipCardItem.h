#pragma once
#include "game/core/ObjectId.h"
#include "game/rules/forge/EquipGemLT.h"
#include "proto/EquipPB.fwd.h"
#include <map>
#include <optional>

// One property of a piece, and the share of a bonus that it makes: 0.015 is 1.5 %.
struct EquipProperty {
    int key = 0;
    double value = 0, percentage = 0;

    bool operator==(const EquipProperty &) const = default;
};

// One piece of equipment.
struct EquipCardItem {
    ObjectId id;
    int lv = 0;
    int status = 0;
    std::optional<ObjectId> wearer;   // a hero
    std::map<int, std::int64_t> slot; // the gem in each socket, from 1; 0 in an empty one

    bool operator==(const EquipCardItem &) const = default;
    // The server has set it aside: the lists leave it out.
    bool isSetAside() const { return status == 1; }
    std::int64_t gemIn(int socket) const;
    bool hasGems() const;

    // Its own and those of its gems together.
    EquipProperties GetProperty() const;
    std::map<int, EquipProperty> GetPropertyPer() const;
    // What that adds to a hero's power.
    double power() const;

    // Sockets that the record doesn't list stay as they are.
    void update(const tutorial::EquipPB &);
};
