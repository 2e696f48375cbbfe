#include "engine/crypto/Base64.h"

#include <openssl/evp.h>

#include "engine/crypto/RawBytes.h"

namespace engine {

namespace {

using crypto::raw;

// The library takes sizes as int.
int checkedSize(std::string_view bytes) {
  if (bytes.size() > 1'000'000'000) throw ArgumentError("too much data for Base64");
  return static_cast<int>(bytes.size());
}

}  // namespace

std::string toBase64(std::string_view bytes) {
  const int size = checkedSize(bytes);
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the library ends it with a 0
  text.resize(static_cast<std::size_t>(EVP_EncodeBlock(raw(text), raw(bytes), size)));
  return text;
}

std::string fromBase64(std::string_view text) {
  std::string bytes(text.size() / 4 * 3, '\0');
  const bool readable =
      text.size() % 4 == 0 && EVP_DecodeBlock(raw(bytes), raw(text), checkedSize(text)) >= 0;
  // The library counts padding as data, and skips blanks and stray bits: writing it again shows them.
  for (std::size_t i = text.size(); readable && i > 0 && text[i - 1] == '=' && !bytes.empty(); --i)
    bytes.pop_back();
  if (!readable || toBase64(bytes) != text) throw FormatError("this is not Base64");
  return bytes;
}

}  // namespace engine
