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
  float _tweenDuration = 1;                  // How many seconds the bar takes to a new value.
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<ParticleEffect> _fillVfx, _badgeVfx;  // Play while the bar fills; may be null.
};

// The player's level and experience. The bar runs through all levels that the player gains. Then the rewards
// of all of them are shown in a LevelUpView.
class PlayerLevelWidget final : public Component, PlayerLevelWidgetFields {
 public:
  struct Services {
    Ref<const ILocalizationProvider> LocalizationProvider;
    Ref<const UserDataController> UserData;
    Ref<BaseUISubsystem> UI;
    Ref<const GameDefinitions> Definitions;
    Ref<const RewardController> Rewards;
  };

  // Passes the origin for analytics, the rewards that were shown, and all rewards that were received.
  Event<const Text&, const List<Reward>&, const List<Reward>&> OnLevelUpViewClosed;

  // The bar starts at the given level and experience, or otherwise at the player's own.
  void Setup(const Services& services, std::optional<int> startLevel = {}, std::optional<int> startXp = {});

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void Subscribe();
  void Unsubscribe();
  void ShowLevel();
  void ShowXp();
  void StartBarAt(int xp);
  // Returns the experience that the level needs. A negative level stands for the player's next one.
  float GetXpCostAmount(int targetLevel) const;
  void UpdateXp();
  void HandleBarFilled();
  void HandleBarMoveComplete();
  Task<> ShowLevelUpAsync(int previousLevel, int newLevel);
  void HandleLevelUpViewClosed();

  Services _with;
  int _previousLevel = 0;  // The level before the bar started to move.
  int _level = 0;          // The displayed level.
  int _shownXp = 0;        // The experience to which the bar moves.
  List<Reward> _rewards;   // All rewards that were received since the last LevelUpView was closed.
  List<Reward> _levelUpRewards;
  Ref<LevelUpView> _levelUpView;
};

}  // namespace Tessarin
