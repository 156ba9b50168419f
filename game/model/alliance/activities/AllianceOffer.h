#pragma once
#include <cstdint>
#include <optional>

struct ShopGoods;

// Goods of one of the alliance's three shops, as they are offered to the player now.
struct AllianceOffer {
    int shopID = 0;
    std::int64_t currency = 0, price = 0;
    // The alliance's stock of it, or for medals the purchases left. Nothing for what is always on sale.
    std::optional<std::int64_t> count;
    bool mayBuy = true; // otherwise it can only be marked

    static AllianceOffer forLoyalty(int shopID);
    static AllianceOffer forFund(int shopID, bool mayBuy);
    static AllianceOffer forMedals(const ShopGoods &);

    // The thing that a member gets in the end.
    std::int64_t item() const;
    // It is for troops that nobody can have yet.
    bool isNotOpenYet() const;
    // How many can be bought at once, and do anything for whom they are.
    std::int64_t limit() const;
};
