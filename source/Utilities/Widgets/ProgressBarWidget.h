#pragma once
#include <functional>

#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {

struct ProgressBarWidgetFields {
  Ref<Picture> _staticProgressBar;  // Shows a new value at once.
  Ref<Rectangle> _staticMarkerObject;
  Ref<Picture> _smoothedProgressBar;  // Moves to a new value.
  Ref<Rectangle> _smoothedMarkerObject;
  float _minRatio = 0;  // The filled part of the picture when the bar is empty.
  float _maxRatio = 1;  // The filled part of the picture when the bar is full. A gauge may be half a circle.
  bool _reverseFill = false;
  bool _hideMarkersOnFull = true;
};

// A bar in two layers, each with an optional marker at its edge. It can fill up several times, for example
// when a player rises several levels at once.
//
// A ratio is a value divided by that of a full bar: 2.5 is two and a half bars. When the full value is 0, the
// ratio is 0.
class ProgressBarWidget : public Component, ProgressBarWidgetFields {
 public:
  using GetFullValue = std::function<float(int)>;  // Returns the full value of a bar by its number.

  Event<> OnProgressBarFilled;  // Raised for each bar that is filled on the way.
  Event<> OnProgressBarMoveComplete;

  // The time is in seconds. A looping bar starts from empty after each full one.
  void Setup(float smoothingTime, bool isLooping);
  void Initialize(float initialFill, float fullValue);
  void Initialize(bool shouldStartEmpty);

  // Ends a movement, which then raises no more events.
  void ResetProgressBarFill(float fill, float fullValue);
  // These start a movement, which fills the bar this many times first.
  void UpdateProgressBarFill(float fill, float fullValue, int timesToFillBar);
  void UpdateProgressBarFillRatio(float fillRatio, int timesToFillBar);
  // The same for bars with different full values.
  void UpdateProgressBarFill(int fill, int currentBarsFilled, int targetBarsFilled,
                             GetFullValue getFullValue);
  void UpdateSmoothedProgressBarFill(float fill, float fullValue);  // Shows the value at once.

  void SetColour(Color colour);
  float GetFillAmount(float ratio) const;  // Returns the filled part of the picture for a ratio.
  float GetFillRatio(float fill) const;
  bool ShowStaticMarker() const { return static_cast<bool>(_staticProgressBar); }
  bool ShowSmoothMarker() const { return static_cast<bool>(_smoothedProgressBar); }
  bool IsMoving() const { return _isMoving; }

 private:
  struct Bars {
    int current = 0, target = 0;  // The number of bars that are filled.
    float fill = 0;               // The fill of the last bar.
    GetFullValue getFullValue;    // When it is empty, all bars have the same full value.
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
  bool Tell(const Event<>& event) const;  // Returns false when a listener has ended the movement.

  float _smoothingTime = 0;
  float _fullValue = 0;
  bool _isLooping = false;
  float _smoothedRatio = 0;
  std::shared_ptr<Aldoran::ExtendedRoutines::SimpleRoutine> _smoothingRoutine;
  bool _isMoving = false;
};

}  // namespace Tessarin
