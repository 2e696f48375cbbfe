#pragma once
#include <functional>

#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {

struct ProgressBarWidgetFields {
  Ref<Picture> _staticProgressBar;  // shows a new value at once
  Ref<Rectangle> _staticMarkerObject;
  Ref<Picture> _smoothedProgressBar;  // moves there
  Ref<Rectangle> _smoothedMarkerObject;
  float _minRatio = 0;  // of the picture, when the bar is empty
  float _maxRatio = 1;  // and when it is full: a gauge may be half a circle
  bool _reverseFill = false;
  bool _hideMarkersOnFull = true;
};

// A bar in two layers, each with an optional marker at its edge. It can run through several full bars, as when
// a player rises some levels at once.
//
// A ratio is a value divided by that of a full bar: 2.5 is two bars and a half. Without a full value it is 0.
class ProgressBarWidget : public Component, ProgressBarWidgetFields {
 public:
  using GetFullValue = std::function<float(int)>;  // of a bar by its number

  Event<> OnProgressBarFilled;  // for each bar on the way
  Event<> OnProgressBarMoveComplete;

  void Setup(float smoothingTime, bool isLooping);  // seconds; looping: begins anew with each full bar
  void Initialize(float initialFill, float fullValue);
  void Initialize(bool shouldStartEmpty);

  // Ends a movement, which then tells nothing more.
  void ResetProgressBarFill(float fill, float fullValue);
  // Begin one, after as many full bars.
  void UpdateProgressBarFill(float fill, float fullValue, int timesToFillBar);
  void UpdateProgressBarFillRatio(float fillRatio, int timesToFillBar);
  // The same where each bar has its own full value.
  void UpdateProgressBarFill(int fill, int currentBarsFilled, int targetBarsFilled,
                             GetFullValue getFullValue);
  void UpdateSmoothedProgressBarFill(float fill, float fullValue);  // at once

  void SetColour(Color colour);
  float GetFillAmount(float ratio) const;  // what the picture shows for it
  float GetFillRatio(float fill) const;
  bool ShowStaticMarker() const { return static_cast<bool>(_staticProgressBar); }
  bool ShowSmoothMarker() const { return static_cast<bool>(_smoothedProgressBar); }
  bool IsMoving() const { return _isMoving; }

 private:
  struct Bars {
    int current = 0, target = 0;  // how many are filled
    float fill = 0;               // of the last one
    GetFullValue getFullValue;    // none: all are the same
  };

  void ShowStatic(float ratio);
  void ShowSmoothed(float ratio);
  void ShowBoth(float ratio);
  void Show(const Ref<Picture>& bar, const Ref<Rectangle>& marker, float ratio) const;
  void PlaceMarker(Rectangle& marker, FillMethod fillMethod, float ratio) const;
  float Reverse(float ratio) const { return _reverseFill ? 1 - ratio : ratio; }
  float GetSmoothedRatio() const;

  void StartMoving(float target, Bars bars);
  void StopMoving();
  Steps Move(float target, Bars bars);
  bool Tell(const Event<>& event) const;  // false when a listener has ended the movement

  float _smoothingTime = 0;
  float _fullValue = 0;
  bool _isLooping = false;
  float _smoothedRatio = 0;
  std::shared_ptr<Aldoran::ExtendedRoutines::SimpleRoutine> _smoothingRoutine;
  bool _isMoving = false;
};

}  // namespace Tessarin
