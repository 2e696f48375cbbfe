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

// One line that a character says, above its head and facing the screen. Its object is active only while it shows.
class SpeechBubble : public Component, SpeechBubbleFields {
 public:
  static constexpr float kUntilHidden = -1;  // As a duration: the line stays until it is hidden.

  void Initialize(Ref<const ILocalizationProvider> localizationProvider);  // Also takes the main camera.
  void Show(const Text& locKey, float duration);                           // Replaces a line that is showing.
  void Hide();

 protected:
  void onUpdate() override { Pose(); }

 private:
  void Pose();
  Steps HideAfter(float duration);

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Camera> _mainCamera;
  // It runs on while the speaker is switched off, so that an old line isn't still there when he comes back.
  std::shared_ptr<Aldoran::ExtendedRoutines::SimpleRoutine> _timedHide;
};

}  // namespace Tessarin
