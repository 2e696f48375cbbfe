#pragma once
#include "engine/assets/Texture.h"

namespace Tessarin {

struct SpritesUtils {
  // Only textures whose sides are powers of two can be compressed. For others a warning is logged.
  static bool IsCompressable(const Texture& texture);
};

}  // namespace Tessarin
