/*
 * Creates the controllers that hold the player's data and connects them to _serverDataDispatcher,
 * through which the backend's answers reach them. The constructor sets up the routes in three
 * groups: accounts for the wallet and inventory, parts of the player's state, and separate records
 * such as messages or leaderboards. After that, data flows from the dispatcher straight into a
 * controller, and the getters at the end pass questions on to the controller that has the answer.
 * Dispose() cuts the routes.
 */
#include "Data/Player/UserDataController.h"

#include "Data/Player/AchievementDataController.h"
#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/AdDataController.h"
#include "Data/Player/AssignmentsDataController.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Store/SalesController.h"
#include "Data/Store/StoreOfferDataController.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

// Members are initialized in the order in which the class declares them, not in the order of this
// list. The definitions, the serializer, the localization provider and the services from the
// container therefore have to be declared before the controllers, which receive references to
// them. SalesController also receives this object while it is still being built, so its
// constructor must not ask it for anything that is created later.
UserDataController::UserDataController(Container& container, std::shared_ptr<GameDefinitions> gameDefinitions,
                                       std::shared_ptr<Aldoran::Network::IJSONSerializer> jsonSerializer,
                                       std::shared_ptr<ILocalizationProvider> localizationProvider)
    : _gameDefinitions(std::move(gameDefinitions)),
      _jsonSerializer(std::move(jsonSerializer)),
      _localizationProvider(std::move(localizationProvider)),
      _economy(container.GetInstance<Economy>()),
      _wallet(container.GetInstance<Wallet>()),
      _inventory(container.GetInstance<Inventory>()),
      _time(container.GetInstance<Time>()),
      _core(container.GetInstance<Core>()),
      _player(std::make_unique<PlayerDataController>()),
      _unlockables(std::make_unique<UnlockablesDataController>()),
      _currentMission(std::make_unique<CurrentMissionDataController>()),
      _assignments(std::make_unique<AssignmentsDataController>()),
      _actionQueues(std::make_unique<ActionQueuesDataController>(*_gameDefinitions)),
      _achievements(std::make_unique<AchievementDataController>(*_gameDefinitions)),
      _dailyObjectives(std::make_unique<DailyObjectiveDataController>(*_gameDefinitions)),
      _generatedMissions(std::make_unique<GeneratedMissionDataController>(*_gameDefinitions)),
      _ads(std::make_unique<AdDataController>()),
      _storeOffers(std::make_unique<StoreOfferDataController>()),
      _messages(std::make_unique<MessageDataController>(*_time)),
      _events(std::make_unique<EventDataController>(*_core, *_gameDefinitions, *_jsonSerializer, *_time,
                                                    *_localizationProvider)),
      _missionHistories(std::make_unique<MissionHistoryDataController>(*_gameDefinitions, *_time)),
      _welcomeBack(std::make_unique<WelcomeBackController>(*_time, *_gameDefinitions)),
      _squadMissions(std::make_unique<SquadMissionsDataController>()),
      _leaderboards(std::make_unique<LeaderboardsController>()),
      _sales(std::make_unique<SalesController>(*_gameDefinitions, *this, *_time)),
      _subscriptions(std::make_unique<SubscriptionDataController>(*_time)) {
  // The routes come last, because they take the addresses of controllers that must exist by then.
  RouteAccounts();
  RouteStateParts();
  RouteRecords();
}

// Defined here, where the controllers' headers are included, because a std::unique_ptr needs the
// complete type to delete its object.
UserDataController::~UserDataController() = default;

void UserDataController::Dispose() {
  // Replacing the dispatcher drops its handlers with it. The controllers stay, with their data,
  // until this object is destroyed.
  _serverDataDispatcher = {};  // A request may outlive the session, and its answer must reach nobody then.
  _events->Dispose();
}

void UserDataController::RouteAccounts() {
  _serverDataDispatcher.OnWalletAccountsUpdated.add(this, [this](const auto& accounts) {
    // An answer's accounts are passed as an incomplete list, so a currency that is absent from
    // them isn't to be taken for one that the player has lost. The inventory below follows the
    // same rule.
    _wallet->ApplyFetchedCurrencyStates(accounts, /*isListComplete=*/false);
  });
  _serverDataDispatcher.OnInventoryAccountsUpdated.add(this, [this](const auto& accounts) {
    _inventory->ApplyFetchedStates(accounts, /*isListComplete=*/false);
  });
}

