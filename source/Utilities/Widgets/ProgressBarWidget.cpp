/*
 * Draws a value on two pictures: the static one jumps to it, the smoothed one can follow over
 * time. Fills become ratios, and Show turns a ratio into a fill amount and a marker position.
 * StartMoving cancels the former movement and runs Move as a routine, which steps the smoothed
 * ratio once a frame and raises an event when it passes a whole number. Listeners may stop or
 * restart the bar, so Tell compares routines before Move goes on. Until Setup is called the
 * smoothing time is 0.
 */
#include "Utilities/Widgets/ProgressBarWidget.h"

#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::ProgressBarWidget, engine::Component,
                               Tessarin::ProgressBarWidgetFields>;

namespace Tessarin {

using Aldoran::ExtendedRoutines::SimpleRoutine;

namespace {

// 50 of 200 gives 0.25. The test for 0 keeps infinity and NaN out of the fill amounts and marker
// positions.
float GetRatio(float fill, float fullValue) { return fullValue == 0 ? 0 : fill / fullValue; }

}  // namespace

void ProgressBarWidget::Setup(float smoothingTime, bool isLooping) {
  _smoothingTime = smoothingTime;
  _isLooping = isLooping;
}

void ProgressBarWidget::Initialize(float initialFill, float fullValue) {
  _fullValue = fullValue;
  ShowBoth(GetRatio(initialFill, fullValue));
}
void ProgressBarWidget::Initialize(bool shouldStartEmpty) { ShowBoth(shouldStartEmpty ? 0 : 1); }

void ProgressBarWidget::ResetProgressBarFill(float fill, float fullValue) {
  // A movement left running would draw its own ratio over the new value in the next frame.
  StopMoving();
  Initialize(fill, fullValue);
}

void ProgressBarWidget::UpdateProgressBarFill(float fill, float fullValue, int timesToFillBar) {
  _fullValue = fullValue;
  UpdateProgressBarFillRatio(GetRatio(fill, fullValue), timesToFillBar);
}

void ProgressBarWidget::UpdateProgressBarFillRatio(float fillRatio, int timesToFillBar) {
  ShowStatic(fillRatio);
  // With timesToFillBar 2 and a ratio of 0.5 the target is 2.5, so the movement passes 1 and 2 and
  // ends at half a bar.
  if (_smoothingTime > 0)
    StartMoving(static_cast<float>(timesToFillBar) + fillRatio, {});
  else
    ShowSmoothed(fillRatio);
}

void ProgressBarWidget::UpdateProgressBarFill(int fill, int currentBarsFilled, int targetBarsFilled,
                                              GetFullValue getFullValue) {
  // Bars are numbered from 1: with three filled, the fill belongs to bar 4. From 1 to 3 bars with
  // half of bar 4, the first target is 0.5 + 2 = 2.5.
  _fullValue = getFullValue(targetBarsFilled + 1);
  const float ratio = GetFillRatio(static_cast<float>(fill));
  ShowStatic(ratio);
  StartMoving(ratio + static_cast<float>(targetBarsFilled - currentBarsFilled),
              {currentBarsFilled, targetBarsFilled, static_cast<float>(fill), std::move(getFullValue)});
}

void ProgressBarWidget::UpdateSmoothedProgressBarFill(float fill, float fullValue) {
  ShowSmoothed(GetRatio(fill, fullValue));
}

void ProgressBarWidget::SetColour(Color colour) {
  if (_smoothedProgressBar) _smoothedProgressBar->setColor(colour);
}

// With _minRatio 0.25 and _maxRatio 0.75, a ratio of 0.2 gives 0.35, or 0.65 when reversed.
float ProgressBarWidget::GetFillAmount(float ratio) const {
  return lerpUnclamped(_minRatio, _maxRatio, Reverse(ratio));
}
float ProgressBarWidget::GetFillRatio(float fill) const { return GetRatio(fill, _fullValue); }

void ProgressBarWidget::ShowStatic(float ratio) { Show(_staticProgressBar, _staticMarkerObject, ratio); }
void ProgressBarWidget::ShowSmoothed(float ratio) {
  _smoothedRatio = ratio;
  Show(_smoothedProgressBar, _smoothedMarkerObject, ratio);
}
void ProgressBarWidget::ShowBoth(float ratio) {
  ShowStatic(ratio);
  ShowSmoothed(ratio);
}

void ProgressBarWidget::Show(const Ref<Picture>& bar, const Ref<Rectangle>& marker, float ratio) const {
  // The marker needs the picture's fill method, so without a picture it is left alone too.
  if (!bar) return;
  bar->setFillAmount(GetFillAmount(ratio));
  if (marker) PlaceMarker(*marker, bar->fillMethod(), ratio);
}

void ProgressBarWidget::PlaceMarker(Rectangle& marker, FillMethod fillMethod, float ratio) const {
  if (_hideMarkersOnFull) marker.object().setActive(ratio < 1);
  // Clamped, so that a ratio of 2.5 on a bar that doesn't loop leaves the marker at the end of its
  // track.
  const float edge = _maxRatio * clamp01(Reverse(ratio));
  Transform& transform = marker.transform();
  const auto turn = [&](float degrees) {
    const Vec3 angles = transform.rotation().eulerAngles();
    transform.setRotation(Quaternion::fromEuler({angles.x, angles.y, degrees * edge}));
  };
  const SceneObject* parent = marker.object().parent();
  const auto* around = parent ? parent->find<Rectangle>() : nullptr;
  // Without a Rectangle on the parent the size is zero, and a horizontal or vertical marker goes
  // to 0 on its axis.
  const Vec2 size = around ? around->size() : Vec2{};
  const Vec3 position = transform.localPosition();
  switch (fillMethod) {
    case FillMethod::Horizontal: return transform.setLocalPosition({size.x * edge, position.y, position.z});
    case FillMethod::Vertical: return transform.setLocalPosition({position.x, size.y * edge, position.z});
    case FillMethod::Radial90: return turn(90);
    case FillMethod::Radial180: return turn(180);
    case FillMethod::Radial360: return turn(360);
  }
}

float ProgressBarWidget::GetSmoothedRatio() const {
  // A picture that always shows the same doesn't tell.
  if (_minRatio == _maxRatio) return clamp01(_smoothedRatio);
  // The inverse of GetFillAmount: with limits 0.25 and 0.75, reversed, a fill amount of 0.65 gives
  // 0.8 and then 0.2. It needs the smoothed picture, which StartMoving checks before it creates
  // the routine.
  return Reverse((_smoothedProgressBar->fillAmount() - _minRatio) / (_maxRatio - _minRatio));
}

void ProgressBarWidget::StartMoving(float target, Bars bars) {
  StopMoving();
  if (!_smoothedProgressBar) return;
  _isMoving = true;
  // Known before it starts: its first part may already tell somebody who stops it.
  const auto routine = std::make_shared<SimpleRoutine>(Move(target, std::move(bars)), "ProgressBar");
  _smoothingRoutine = routine;
  routine->Start();
}

void ProgressBarWidget::StopMoving() {
  _isMoving = false;
  SafeCancel(std::exchange(_smoothingRoutine, nullptr));
}

bool ProgressBarWidget::Tell(const Event<>& event) const {
  // The copy keeps the old routine alive during the calls, so a new one can't get its address and
  // pass for it.
  const auto routine = _smoothingRoutine;
  event.callAll();
  return routine == _smoothingRoutine;
}

Steps ProgressBarWidget::Move(float target, Bars bars) {
  float origin = GetSmoothedRatio(), value = 0;
  float duration = _smoothingTime, time = 0;
  const auto show = [](ProgressBarWidget& bar, float ratio) {
    bar.ShowSmoothed(bar._isLooping ? std::fmod(ratio, 1.0f) : ratio);
  };
  while (time <= duration) {
    const float previous = value;
    // The duration can be 0 when bars have their own full values, as that path doesn't test the
    // smoothing time. The check avoids 0 / 0.
    value = lerpUnclamped(origin, target, duration > 0 ? clamp01(time / duration) : 0);
    if (std::floor(previous) < std::floor(value)) {
      if (!Tell(OnProgressBarFilled)) co_return;
      if (bars.getFullValue) {
        ++bars.current;
        _fullValue = bars.getFullValue(bars.current + 1);
        // The rest is planned anew from an empty bar in the time that is left. From 1 to 3 bars,
        // passing the first leaves a target of one bar plus the fill's share of the new full
        // value.
        origin = 0;
        target = GetFillRatio(bars.fill) + static_cast<float>(bars.target - bars.current);
        duration -= time;
        time = 0;
      }
    }
    show(*this, value);
    co_yield frame;
    time += Loop::delta();
  }
  // The last step usually stops short of the target. If it stopped at 0.97 on the way to 1, the
  // next line raises the event that the loop didn't reach.
  show(*this, target);
  if (std::floor(value) < std::floor(target) && !Tell(OnProgressBarFilled)) co_return;
  // Cleared before the event, so that a listener can start a new movement without its flag being
  // overwritten here.
  _isMoving = false;
  OnProgressBarMoveComplete.callAll();
}

}  // namespace Tessarin
