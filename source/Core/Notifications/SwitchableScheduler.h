#pragma once
#include "framework/Notifications/INotificationScheduler.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

// Base of schedulers that follow the player's switches. Notifications that he has switched off are accepted
// and dropped, so that no other scheduler shows them.
class SwitchableScheduler : public Aldoran::Notifications::INotificationScheduler {
 public:
  bool Schedule(const NotificationData& data) final;
  void GetNotifications(std::vector<NotificationData>& notifications) override;
  void Clear() override { _data.clear(); }

 protected:
  // Returns false to let the next scheduler try.
  virtual bool Keep(const NotificationData& data);

  std::vector<NotificationData> _data;
};

}  // namespace Tessarin