void UserDataController::RouteStateParts() {
  ServerDataDispatcher& parts = _serverDataDispatcher;
  // Connects both events of a part to the controller's UpdateData() and DeleteData(). The lambdas
  // keep a plain pointer, which is enough because this object owns the controller. The calls go
  // through lambdas, so each controller may have its own parameter type.
  const auto route = [this](auto& updated, auto& deleted, auto* controller) {
    updated.add(this, [controller](const auto& part) { controller->UpdateData(part); });
    deleted.add(this, [controller](const auto& part) { controller->DeleteData(part); });
  };
  // Doesn't fit route(), because this event also passes the rewards of the answer, which the
  // player's controller needs to announce them with the level-ups.
  parts.OnPlayerUpdated.add(
      this, [this](const auto& part, const auto& rewards) { _player->UpdateData(part, rewards); });
  // Updates take a detour through UpdateCharacter(), which filters out unknown definitions.
  // Deletions need no such check: erasing a character that was never stored changes nothing in the
  // map.
  parts.OnCharacterUpdated.add(this, &UserDataController::UpdateCharacter);
  parts.OnCharacterDeleted.add(_unlockables.get(), &UnlockablesDataController::DeleteData);
  // Unlike characters, histories aren't filtered here: the controller itself warns of an unknown
  // mission and still stores it.
  parts.OnMissionHistoryUpdated.add(_missionHistories.get(), &MissionHistoryDataController::UpdateData);
  route(parts.OnAssignmentUpdated, parts.OnAssignmentDeleted, _assignments.get());
  route(parts.OnGeneratedMissionUpdated, parts.OnGeneratedMissionDeleted, _generatedMissions.get());
  route(parts.OnAdWatchedUpdated, parts.OnAdWatchedDeleted, _ads.get());
  route(parts.OnWelcomeBackUpdated, parts.OnWelcomeBackDeleted, _welcomeBack.get());
  route(parts.OnSquadMissionsUpdated, parts.OnSquadMissionsDeleted, _squadMissions.get());
  route(parts.OnSubscriptionUpdated, parts.OnSubscriptionDeleted, _subscriptions.get());
}

void UserDataController::RouteRecords() {
  ServerDataDispatcher& records = _serverDataDispatcher;
  records.OnActionQueueUpdated.add(_actionQueues.get(), &ActionQueuesDataController::UpdateActionQueue);
  records.OnMissionInfoUpdated.add(_currentMission.get(), &CurrentMissionDataController::SetMissionInfo);
  records.OnMessagesUpdated.add(_messages.get(), &MessageDataController::UpdateData);
  // Deleted messages come with their data, which the controller writes to them before it lists
  // them as updated.
  records.OnMessagesDeleted.add(_messages.get(), &MessageDataController::DeleteData);
  records.OnAchievementsUpdated.add(_achievements.get(), &AchievementDataController::UpdateData);
  records.OnDailyObjectivesUpdated.add(_dailyObjectives.get(), &DailyObjectiveDataController::UpdateData);
  records.OnStoreOffersUpdated.add(_storeOffers.get(), &StoreOfferDataController::UpdateData);
  // The name comes apart from the player's state, so either may arrive first, and a new state
  // leaves the name as it is.
  records.OnPlayerNameUpdated.add(_player.get(), &PlayerDataController::UpdatePlayerProfile);
  // This is how the scores of SendGetLeaderboardScoresRequestAsync() get to the controller, and
  // why that function doesn't hand over a result.
  records.OnLeaderboardScoresUpdated.add(_leaderboards.get(), &LeaderboardsController::UpdateData);
}

// Ignores a character without a definition, because every rule and screen looks that up.
void UserDataController::UpdateCharacter(const CharacterSplinteredState& character) {
  // Tests against the content at the time of arrival. A character that is turned away isn't kept,
  // so it appears only if it is sent again once the content has its definition.
  if (_gameDefinitions->GetGameContent().Characters.contains(character.data.definitionId))
    _unlockables->UpdateData(character);
  else
    WarnOfUnknownDefinition("character", character.data.definitionId);
}

// The reference is to the controller's own state, which each update overwrites. Copy what has to
// outlast the next answer.
const PlayerServerData& UserDataController::GetProfile() const { return _player->GetData(); }

const Map<CharacterSplinteredState>& UserDataController::GetOwnedCharacters() const {
  // Includes predicted upgrades, so a level here may be one that the backend hasn't confirmed yet.
  return _unlockables->GetUnlockableCharacters();
}

const MissionHistory* UserDataController::GetMissionHistory(std::string_view missionId) const {
  return _missionHistories->GetMissionHistory(missionId);
}

bool UserDataController::IsDifficultyCompleted(std::string_view difficultyId) const {
  return _missionHistories->IsDifficultyCompleted(difficultyId);
}

bool UserDataController::IsSubscribed(std::string_view subscriptionId) const {
  return _subscriptions->IsSubscribed(subscriptionId);
}

bool UserDataController::HasCurrency(std::string_view currencyId) const {
  // Tells whether the wallet has an entry for the currency; the balance isn't looked at.
  return _wallet->GetCurrency(currencyId) != nullptr;
}

std::optional<std::int32_t> UserDataController::GetSynchedBalance(std::string_view currencyId) const {
  const auto currency = _wallet->GetCurrency(currencyId);
  // Empty in two cases: the wallet has no such currency, or it has one whose balance has no
  // synched value.
  return currency ? currency->GetBalance().GetSynched() : std::nullopt;
}

std::optional<BonusDamageRatioAgainstFaction> UserDataController::TryGetCharacterFactionBonus(
    const Character& character, const GameContent& gameContent) const {
  // May fill the controller's cache although this function is const, because constness doesn't
  // extend to the object behind the pointer.
  return _unlockables->TryGetCharacterFactionBonus(character, gameContent);
}

}  // namespace Tessarin
