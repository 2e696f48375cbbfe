/*
 * Fills a string from getentropy, which refuses more than 256 bytes; a refusal is thrown as
 * IoError.
 */
#include "engine/crypto/RandomBytes.h"

#include <sys/random.h>

namespace engine {

std::string randomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (getentropy(bytes.data(), count) != 0) throw IoError("the system gives no random numbers");
  return bytes;
}

}  // namespace engine
