#pragma once
#include "Data/Popups/PopupData.h"
#include "GameData/Common.h"
#include "GameData/Rewards.h"
#include "engine/assets/Sprite.h"

namespace DataModels {
struct Character;
struct ContentUnlock;
struct Mastery;
}  // namespace DataModels
namespace Aldoran::Vantor::Wallet {
class Currency;
}

// Popups about the player, his characters and his progress.
namespace Tessarin {

class FindDefinition;

// The character that the player has chosen is on a squad mission.
struct BusyCharacterPopupData : PopupData {
  Text DescriptionKey;  // "busyCharacter_desc" or "busyCharacterSelected_desc".
  Event<> OnGoToSquadMissionRequested;
};

// Something new is available in the game.
struct ContentUnlockPopupData : PopupData {
  Ref<Sprite> LeftSprite;
  Ref<Sprite> RightSprite;
  Ref<Sprite> CentreSprite;
  const DataModels::ContentUnlock* ContentUnlockData = nullptr;
  Event<const Text&> OnChapterSelected;  // Passes the chapter's id.

  ContentUnlockPopupData() { ListType = PopupListType::ReturnToWorldMap; }
};

// Asks whether content may be downloaded now.
struct DownloadPopupData : PopupData {
  std::int64_t DownloadBytes = 0;
  Event<> OnDownloadRequested;
};

class EditNamePopupData : public PopupData {
 public:
  enum class State { Editing, Success, Failure };

  Text TitleKey;
  Text DescriptionKey;
  Text VantorId;             // The player's id on the backend.
  Text ForbiddenCharacters;  // Characters that a name must not contain.
  bool IsFTUE = false;
  Event<const std::string&> OnEditNameRequested;
  Event<State> OnStateChanged;  // Raised each time that the state is set, even to the same value.

  State GetCurrentState() const { return _currentState; }
  void SetCurrentState(State state) {
    _currentState = state;
    OnStateChanged(state);
  }

 private:
  State _currentState = State::Editing;
};

// Lists the places where a currency can be found.
struct FindPopupData : PopupData {
  Text CurrencyId;
  const DataModels::Character* Character = nullptr;  // The character whose DNA the currency is, or null.
  std::vector<std::shared_ptr<FindDefinition>> FindDefinitions;
  // What the player needs the currency for; absent when there is nothing in particular.
  std::optional<DataModels::Cost> Cost;
  // Raised when he chooses one of the places. The popup closes afterwards.
  Event<const GoToData&> OnGoToRequested;
};

struct MasteryLevelUpPopupData : PopupData {
  const DataModels::Mastery* Mastery = nullptr;
  std::int32_t Level = 0;
  List<Reward> RewardList;
};

struct RateAppPopupData : PopupData {
  Event<> OnPositiveFeedbackRequested;
  Event<std::int32_t> OnWriteToUsRequested;  // Passes the number of stars that the player has given.
  Event<> OnCloseRequested;
};

// Offers to make up for a missed day of a calendar.
struct WelcomeBackCatchUpPopupData : PopupData {
  std::int32_t IndexDay = 0;
  std::int32_t WelcomeBackDayState = 0;
  Ref<Aldoran::Vantor::Wallet::Currency> WelcomeBackCurrency;
  List<Cost> Costs;
  DataModels::Reward Reward;
  Event<WelcomeBackCatchUpPopupData&, const List<Cost>&> OnCatchUpRequested;
};

}  // namespace Tessarin
