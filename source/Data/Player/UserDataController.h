#pragma once
#include "Data/Backend/ServerDataDispatcher.h"
#include "Data/Rules/IPlayerState.h"
#include "engine/tasks/Service.h"
#include "framework/IDisposable.h"
#include "framework/Names.h"

namespace Aldoran {
namespace Network {
class IJSONSerializer;
}
namespace Vantor::Core {
class VantorCore;
}
namespace Vantor::Economy {
class VantorEconomy;
}
namespace Vantor::Inventory {
class VantorInventory;
}
namespace Vantor::Time {
class VantorTime;
}
namespace Vantor::Wallet {
class VantorWallet;
}
}  // namespace Aldoran

namespace Tessarin {

class AchievementDataController;
class ActionQueuesDataController;
class AdDataController;
class AssignmentsDataController;
class CurrentMissionDataController;
class DailyObjectiveDataController;
class EventDataController;
class GameDefinitions;
class GeneratedMissionDataController;
class LeaderboardsController;
class MessageDataController;
class MissionHistoryDataController;
class PlayerDataController;
class SalesController;
class SquadMissionsDataController;
class StoreOfferDataController;
class SubscriptionDataController;
class UnlockablesDataController;
class WelcomeBackController;

// The client's copy of all the player's data on the backend. There is one for each session. It has a
// controller for each kind of data (Data/Player/, Data/Store/), and passes each of them its part of every
// answer. Screens read a controller, and read it again when it raises its event:
//
//   userData.GetUnlockablesDataController().OnDataUpdated.add(this, &RosterView::Refresh);
//
// The rules of Data/Rules/ and Data/Rewards/ use it as their IPlayerState. Its creator has to register it
// with the session's container, where BackendCore finds it.
class UserDataController final : public Service, public IPlayerState, public IDisposable {
 public:
  using Core = Aldoran::Vantor::Core::VantorCore;
  using Economy = Aldoran::Vantor::Economy::VantorEconomy;
  using Inventory = Aldoran::Vantor::Inventory::VantorInventory;
  using Time = Aldoran::Vantor::Time::VantorTime;
  using Wallet = Aldoran::Vantor::Wallet::VantorWallet;

  UserDataController(Container& container, std::shared_ptr<GameDefinitions> gameDefinitions,
                     std::shared_ptr<Aldoran::Network::IJSONSerializer> jsonSerializer,
                     std::shared_ptr<ILocalizationProvider> localizationProvider);
  ~UserDataController() override;
  void Dispose() override;

  PlayerDataController& GetPlayerDataController() const { return *_player; }
  UnlockablesDataController& GetUnlockablesDataController() const { return *_unlockables; }
  CurrentMissionDataController& GetCurrentMissionDataController() const { return *_currentMission; }
  MissionHistoryDataController& GetMissionHistoryDataController() const { return *_missionHistories; }
  GeneratedMissionDataController& GetGeneratedMissionDataController() const { return *_generatedMissions; }
  ActionQueuesDataController& GetActionQueuesDataController() const { return *_actionQueues; }
  AssignmentsDataController& GetAssignmentsDataController() const { return *_assignments; }
  MessageDataController& GetMessageDataController() const { return *_messages; }
  AchievementDataController& GetAchievementDataController() const { return *_achievements; }
  DailyObjectiveDataController& GetDailyObjectiveDataController() const { return *_dailyObjectives; }
  AdDataController& GetAdDataController() const { return *_ads; }
  StoreOfferDataController& GetStoreOfferDataController() const { return *_storeOffers; }
  EventDataController& GetEventDataController() const { return *_events; }
  WelcomeBackController& GetWelcomeBackController() const { return *_welcomeBack; }
  SquadMissionsDataController& GetSquadMissionsDataController() const { return *_squadMissions; }
  LeaderboardsController& GetLeaderboardsController() const { return *_leaderboards; }
  SalesController& GetSalesController() const { return *_sales; }
  SubscriptionDataController& GetSubscriptionDataController() const { return *_subscriptions; }

  Wallet& GetWallet() const { return *_wallet; }
  Inventory& GetInventory() const { return *_inventory; }
  Economy& GetEconomy() const { return *_economy; }
  Time& GetTime() const { return *_time; }
  Core& GetCore() const { return *_core; }

  // The entrance for all new data, including answers that the client itself has invented.
  ServerDataDispatcher& GetServerDataDispatcher() { return _serverDataDispatcher; }

  const PlayerServerData& GetProfile() const override;
  const Map<CharacterSplinteredState>& GetOwnedCharacters() const override;
  const MissionHistory* GetMissionHistory(std::string_view missionId) const override;
  bool IsDifficultyCompleted(std::string_view difficultyId) const override;
  bool IsSubscribed(std::string_view subscriptionId) const override;
  bool HasCurrency(std::string_view currencyId) const override;
  std::optional<std::int32_t> GetSynchedBalance(std::string_view currencyId) const override;
  std::optional<BonusDamageRatioAgainstFaction> TryGetCharacterFactionBonus(
      const Character& character, const GameContent& gameContent) const override;

  // States set it while a claim of challenges is being sent, so that there is no second one.
  bool ChallengeRequestSent = false;

 private:
  void RouteAccounts();
  void RouteStateParts();
  void RouteRecords();
  void UpdateCharacter(const CharacterSplinteredState& character);

  // The controllers have plain references to these, and to the controllers above them, so the order matters.
  std::shared_ptr<GameDefinitions> _gameDefinitions;
  std::shared_ptr<Aldoran::Network::IJSONSerializer> _jsonSerializer;
  std::shared_ptr<ILocalizationProvider> _localizationProvider;
  std::shared_ptr<Economy> _economy;
  std::shared_ptr<Wallet> _wallet;
  std::shared_ptr<Inventory> _inventory;
  std::shared_ptr<Time> _time;
  std::shared_ptr<Core> _core;

  std::unique_ptr<PlayerDataController> _player;
  std::unique_ptr<UnlockablesDataController> _unlockables;
  std::unique_ptr<CurrentMissionDataController> _currentMission;
  std::unique_ptr<AssignmentsDataController> _assignments;
  std::unique_ptr<ActionQueuesDataController> _actionQueues;
  std::unique_ptr<AchievementDataController> _achievements;
  std::unique_ptr<DailyObjectiveDataController> _dailyObjectives;
  std::unique_ptr<GeneratedMissionDataController> _generatedMissions;
  std::unique_ptr<AdDataController> _ads;
  std::unique_ptr<StoreOfferDataController> _storeOffers;
  std::unique_ptr<MessageDataController> _messages;
  std::unique_ptr<EventDataController> _events;
  std::unique_ptr<MissionHistoryDataController> _missionHistories;
  std::unique_ptr<WelcomeBackController> _welcomeBack;
  std::unique_ptr<SquadMissionsDataController> _squadMissions;
  std::unique_ptr<LeaderboardsController> _leaderboards;
  std::unique_ptr<SalesController> _sales;
  std::unique_ptr<SubscriptionDataController> _subscriptions;

  ServerDataDispatcher _serverDataDispatcher;
};

}  // namespace Tessarin
