#pragma once
#include "engine/canvas/Label.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct FloatInAndDisappearFields {
  Curve _motionCurve;            // The fraction of the way over the fraction of the time. It has to reach 1.
  float _displayDuration = 0;    // Seconds between arriving and disappearing.
  float _animationDuration = 0;  // Seconds.
  Vec3 _relativeStartPoint;      // From the place where it is authored.
};

// Each time its object is switched on it slides to its place, waits, and switches the object off.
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
