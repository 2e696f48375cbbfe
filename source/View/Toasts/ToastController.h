#pragma once
#include "Core/FeatureDisableController.h"
#include "View/Toasts/IToastController.h"

namespace Aldoran::UI {
class ViewController;
}

namespace Tessarin {

class ToastView;

// The queue of a session's toasts. A shown toast always stays for its full time. Pausing delays the next
// toasts; disabling removes them, together with all that are added before it is enabled again.
class ToastController final : public Service, public IToastController, public IFeatureDisabler {
 public:
  // With squashing, a new toast replaces waiting toasts of the same type and group.
  ToastController(std::shared_ptr<Aldoran::UI::ViewController> viewController, bool isSquashingEnabled);

  void AddToastToQueue(std::shared_ptr<ToastData> toast) override;
  void CancelQueuedToast(const std::shared_ptr<ToastData>& toast) override;
  void PauseQueue() override { _isPaused = true; }
  void ResumeQueue() override;

  void RequestDisableFeature(Feature feature) override;
  void RequestEnableFeature(Feature feature) override;

  bool IsToastRedundantWithCurrentToast(const Text& groupId, ToastData::ToastType type) const;

 private:
  void ShowNextToast();
  void ShowToast(std::shared_ptr<ToastData> toast);
  void HandleCloseRequested(ToastView& view);
  void HandleClosingEnded(ToastView& view);
  void HandleRequestedGoTo(const GoToData& destination) { OnRequestedGoTo(destination); }

  std::vector<std::shared_ptr<ToastData>> _waitingToasts;  // The last one is shown next.
  std::shared_ptr<ToastData> _currentToast;
  std::shared_ptr<Aldoran::UI::ViewController> _viewController;
  bool _isDisabled = false;
  bool _isPaused = false;
  bool _isSquashingEnabled;
};

}  // namespace Tessarin
