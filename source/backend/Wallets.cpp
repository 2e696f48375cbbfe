/*
 * Keeps each player's balances and lets them refill with time. No timer runs: balanceOf() creates
 * a missing balance and adds what has fallen due since the last look, so balances must be reached
 * through it, even for reading. Payments and gains go through change(), which enforces the lower
 * and upper bounds. The currencies and their rules come from the document "currency", while the
 * balances hold only the amount, the tier and the time of the last refill.
 */
#include "backend/Wallets.h"

#include <limits>

namespace backend {
namespace {

Models::WalletAccount accountOf(const Models::CurrencyForComponent& definition, const Balance& balance) {
  return {.balance = balance.amount,
          .currency = definition.id,
          .currencyGroup = definition.currencyGroup,
          .lastRefillTimestamp = definition.refill ? std::optional(balance.lastRefill) : std::nullopt,
          .tier = balance.tier};
}

const Models::CurrencyTier* tierOf(const Models::CurrencyForComponent& definition, const Balance& balance) {
  const auto& tiers = definition.tiers;
  // A stored tier beyond the list counts as the last one: with three tiers, tier 7 uses index 2.
  // This matters when the document later has fewer tiers.
  return tiers.empty() ? nullptr : &tiers[std::min<std::size_t>(balance.tier, tiers.size() - 1)];
}

// The rules of the player's tier override those of the currency. Without any rules, the period is 0.
Models::CurrencyRefilledInfo refillOf(const Models::CurrencyForComponent& definition,
                                      const Balance& balance) {
  Models::CurrencyRefilledInfo rules;
  if (definition.refill) rules = *definition.refill;
  const Models::CurrencyTier* tier = tierOf(definition, balance);
  if (!tier || !tier->refill) return rules;
  // A tier may set only some of the values, and those it omits stay as the currency has them.
  rules.amountPerPeriod = tier->refill->amountPerPeriod.value_or(rules.amountPerPeriod);
  rules.periodInSec = tier->refill->periodInSec.value_or(rules.periodInSec);
  if (tier->refill->maxAmount) rules.maxAmount = tier->refill->maxAmount;
  return rules;
}

void refill(const Models::CurrencyForComponent& definition, Balance& balance, std::int64_t now) {
  const Models::CurrencyRefilledInfo rules = refillOf(definition, balance);
  // Also keeps the division below from dividing by zero.
  if (rules.periodInSec <= 0) return;
  const std::int64_t most = rules.maxAmount.value_or(std::numeric_limits<std::int32_t>::max());
  balance.lastRefill = std::min(balance.lastRefill, now);  // The clock may have been ahead then.
  const std::int64_t periods = (now - balance.lastRefill) / rules.periodInSec;
  // Advances by whole periods only, so the time already waited isn't lost. With a period of 60, a
  // last refill at 1000 and now at 1150, two periods are added and the time becomes 1120, which
  // leaves 30 seconds towards the next.
  balance.lastRefill += periods * rules.periodInSec;
  // An amount at or above the maximum is left as it is, so a refill never takes anything away.
  if (balance.amount < most) {
    const std::int64_t refilled = balance.amount + periods * rules.amountPerPeriod;
    balance.amount = static_cast<std::int32_t>(std::min(most, refilled));
  } else if (!rules.globalStartDate) {
    balance.lastRefill = now;  // without a common beat, the next period begins when something is taken
  }
}

}  // namespace

Wallets::Wallets(Backend& backend) : documents_(backend.documents()) {
  backend.keep("wallets", balances_);
  backend.answer(this, &Wallets::giveAll);
  backend.answer(this, &Wallets::giveOne);
  backend.answer(this, &Wallets::convert);
}

const List<Wallets::Definition>& Wallets::definitions() const {
  return documents_.read<List<Definition>>("currency");
}

const Wallets::Definition* Wallets::findDefinition(const Text& currency) const {
  for (const Definition& definition : definitions())
    if (definition.id == currency && !definition.disabled.value_or(false)) return &definition;
  return nullptr;
}

const Wallets::Definition& Wallets::definitionOf(const Text& currency) const {
  const Definition* definition = findDefinition(currency);
  // The result is a reference to the definition itself, not a copy, because a throw in the other
  // branch doesn't affect its type.
  return definition ? *definition : throw Refusal::ofUnknown("Currency not found");
}

Balance& Wallets::balanceOf(const Definition& definition, Call& call) {
  const std::int64_t now = call.seconds();
  Map<Balance>& balances = call.recordIn(balances_);
  // The initial balance is given only once. The refill time starts at now, so a new balance
  // doesn't gain periods from the past.
  if (!balances.contains(definition.id))
    balances[definition.id] = {.amount = definition.initialBalance.value_or(0), .lastRefill = now};
  Balance& balance = balances.at(definition.id);
  refill(definition, balance, now);
  return balance;
}

Models::WalletAccount Wallets::change(const Text& currency, std::int64_t amount, Call& call) {
  const Definition& definition = definitionOf(currency);
  Balance& balance = balanceOf(definition, call);
  // The amount is negative for a payment. A balance may drop to exactly 0.
  if (balance.amount + amount < 0)
    throw Refusal(409, {"ConflictException", "insufficientFunds", "there is too little of " + currency});
  const Models::CurrencyTier* tier = tierOf(definition, balance);
  // The tier's limit comes first, then the currency's, then the largest number that a balance can
  // hold.
  const std::int64_t limit = (tier && tier->maxLimit ? tier->maxLimit : definition.maxLimit)
                                 .value_or(std::numeric_limits<std::int32_t>::max());
  // A balance that is already above the limit isn't cut by a gain. With a limit of 100, 95 plus 10
  // becomes 100, and the excess is lost; 120 plus 10 stays 120.
  const std::int64_t most = std::max<std::int64_t>(limit, balance.amount);
  balance.amount = static_cast<std::int32_t>(std::min(balance.amount + amount, most));
  return accountOf(definition, balance);
}

void Wallets::raiseTier(const Text& currency, std::int32_t tiers, Call& call) {
  const Definition& definition = definitionOf(currency);
  // This also refills by the rules of the old tier, before the new ones take effect.
  Balance& balance = balanceOf(definition, call);
  // A currency without tiers gives 0 rather than -1. With three tiers, raising tier 1 by 5 ends at
  // 2.
  const std::int64_t last = std::max<std::int64_t>(std::ssize(definition.tiers) - 1, 0);
  balance.tier = static_cast<std::int32_t>(std::min(std::int64_t{balance.tier} + tiers, last));
}

// Unlike change(), this returns nothing for an unknown or disabled currency instead of refusing,
// so accounts() can pass over disabled ones.
std::optional<Models::WalletAccount> Wallets::findAccount(const Text& currency, Call& call) {
  const Definition* definition = findDefinition(currency);
  if (!definition) return std::nullopt;
  return accountOf(*definition, balanceOf(*definition, call));
}

List<Models::WalletAccount> Wallets::accounts(Call& call) {
  List<Models::WalletAccount> all = noItems;
  for (const Definition& definition : definitions())
    if (const auto account = findAccount(definition.id, call)) all.push_back(*account);
  return all;
}

Models::WalletAccounts Wallets::giveAll(const API::Wallet::GetActiveAccounts&, Call& call) {
  return {accounts(call)};
}

Models::WalletEntry Wallets::giveOne(const API::Wallet::GetAccount& asked, Call& call) {
  const Definition& definition = definitionOf(asked.path.currencyName);
  const Models::WalletAccount account = accountOf(definition, balanceOf(definition, call));
  return {.balance = account.balance,
          .userId = call.userId(),
          .currency = account.currency,
          .lastRefillTimestamp = account.lastRefillTimestamp,
          .tier = account.tier};
}

Models::WalletConvertFundsV2Response Wallets::convert(const API::Wallet::ConvertFundsV2& asked, Call& call) {
  if (!asked.body || asked.body->originAmount <= 0)
    throw Refusal::ofInput("a conversion needs an amount above 0");
  const auto& [origin, amount, target] = *asked.body;
  // Called only for its refusal, so that an unknown target is reported before anything is taken.
  definitionOf(target);
  for (const Models::ConversionData& conversion : definitionOf(origin).conversionData) {
    if (conversion.currency != target || !conversion.rate) continue;
    Models::WalletConvertFundsV2Response accounts;
    // The payment comes first, and throws if there is too little, before the target gains
    // anything.
    accounts.originWallet = change(origin, -std::int64_t{amount}, call);
    // Rounds to the nearest whole number, by default with halves going to the even one: at a rate
    // of 0.5, 5 gives 2 and 7 gives 4.
    accounts.targetWallet = change(target, std::llrint(*conversion.rate * static_cast<float>(amount)), call);
    return accounts;
  }
  throw Refusal::ofUnknown("Conversion data not found");
}

}  // namespace backend
