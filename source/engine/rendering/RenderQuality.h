#pragma once

namespace engine {

enum class ShadowQuality : std::uint8_t { Disable, HardOnly, All };
enum class ShadowResolution : std::uint8_t { Low, Medium, High, VeryHigh };
enum class ShadowProjection : std::uint8_t { CloseFit, StableFit };

// Settings that trade looks for speed on a phone. They are only remembered. The quality level and the shader
// detail are in DeviceFacts, the vertical sync is in Loop.
struct RenderQuality {
  static RenderQuality& current();

  int antialiasing = 0;  // Samples for each pixel.
  ShadowQuality shadows = ShadowQuality::All;
  ShadowResolution shadowResolution = ShadowResolution::Medium;
  ShadowProjection shadowProjection = ShadowProjection::StableFit;
  float shadowDistance = 40;  // Metres.
  int shadowCascades = 1;
  int maximumDetailLevel = 0;  // Levels of a LodGroup before this one are not used.
  int bonesPerVertex = 4;
  bool softParticles = false;
  int textureLimit = 0;  // Each 1 halves the size of textures.
};

}  // namespace engine
