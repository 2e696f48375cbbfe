#pragma once
#include "engine/canvas/Label.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct FloatInAndDisappearFields {
  Curve _motionCurve;            // The share of the distance over the share of the time. It must end at 1.
  float _displayDuration = 0;    // Seconds between the end of the movement and hiding it.
  float _animationDuration = 0;  // Seconds.
  Vec3 _relativeStartPoint;      // Relative to its position in the template.
};

// Whenever its object is activated, it moves to its place, waits, and deactivates the object.
class FloatInAndDisappear : public Component, FloatInAndDisappearFields {
 public:
  bool IsVisible() const { return object().active(); }
  void Appear() { object().setActive(true); }
  void Disappear() { object().setActive(false); }

 protected:
  void onCreated() override;
  void onUpdate() override;
  void onDisabled() override;

 private:
  enum class Phase { AtStart, Sliding, Waiting };

  void Slide();
  Steps DisappearAfterDisplay();

  Vec3 _target, _startPoint;
  Phase _phase = Phase::AtStart;
  float _animationTimePosition = 0;
};

struct DisappearingTooltipFields {
  Ref<Label> _text;
};

class DisappearingTooltip : public FloatInAndDisappear, DisappearingTooltipFields {
 public:
  const Text& GetText() const { return _text->text(); }
  void SetText(Text text) { _text->setText(std::move(text)); }
};

}  // namespace Tessarin
