#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Picture;
struct Image;
}  // namespace engine

namespace Tessarin {

struct CameraBlurConfiguration;

struct BlurredScreenshotterFields {
  Ref<CameraBlurConfiguration> _config;
};

// Shows a blurred screenshot in the Picture on its object, as the background of a popup. It takes the
// screenshot at the end of the frame in which it is activated, and frees it when it is deactivated.
class BlurredScreenshotter : public Component, BlurredScreenshotterFields {
 public:
  void Activate() { setEnabled(true); }
  void Deactivate() { setEnabled(false); }

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

 private:
  Steps Capture();
  void Blur(Image& image) const;

  Ref<Picture> _image;
  Ref<Material> _material;
};

}  // namespace Tessarin
