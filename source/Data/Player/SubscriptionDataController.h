#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"
#include "engine/time/DateTime.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

// The player's subscriptions, including those that have ended, by their ids.
class SubscriptionDataController final : public Tracked,
                                         public IServerDataReceiver<SubscriptionSplinteredState> {
 public:
  explicit SubscriptionDataController(const Aldoran::Vantor::Time::VantorTime& time) : _time(time) {}

  const Map<SubscriptionSplinteredState>& GetSubscriptions() const { return _subscriptions; }

  // A state with an older version only raises the event.
  void UpdateData(const SubscriptionSplinteredState& receivedData) override;
  void DeleteData(const SubscriptionSplinteredState& receivedData) override;

  // Returns the latest end of the subscription at all stores, in Unix seconds; 0 when the player has never
  // had it.
  double GetSubscriptionEndTimeStamp(std::string_view subscriptionId) const;
  DateTime GetSubscriptionEndDate(std::string_view subscriptionId) const;

  // Uses the backend's clock, like the backend itself when it grants the benefits.
  bool IsSubscribed(std::string_view subscriptionId) const;
  List<Text> GetActiveSubscriptionIds() const;

 private:
  const Aldoran::Vantor::Time::VantorTime& _time;
  Map<SubscriptionSplinteredState> _subscriptions;
};

}  // namespace Tessarin
