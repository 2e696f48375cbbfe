/*
 * Keeps, for each currency, the part of the balance that the player hasn't been shown yet.
 * Increases reported by the wallet's balances add to _frozenCurrencies, and the Unfreeze methods
 * subtract from it and raise OnUnfrozenCurrencies with the amount to display. Nothing is counted
 * until the currencies are registered, which happens at construction, at the wallet's first event
 * or, at the latest, in UnfreezeAllCurrencies.
 */
#include "State/Store/FrozenCurrenciesManager.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {
namespace {

std::int32_t ClampedTo32Bits(std::int64_t amount) {
  // The sums are kept in 64 bits but passed on in 32: 3,000,000,000 becomes 2,147,483,647 instead
  // of wrapping to a negative number.
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(amount, INT32_MIN, INT32_MAX));
}

}  // namespace

FrozenCurrenciesManager::FrozenCurrenciesManager(const UserDataController& userData)
    : _wallet(&userData.GetWallet()) {
  if (_wallet->GetVantorContent()->GetState() == Aldoran::Vantor::Content::ContentState::ValidContent)
    RegisterCurrenciesEvents();
  else
    _wallet->OnAvailableCurrenciesChanged.add(this, &FrozenCurrenciesManager::RegisterCurrenciesEvents);
}

void FrozenCurrenciesManager::RegisterCurrenciesEvents() {
  // One registration is enough; a further event would add the handlers again.
  _wallet->OnAvailableCurrenciesChanged.remove(this);
  for (const auto& currency : _wallet->GetAllCurrencies(true)) {
    _balances[currency->GetId()] = {currency, &currency->GetBalance()};
    currency->GetBalance().OnForeseenValueUpdated.add(this, &FrozenCurrenciesManager::HandleValueUpdated);
  }
}

void FrozenCurrenciesManager::Dispose() {
  if (_wallet) _wallet->OnAvailableCurrenciesChanged.remove(this);
  for (const auto& [id, balance] : _balances) balance->OnForeseenValueUpdated.remove(this);
}

void FrozenCurrenciesManager::HandleValueUpdated(const EconomicAmount& amount, EconomicAmount::Value oldValue,
                                                 EconomicAmount::Value newValue) {
  // A missing value counts as 0, so a change from none to 50 freezes 50. The subtraction is done
  // in 64 bits and can't overflow.
  const std::int64_t delta = std::int64_t{newValue.value_or(0)} - oldValue.value_or(0);
  if (delta >= 0) _frozenCurrencies[amount.GetId()] += delta;
}

void FrozenCurrenciesManager::UnfreezeCurrencies(const List<Reward>& rewards, bool skipSequence,
                                                 bool isReturningFromMission) {
  if (!rewards.present()) return;

  struct Merged {
    Text type;  // of the first reward with that id
    std::int64_t amount = 0;
  };
  // Rewards with the same id are summed first, so 10 and 15 of one currency give a single release
  // of 25.
  Map<Merged> merged;
  for (const Reward& reward : rewards) {
    if (!merged.contains(reward.id)) merged[reward.id].type = reward.type;
    merged[reward.id].amount += reward.amount;
  }

  std::vector<CurrencyAmount> released;
  for (const auto& [id, reward] : merged) {
    std::int64_t* frozen = _frozenCurrencies.find(id);
    // A currency without an entry has had no increase reported, so there is nothing to release.
    if (!frozen || reward.type != Constants::RewardTypes::kCurrency) continue;
    *frozen -= reward.amount;
    // The entry exists, because ids get into _frozenCurrencies only through balances registered in
    // _balances.
    const auto& balance = _balances.at(id);
    const auto synched = balance->GetSynched();
    // What is still frozen stays hidden: with 100 synched and 30 frozen, a release of 10 leaves 20
    // frozen and shows 80.
    released.push_back(
        {balance, synched ? std::optional(ClampedTo32Bits(*synched - *frozen)) : std::nullopt});
  }
  OnUnfrozenCurrencies(released, skipSequence, isReturningFromMission);
}

void FrozenCurrenciesManager::UnfreezeCurrencies(const List<Models::Reward>& rewards) {
  if (!rewards.present()) return;
  List<Reward> converted = noItems;
  RewardsUtils::FromAldoranToDataModels(rewards, converted);
  UnfreezeCurrencies(converted);
}

void FrozenCurrenciesManager::UnfreezeAllCurrencies(bool skipSequence) {
  if (_balances.empty()) {
    // The content couldn't be updated at launch, so the wallet has never told of its currencies. All balances are released
    // once, because the DNA that the player owns already may complete a creature.
    RegisterCurrenciesEvents();
    // The zero entries are needed, since UnfreezeCurrencies skips ids without one.
    for (const auto& [id, balance] : _balances) _frozenCurrencies[id] = 0;
  }
  List<Reward> rewards = noItems;
  for (const auto& [id, frozen] : _frozenCurrencies)
    rewards.push_back(
        {{.id = id, .amount = ClampedTo32Bits(frozen), .type = Constants::RewardTypes::kCurrency}});
  UnfreezeCurrencies(rewards, skipSequence);
}

}  // namespace Tessarin
