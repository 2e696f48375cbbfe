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

// About the player, his characters and his progress.
namespace Tessarin {

class FindDefinition;

// The character that the player wants is away on a squad mission.
struct BusyCharacterPopupData : PopupData {
  Text DescriptionKey;  // "busyCharacter_desc" or "busyCharacterSelected_desc"
  Event<> OnGoToSquadMissionRequested;
};

// Something of the game is open now.
struct ContentUnlockPopupData : PopupData {
  Ref<Sprite> LeftSprite;
  Ref<Sprite> RightSprite;
  Ref<Sprite> CentreSprite;
  const DataModels::ContentUnlock* ContentUnlockData = nullptr;
  Event<const Text&> OnChapterSelected;  // Carries the chapter's id.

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
  Text VantorId;             // The player's id at the backend.
  Text ForbiddenCharacters;  // Characters that a name must not contain.
  bool IsFTUE = false;
  Event<const std::string&> OnEditNameRequested;
  Event<State> OnStateChanged;  // Raised each time the state is set, even to the same value.

  State GetCurrentState() const { return _currentState; }
  void SetCurrentState(State state) {
    _currentState = state;
    OnStateChanged(state);
  }

 private:
  State _currentState = State::Editing;
};

// Where to find a currency.
struct FindPopupData : PopupData {
  Text CurrencyId;
  const DataModels::Character* Character = nullptr;  // The character whose DNA this currency is, if any.
  std::vector<std::shared_ptr<FindDefinition>> FindDefinitions;
  std::optional<DataModels::Cost> Cost;    // What the player needs it for, if anything.
  Event<const GoToData&> OnGoToRequested;  // He has chosen one of the places. The popup closes after that.
};

struct MasteryLevelUpPopupData : PopupData {
  const DataModels::Mastery* Mastery = nullptr;
  std::int32_t Level = 0;
  List<Reward> RewardList;
};

struct RateAppPopupData : PopupData {
  Event<> OnPositiveFeedbackRequested;
  Event<std::int32_t> OnWriteToUsRequested;  // Carries the number of stars that the player gave.
  Event<> OnCloseRequested;
};

// Offers to catch up on a missed day of a calendar.
struct WelcomeBackCatchUpPopupData : PopupData {
  std::int32_t IndexDay = 0;
  std::int32_t WelcomeBackDayState = 0;
  Ref<Aldoran::Vantor::Wallet::Currency> WelcomeBackCurrency;
  List<Cost> Costs;
  DataModels::Reward Reward;
  Event<WelcomeBackCatchUpPopupData&, const List<Cost>&> OnCatchUpRequested;
};

}  // namespace Tessarin
