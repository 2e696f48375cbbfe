#pragma once
#include "Data/Configurations/TweenerConfigurations.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace Tessarin {

class DooberTransformTweener;

struct FadingTextWidgetFields {
  Ref<Label> _floatingText;  // Its object is a child of this one, and active only while the text is shown.
  Ref<Picture> _plate;       // Behind the text, shown with it. May be null.
  Ref<FloatingTextConfiguration> _floatingTextConfiguration;
};

// Base of the short messages that fade in and out on top of a screen.
class FadingTextWidget : public Component, protected FadingTextWidgetFields {
 public:
  void ShowText(Text text);  // Starts again if a text is already shown.
  void HideText();
  virtual void ResetText();  // Stops the fading. The text stays as it is.

 protected:
  void onCreated() override { SetShown(false); }
  virtual void BeginShowing() {}

 private:
  Steps Show();
  void SetShown(bool isShown) const;
  void Fade(float alpha, float seconds) const;

  std::shared_ptr<SimpleRoutine> _simpleRoutine;
};

// Says why a tap was refused. It doesn't move.
class ErrorFloatingTextWidget : public FadingTextWidget {};

struct FloatingTextWidgetFields {
  Ref<Transform> _startTransform, _endTransform;  // Must not be children of the widget.
  Ref<DooberTransformTweener> _transformTweener;
};

// A message that moves from a start point towards an end point.
class FloatingTextWidget : public FadingTextWidget, FloatingTextWidgetFields {
 public:
  void ResetText() override;  // Also moves it back to the start.

 protected:
  void onCreated() override;
  void BeginShowing() override;
};

}  // namespace Tessarin
