#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"
#include "engine/time/DateTime.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

// The player's subscriptions, also those that have ended, by their ids.
class SubscriptionDataController final : public Tracked,
                                         public IServerDataReceiver<SubscriptionSplinteredState> {
 public:
  explicit SubscriptionDataController(const Aldoran::Vantor::Time::VantorTime& time) : _time(time) {}

  const Map<SubscriptionSplinteredState>& GetSubscriptions() const { return _subscriptions; }

  // An older version only raises the event.
  void UpdateData(const SubscriptionSplinteredState& receivedData) override;
  void DeleteData(const SubscriptionSplinteredState& receivedData) override;

  // The latest end at any of the stores where it was bought, in Unix seconds; 0 for one that he never had.
  double GetSubscriptionEndTimeStamp(std::string_view subscriptionId) const;
  DateTime GetSubscriptionEndDate(std::string_view subscriptionId) const;

  // By the backend's clock, which decides what a subscription really gives.
  bool IsSubscribed(std::string_view subscriptionId) const;
  List<Text> GetActiveSubscriptionIds() const;

 private:
  const Aldoran::Vantor::Time::VantorTime& _time;
  Map<SubscriptionSplinteredState> _subscriptions;
};

}  // namespace Tessarin
