/*
 * Plays a view's opening and closing sounds and animations, and keeps its input blocks. The
 * animator is kept disabled between animations: SetupAnimationStart() enables it and may block
 * input, WaitForAnimations() follows the triggered states, and SetupAnimationEnd() undoes both.
 * Each block has its own number, so releasing one leaves the others in place. Blocks that remain
 * are released when the view is closed, deactivated or destroyed.
 */
#include "View/TessarinView.h"

#include "Core/Sound/AudioController.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"

template struct reflect::Class<Tessarin::TessarinView, Aldoran::UI::View, Tessarin::TessarinViewFields>;
template struct engine::Callable<&Tessarin::TessarinView::RequestBack>;

namespace Tessarin {

namespace {

constexpr float kAnimationTimeOut = 5;  // seconds

// A state whose animation is being waited for.
struct AwaitedState {
  int hash = 0;
  int layer = 0;
  bool wasEntered = false;
  bool isOver = false;

  // A state that hasn't been entered yet isn't over, because a trigger may take some frames to
  // act. Another state, then the awaited one at 0.4, then another again counts as over on the
  // third call. The awaited state at time 1 is over while it still plays.
  void Follow(const Animator& animator) {
    const StateInfo current = animator.current(layer);
    const bool isPlaying = current.nameHash == hash;
    wasEntered |= isPlaying;
    isOver = isPlaying ? current.normalizedTime >= 1 : wasEntered;
  }
};

// Searches each state on all layers and takes the first match. States that no layer has are left out.
std::vector<AwaitedState> FindStates(const Animator& animator, const std::vector<int>& hashes) {
  std::vector<AwaitedState> states;
  for (const int hash : hashes) {
    int layer = 0;
    while (layer < animator.layerCount() && !animator.hasState(layer, hash)) ++layer;
    if (layer < animator.layerCount()) states.push_back({.hash = hash, .layer = layer});
  }
  return states;
}

}  // namespace

void TessarinView::onCreated() {
  if (_animator) _animator->setEnabled(false);
}

void TessarinView::onDeactivated() { UnblockAllInput("INTERRUPT anim"); }
void TessarinView::onDestroyed() { UnblockAllInput("INTERRUPT anim"); }

void TessarinView::SetActive(bool isActive) {
  // Comes first so that the log names the closing. A later onDeactivated() then finds no block and
  // logs nothing.
  if (!isActive) UnblockAllInput("CLOSE");
  View::SetActive(isActive);
  if (!_animator) return;
  // A trigger that is still set could start its animation when the animator is enabled again.
  ResetTriggers();
  _animator->setEnabled(false);
}

void TessarinView::SetCanvasesEnabled(bool enabled) {
  GetCanvas().setEnabled(enabled);
  for (const Ref<Canvas>& canvas : _childCanvasToHide) canvas->setEnabled(enabled);
}

bool TessarinView::BackRequested(bool isFTUECurrentlyPlaying) {
  return AcceptsBackKey(isFTUECurrentlyPlaying) && RequestBack();
}

bool TessarinView::AcceptsBackKey(bool isFTUECurrentlyPlaying) const {
  return !IsCurrentlyBlockingInput() && CanRequestBackAction && !isFTUECurrentlyPlaying;
}

// ---- Animations

Steps TessarinView::DoOpen() {
  return Play(_openViewEvent, _isOpeningAnimationEnabled, _animatorOpenStateAndTriggerName);
}

Steps TessarinView::DoClose() {
  return Play(_closeViewEvent, _isClosingAnimationEnabled, _animatorCloseStateAndTriggerName);
}

Steps TessarinView::Play(Text soundEvent, bool isAnimated, Text stateName) {
  // The sound is posted even if the animation is switched off.
  AudioController::PostEvent(soundEvent, &object());
  if (isAnimated) co_yield DoAnimationAsync(nameHash(stateName));
}

Steps TessarinView::DoParallelAnimationsAsync(std::vector<int> stateHashes) {
  if (!_animator || !object().active()) co_return;
  SetupAnimationStart();
  // The same hash serves as the trigger and as the state to wait for, so both need the same name
  // in the animator.
  for (const int hash : stateHashes) _animator->setTrigger(hash);
  const std::shared_ptr<Routine> wait = startRoutine(WaitForAnimations(stateHashes));
  // With no matching state the wait can be over already. Storing it then would leave a finished
  // routine as the current one, after SetupAnimationEnd() has cleared the field.
  if (wait->ended()) co_return;
  _currentWaitForAnimationRoutine = wait;
  co_yield wait;
}

void TessarinView::SetupAnimationStart() {
  // An animation that is still being waited for is ended first. Otherwise the new block's number
  // would replace the old one, and the old block would stay.
  if (_currentWaitForAnimationRoutine) {
    ResetTriggers();
    stopRoutine(_currentWaitForAnimationRoutine);
    SetupAnimationEnd();
  }
  _animator->setEnabled(true);
  if (!_shouldDisableUIDuringAnimation) return;
  _animationInputBlock = BlockInput();
  LogInput("START anim", "disable");
}

// Ends the animation itself, because the routine that started it may be stopped earlier, or go on while
// another animation plays.
Steps TessarinView::WaitForAnimations(std::vector<int> stateHashes) {
  std::vector<AwaitedState> states = FindStates(*_animator, stateHashes);
  float waited = 0;
  // A state that is never entered can't finish, so the time limit or a disabled animator ends the
  // wait, and the input block is released all the same.
  while (waited < kAnimationTimeOut && _animator->activeAndEnabled()) {
    for (AwaitedState& state : states) state.Follow(*_animator);
    std::erase_if(states, [](const AwaitedState& state) { return state.isOver; });
    if (states.empty()) break;
    co_yield frame;
    waited += Loop::delta();
  }
  SetupAnimationEnd();
}

void TessarinView::SetupAnimationEnd() {
  if (_animator) _animator->setEnabled(false);
  // False if the block is gone already, for instance after UnblockAllInput(); then nothing is
  // logged.
  if (UnblockInput(_animationInputBlock)) LogInput("END anim", "enable");
  stopRoutine(std::exchange(_currentWaitForAnimationRoutine, nullptr));
}

void TessarinView::ResetTriggers() {
  if (!_animator) return;
  for (const Animator::Parameter& parameter : _animator->parameters())
    if (parameter.kind == ParameterKind::Trigger) _animator->resetTrigger(parameter.id);
}

Animator* TessarinView::GetAnimator() const { return _animator.get(); }

// ---- Input blocks

Steps TessarinView::PauseInputForSeconds(float seconds) {
  // Releases this block also when the routine is destroyed before the time is over.
  const OnExit unblock{[this, block = BlockInput()] { UnblockInput(block); }};
  co_yield realSeconds(seconds);
}

// Each number stands for one disable request, which UnblockInput() answers with one enable
// request.
int TessarinView::BlockInput() {
  UIInputUtils::RequestDisableInput();
  return _inputBlocks.emplace_back(++_lastInputBlock);
}

bool TessarinView::UnblockInput(int block) {
  // An unknown number sends no enable request, so a second release can't cancel a disable request
  // made elsewhere.
  if (std::erase(_inputBlocks, block) == 0) return false;
  UIInputUtils::RequestEnableInput();
  return true;
}

void TessarinView::UnblockAllInput(std::string_view occasion) {
  if (_inputBlocks.empty()) return;
  while (!_inputBlocks.empty()) UnblockInput(_inputBlocks.back());
  LogInput(occasion, "enable");
}

void TessarinView::LogInput(std::string_view occasion, std::string_view change) const {
  Loggers::UIViewController->Log(format("{0} {1} - {2} input", occasion, GetViewType().Name, change));
}

}  // namespace Tessarin
