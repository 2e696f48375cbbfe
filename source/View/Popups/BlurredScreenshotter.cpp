/*
 * Captures the screen at a reduced size, blurs it in several passes and shows the result as a
 * sprite. Enabling the component starts the capture routine; disabling it stops the routine and
 * destroys the sprite with its texture. The blur material is made once on creation and is kept
 * until the component is destroyed.
 */
#include "View/Popups/BlurredScreenshotter.h"

#include "Data/Configurations/ScreenConfigurations.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Picture.h"
#include "engine/rendering/ScreenCapture.h"

template struct reflect::Class<Tessarin::BlurredScreenshotter, engine::Component,
                               Tessarin::BlurredScreenshotterFields>;

namespace Tessarin {
namespace {

constexpr std::string_view kBlurSizeParam = "_BlurSize";

}  // namespace

void BlurredScreenshotter::onCreated() {
  _image = object().find<Picture>();
  _image->setAlpha(0);
  _image->setSprite(nullptr);
  _image->setColor(Color::white);
  _material = &Material::fromShader(_config->BlurShader);
  setEnabled(false);
}

void BlurredScreenshotter::onEnabled() {
  stopRoutines();
  startRoutine(Capture());
}

void BlurredScreenshotter::onDisabled() {
  stopRoutines();  // Disabling a component doesn't end them by itself.
  const Ref<Sprite> still = _image->sprite();
  // There is nothing to free if the component is disabled before the capture has run.
  if (!still) return;
  still->texture()->destroy();
  still->destroy();
  _image->setAlpha(0);
  _image->setSprite(nullptr);
}

void BlurredScreenshotter::onDestroyed() {
  if (_material) _material->destroy();
}

Steps BlurredScreenshotter::Capture() {
  co_yield endOfFrame;
  const Vec2 size = Ref(_image->canvas())->pixelSize() * _config->TextureDownScaleRatio;
  // A ratio of 0.25 turns 1920 by 1080 into 480 by 270. The lower bound of 1 keeps a tiny canvas
  // from rounding to an empty image.
  Image image = ScreenCapture::take(std::max(roundToInt(size.x), 1), std::max(roundToInt(size.y), 1));
  Blur(image);
  auto& texture = Asset::create<Texture>("Blurred screenshot", std::move(image));
  _image->setSprite(&Asset::create<Sprite>(texture.name(), texture));
  _image->setAlpha(1);
}

// Each pass has a larger radius than the one before.
void BlurredScreenshotter::Blur(Image& image) const {
  for (int pass = 0; pass < _config->BlurIteration; ++pass) {
    // The size grows linearly: with a BlurAmount of 2, three passes use 2, 4 and 6.
    _material->setNumber(kBlurSizeParam,
                         _config->BlurAmount + _config->BlurAmount * static_cast<float>(pass));
    ScreenCapture::blur(image, _material->number(kBlurSizeParam));
  }
}

}  // namespace Tessarin
