/*
 * Turns the press and position actions of the mouse and the primary touch into one sequence:
 * interaction started, then pans, then either the end of the pan or a tap. Both devices share the
 * same state, so the handlers follow a single press at a time. The hits found when a press starts
 * are kept until it ends, because a tap reports them.
 */
#include "Game/Input/WorldMapInputProcessor.h"

#include "Game/Input/InputResolutionScaler.h"
#include "Game/Input/WorldMapControls.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Pointers.h"

namespace Tessarin {

WorldMapInputProcessor::WorldMapInputProcessor() = default;
WorldMapInputProcessor::~WorldMapInputProcessor() = default;

void WorldMapInputProcessor::Enable() {
  // Enabling twice therefore starts afresh, with new controls and no leftover press.
  Disable();
  _worldMapControls = std::make_unique<WorldMapControls>();
  _worldMapControls->Enable();
  using Processor = WorldMapInputProcessor;
  _worldMapControls->MousePress.onPerformed.add(this, &Processor::HandleMousePressStarted);
  _worldMapControls->MousePress.onCanceled.add(this, &Processor::HandleMousePressEnded);
  _worldMapControls->MouseMove.onPerformed.add(this, &Processor::HandleMouseUpdated);
  _worldMapControls->TouchPress.onPerformed.add(this, &Processor::HandleTouchPressStarted);
  _worldMapControls->TouchPress.onCanceled.add(this, &Processor::HandleTouchPressEnded);
  _worldMapControls->TouchMove.onPerformed.add(this, &Processor::HandleTouchUpdated);
}

void WorldMapInputProcessor::Disable() {
  // This destroys the actions together with their subscriptions. The flags are cleared as well, so
  // that a press that was cut off cannot continue after the next Enable().
  _worldMapControls.reset();
  _isCurrentInputValid = false;
  _isPanInProgress = false;
  _isMouseDown = false;
  _didSkipStartingTouch = false;
  _raycastResults.clear();
}

// The map's own nodes stand in the world, on canvases of their own.
bool WorldMapInputProcessor::IsPositionOverUI(Vec2 position) {
  // The hits are stored in the member and not just tested, since HandleInputEnded passes them on
  // with a tap.
  _raycastResults.clear();
  for (SceneObject* hit : Pointers::hitTest(position)) _raycastResults.emplace_back(hit);
  return std::ranges::any_of(_raycastResults, [](const auto& hit) { return !Canvas::inWorldAround(*hit); });
}

// ---- Devices

void WorldMapInputProcessor::HandleMousePressStarted(const ActionEvent& context) {
  HandleInputStarted(_worldMapControls->MouseMove.value(), context.time);
  _isMouseDown = true;
}

void WorldMapInputProcessor::HandleMousePressEnded(const ActionEvent& context) {
  _isMouseDown = false;
  HandleInputEnded(context);
}

void WorldMapInputProcessor::HandleMouseUpdated(const ActionEvent& context) {
  if (_isMouseDown) HandleInputUpdated(context);
}

void WorldMapInputProcessor::HandleTouchPressStarted(const ActionEvent& context) {
  const Vec2 position = _worldMapControls->TouchMove.value();
  // A zero position counts as not yet known. If the first move then reports (300, 200),
  // HandleInputUpdated starts the press there, and that move does not count as a pan.
  if (position == Vec2{})
    _didSkipStartingTouch = true;
  else
    HandleInputStarted(position, context.time);
}

// ---- The press

void WorldMapInputProcessor::HandleInputStarted(Vec2 position, double time) {
  _isCurrentInputValid = !IsPositionOverUI(position);
  if (!_isCurrentInputValid) return;
  _currentInputFrame = _previousInputFrame = {position, time};
  OnInteractionStarted();
}

// Adds up small movements: each is measured from the last reported position.
void WorldMapInputProcessor::HandleInputUpdated(const ActionEvent& context) {
  if (std::exchange(_didSkipStartingTouch, false)) return HandleInputStarted(context.value, context.time);
  if (!_isCurrentInputValid) return;
  // At a density of 320 the threshold is 10 pixels, or 100 squared. A move of 6 pixels (36) is
  // held back and leaves the current frame unchanged. When the finger is 12 pixels away (144), one
  // pan covers the full 12.
  if ((context.value - _currentInputFrame.Position).squaredLength() <=
      InputResolutionScaler::GetSquaredDragThreshold())
    return;
  _isPanInProgress = true;
  _previousInputFrame = std::exchange(_currentInputFrame, {context.value, context.time});
  OnPanPerformed(_previousInputFrame, _currentInputFrame);
}

void WorldMapInputProcessor::HandleInputEnded(const ActionEvent& context) {
  // The next finger's position comes before its press, and must not count as a step of this one.
  _isCurrentInputValid = false;
  // A press that began on the interface also ends as a tap, so listeners must look at the hits to
  // tell what was tapped.
  if (!_isPanInProgress) {
    // The listeners get a copy, because one that calls Disable() would clear the member while the
    // event is still running.
    const Hits hits = _raycastResults;
    return OnTapPerformed(hits);
  }
  // Only the time moves on, which lets a pause before lifting count. With frames at 1.00 and 1.02
  // seconds and a release at 1.50, the last step took 0.5 seconds instead of 0.02.
  _currentInputFrame.Timestamp = context.time;
  _isPanInProgress = false;
  OnPanEnded(_previousInputFrame, _currentInputFrame);
}

}  // namespace Tessarin
