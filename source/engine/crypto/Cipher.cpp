/*
 * Encrypts and decrypts whole strings with OpenSSL. Both directions share run(), which checks the
 * sizes, feeds the input in one update and lets the final step handle the padding. A failed final
 * step comes back as nullopt, which decryptAes() turns into a FormatError; other failures throw
 * inside run().
 */
#include "engine/crypto/Cipher.h"

#include <openssl/err.h>
#include <openssl/evp.h>

#include "engine/crypto/RawBytes.h"

namespace engine {

namespace {

constexpr std::size_t blockSize = 16;

enum class Direction { Decrypt, Encrypt };

using crypto::raw;

// Returns nullopt when the padding is wrong.
std::optional<std::string> run(Direction direction, std::string_view input, std::string_view key,
                               std::string_view vector) {
  if (key.size() != 32 || vector.size() != blockSize)
    throw ArgumentError("AES-256 needs a key of 32 bytes and an initialisation vector of 16");
  // The library counts in int, so the input and one extra block must both fit.
  if (input.size() > std::numeric_limits<int>::max() - blockSize)
    throw ArgumentError("too much data for one cipher run");

  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes: 16 bytes of plain text become 32.
  std::string output(input.size() + blockSize, '\0');
  auto* out = reinterpret_cast<unsigned char*>(output.data());
  int written = 0, rest = 0;
  if (!context ||
      EVP_CipherInit_ex2(context.get(), EVP_aes_256_cbc(), raw(key), raw(vector),
                         direction == Direction::Encrypt, nullptr) != 1 ||
      EVP_CipherUpdate(context.get(), out, &written, raw(input), static_cast<int>(input.size())) != 1)
    throw Error("the cipher could not be run");
  // When decrypting, this also fails if the input is not a whole number of blocks.
  if (EVP_CipherFinal_ex(context.get(), out + written, &rest) != 1) {
    ERR_clear_error();  // the queue is the thread's: the next user of the library would take it for his
    return {};
  }
  // Cuts the buffer to what was written. Encrypting 20 bytes writes 16 in the update and 16 here,
  // so 36 shrink to 32.
  output.resize(static_cast<std::size_t>(written) + static_cast<std::size_t>(rest));
  return output;
}

}  // namespace

std::string encryptAes(std::string_view plain, std::string_view key, std::string_view initialisationVector) {
  // Throws std::bad_optional_access should the final step fail, which padding can't cause in this
  // direction.
  return run(Direction::Encrypt, plain, key, initialisationVector).value();
}

std::string decryptAes(std::string_view encrypted, std::string_view key,
                       std::string_view initialisationVector) {
  auto plain = run(Direction::Decrypt, encrypted, key, initialisationVector);
  if (!plain) throw FormatError("the data was not encrypted with this key, or it is damaged");
  return *std::move(plain);
}

}  // namespace engine
