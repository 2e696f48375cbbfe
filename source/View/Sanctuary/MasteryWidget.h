#pragma once
#include "GameData/Rewards.h"
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace DataModels {
struct Character;
struct Mastery;
}  // namespace DataModels

namespace Tessarin {

class CharacterIconWidget;
class GameDefinitions;
class GameObjectPoolerComponent;
class ItemAmountWidget;
class MasteryWidget;
class ProgressBarWidget;
class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;
class UserDataController;
struct CharacterDatabase;
struct LevelableWithXp;

// The list of masteries. Those that the player has and those that he lacks have cards of their own.
class MasteryPoolingScrollHandler final : public MultiplePoolingScrollHandler {
 public:
  Event<MasteryWidget&, int> OnShowMasteryWidget, OnHideMasteryWidget;

 protected:
  void UpdateShownItem(SceneObject& item, int index) override;
  void UpdateHiddenItem(SceneObject& item, int index) override;
};

struct MasteryWidgetFields {
  Ref<Label> _levelText, _currentMasteryXpText, _neededMasteryXpText, _titleText, _familyBonusText;
  Ref<Label> _highestLevelText;  // Replaces the experience when there is no next level.
  Ref<ProgressBarWidget> _masteryXpProgressBar;
  float _progressBarUpdateTime = 0.3f;  // Seconds.
  Ref<Picture> _masteryIcon, _masteryXpIcon;
  Ref<SceneObject> _iconsParent;
  Ref<GameObjectPoolerComponent> _iconPool, _lockedIconPool;  // Holds CharacterIconWidgets.
  Ref<SceneObject> _bonusTitle, _familyRewardsTitle;
  Ref<SceneObject> _rewardsParent;
  Ref<GameObjectPoolerComponent> _rewardsPool;  // Holds ItemAmountWidgets.
};

// The card of a mastery, which strengthens one family of creatures: its level, who belongs to it, what it does, and
// what its next level brings. Levels are counted from 0 in the player's data and shown from 1.
class MasteryWidget final : public Component, MasteryWidgetFields {
 public:
  struct Services {
    Ref<const SpritesContainer> Sprites;
    Ref<const UserDataController> UserData;
    Ref<const GameDefinitions> Definitions;
    Ref<const RewardController> Rewards;
    Ref<const ILocalizationProvider> Localization;
    Ref<const Tessarin::CharacterDatabase> CharacterDatabase;
    Ref<TooltipControllerBehaviour> Tooltip;
    Ref<MasteryPoolingScrollHandler> List;  // The list that shows the card.
  };

  Event<const Text&> OnDinosaurRequest;  // The player wants to see the creature of that id.

  void Initialize(Services services);
  void Setup(const DataModels::Mastery& mastery, const std::vector<const DataModels::Character*>& characters,
             bool masteryUnlocked);
  void Teardown();

 private:
  struct ShownIcon {
    Ref<CharacterIconWidget> Icon;
    Ref<GameObjectPoolerComponent> Pool;
  };

  void UpdateMasteryData();
  void ShowExperience();
  void ShowFamilyBonus();
  void HandlePlayerDataUpdated();
  void AddIcon(const DataModels::Character& character);
  void AddReward(const Reward& reward);
  const LevelableWithXp* GetMasteryData() const;  // Null when the player has none.
  int GetLevel() const;
  int GetXp() const;
  bool HasNextLevel() const;
  int GetNextMasteryCost() const;  // The experience that the next level takes.

  Services _with;
  const DataModels::Mastery* _mastery = nullptr;
  std::vector<ShownIcon> _dinosaurIcons;
  std::vector<Ref<ItemAmountWidget>> _rewardIcons;
  List<Reward> _predictedRewards;  // Of the next level.
};

}  // namespace Tessarin
