/*
 * Shows the player's level and XP, moves the bar when they change and presents the rewards of new
 * levels. Updates of the player's data start the bar, each filling of it raises the shown level by
 * one, and the end of the movement opens the level-up view. Meanwhile _level is the level on
 * display, which may lag behind the player's real one, and _previousLevel is where the movement
 * began. Rewards are collected as they arrive and kept until the view closes. Setup() must supply
 * the services before data can be shown.
 */
#include "View/WorldMap/PlayerLevelWidget.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "GameData/Progressions.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/BaseUISubsystem.h"
#include "View/Rewards/LevelUpView.h"
#include "View/WaitingView.h"
#include "engine/canvas/Label.h"
#include "engine/rendering/ParticleEffect.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::PlayerLevelWidget, engine::Component,
                               Tessarin::PlayerLevelWidgetFields>;

namespace Tessarin {

static constexpr float kLongestWaitForRewards = 10;  // Seconds.

void PlayerLevelWidget::Setup(const Services& services, std::optional<int> startLevel,
                              std::optional<int> startXp) {
  // Has to come before _with is replaced, since the old services lead to the player whose events
  // must be left.
  Unsubscribe();
  _with = services;
  const PlayerDataController& player = _with.UserData->GetPlayerDataController();
  // A start below the real level lets the bar catch up. From 4 with a player at 6, UpdateXp()
  // sends the bar from 4 to 6, and each filling raises the number by one.
  _level = startLevel.value_or(player.GetLevel());
  Subscribe();
  ShowLevel();
  StartBarAt(startXp.value_or(player.GetXp()));
  UpdateXp();
}

void PlayerLevelWidget::onEnabled() {
  _progressBarWidget->OnProgressBarFilled.add(this, &PlayerLevelWidget::HandleBarFilled);
  _progressBarWidget->OnProgressBarMoveComplete.add(this, &PlayerLevelWidget::HandleBarMoveComplete);
  // The widget may be enabled before Setup(). Later, it takes over the current values without
  // animating what changed while it was disabled.
  if (!_with.UserData) return;
  const PlayerDataController& player = _with.UserData->GetPlayerDataController();
  Subscribe();
  _level = player.GetLevel();
  ShowLevel();
  StartBarAt(player.GetXp());
  ShowXp();
}

void PlayerLevelWidget::onDisabled() {
  _progressBarWidget->OnProgressBarFilled.remove(this);
  _progressBarWidget->OnProgressBarMoveComplete.remove(this);
  Unsubscribe();
}

void PlayerLevelWidget::Subscribe() {
  // Setup() and onEnabled() both subscribe, so earlier handlers are removed to keep rewards from
  // being collected twice.
  Unsubscribe();
  PlayerDataController& player = _with.UserData->GetPlayerDataController();
  player.OnDataUpdated.add(this, &PlayerLevelWidget::UpdateXp);
  player.OnRewardsReceived.add(this, [this](const List<Reward>& rewards) {
    for (const Reward& reward : rewards) _rewards.push_back(reward);
  });
}

void PlayerLevelWidget::Unsubscribe() {
  if (!_with.UserData) return;
  PlayerDataController& player = _with.UserData->GetPlayerDataController();
  player.OnDataUpdated.remove(this);
  player.OnRewardsReceived.remove(this);
}

// ---- The bar

void PlayerLevelWidget::ShowLevel() {
  _levelText->setText(_with.LocalizationProvider->GetText("int_number", {_level}));
}

void PlayerLevelWidget::StartBarAt(int xp) {
  _shownXp = xp;
  _progressBarWidget->Setup(_tweenDuration, /*isLooping=*/true);
  const float cost = GetXpCostAmount(-1), start = static_cast<float>(xp);
  // A cost of 0 means that no next level was found. The XP then serve as their own maximum: 120 XP
  // give 120 of 120, a full bar.
  _progressBarWidget->ResetProgressBarFill(start, cost == 0 ? start : cost);
}

// Finds the "xp" cost in the band of the level after the displayed one, or returns 0 if any step
// of the search finds nothing. A negative target asks for a single level. Otherwise the quantity
// is counted from the player's real level, so target 8 for a player at 6 gives 2.
float PlayerLevelWidget::GetXpCostAmount(int targetLevel) const {
  const GameContent& content = _with.Definitions->GetGameContent();
  const XpProgressionList* levels =
      content.XpProgressions.find(content.GetGameConstants().sanctuaryXpProgressionId);
  const XpProgression* band = levels ? levels->TryGetProgression(_level + 1) : nullptr;
  const ProgressionCostList* costs =
      band ? content.ProgressionCosts.find(band->progressionCostsArrayId) : nullptr;
  if (!costs) return 0;
  const int playerLevel = _with.UserData->GetPlayerDataController().GetLevel();
  for (const ProgressionCost& cost : costs->progressionCosts)
    if (cost.type == "xp")
      return static_cast<float>(
          UserDataUtils::GetCost(cost, *_with.UserData, content, {},
                                 {targetLevel < 0 ? 1 : targetLevel - playerLevel, "Level"})
              .amount);
  return 0;
}

void PlayerLevelWidget::UpdateXp() {
  // An update during a movement keeps the level at which it began. If the bar leaves 4 for 5 and
  // the player reaches 6 meanwhile, one view covers 4 to 6.
  if (!_progressBarWidget->IsMoving()) _previousLevel = _level;
  const PlayerDataController& player = _with.UserData->GetPlayerDataController();
  const GameContent& content = _with.Definitions->GetGameContent();
  if (content.XpProgressions.contains(content.GetGameConstants().sanctuaryXpProgressionId)) {
    _progressBarWidget->UpdateProgressBarFill(player.GetXp(), _level, player.GetLevel(),
                                              [this](int level) { return GetXpCostAmount(level); });
    // The exchange stores the new XP and compares the old ones with them, so an update that leaves
    // the XP unchanged doesn't replay the effects.
    const bool hasChanged = std::exchange(_shownXp, player.GetXp()) != player.GetXp();
    for (const Ref<ParticleEffect>& effect : {_fillVfx, _badgeVfx}) {
      if (!effect || !hasChanged) continue;
      effect->object().setActive(false);  // Its clip begins anew.
      effect->object().setActive(true);
      effect->play();
    }
  }
  ShowXp();
}

void PlayerLevelWidget::ShowXp() {
  const ILocalizationProvider& texts = *_with.LocalizationProvider;
  if (_currentXpText)
    _currentXpText->setText(texts.GetInt(_with.UserData->GetPlayerDataController().GetXp()));
  if (_neededXpText)
    _neededXpText->setText(texts.GetText("partial_fraction_number", {toInt(GetXpCostAmount(-1))}));
}

void PlayerLevelWidget::HandleBarFilled() {
  ++_level;
  ShowLevel();
}

void PlayerLevelWidget::HandleBarMoveComplete() {
  const int previousLevel = _previousLevel, newLevel = _with.UserData->GetPlayerDataController().GetLevel();
  // The view opens only if the bar has filled at least once since _previousLevel was taken. Both
  // levels are copied first, as the coroutine outlasts this call.
  if (previousLevel < _level && previousLevel >= 0) forget(ShowLevelUpAsync(previousLevel, newLevel));
  // Brings the display back in line with the player's data, whatever number of fillings was
  // counted.
  _level = newLevel;
  if (_fillVfx) _fillVfx->stop();
}

// ---- The rewards of new levels

Task<> PlayerLevelWidget::ShowLevelUpAsync(int previousLevel, int newLevel) {
  {
    // They come with the answer that raised the level, or soon after it. A level may also have none.
    const WaitingScreen waiting(*_with.UI);
    // Waits frame by frame until the first reward arrives or the time is up. The waiting screen
    // lasts as long as the enclosing block.
    const float end = Loop::gameTime() + kLongestWaitForRewards;
    while (_rewards.empty() && Loop::gameTime() < end) co_await nextFrame();
  }
  List<Reward> predicted;
  LevelProgressionUtils::FillPlayerLevelUpRewards(
      previousLevel, newLevel, _with.Definitions->GetGameContent(), *_with.UserData, predicted);
  // _rewards holds everything received since it was last cleared, so it is narrowed to what these
  // levels are expected to give.
  List<Reward> received = RewardsUtils::FilterByPredictedRewards(_rewards, predicted);
  // If the view of an earlier level-up is still open, its rewards are carried over. They must be
  // copied before _levelUpRewards is emptied and filled anew.
  if (_levelUpView)
    for (const Reward& shown : _levelUpRewards) received.push_back(shown);
  _levelUpRewards = noItems;
  _with.Rewards->GetRewardsToDisplay(received, _levelUpRewards, /*openGacha=*/false);

  _levelUpView = _with.UI->ShowView<LevelUpView>({.Rewards = _levelUpRewards});
  if (!_levelUpView) co_return;
  // The view may be the one that is already open, with handlers from the last time.
  _levelUpView->OnCloseRequested.remove(this);
  _levelUpView->OnCloseRequested.add(this, &PlayerLevelWidget::HandleLevelUpViewClosed);
  // Otherwise the back key would reach the screen below.
  _levelUpView->OnBackRequested.remove(this);
  _levelUpView->OnBackRequested.add(this, [this] {
    HandleLevelUpViewClosed();
    return true;
  });
}

void PlayerLevelWidget::HandleLevelUpViewClosed() {
  // Runs on every way out, including the early return, but only after the listeners and
  // CloseView() have used the rewards and the view.
  const OnExit forgetRewards([this] {
    _rewards = noItems;
    _levelUpRewards = noItems;
    _levelUpView = nullptr;
  });
  if (!_levelUpView) return;
  // The handlers go before the view is closed, so an event raised during the closing can't lead
  // back here.
  _levelUpView->OnCloseRequested.remove(this);
  _levelUpView->OnBackRequested.remove(this);
  OnLevelUpViewClosed("sanctuary_upgrade", _levelUpRewards, _rewards);
  _with.UI->CloseView(_levelUpView.get());
}

}  // namespace Tessarin
