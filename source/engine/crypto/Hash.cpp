/*
 * Computes digests in one call to OpenSSL; the public functions differ only in the algorithm that
 * they pass to digest().
 */
#include "engine/crypto/Hash.h"

#include <openssl/evp.h>

namespace engine {

namespace {

std::string digest(std::string_view bytes, const EVP_MD* kind) {
  // The algorithm gives the size, so the digest fills the string exactly and its length needn't be
  // asked for.
  std::string result(static_cast<std::size_t>(EVP_MD_get_size(kind)), '\0');
  if (EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(result.data()), nullptr, kind,
                 nullptr) != 1)
    throw Error("the digest could not be computed");
  return result;
}

}  // namespace

std::string sha256(std::string_view bytes) { return digest(bytes, EVP_sha256()); }
std::string sha1(std::string_view bytes) { return digest(bytes, EVP_sha1()); }

}  // namespace engine
