#pragma once
#include "GameData/Rewards.h"
#include "framework/Names.h"

namespace engine {
class Label;
class ParticleEffect;
}  // namespace engine

namespace Tessarin {

class BaseUISubsystem;
class GameDefinitions;
class LevelUpView;
class ProgressBarWidget;
class RewardController;
class UserDataController;

struct PlayerLevelWidgetFields {
  Ref<Label> _levelText;
  Ref<Label> _currentXpText, _neededXpText;  // May be null.
  float _tweenDuration = 1;                  // Seconds in which the bar reaches a new value.
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<ParticleEffect> _fillVfx, _badgeVfx;  // Play while the bar fills; may be null.
};

// The player's own level and experience. The bar runs through each level that he gains, and then the rewards of all
// of them are shown in a LevelUpView.
class PlayerLevelWidget final : public Component, PlayerLevelWidgetFields {
 public:
  struct Services {
    Ref<const ILocalizationProvider> LocalizationProvider;
    Ref<const UserDataController> UserData;
    Ref<BaseUISubsystem> UI;
    Ref<const GameDefinitions> Definitions;
    Ref<const RewardController> Rewards;
  };

  // The origin for analytics, the rewards that were shown, and all that have come.
  Event<const Text&, const List<Reward>&, const List<Reward>&> OnLevelUpViewClosed;

  // The bar begins at the player's own level and experience unless others are given.
  void Setup(const Services& services, std::optional<int> startLevel = {}, std::optional<int> startXp = {});

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void Subscribe();
  void Unsubscribe();
  void ShowLevel();
  void StartBarAt(int xp);
  // How much experience the level takes; a negative one stands for the player's next level.
  float GetXpCostAmount(int targetLevel) const;
  void UpdateXp();
  void HandleBarFilled();
  void HandleBarMoveComplete();
  Task<> ShowLevelUpAsync(int previousLevel, int newLevel);
  void HandleLevelUpViewClosed();

  Services _with;
  int _previousLevel = 0;  // Shown before the bar began to move.
  int _level = 0;          // Shown now.
  List<Reward> _rewards;   // All that have come since the last level-up view closed.
  List<Reward> _levelUpRewards;
  Ref<LevelUpView> _levelUpView;
};

}  // namespace Tessarin
