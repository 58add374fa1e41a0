/*
 * Tests the cipher from the block level up to the texts that the game exchanges. Rijndael256 is
 * compared with a known result and with libmcrypt on random data, which would reveal errors that
 * enciphering and deciphering share. The ConvertUtil tests then cover what is built around a
 * cipher: padding, text form, initialisation vectors and the answer to damaged input.
 */
#include <gtest/gtest.h>
#include <mcrypt.h>
#include "core/cipher/ConvertUtil.h"
#include "core/cipher/Rijndael256.h"
#include "engine/text/Hash.h"
#include "engine/text/Random.h"

using namespace pimlo;

namespace {

// Takes two digits per byte, so "2b" becomes 43. The text needs an even length, and std::stoi
// throws if a pair doesn't start with a hex digit.
std::string FromHex(std::string_view digits) {
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2) bytes += char(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
    return bytes;
}

std::string RandomText(int length) {
    std::string text;
    for (int i = 0; i < length; ++i) text += char(engine::Random::Range(0, 256));
    return text;
}

}  // namespace

// Published test vector for this block and key size.
TEST(Rijndael256, GivesThePublishedResult) {
    Rijndael256 cipher(FromHex("2b7e151628aed2a6abf7158809cf4f3c"));
    std::string plain = FromHex("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    std::string secret = cipher.Encipher(plain);
    EXPECT_EQ(engine::Hex(secret), "7d1c819d6a88551a0c01c00563dbe7326f60fbd34e6cf18a289ea35e0aafb72d");
    EXPECT_EQ(cipher.Decipher(secret), plain);
}

TEST(Rijndael256, AgreesWithAnotherImplementation) {
    for (int round = 0; round < 200; ++round) {
        // The cipher works on whole blocks of 32 bytes, hence the multiple. `theirs` starts as a
        // copy of the plain text because mcrypt_generic() enciphers in place.
        std::string key = RandomText(16), plain = RandomText(32 * engine::Random::Range(1, 6)), theirs = plain;
        // The 256 in this name is the block size in bits; the key has just 16 bytes.
        MCRYPT other = mcrypt_module_open(const_cast<char*>("rijndael-256"), nullptr, const_cast<char*>("ecb"), nullptr);
        ASSERT_TRUE(other);
        ASSERT_EQ(mcrypt_generic_init(other, key.data(), int(key.size()), nullptr), 0);
        ASSERT_EQ(mcrypt_generic(other, theirs.data(), int(theirs.size())), 0);
        mcrypt_generic_end(other);

        Rijndael256 cipher(key);
        ASSERT_EQ(cipher.Encipher(plain), theirs);
        ASSERT_EQ(cipher.Decipher(theirs), plain);
    }
}

TEST(ConvertUtil, RequestsGoThereAndBack) {
    struct Case {
        std::string text;
        std::size_t secret, padding;
    };
    const std::string korean = "가나다라마바사아자차카";  // 33 bytes
    // Texts are filled with zero bytes to whole blocks: 3 bytes need 29 more, and 33 need 31 to
    // reach 64. In base64, 32 bytes take 44 characters and 64 take 88. An empty text stays empty.
    for (const Case& sent : {Case{"", 0, 0}, Case{"abc", 44, 29}, Case{std::string(32, 'x'), 44, 0}, Case{korean, 88, 31}}) {
        std::string secret = ConvertUtil::Encode(sent.text);
        EXPECT_EQ(secret.size(), sent.secret);
        EXPECT_EQ(secret.find_first_of("+/="), std::string::npos);
        // Decoding keeps the zero bytes, so a caller that wants the bare text has to cut them off.
        EXPECT_EQ(ConvertUtil::Decode(secret), sent.text + std::string(sent.padding, '\0'));
    }
    // "YWJj" is well-formed base64, but its four characters hold three bytes, less than a block.
    for (const char* damaged : {"????", "YWJj", "a"}) EXPECT_EQ(ConvertUtil::Decode(damaged), std::nullopt) << damaged;
}

TEST(ConvertUtil, TextsGoThereAndBack) {
    const std::string key(32, 'k'), start(16, 's');
    for (const std::string& begin : {std::string(), start}) {
        for (bool isSafe : {false, true}) {
            std::string secret = ConvertUtil::Encrypt("some text", key, begin, isSafe);
            // Without a given vector, the result carries its own in front of the '|'. Its 16 bytes
            // take 24 base64 characters, which puts the separator at index 24.
            EXPECT_EQ(secret.find('|'), begin.empty() ? 24 : std::string::npos);
            EXPECT_EQ(ConvertUtil::Decrypt(secret, key, begin, isSafe), "some text");
            // A wrong key may give either no result or other text, and the comparison accepts
            // both.
            EXPECT_NE(ConvertUtil::Decrypt(secret, std::string(32, 'x'), begin, isSafe), "some text");
        }
    }
    EXPECT_EQ(ConvertUtil::Encrypt("", key, "", true), "");
    EXPECT_EQ(ConvertUtil::Decrypt("", key, "", true), "");
    EXPECT_EQ(ConvertUtil::Decrypt("YWJj", key, "", false), std::nullopt);  // no initialisation vector
}

TEST(ConvertUtil, SmallConversions) {
    // Joins a piece from each end of the name, so the nine characters lose two in the middle,
    // while a name shorter than both pieces appears twice.
    EXPECT_EQ(ConvertUtil::CreateNick("_UNKNOWN_"), "User#_UNOWN_");
    EXPECT_EQ(ConvertUtil::CreateNick("ab"), "User#abab");
    EXPECT_EQ(ConvertUtil::MD5HashToInt(""), std::int32_t(0xd98c1dd4));
    EXPECT_EQ(ConvertUtil::ConvertSpeedH2M(120), 4);
    EXPECT_EQ(ConvertUtil::ConvertSpeedM2H(4), 120);
}
