#pragma once
#include "framework/UI/View.h"

namespace engine {
class Animator;
}

namespace Tessarin {

struct TessarinViewFields {
  List<Ref<Canvas>> _childCanvasToHide;  // Hide() and Show() switch these with the main canvas.
  Ref<Animator> _animator;               // Optional. It is enabled only while an animation plays.
  Text _animatorOpenStateAndTriggerName = "Open";
  Text _animatorCloseStateAndTriggerName = "Close";
  bool _isOpeningAnimationEnabled = false;
  bool _isClosingAnimationEnabled = false;
  Text _openViewEvent, _closeViewEvent;  // Optional sound events.
  bool _isRequiringMultitouch = false;
  bool _shouldDisableUIDuringAnimation = true;
};

// Base of the game's screens and popups: animations, sounds and the back key. Without an animation it is opened,
// or closed, inside the call. Its input blocks end at the latest when it is switched off or destroyed.
class TessarinView : public Aldoran::UI::View, TessarinViewFields {
 public:
  // A view that is shown with data declares a struct of this name, and reads it with args.Read<Parameters>().
  using Parameters = Aldoran::NoParameters;

  // The device's back key. True: it was handled.
  virtual bool BackRequested(bool isFTUECurrentlyPlaying);
  bool RequestBack() { return OnBackRequested(); }  // For the view's own back button; it skips all checks.
  Event<bool()> OnBackRequested;
  bool CanRequestBackAction = true;  // Every opening sets it to true again.

  // These switch only the canvases; the view stays open.
  virtual void Show() { SetCanvasesEnabled(true); }
  virtual void Hide() { SetCanvasesEnabled(false); }

  // Play states, known by nameHash(), through the triggers of the same names, and end when each has played once
  // or was left; after five seconds of game time at the latest. An animation ends the one before it.
  virtual Steps DoAnimationAsync(int stateHash) { return DoParallelAnimationsAsync({stateHash}); }
  Steps DoParallelAnimationsAsync(std::vector<int> stateHashes);

  virtual Steps PauseInputForSeconds(float seconds);  // The seconds are real time.

  using View::SetActive;
  void SetActive(bool isActive) override;
  bool IsRequiringMultitouch() const { return _isRequiringMultitouch; }

 protected:
  void onCreated() override;
  void onDeactivated() override;
  void onDestroyed() override;
  Steps DoOpen() override;
  Steps DoClose() override;

  virtual void SetupAnimationEnd();
  virtual void ResetTriggers();
  Animator* GetAnimator() const;

  bool IsCurrentlyBlockingInput() const { return !_inputBlocks.empty(); }
  bool AcceptsBackKey(bool isFTUECurrentlyPlaying) const;

 private:
  void ForgetLastVisit() final { CanRequestBackAction = true; }
  void SetCanvasesEnabled(bool enabled);

  Steps Play(Text soundEvent, bool isAnimated, Text stateName);
  void SetupAnimationStart();
  Steps WaitForAnimations(std::vector<int> stateHashes);

  // Each block has a number, so that a late release can't end somebody else's block.
  int BlockInput();
  bool UnblockInput(int block);  // False when the block has already ended.
  void UnblockAllInput(std::string_view occasion);
  void LogInput(std::string_view occasion, std::string_view change) const;

  std::shared_ptr<Routine> _currentWaitForAnimationRoutine;
  std::vector<int> _inputBlocks;
  int _lastInputBlock = 0;
  int _animationInputBlock = 0;
};

}  // namespace Tessarin
