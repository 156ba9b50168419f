/*
 * Keeps what the store asks for its products and writes it as text. readPrices fills the map, on
 * Android from one long string and elsewhere from global(), and the text methods then look
 * products up through storeID. For a product that isn't in the map, GetPriceStr gives nothing and
 * the other two write the dollars they were handed.
 */
#include "game/model/shops/StorePrices.h"
#include "engine/base/find.h"
#include "engine/base/split.h"
#include "engine/phone/Phone.h"
#include "game/core/global.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TextValue.h"
#include <cmath>

namespace
{
std::string withSymbol(const std::string &price, const std::string &symbol)
{
    return symbol == "€" ? price + symbol : symbol + price;
}

// Stores write "1,299.00" as well as "4,99": a last mark with at most two digits behind it is the point.
std::size_t decimalsOf(const std::string &price)
{
    // "1,299" has three digits behind its mark, so the mark parts thousands and there are no
    // decimals; "4,99" has two.
    const std::size_t mark = price.find_last_of(".,");
    const std::size_t digits = mark == price.npos ? 0 : price.size() - mark - 1;
    return digits <= 2 ? digits : 0;
}

double numberIn(const std::string &price)
{
    // The marks are skipped: "1,299.00" is gathered as 129900 and then divided by 100.
    double number = 0;
    for (const char letter : price)
        if (letter >= '0' && letter <= '9')
            number = number * 10 + (letter - '0');
    return number / std::pow(10, decimalsOf(price));
}

// With the marks and decimals of another price.
std::string writtenLike(const std::string &price, double number)
{
    const std::size_t decimals = decimalsOf(price), mark = price.find_last_of(".,");
    // A comma without decimals ("1,299") and a point with them ("4.99") both mean commas for
    // thousands; "1.299" and "4,99" mean points.
    const bool hasCommas = mark == price.npos || (price[mark] == ',') == (decimals == 0); // for thousands
    std::string text = TextValue(number).formatted("." + std::to_string(decimals), 'f');
    std::size_t place = text.size();
    if (decimals > 0)
        text[place -= decimals + 1] = hasCommas ? '.' : ',';
    // Starts at the end of the whole part: in "1299.50" place goes from 4 to 1, which gives
    // "1,299.50".
    while (place > 3)
        text.insert(place -= 3, 1, hasCommas ? ',' : '.');
    return text;
}
}

void StorePrices::readPrices()
{
    if (phone().isAndroid())
        return getGooglePriceString();
    for (const auto &[product, price] : global().storePrices)
        setPriceData(product, {price.price, price.symbol}, price.codeSym);
}

void StorePrices::getGooglePriceString()
{
    for (const std::string &record : split(phone().store.priceList(), "@@"))
        if (const auto parts = split(record, "__"); parts.size() >= 3)
            setPriceData(parts[0], {parts[1], parts[2]}, "");
}

void StorePrices::setPriceData(const std::string &productID, const Price &price, const std::string &currency)
{
    prices[productID] = price;
    // Symbol and code are shared by all products, so the last one read decides them.
    global().symbol = price.symbol;
    global().moneyCode = currency;
}

std::string StorePrices::storeID(const std::string &productID) const
{
    const std::string android = productID + ".android";
    return phone().isAndroid() && prices.contains(android) ? android : productID;
}

std::optional<std::string> StorePrices::GetPriceStr(const std::string &productID) const
{
    const auto *found = findIn(prices, storeID(productID));
    if (!found)
        return {};
    return withSymbol(found->price, found->symbol);
}

std::string StorePrices::priceText(const std::string &productID, double dollars) const
{
    return GetPriceStr(productID).value_or("$" + TextValue(roundTo(dollars, 2)).formatted(".12", 'g'));
}

std::string StorePrices::formerPriceText(const std::string &productID, double dollars, int percent) const
{
    const auto *found = findIn(prices, storeID(productID));
    const double former = (found ? numberIn(found->price) : dollars) * percent / 100;
    // Without a store price, "0.00" serves as the pattern: two decimals behind a point.
    return withSymbol(writtenLike(found ? found->price : "0.00", former), found ? found->symbol : "$");
}
