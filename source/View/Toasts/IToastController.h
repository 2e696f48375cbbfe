#pragma once
#include "Data/Popups/ToastData.h"

namespace Tessarin {

// Shows banners, one after the other, the most urgent first.
class IToastController {
 public:
  virtual ~IToastController() = default;

  virtual void AddToastToQueue(std::shared_ptr<ToastData> toast) = 0;
  // A toast that is already shown stays.
  virtual void CancelQueuedToast(const std::shared_ptr<ToastData>& toast) = 0;
  virtual void PauseQueue() = 0;
  virtual void ResumeQueue() = 0;

  Event<const GoToData&> OnRequestedGoTo;  // The player has tapped a toast that has a destination.
};

}  // namespace Tessarin
