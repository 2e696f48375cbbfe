/*
 * Tests only the sides of a texture, and leaves the texture unchanged.
 */
#include "Core/Sprites/SpritesUtils.h"

#include <bit>

#include "Utilities/Logging/Loggers.h"

namespace Tessarin {

bool SpritesUtils::IsCompressable(const Texture& texture) {
  // A power of two has exactly one bit set: 128 passes, but 100 (64 + 32 + 4) and 0 fail.
  const auto isPowerOfTwo = [](int length) { return std::has_single_bit(static_cast<unsigned>(length)); };
  if (isPowerOfTwo(texture.width()) && isPowerOfTwo(texture.height())) return true;
  Loggers::ApplicationCore->LogWarning("SpritesUtils", "The sprite " + texture.name() +
                                                           " can't be compressed, because its dimensions "
                                                           "aren't powers of 2");
  return false;
}

}  // namespace Tessarin
