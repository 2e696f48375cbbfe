#pragma once
#include "framework/Names.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace Tessarin {

class LoadableImageWidget;
class MultiSourceSpriteController;

struct LoadableBannerWidgetFields {
  Ref<Label> _titleText;
  // Both have a replacement for pictures that can't be loaded.
  Ref<LoadableImageWidget> _backgroundImage, _foregroundImage;
  Ref<ClipPlayer> _emphasizeAnimation;  // Draws attention to the picture.
  bool _useDefaultSprites = false;      // Keeps the template's pictures instead of loading others.
};

// The banner of a mission: a title on a picture of two layers, which are loaded by name.
class LoadableBannerWidget final : public Component, LoadableBannerWidgetFields {
 public:
  void Initialize(Text titleLocalizedString, const Text& backgroundSpritePath,
                  const Text& foregroundSpritePath, bool shouldEmphasizeImage,
                  const Ref<MultiSourceSpriteController>& spriteController);
};

}  // namespace Tessarin
