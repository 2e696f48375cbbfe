#pragma once

namespace engine {
class Light;
}

namespace Tessarin {

// A screen that shows a character from near holds one of these while it is open, for textures in full size, better shaders
// and fine shadows. Screens may open and close in any order: the first one saves the present quality, and the last one
// brings it back.
//
//   std::optional<RaisedQuality> _quality;
//   _quality.emplace(*_keylight);  // OnStartOpening()
//   _quality.reset();              // OnStartClosing()
class [[nodiscard]] RaisedQuality {
 public:
  static constexpr int kMinimumShaderLODInsideView = 300;
  static constexpr float kMaxShadowDistanceInViewer = 15;  // Metres.

  explicit RaisedQuality(Light& keyLight);  // The light casts shadows if the device can afford it.
  RaisedQuality(const RaisedQuality&) = delete;
  RaisedQuality& operator=(const RaisedQuality&) = delete;
  ~RaisedQuality();
};

}  // namespace Tessarin
