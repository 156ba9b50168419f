#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The pretend store's proof of one payment: it names what was paid for, and is sealed with the setting
// "cipher_key". Where a real server asks the store about a receipt, the local one looks at the seal.
std::string issueReceipt(const std::string &product, std::int64_t shopId);
// False for one that was made up, altered, or issued for something else. Android's ending of a product's
// name doesn't count.
bool isReceiptFor(std::string_view receipt, const std::string &product, std::int64_t shopId);
