#pragma once
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace Tessarin {

// For pictures that vanish while there is nothing to show.
inline void ShowOrHide(Picture& picture, const Ref<Sprite>& sprite) {
  picture.setSprite(sprite);
  picture.object().setActive(static_cast<bool>(sprite));
}

}  // namespace Tessarin
