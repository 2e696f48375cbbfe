#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/reflection/References.h"
#include "framework/Notifications/NotificationTemplate.h"

namespace Tessarin {

struct TemplatesSchedulerFields {
  List<Ref<Aldoran::Notifications::NotificationTemplate>> _templates;
};

// Shows all notifications whose templates are in its list.
class TemplatesScheduler : public Asset, public SwitchableScheduler, TemplatesSchedulerFields {
 public:
  bool CanSchedule(const NotificationData& data) const override;

 protected:
  TemplatesScheduler() = default;
};

class LiveEventScheduler final : public TemplatesScheduler {};
class ShopOfferScheduler final : public TemplatesScheduler {};

}  // namespace Tessarin
