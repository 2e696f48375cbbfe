#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// Shows only the earliest notification of one template, unless its time is over. It is not an asset: its
// creator has to register it with the NotificationsController and keep it.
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
