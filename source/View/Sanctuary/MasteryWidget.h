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

// The list of masteries. Masteries that the player has and those that are still locked have different
// templates.
class MasteryPoolingScrollHandler final : public MultiplePoolingScrollHandler {
 public:
  Event<MasteryWidget&, int> OnShowMasteryWidget, OnHideMasteryWidget;

 protected:
  void UpdateShownItem(SceneObject& item, int index) override;
  void UpdateHiddenItem(SceneObject& item, int index) override;
};

struct MasteryWidgetFields {
  Ref<Label> _levelText, _currentMasteryXpText, _neededMasteryXpText, _titleText, _familyBonusText;
  Ref<Label> _highestLevelText;  // Replaces the experience at the highest level.
  Ref<ProgressBarWidget> _masteryXpProgressBar;
  float _progressBarUpdateTime = 0.3f;  // Seconds.
  Ref<Picture> _masteryIcon, _masteryXpIcon;
  Ref<SceneObject> _iconsParent;
  Ref<GameObjectPoolerComponent> _iconPool, _lockedIconPool;  // Contain CharacterIconWidgets.
  Ref<SceneObject> _bonusTitle, _familyRewardsTitle;
  Ref<SceneObject> _rewardsParent;
  Ref<GameObjectPoolerComponent> _rewardsPool;  // Contains ItemAmountWidgets.
};

// The card of a mastery, which strengthens a family of creatures: its level, its creatures, its effect, and
// the rewards of the next level. Levels count from 0 in the player's data and from 1 on the screen.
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

  Event<const Text&> OnDinosaurRequest;  // Raised when the player wants to see the creature with that id.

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
  const LevelableWithXp* GetMasteryData() const;  // Returns null when the player doesn't have the mastery.
  int GetLevel() const;
  int GetXp() const;
  bool HasNextLevel() const;
  int GetNextMasteryCost() const;  // Returns the experience that the next level needs.

  Services _with;
  const DataModels::Mastery* _mastery = nullptr;
  std::vector<ShownIcon> _dinosaurIcons;
  std::vector<Ref<ItemAmountWidget>> _rewardIcons;
  List<Reward> _predictedRewards;  // The rewards of the next level.
};

}  // namespace Tessarin
