#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// Of all notifications of one template it shows the earliest, unless its time is over. No asset: whoever makes
// it registers it with the NotificationsController and keeps it.
class EarliestScheduler : public Service, public SwitchableScheduler {
 public:
  explicit EarliestScheduler(std::string identifier) : _identifier(std::move(identifier)) {}

  bool CanSchedule(const NotificationData& data) const override { return data.Identifier == _identifier; }
  void GetNotifications(std::vector<NotificationData>& notifications) override;

 private:
  std::string _identifier;
};

class SquadMissionCompletedScheduler final : public EarliestScheduler {
 public:
  SquadMissionCompletedScheduler() : EarliestScheduler("SquadMissionCompletedTemplate") {}
};

class SquadMissionsRefreshedScheduler final : public EarliestScheduler {
 public:
  SquadMissionsRefreshedScheduler() : EarliestScheduler("SquadMissionsRefreshedTemplate") {}
};

}  // namespace Tessarin
