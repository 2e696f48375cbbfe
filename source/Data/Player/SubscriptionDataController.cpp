/*
 * Stores the player's subscriptions and works out from their end dates which are active. Nothing
 * is removed when a subscription runs out: each question compares the latest end with the present
 * time, so the answer changes without an event.
 */
#include "Data/Player/SubscriptionDataController.h"

#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin {

void SubscriptionDataController::UpdateData(const SubscriptionSplinteredState& receivedData) {
  StoreUnlessOlder(_subscriptions, receivedData.objectId, receivedData);
  OnDataUpdated();
}

void SubscriptionDataController::DeleteData(const SubscriptionSplinteredState& receivedData) {
  _subscriptions.erase(receivedData.objectId);
  OnDataUpdated();
}

double SubscriptionDataController::GetSubscriptionEndTimeStamp(std::string_view subscriptionId) const {
  // Stays 0 for an unknown subscription, which IsSubscribed() then takes for one that ended long
  // ago.
  double latest = 0;
  if (const SubscriptionSplinteredState* subscription = _subscriptions.find(subscriptionId))
    for (const auto& [provider, end] : subscription->data.endDatePerProvider) latest = std::max(latest, end);
  return latest;
}

DateTime SubscriptionDataController::GetSubscriptionEndDate(std::string_view subscriptionId) const {
  return DateTime::fromUnixSeconds(GetSubscriptionEndTimeStamp(subscriptionId));
}

bool SubscriptionDataController::IsSubscribed(std::string_view subscriptionId) const {
  // With ends at 100 and 250, the player is subscribed at 249 but no longer at 250.
  return GetSubscriptionEndTimeStamp(subscriptionId) > VantorTimeExtensions::NowInSeconds(_time);
}

List<Text> SubscriptionDataController::GetActiveSubscriptionIds() const {
  List<Text> active = noItems;
  for (const auto& [id, subscription] : _subscriptions)
    if (IsSubscribed(id)) active.push_back(id);
  return active;
}

}  // namespace Tessarin
