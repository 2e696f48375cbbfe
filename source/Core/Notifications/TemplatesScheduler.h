#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/reflection/References.h"
#include "framework/Notifications/NotificationTemplate.h"

namespace Tessarin {

struct TemplatesSchedulerFields {
  List<Ref<Aldoran::Notifications::NotificationTemplate>> _templates;
};

// Shows the notifications whose templates are in its list. The phone keeps only the last one of each template that it
// is given, so the next one to come is given last.
class TemplatesScheduler : public Asset, public SwitchableScheduler, TemplatesSchedulerFields {
 public:
  bool CanSchedule(const NotificationData& data) const override;
  void GetNotifications(std::vector<NotificationData>& notifications) override;

 protected:
  TemplatesScheduler() = default;
};

class LiveEventScheduler final : public TemplatesScheduler {};
class ShopOfferScheduler final : public TemplatesScheduler {};

}  // namespace Tessarin
