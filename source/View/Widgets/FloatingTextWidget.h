#pragma once
#include "Data/Configurations/TweenerConfigurations.h"
#include "engine/canvas/Label.h"
#include "framework/Names.h"

namespace Tessarin {

class DooberTransformTweener;

struct FadingTextWidgetFields {
  Ref<Label> _floatingText;  // On a child object, which is active only while the text shows.
  Ref<FloatingTextConfiguration> _floatingTextConfiguration;
};

// Base of short notices over a screen, which fade in, stay and fade out.
class FadingTextWidget : public Component, protected FadingTextWidgetFields {
 public:
  void ShowText(Text text);  // Restarts a text that is already showing.
  void HideText();
  virtual void ResetText();  // Ends the fading, and leaves the text as it is.

 protected:
  void onCreated() override { _floatingText->object().setActive(false); }
  virtual void BeginShowing() {}

 private:
  Steps Show();

  std::shared_ptr<SimpleRoutine> _simpleRoutine;
};

// A notice that stays in its place.
class ErrorFloatingTextWidget : public FadingTextWidget {};

struct FloatingTextWidgetFields {
  Ref<Transform> _startTransform, _endTransform;  // Neither may move with the widget.
  Ref<DooberTransformTweener> _transformTweener;
};

// A notice that flies from a start point towards an end point.
class FloatingTextWidget : public FadingTextWidget, FloatingTextWidgetFields {
 public:
  void ResetText() override;  // Also goes back to the start.

 protected:
  void onCreated() override;
  void BeginShowing() override;
};

}  // namespace Tessarin
