#pragma once
#include "Data/Popups/ToastData.h"

namespace Tessarin {

// Shows banners, one after the other, the most urgent first.
class IToastController {
 public:
  virtual ~IToastController() = default;

  virtual void AddToastToQueue(std::shared_ptr<ToastData> toast) = 0;
  virtual void CancelQueuedToast(const std::shared_ptr<ToastData>& toast) = 0;  // not the one that is shown
  virtual void PauseQueue() = 0;
  virtual void ResumeQueue() = 0;

  Event<const GoToData&> OnRequestedGoTo;  // the player has tapped one that leads somewhere
};

}  // namespace Tessarin
