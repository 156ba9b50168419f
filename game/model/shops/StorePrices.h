#pragma once
#include <map>
#include <optional>
#include <string>

// What the phone's store asks for its products, in the money of the player's country.
class StorePrices
{
public:
    // "$4.99" or "4.99€"; nothing while the store hasn't said.
    std::optional<std::string> GetPriceStr(const std::string &productID) const;
    // The store's price, or else the dollars.
    std::string priceText(const std::string &productID, double dollars) const;
    // What it would cost at so many percent of its price.
    std::string formerPriceText(const std::string &productID, double dollars, int percent) const;

protected:
    // A product that the store no longer names keeps its price.
    void readPrices();
    void forgetPrices() { prices.clear(); }
    // Android's store knows its products with an ending.
    std::string storeID(const std::string &productID) const;

private:
    struct Price {
        std::string price, symbol;
    };
    void getGooglePriceString();
    void setPriceData(const std::string &productID, const Price &, const std::string &currency);

    std::map<std::string, Price> prices;
};
