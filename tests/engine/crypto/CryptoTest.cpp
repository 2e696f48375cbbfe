/*
 * Checks Base64, the hashes and the AES functions against published vectors, and then what they
 * refuse. Both directions are compared, so encoder and decoder can't share a mistake unnoticed.
 * The cipher tests share one key, one start vector and one pair of plain and encrypted texts,
 * which fromHex turns into bytes before the tests run.
 */
#include <gtest/gtest.h>

#include "engine/crypto/Base64.h"
#include "engine/crypto/Cipher.h"
#include "engine/crypto/Hash.h"

namespace engine {

namespace {

std::string fromHex(std::string_view digits) {
  std::string bytes;
  // Takes two digits a byte, so "ff00" gives the bytes 255 and 0.
  for (std::size_t i = 0; i < digits.size(); i += 2)
    bytes += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
  return bytes;
}

// RFC 4648, section 10.
TEST(Base64Test, FollowsThePublishedVectors) {
  // The last case reaches the two signs of the alphabet that are neither letters nor digits: fb ff
  // fe splits into the six-bit values 62, 63, 63 and 62, which is "+//+".
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"", ""},
      {"f", "Zg=="},
      {"fo", "Zm8="},
      {"foo", "Zm9v"},
      {"foob", "Zm9vYg=="},
      {"fooba", "Zm9vYmE="},
      {"foobar", "Zm9vYmFy"},
      {"\xfb\xff\xfe", "+//+"},
  };
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(toBase64(bytes), text);
    EXPECT_EQ(fromBase64(text), bytes);
  }
}

TEST(Base64Test, RefusesEverythingElse) {
  // "Zh==" and "Zm9=" have the right length but leave bits set that belong to no byte: h is 33,
  // binary 100001, and only its first two bits count. Accepting them would give one byte string
  // several texts.
  for (const std::string_view text : {"Z", "Zg", "Zg=", "Zh==", "Zm9=", "====", "Z===", "=", "Zg==Zg==",
                                      "Zm9v\n", "Zm9v    ", " Zm9", "Zm9vYm-_", "Zm=v", "Zm9v===="})
    EXPECT_THROW(fromBase64(text), FormatError) << text;
}

// FIPS 180, examples.
TEST(HashTest, FollowsThePublishedVectors) {
  EXPECT_EQ(sha256("abc"), fromHex("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"));
  EXPECT_EQ(sha256(""), fromHex("e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855"));
  EXPECT_EQ(sha1("abc"), fromHex("a9993e364706816aba3e25717850c26c9cd0d89d"));
}

// NIST SP 800-38A, F.2.5; the last block is the padding, which the publication leaves out.
const std::string key = fromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
const std::string vector = fromHex("000102030405060708090a0b0c0d0e0f");
const std::string plain = fromHex(
    "6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e5130c81c46a35ce411e5fbc1191a0a52eff69f2445"
    "df4f9b17"
    "ad2b417be66c3710");
const std::string encrypted = fromHex(
    "f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d39f23369a9d9bacfa530e26304231461b2eb05e2"
    "c39be9fc"
    "da6c19078c6a9d1b");

TEST(CipherTest, FollowsThePublishedVectors) {
  const std::string result = encryptAes(plain, key, vector);
  EXPECT_EQ(result.substr(0, encrypted.size()), encrypted);
  // The plain text fills four blocks exactly, and still a whole block of padding follows: 64 bytes
  // become 80.
  EXPECT_EQ(result.size(), encrypted.size() + 16);
  EXPECT_EQ(decryptAes(result, key, vector), plain);
}

TEST(CipherTest, GivesBackEveryLength) {
  // Up to 33 covers both sides of the block borders: 15 bytes give 16, 16 give 32 and 33 give 48.
  for (std::size_t size = 0; size <= 33; ++size) {
    const std::string text(size, 'x');
    EXPECT_EQ(encryptAes(text, key, vector).size(), (size / 16 + 1) * 16);
    EXPECT_EQ(decryptAes(encryptAes(text, key, vector), key, vector), text);
  }
}

TEST(CipherTest, RefusesWhatItDidNotEncrypt) {
  EXPECT_THROW(decryptAes("", key, vector), FormatError);
  EXPECT_THROW(decryptAes(encrypted.substr(0, 20), key, vector), FormatError);
  // The plain text then ends in the bytes 37 10. The last one, 16, is a possible padding length,
  // so the refusal depends on comparing the other padding bytes too.
  EXPECT_THROW(decryptAes(encrypted, key, vector), FormatError);  // without its last block
  EXPECT_THROW(encryptAes("x", "short", vector), ArgumentError);
  EXPECT_THROW(encryptAes("x", key, "short"), ArgumentError);
}

}  // namespace

}  // namespace engine
