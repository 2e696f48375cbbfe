#pragma once
#include "framework/UI/View.h"

namespace engine {
class Animator;
}

namespace Tessarin {

struct TessarinViewFields {
  List<Ref<Canvas>> _childCanvasToHide;  // Hidden and shown together with the main canvas.
  Ref<Animator> _animator;               // May be null. Enabled only while an animation plays.
  Text _animatorOpenStateAndTriggerName = "Open";
  Text _animatorCloseStateAndTriggerName = "Close";
  bool _isOpeningAnimationEnabled = false;
  bool _isClosingAnimationEnabled = false;
  Text _openViewEvent, _closeViewEvent;  // Sound events. May be blank.
  bool _isRequiringMultitouch = false;
  bool _shouldDisableUIDuringAnimation = true;
};

// Base of the game's screens and popups, with animations, sounds and the back key. A view without an opening
// or closing animation opens or closes within the call. Its input blocks end when it is deactivated or
// destroyed, if not before.
class TessarinView : public Aldoran::UI::View, TessarinViewFields {
 public:
  // A view that needs data declares a struct with this name, and reads it with args.Read<Parameters>().
  using Parameters = Aldoran::NoParameters;

  // Handles the device's back key. Returns whether the view has used it.
  virtual bool BackRequested(bool isFTUECurrentlyPlaying);
  // For the view's own back button. Ignores CanRequestBackAction and input blocks.
  bool RequestBack() { return OnBackRequested(); }
  Event<bool()> OnBackRequested;
  bool CanRequestBackAction = true;  // Every opening sets it to true again.

  // These functions only hide and show the canvases; the view stays open.
  virtual void Show() { SetCanvasesEnabled(true); }
  virtual void Hide() { SetCanvasesEnabled(false); }

  // Play animator states through triggers of the same names. Pass their nameHash(). The routines end when
  // each state has played once or was left, and after five seconds of game time at the latest. A new
  // animation ends the previous one.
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

  // Returns the block's number, so that UnblockInput() ends this block only.
  int BlockInput();
  bool UnblockInput(int block);  // Returns false if the block has already ended.
  void UnblockAllInput(std::string_view occasion);
  void LogInput(std::string_view occasion, std::string_view change) const;

  std::shared_ptr<Routine> _currentWaitForAnimationRoutine;
  std::vector<int> _inputBlocks;
  int _lastInputBlock = 0;
  int _animationInputBlock = 0;
};

}  // namespace Tessarin
