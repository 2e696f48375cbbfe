#pragma once
#include "Core/Notifications/SwitchableScheduler.h"
#include "engine/assets/Asset.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

// Until which amount of stamina the player is told that it refills.
struct StaminaRefillSchedulerFields {
  bool _isPercentage = true;
  std::int32_t _percentageCap = 75;  // The limit in percent of full stamina, when _isPercentage is set.
  std::int32_t _differenceCap = 10;  // Otherwise the limit lies this far below full stamina.
};

// Tells the player when his stamina is full again, if he leaves with little of it. Without the wallet it shows
// nothing.
class StaminaRefillScheduler final : public Asset, public SwitchableScheduler, StaminaRefillSchedulerFields {
 public:
  using VantorWallet = Aldoran::Vantor::Wallet::VantorWallet;

  void SetVantorWallet(std::shared_ptr<VantorWallet> wallet) { _wallet = std::move(wallet); }
  bool CanSchedule(const NotificationData& data) const override;

 protected:
  bool Keep(const NotificationData& data) override;  // Moves it to the time when the stamina is full.

 private:
  std::int64_t GetCap(std::int64_t maxAmount) const;

  std::shared_ptr<VantorWallet> _wallet;
};

}  // namespace Tessarin
