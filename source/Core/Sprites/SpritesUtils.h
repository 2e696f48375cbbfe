#pragma once
#include "engine/assets/Texture.h"

namespace Tessarin {

struct SpritesUtils {
  // Only a texture whose sides are powers of two can be compressed. For others there is a warning in the log.
  static bool IsCompressable(const Texture& texture);
};

}  // namespace Tessarin
