#pragma once
#include "engine/canvas/Label.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"
#include "framework/Names.h"

namespace engine {
class Camera;
}

namespace Tessarin {

struct SpeechBubbleFields {
  Ref<Label> _bubbleText;
  Vec3 _localPosition;
  Vec3 _localScale{0.03f, 0.03f, 1};
};

// Shows a line of a character above its head, facing the screen. Its object is active only while a line is
// shown.
class SpeechBubble : public Component, SpeechBubbleFields {
 public:
  static constexpr float kUntilHidden = -1;  // A duration that lasts until the line is hidden.

  void Initialize(Ref<const ILocalizationProvider> localizationProvider);  // Also determines the main camera.
  void Show(const Text& locKey, float duration);                           // Replaces the present line.
  void Hide();

 protected:
  void onUpdate() override { Pose(); }

 private:
  void Pose();
  Steps HideAfter(float duration);

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Camera> _mainCamera;
  // Continues while the character is inactive, so that an old line has disappeared when the character
  // returns.
  std::shared_ptr<Aldoran::ExtendedRoutines::SimpleRoutine> _timedHide;
};

}  // namespace Tessarin
