/*
 * Accepts the requests whose identifier belongs to a template in its list, and hands them out
 * ordered by time.
 */
#include "Core/Notifications/TemplatesScheduler.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TemplatesScheduler, engine::Asset,
                               Tessarin::TemplatesSchedulerFields>;
template struct reflect::Class<Tessarin::LiveEventScheduler, Tessarin::TemplatesScheduler>;
template struct reflect::Class<Tessarin::ShopOfferScheduler, Tessarin::TemplatesScheduler>;

namespace Tessarin {

bool TemplatesScheduler::CanSchedule(const NotificationData& data) const {
  // Empty references in the list are skipped.
  return std::ranges::any_of(
      _templates, [&](const auto& each) { return each && each->GetIdentifier() == data.Identifier; });
}

void TemplatesScheduler::GetNotifications(std::vector<NotificationData>& notifications) {
  // Latest first: of 12:00 and 18:00, the one at 12:00 ends up last. This reorders _data itself.
  std::ranges::sort(_data, std::ranges::greater(), &NotificationData::FireTime);
  SwitchableScheduler::GetNotifications(notifications);
}

}  // namespace Tessarin
