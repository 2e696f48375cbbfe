#pragma once
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace DataModels {
struct Character;
struct Mastery;
}  // namespace DataModels

namespace Tessarin {

class BaseUISubsystem;
class ItemPoolingScrollHandler;
class MasteryPoolingScrollHandler;
class MasteryWidget;
class PlayerLevelWidget;
struct CharacterDatabase;
struct RewardWidgetServices;

struct UpcomingRewardsWidgetFields {
  Ref<ItemPoolingScrollHandler> _upcomingRewardsContainer;
  Ref<Label> _upcomingRewardsTitleText;
};

// The rewards of the player level after the next one.
class UpcomingRewardsWidget final : public Component, UpcomingRewardsWidgetFields {
 public:
  void Setup(RewardWidgetServices services, Ref<const UserDataController> userDataController,
             Ref<const VantorGameDefinitionDataController> gameDefinitionDataController);
  void UpdateContent();
  void EmptyScroll();

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const UserDataController> _userDataController;
  Ref<const VantorGameDefinitionDataController> _gameDefinitionDataController;
};

struct SanctuaryViewFields {
  Ref<Button> _backButton, _dinosaurButton, _editNameButton, _masteryOpenButton, _masteryCloseButton;
  Ref<PlayerLevelWidget> _levelWidget;
  Ref<ItemPoolingScrollHandler> _rewardsContainer;  // The rewards of the next level.
  Ref<UpcomingRewardsWidget> _upcomingRewardsWidget;
  Ref<Label> _playerName, _playerNameSuffix;
  Ref<MasteryPoolingScrollHandler> _masteryPoolingScrollHandler;
  // Names of the list's templates for masteries that the player has, and for locked ones.
  Text _unlockedMasteryElementType = "Unlocked", _lockedMasteryElementType = "Locked";
  Text _openMasteriesAnimationTrigger = "OpenMasteries", _closeMasteriesAnimationTrigger = "CloseMasteries";
};

// The player's own screen: the name, the level with the rewards of the next ones, and the masteries, which
// strengthen families of creatures.
class SanctuaryView final : public TessarinView,
                            public ILocalizedView,
                            public ISessionSpriteView,
                            public IUserDataView,
                            public IGameContentView,
                            public IRewardView,
                            public ITooltipControllerView,
                            SanctuaryViewFields {
 public:
  struct Parameters {
    Ref<const Tessarin::CharacterDatabase> CharacterDatabase;
    bool IsPlayerNameEnabled = true;  // Whether the player can change the name.
    Ref<BaseUISubsystem> UI;          // Shows the rewards of a new level.
  };

  Event<const Text&> OnDinosaurRosterRequested;  // Passes a creature's id, or an empty text.
  Event<> OnEditNameRequested;
  Event<const Text&, const List<Reward>&, const List<Reward>&> OnLevelUpViewClosed;  // See PlayerLevelWidget.

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  struct ShownMastery {
    const DataModels::Mastery* Mastery = nullptr;
    std::vector<const DataModels::Character*> Characters;
    bool IsUnlocked = false;  // Whether the player has a creature of that family.
  };

  void ShowPlayerName(const std::string& name, const std::string& suffix);
  void ShowNextRewards();
  void ShowMasteries();
  std::vector<const DataModels::Character*> GetFamily(const DataModels::Mastery& mastery) const;
  bool HasOneOf(const DataModels::Mastery& mastery) const;
  void HandleMasteryShown(MasteryWidget& card, int index);
  void PlayTabAnimation(const Text& stateName);

  Parameters _shown;
  std::vector<ShownMastery> _masteries;
  std::shared_ptr<Routine> _currentAnimationRoutine;
};

}  // namespace Tessarin
