#pragma once
#include "Data/Popups/ToastData.h"

namespace Tessarin {

// Shows toasts, which are small banners, one after the other and the most urgent first.
class IToastController {
 public:
  virtual ~IToastController() = default;

  virtual void AddToastToQueue(std::shared_ptr<ToastData> toast) = 0;
  // Has no effect on a toast that is already shown.
  virtual void CancelQueuedToast(const std::shared_ptr<ToastData>& toast) = 0;
  virtual void PauseQueue() = 0;
  virtual void ResumeQueue() = 0;

  Event<const GoToData&> OnRequestedGoTo;  // Raised when the player taps a toast that leads somewhere.
};

}  // namespace Tessarin
