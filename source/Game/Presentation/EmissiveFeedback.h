#pragma once
#include "engine/assets/Texture.h"
#include "engine/maths/Vec4.h"

namespace engine {
class Material;
}

namespace Tessarin {

struct EmissiveFeedbackFields {
  Ref<Texture> _emissiveTexture;
  Vec4 _emissiveColor;
  float _displayTimeInSeconds = 0;
};

// Lets the renderers on its object and the children glow for a moment. Renderers whose material has no
// "_EmissiveMap" or "_EmissiveColor" are left out.
class EmissiveFeedback : public Component, EmissiveFeedbackFields {
 public:
  void ShowEmissiveFeedback();  // Restarts the time if they are glowing already.
  void HideEmissiveFeedback();

 protected:
  void onDeactivated() override { HideEmissiveFeedback(); }
  void onDestroyed() override { HideEmissiveFeedback(); }

 private:
  struct EmissiveMaterialData {
    Ref<engine::Material> Material;
    Ref<Texture> OriginalTexture;
    Vec4 OriginalColor;
  };
  Steps HideLater();

  std::vector<EmissiveMaterialData> _materialData;  // Empty while nothing glows.
  std::shared_ptr<Routine> _feedbackRoutine;
};

}  // namespace Tessarin
