#pragma once

namespace engine {
class Light;
}

namespace Tessarin {

// Raises the graphics quality while it exists: textures in full size, better shaders and fine shadows.
// Screens that show a character close up hold one while they are open. They may open and close in any order:
// the first one saves the present quality, and the last one restores it.
//
//   std::optional<RaisedQuality> _quality;
//   _quality.emplace(*_keylight);  // In OnStartOpening().
//   _quality.reset();              // In OnStartClosing().
class [[nodiscard]] RaisedQuality {
 public:
  static constexpr int kMinimumShaderLODInsideView = 300;
  static constexpr float kMaxShadowDistanceInViewer = 15;  // Metres.

  explicit RaisedQuality(Light& keyLight);  // Lets the light cast shadows if the device is fast enough.
  RaisedQuality(const RaisedQuality&) = delete;
  RaisedQuality& operator=(const RaisedQuality&) = delete;
  ~RaisedQuality();
};

}  // namespace Tessarin
