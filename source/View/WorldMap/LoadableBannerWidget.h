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
  // The pictures that stand in for those that can't be loaded are theirs.
  Ref<LoadableImageWidget> _backgroundImage, _foregroundImage;
  Ref<ClipPlayer> _emphasizeAnimation;  // Draws attention to the picture.
  bool _useDefaultSprites = false;      // Keeps the pictures of the template and loads nothing.
};

// The banner of a mission: a title over a picture in two layers, which are loaded by name.
class LoadableBannerWidget final : public Component, LoadableBannerWidgetFields {
 public:
  void Initialize(Text titleLocalizedString, const Text& backgroundSpritePath,
                  const Text& foregroundSpritePath, bool shouldEmphasizeImage,
                  const Ref<MultiSourceSpriteController>& spriteController);
};

}  // namespace Tessarin
