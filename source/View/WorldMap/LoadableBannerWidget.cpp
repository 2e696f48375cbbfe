/*
 * Fills a banner with a title that is already localized and, unless the template's pictures are
 * kept, starts loading its background and foreground through the given sprite controller.
 */
#include "View/WorldMap/LoadableBannerWidget.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::LoadableBannerWidget, engine::Component,
                               Tessarin::LoadableBannerWidgetFields>;

namespace Tessarin {

void LoadableBannerWidget::Initialize(Text titleLocalizedString, const Text& backgroundSpritePath,
                                      const Text& foregroundSpritePath, bool shouldEmphasizeImage,
                                      const Ref<MultiSourceSpriteController>& spriteController) {
  _titleText->setText(std::move(titleLocalizedString));
  // The title is set in either case. With default sprites, the emphasis flag is ignored as well,
  // and the animation stays as the template has it.
  if (_useDefaultSprites) return;
  _backgroundImage->Initialize(backgroundSpritePath, true, spriteController);
  _foregroundImage->Initialize(foregroundSpritePath, true, spriteController);
  _emphasizeAnimation->setEnabled(shouldEmphasizeImage);
}

}  // namespace Tessarin
