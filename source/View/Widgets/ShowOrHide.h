#pragma once
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace Tessarin {

// Sets the sprite, and hides the picture if there is none.
inline void ShowOrHide(Picture& picture, const Ref<Sprite>& sprite) {
  picture.setSprite(sprite);
  picture.object().setActive(static_cast<bool>(sprite));
}

}  // namespace Tessarin
