#pragma once
#include "Utilities/Constants/Rewards.h"
#include "framework/Vantor/Consent/Consent.h"

namespace Tessarin {

namespace VantorUtils {
// Whether the id of a reward is that of a currency.
inline bool IsCurrencyReward(std::string_view rewardId) {
  return rewardId == Constants::Currencies::kSoftCurrency || rewardId == Constants::Currencies::kHardCurrency;
}
}  // namespace VantorUtils

namespace ConsentExtensions {
using Aldoran::Vantor::Consent::Consent;

// Whether the player has answered and doesn't have to be asked again. False for null.
inline bool IsUpToDate(const Consent* consent) {
  if (!consent || !consent->IsValid() || consent->IsAttentionNeeded().value_or(false)) return false;
  const Consent::Status status = consent->GetLastStatus();
  return status == Consent::Status::Accepted || status == Consent::Status::Refused;
}
inline bool IsAccepted(const Consent* consent) {
  return IsUpToDate(consent) && consent->GetLastStatus() == Consent::Status::Accepted;
}
}  // namespace ConsentExtensions

}  // namespace Tessarin
