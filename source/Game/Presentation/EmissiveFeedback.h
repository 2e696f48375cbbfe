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

// Makes the renderers on and below its object glow for a moment. It leaves out those whose material lacks
// "_EmissiveMap" or "_EmissiveColor".
class EmissiveFeedback : public Component, EmissiveFeedbackFields {
 public:
  void ShowEmissiveFeedback();  // While it glows, this starts the time anew.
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

  std::vector<EmissiveMaterialData> _materialData;  // Filled only while it glows.
  std::shared_ptr<Routine> _feedbackRoutine;
};

}  // namespace Tessarin
