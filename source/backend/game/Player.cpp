/*
 * Applies the changes of one request to a player and gathers what the client must be told. The
 * record is edited in place through a reference, while balances and stock go through the game's
 * wallets and inventories together with the call. Those changes leave their ids in two sets, from
 * which finishAnswer reads the final accounts. A broken rule leaves as a thrown Refusal.
 * finishAnswer moves the answer out, so it has to come after the last change.
 */
#include "backend/game/Player.h"

#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/Inventories.h"
#include "backend/game/Events.h"
#include "backend/game/Game.h"

namespace backend::game {

// Members are initialized in the order of their declaration. The content is read from definitions,
// so that one must stay declared first, and the parameters are used here because game_ and call_
// are set last.
Player::Player(Game& game, Call& call)
    : definitions(game.definitionsFor(call)),
      content(definitions.GetGameContent()),
      record(call.recordIn(game.records_)),
      game_(game),
      call_(call) {}

const BackendSettings& Player::settings() const { return game_.backend_.settings(); }

bool Player::meets(const List<Requirement>& requirements) const {
  // The rules read this object itself, so what the request has already changed in the record
  // counts.
  return RequirementsUtils::Evaluate(requirements, *this, content);
}

void Player::require(const List<Requirement>& requirements, const Text& what) const {
  if (!meets(requirements)) throw Refusal::ofRule("requirementsNotMet", "the player isn't ready for " + what);
}

void Player::pay(const List<Cost>& costs) {
  for (const Cost& cost : costs) {
    // An amount of zero or less is skipped and not listed in the answer, so a negative cost can't
    // add to a balance.
    if (cost.amount <= 0) continue;
    if (cost.type == Constants::RewardTypes::kCurrency)
      changeBalance(cost.id, -cost.amount);
    else if (cost.type == Constants::RewardTypes::kInventory)
      changeStock(cost.id, -cost.amount);
    else if (cost.type == Constants::RewardTypes::kAdvert || cost.type == Constants::RewardTypes::kOfferwall)
      changeAdverts(cost.id, -cost.amount);
    else
      throw Refusal::ofUnknown("there are no costs of the type " + cost.type);
    answer.costs.push_back(cost);
  }
}

// The id is noted after the wallet has taken the change. The set holds it once, so several changes
// of a currency lead to one account in the answer, with the final balance.
void Player::changeBalance(const Text& currencyId, std::int64_t amount) {
  game_.wallets_.change(currencyId, amount, call_);
  changedCurrencies_.insert(currencyId);
}

void Player::raiseTier(const Text& currencyId, std::int32_t tiers) {
  game_.wallets_.raiseTier(currencyId, tiers, call_);
  changedCurrencies_.insert(currencyId);
}

void Player::changeStock(const Text& itemId, std::int32_t amount) {
  Inventories& inventories = game_.inventories_;
  if (amount < 0) {
    // The amount is widened before the sign changes, because the lowest 32-bit number has no
    // positive counterpart in 32 bits.
    inventories.remove(itemId, -std::int64_t{amount}, call_);
    changedItems_.insert(itemId);
    return;
  }
  // The ids come from what was received and not from the request, since the result is a list and
  // may name other items.
  for (const auto& received : inventories.give(inventories.definitionOf(itemId), amount, call_))
    changedItems_.insert(received.id);
}

void Player::changeAdverts(const Text& placement, std::int32_t amount) {
  if (!record.adverts.contains(placement))
    record.adverts[placement] = newPart<AdWatchedSplinteredState>("ad", placement);
  // The reference points into the record, and the sum is formed in 64 bits so that it can't
  // overflow before it is capped. With 1 advert left, a change of -2 gives -1 and is refused.
  std::int32_t& balance = record.adverts.at(placement).data.amount;
  balance = capped(std::int64_t{balance} + amount);
  if (balance < 0) throw Refusal::ofRule("insufficientAds", "too few adverts were watched for " + placement);
}

void Player::useReceipt(const Text& transactionId) {
  // The client knows this refusal by its message.
  if (game_.usedReceipts_.contains(transactionId))
    throw Refusal::ofRule("receiptAlreadyUsed", "Conflict: receipt already used");
  call_.transaction.edit(game_.usedReceipts_, transactionId) = userId();
}

CharacterSplinteredState& Player::character(const Text& objectId) {
  // The map is keyed by definition id, so an object id can only be found by going through the
  // owned characters.
  for (auto& [definitionId, owned] : record.characters)
    if (owned.objectId == objectId) return owned;
  throw Refusal::ofUnknown("the player has no character '" + objectId + "'");
}

void Player::checkIsFree(const CharacterSplinteredState& character) const {
  if (record.assignments.contains(character.objectId))
    throw Refusal::ofRule("characterIsBusy", character.data.definitionId + " is on a squad mission");
}

// Random candidates are removed until count are left, which keeps the order of the rest. Each
// removal takes a new generator: 2 out of 5 candidates advance the player's seed by 3. A count of
// zero or less, which fillSet in Squads.cpp can pass, gives an empty list and leaves the seed
// alone.
List<Text> Player::choose(List<Text> candidates, std::int32_t count) {
  if (count <= 0) return {};
  while (std::ssize(candidates) > count)
    candidates.erase(candidates.begin() + newRandom().intIn(0, capped(std::ssize(candidates))));
  return candidates;
}

void Player::tellAccounts() {
  if (repeat_.everything) {
    answer.walletAccounts = game_.wallets_.accounts(call_);
    answer.inventoryAccounts = game_.inventories_.accounts(call_);
    answer.playerName = record.name;
    return;
  }
  // These ids have passed through a change of the wallet, which is why the account is dereferenced
  // without a test.
  for (const Text& id : changedCurrencies_)
    answer.walletAccounts.push_back(*game_.wallets_.findAccount(id, call_));
  for (const Text& id : changedItems_)
    answer.inventoryAccounts.push_back(game_.inventories_.account(id, call_));
}

TessarinRequestResponse Player::finishAnswer(Briefing& briefing) {
  tellAccounts();
  briefing.tell(record, repeat_, answer);
  const Json events = reflect::toValue(describeEventRequirements(*this));
  if (briefing.isNews(Subject::Events, events, repeat_)) call_.dataUpdated["eventRequirements"] = events;
  return std::move(answer);
}

// The key is derived from the mission's chapter group and the present time, so victories of an
// earlier period aren't found under it. The result is null when the mission has no history, no
// chapter group or no entry for the present period.
const MissionHistory* Player::GetMissionHistory(std::string_view missionId) const {
  const MissionHistorySplinteredState* part = record.histories.find(missionId);
  const ChapterGroup* group = part ? content.TryGetChapterGroupFromMissionId(missionId) : nullptr;
  return group ? part->data.missionHistories.find(
                     MissionHistoryUtils::GetPeriodKey(*group, content, exactTime()))
               : nullptr;
}

bool Player::IsDifficultyCompleted(std::string_view difficultyId) const {
  // GetMissionHistory may return null here, and the first history that has the difficulty decides.
  for (const auto& [missionId, part] : record.histories)
    if (const auto* found = MissionHistoryUtils::FindDifficulty(GetMissionHistory(missionId), difficultyId))
      return found->difficultyCompleted;
  return false;
}

bool Player::IsSubscribed(std::string_view subscriptionId) const {
  const SubscriptionSplinteredState* part = record.subscriptions.find(subscriptionId);
  return part && std::ranges::any_of(part->data.endDatePerProvider,
                                     [&](auto& end) { return end.value > exactTime(); });
}

// No account gives nullopt, which differs from a balance of 0: HasCurrency is true for an account
// that is empty.
std::optional<std::int32_t> Player::GetSynchedBalance(std::string_view currencyId) const {
  const auto account = game_.wallets_.findAccount(currencyId, call_);
  return account ? std::optional(account->balance) : std::nullopt;
}

}  // namespace backend::game
