#pragma once
#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"
#include "framework/Names.h"

namespace engine {
class Camera;
}

namespace Tessarin {

struct SpeechBubbleFields {
  Ref<Label> _bubbleText;
  Ref<Rectangle> _plate;  // Makes way for other bubbles. It may be absent, and the tail too.
  Ref<Rectangle> _tail;
  Vec3 _localPosition;
  Vec3 _localScale{0.03f, 0.03f, 1};
  float _highestInPicture = 1;  // A fraction of its height, below what the screen shows at its top.
};

// Shows a line of a character above its head, facing the screen. Its object is active only while a line is
// shown. When two characters talk side by side, their bubbles move apart; the tails still point at the heads.
class SpeechBubble : public Component, SpeechBubbleFields {
 public:
  static constexpr float kUntilHidden = -1;  // A duration that lasts until the line is hidden.

  void Initialize(Ref<const ILocalizationProvider> localizationProvider);  // Also determines the main camera.
  void Show(const Text& locKey, float duration);                           // Replaces the present line.
  void Hide();

 protected:
  void onUpdate() override { Pose(); }
  void onLateUpdate() override { MakeWay(); }

 private:
  void Pose();
  void MakeWay() const;
  Steps HideAfter(float duration);

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Camera> _mainCamera;
  // Continues while the character is inactive, so that an old line has disappeared when the character
  // returns.
  std::shared_ptr<Aldoran::ExtendedRoutines::SimpleRoutine> _timedHide;
};

}  // namespace Tessarin
