#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/assets/Asset.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

// The player gets the notification only if he leaves with less stamina than this limit.
struct StaminaRefillSchedulerFields {
  bool _isPercentage = true;
  std::int32_t _percentageCap = 75;  // The limit in percent of full stamina, when _isPercentage is set.
  std::int32_t _differenceCap = 10;  // Otherwise the limit lies this far below full stamina.
};

// Tells the player when his stamina is full again, if he has left with little of it. Without the wallet it
// shows nothing.
class StaminaRefillScheduler final : public Asset, public SwitchableScheduler, StaminaRefillSchedulerFields {
 public:
  using VantorWallet = Aldoran::Vantor::Wallet::VantorWallet;

  void SetVantorWallet(std::shared_ptr<VantorWallet> wallet) { _wallet = std::move(wallet); }
  bool CanSchedule(const NotificationData& data) const override;

 protected:
  // Changes the time to the moment when the stamina is full.
  bool Keep(const NotificationData& data) override;

 private:
  std::int64_t GetCap(std::int64_t maxAmount) const;

  std::shared_ptr<VantorWallet> _wallet;
};

}  // namespace Tessarin
