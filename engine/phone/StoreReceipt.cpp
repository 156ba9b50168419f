/*
 * Builds receipts of the form product:shop id:random number:seal, where the seal is an HMAC-SHA256
 * in hex over all before it. Checking a receipt computes the seal again from its own text and
 * compares the beginning with what was paid for, so both ways have to build that beginning alike.
 */
#include "engine/phone/StoreReceipt.h"
#include "engine/files/Digest.h"
#include "engine/files/Settings.h"
#include <openssl/hmac.h>
#include <random>
#include <sodium.h>

namespace
{
std::string sealed(const std::string &text)
{
    const std::string key = settings().text("cipher_key");
    std::string seal(32, '\0');
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char *>(text.data()),
         text.size(), reinterpret_cast<unsigned char *>(seal.data()), nullptr);
    return text + ":" + hex(seal);
}

std::string subject(std::string_view product, std::int64_t shopId)
{
    constexpr std::string_view Android = ".android";
    if (product.ends_with(Android))
        product.remove_suffix(Android.size());
    return std::string(product) + ":" + std::to_string(shopId) + ":";
}
}

std::string issueReceipt(const std::string &product, std::int64_t shopId)
{
    std::random_device luck;
    return sealed(subject(product, shopId) + std::to_string(std::uint64_t(luck()) << 32 | luck()));
}

bool isReceiptFor(std::string_view receipt, const std::string &product, std::int64_t shopId)
{
    // The hex seal has no colon, so the last one divides it off. Without any colon the sizes below
    // differ.
    const std::string genuine = sealed(std::string(receipt.substr(0, receipt.rfind(':'))));
    return receipt.starts_with(subject(product, shopId)) && receipt.size() == genuine.size() &&
           sodium_memcmp(receipt.data(), genuine.data(), genuine.size()) == 0;
}
