/*
 * Builds archives in memory, unpacks them into the writable folder and feeds damaged ones to Zip,
 * which must report a problem instead of writing or crashing. The other tests do the same for
 * digests, signatures and JSON: known or well-formed input gives its value, and altered input is
 * refused.
 */
#include "engine/files/Zip.h"
#include "engine/files/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <vector>

TEST(Zip, UnpacksIntoAFolder)
{
    const std::string large(300000, 'x');
    Zip zip(makeZip({{"a/b.txt", "one"}, {"c.txt", large}, {"empty", ""}}));
    ASSERT_EQ(zip.problem(), "");
    ASSERT_TRUE(zip.unpack(files().writable("upd")));
    EXPECT_EQ(readFile(files().writable("upd/a/b.txt")), "one");
    EXPECT_EQ(readFile(files().writable("upd/c.txt")), large);
    // An empty file gives an empty text and a missing one gives nullopt, so callers can tell them
    // apart.
    EXPECT_EQ(zip.read("empty"), "");
    EXPECT_EQ(zip.read("none"), std::nullopt);
}

TEST(Zip, RefusesHostileArchives)
{
    const std::string good = makeZip({{"a.txt", std::string(1000, 'x')}, {"b.txt", "text"}});
    std::string damaged = good;
    // A local file header takes 30 bytes and the name "a.txt" five more, so without extra fields
    // the packed bytes begin at 35.
    damaged[38] ^= 0x55; // inside the first file's packed bytes
    struct Case {
        const char *name;
        std::string bytes;
    };
    for (const Case &c : std::initializer_list<Case>{{"nothing", ""},
                                                     {"no archive", "hello"},
                                                     {"truncated", good.substr(0, good.size() - 30)},
                                                     {"half", good.substr(0, good.size() / 2)},
                                                     {"damaged", damaged},
                                                     {"out of the folder", makeZip({{"../out.txt", "x"}})},
                                                     {"absolute", makeZip({{"/tmp/out.txt", "x"}})}}) {
        SCOPED_TRACE(c.name);
        Zip zip(c.bytes);
        EXPECT_FALSE(zip.unpack(files().writable("in")));
        EXPECT_NE(zip.problem(), "");
    }
    // From the folder "in", the name "../out.txt" would have landed here.
    EXPECT_FALSE(readFile(files().writable("out.txt")));

    // A mebibyte of equal characters packs into very little, so the limit of 64 KiB has to count
    // the unpacked size.
    EXPECT_NE(Zip(makeZip({{"bomb", std::string(1 << 20, '0')}}), 1 << 16).problem(), "");
}

// Nothing is expected of the results. The test passes if opening and reading come back for each
// damaged byte, whether it lies in a header, a name, the packed data or the directory.
TEST(Zip, SurvivesAnyDamage)
{
    const std::string good = makeZip({{"dir/a.txt", "some text"}, {"b.txt", "text"}});
    for (std::size_t at = 0; at < good.size(); ++at) {
        std::string damaged = good;
        damaged[at] = char(~damaged[at]);
        Zip zip(damaged);
        // The loop walks a copy of the entries, so it doesn't depend on what read does to the zip.
        for (const auto &entry : std::vector(zip.entries()))
            zip.read(entry.name);
    }
}

TEST(Digest, KnownValues)
{
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Digest, OnlyTheKeysOwnerSigns)
{
    const SigningKeys ours = SigningKeys::create(), theirs = SigningKeys::create();
    const std::string signature = sign("package 7", ours.secret);
    EXPECT_TRUE(isSignedBy(ours.open, "package 7", signature));
    EXPECT_FALSE(isSignedBy(ours.open, "package 8", signature));
    EXPECT_FALSE(isSignedBy(theirs.open, "package 7", signature));
    // A signature that is too short, too long or not made of hex digits must give false like a
    // wrong one.
    for (const std::string &bad :
         {std::string(), signature.substr(2), signature + "00", std::string(128, 'z')})
        EXPECT_FALSE(isSignedBy(ours.open, "package 7", bad));
    EXPECT_FALSE(isSignedBy("", "package 7", signature));
}

TEST(Json, RefusesWhatIsDamagedOrEndless)
{
    EXPECT_EQ(jsonInteger(*parseJson(R"({"version":12})"), "version"), 12);
    EXPECT_EQ(jsonInteger(*parseJson(R"({"version":"12"})"), "version"), 12);
    // Digits followed by anything else don't count as a number, so the caller's fallback of -1
    // comes back.
    EXPECT_EQ(jsonInteger(*parseJson(R"({"version":"12b"})"), "version", -1), -1);
    EXPECT_EQ(jsonText(*parseJson(R"([1])"), "name", "none"), "none");
    // Brackets inside a string don't nest, and the escaped quote doesn't end the string.
    EXPECT_TRUE(parseJson(R"(["[[[[\"[[[["])"));
    // The last text is well formed, but its 100 levels are too deep.
    for (const std::string &bad : {std::string(), std::string("{\"a\":"), std::string("\xff"),
                                   std::string(100000, '['), std::string(100, '[') + std::string(100, ']')})
        EXPECT_FALSE(parseJson(bad));
    // The text has 7 bytes, over the limit of 5.
    EXPECT_FALSE(parseJson("[1,2,3]", 5));
}
