/*
 * Replaces the time in a stamina request by one computed from the wallet. The base class calls
 * Keep for requests that pass CanSchedule and the player's switches, and later hands out what Keep
 * has put into _data. SetVantorWallet has to come before the first request.
 */
#include "Core/Notifications/StaminaRefillScheduler.h"

#include "Utilities/Constants/Rewards.h"
#include "engine/reflection/Class.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::StaminaRefillScheduler, engine::Asset,
                               Tessarin::StaminaRefillSchedulerFields>;

namespace Tessarin {

bool StaminaRefillScheduler::CanSchedule(const NotificationData& data) const {
  return data.Identifier == "StaminaRefillTemplate";
}

std::int64_t StaminaRefillScheduler::GetCap(std::int64_t maxAmount) const {
  // For a maximum of 50, 75 percent give 37, since the integer division drops the half; a
  // difference of 10 gives 40.
  return _isPercentage ? maxAmount * _percentageCap / 100 : maxAmount - _differenceCap;
}

bool StaminaRefillScheduler::Keep(const NotificationData& data) {
  const auto stamina = _wallet ? _wallet->GetCurrency(Constants::Currencies::kStaminaCurrency) : nullptr;
  // Without the wallet or its stamina the request is refused, so another scheduler may try.
  if (!stamina) return false;
  const auto* refill = stamina->GetRefillable();
  // Accepted, but nothing is kept: without these values no time can be computed.
  if (!refill || !refill->GetNextRefillTimestamp() || refill->GetAmountPerPeriod() <= 0) return true;

  const std::int64_t balance = stamina->GetBalance().GetForeseen().value_or(0);
  const std::int64_t maxAmount = refill->GetMaxAmount().value_or(0);
  // A balance equal to the limit is already enough to drop the notification.
  if (balance >= GetCap(maxAmount)) return true;

  // The next refill brings the first period's amount.
  const double periods =
      std::ceil(static_cast<double>(maxAmount - balance - 1) / refill->GetAmountPerPeriod());
  const double fullAt =
      static_cast<double>(*refill->GetNextRefillTimestamp()) + periods * refill->GetPeriodDuration();
  _data.push_back({.Identifier = data.Identifier,
                   .FireTime = DateTime::fromUnixSeconds(fullAt).toLocal(),
                   .Data = data.Data});
  return true;
}

}  // namespace Tessarin
