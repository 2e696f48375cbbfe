/*
 * Shows one league with its icon, background, rewards and its position relative to the player's
 * league, where a smaller index means a higher league. LeagueWidget::Setup stores the services and
 * the index first, because its helpers and the button read them from the members. The first reward
 * goes to the main cell and the rest to LeagueRewardsWidget, which takes its cells from a pool and
 * has to give them back. Both Setup methods may be called repeatedly, as they remove their own
 * button listeners before adding new ones. Teardown returns the pooled cells and detaches the
 * button.
 */
#include "View/Events/LeagueWidget.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Popups/LeaguePopupData.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Events/CurrentLeagueWidget.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LeagueRewardsWidget, engine::Component,
                               Tessarin::LeagueRewardsWidgetFields>;
template struct reflect::Class<Tessarin::LeagueWidget, engine::Component, Tessarin::LeagueWidgetFields>;

namespace Tessarin {
namespace {

void ShowLeagueReward(ItemAmountWidget& cell, const Reward& reward, const RewardWidgetServices& services) {
  cell.Initialize(services.localizationProvider);
  cell.ShowItem(reward.id, reward.type, services.rewardController->IsRewardAGacha(reward),
                *services.spritesContainer);
  cell.SetDisplayedValue(reward.amount);
  cell.SetRarity(ItemAmountWidget::IsRare(reward.id), /*isVIP=*/false);
}

}  // namespace

// ---- The other rewards

void LeagueRewardsWidget::Setup(List<Reward> rewards, const RewardWidgetServices& services) {
  // Returns the cells of the last call to the pool and removes the button listener. Without it,
  // old cells would stay next to the new ones and a click would open the tooltip more than once.
  Teardown();
  _services = services;
  _rewards = std::move(rewards);
  // The limit applies before the requirements are checked. With five rewards and a limit of three,
  // the first three are looked at; if one of them fails its check, two cells appear and the fourth
  // reward doesn't move up.
  const auto shown = std::min(_rewards.size(), static_cast<std::size_t>(_maxRewardsToDisplay));
  for (std::size_t i = 0; i < shown; ++i)
    if (_services.rewardController->ValidateRewardRequirements(_rewards[i])) AddCell(_rewards[i]);

  // Depends on the limit alone: it shows for three out of five rewards, but not when a reward
  // within the limit was left out by its check.
  _showOtherRewardsButton->object().setActive(shown < _rewards.size());
  // The tooltip gets the full list, including the rewards that already have a cell. It is read
  // from the member on each click.
  _showOtherRewardsButton->onClicked.add(
      this, [this] { _services.tooltipController->ShowTooltip(&transform(), {.Rewards = _rewards}); });
}

void LeagueRewardsWidget::AddCell(const Reward& reward) {
  auto& cell = _poolRewardWidget->SpawnFromPool<ItemAmountWidget>(_rewardsContainer.get(), true, Vec3{},
                                                                  Vec3{1, 1, 1});
  ShowLeagueReward(cell, reward, _services);
  cell.OnTooltipToggled.add(this, [this](ItemAmountWidget& widget, bool isActive) {
    ViewUtils::ShowBasicTooltip(widget, isActive, *_services.tooltipController);
  });
  _rewardWidgets.emplace_back(&cell);
}

void LeagueRewardsWidget::Teardown() {
  // The exchange empties the member before the loop, so a second Teardown finds no cells and can't
  // return one to the pool twice.
  for (const Ref<ItemAmountWidget>& cell : std::exchange(_rewardWidgets, {})) {
    if (!cell) continue;
    // The cell may be handed out again by the pool, so it must not keep a listener that points to
    // this widget.
    cell->OnTooltipToggled.remove(this);
    cell->Teardown();
    _poolRewardWidget->ReturnToPool(cell->object());
  }
  _showOtherRewardsButton->onClicked.remove(this);
}

// ---- The league

void LeagueWidget::onCreated() {
  // Added once here and not in Setup, as the main cell belongs to the widget permanently. The
  // services are read when the tooltip is toggled, so the latest Setup counts.
  _mainRewardWidget->OnTooltipToggled.add(this, [this](ItemAmountWidget& widget, bool isActive) {
    ViewUtils::ShowBasicTooltip(widget, isActive, *_services.tooltipController);
  });
}

void LeagueWidget::Setup(const LeaguesPopupData& leagues, int leagueIndex,
                         const RewardWidgetServices& services) {
  _services = services;
  _leagueIndex = leagueIndex;
  const ILocalizationProvider& texts = *services.localizationProvider;
  // The index isn't checked here, so the caller has to pass one that exists in RewardsCriteria.
  const LeaderboardRewardCriteria& criteria = leagues.RewardsCriteria[static_cast<std::size_t>(leagueIndex)];
  _leagueTitle->setText(LeagueNames::GetName(leagueIndex, texts));
  _leagueDescription->setText(LeagueNames::GetRequirement(criteria, texts));
  const LeagueTemplate* look =
      leagues.LeagueDatabase->GetTemplateById(LeagueNames::GetTemplateId(leagueIndex));
  _leagueIconImage->setSprite(look ? services.spritesContainer->GetSprite(look->IconSpriteName) : nullptr);
  // Keeps a repeated Setup from raising the request several times for one click.
  _goToLeagueButton->onClicked.remove(this);
  _goToLeagueButton->onClicked.add(this, [this] { OnGoToLeagueRequested(_leagueIndex); });
  SetInteractable(true);

  // The next league has the index just below the player's: for a player in league 3, the widget of
  // league 2 shows the threshold. A threshold of 0 or less hides it there too.
  const bool isNext = leagues.PlayerLeagueIndex == leagueIndex + 1;
  _leagueThresholdContainer->setActive(isNext && leagues.NextLeagueThreshold > 0);
  _leagueThresholdText->setText(
      texts.GetText("league_score_toRankUp_desc", {texts.GetInt(leagues.NextLeagueThreshold)}));
  ShowBackground(leagues);
  ShowRewards(criteria.rewards);
  ShowPosition(leagues.PlayerLeagueIndex);
}

void LeagueWidget::ShowBackground(const LeaguesPopupData& leagues) {
  const List<Text>& paths = leagues.GameSpecificData.leagueBackgroundSpriteLocations;
  const auto league = static_cast<std::size_t>(_leagueIndex);
  // A league beyond the end of the list gets an empty path, which leads to the second branch below
  // with automatic loading switched off.
  const Text path = league < paths.size() ? paths[league] : Text();
  // The atlas is used just for a path that isn't a web key, and only if there is a loading task
  // for it to wait on. Everything else goes through the controller for multiple sources.
  if (!path.empty() && !WwwSpritesController::IsStringValidWwwSpriteKey(path) &&
      leagues.BackgroundAtlasLoadingTask)
    _leagueBackgroundImageWidget->InitializeFromSpritesContainer(path, _services.spritesContainer,
                                                                 *leagues.BackgroundAtlasLoadingTask);
  else
    _leagueBackgroundImageWidget->Initialize(path, /*shouldLoadAutomatically=*/!path.empty(),
                                             leagues.MultiSourceSpriteController.get());
}

void LeagueWidget::ShowRewards(const List<Reward>& rewards) {
  // If the first reward fails its check, the main cell is hidden. The second reward doesn't take
  // its place, but still goes to the other rewards below.
  const bool hasMainReward =
      !rewards.empty() && _services.rewardController->ValidateRewardRequirements(rewards.front());
  _mainRewardWidget->object().setActive(hasMainReward);
  if (hasMainReward) ShowLeagueReward(*_mainRewardWidget, rewards.front(), _services);

  _leagueRewardsWidget->object().setActive(rewards.size() > 1);
  if (rewards.size() > 1)
    _leagueRewardsWidget->Setup(List<Reward>(rewards.begin() + 1, rewards.end()), _services);
}

// A player without a league counts as above all leagues.
void LeagueWidget::ShowPosition(int playerLeagueIndex) {
  // For a player in league 2, leagues 3 and up are below and faded, league 2 is their own, and
  // leagues 0 and 1 are still ahead. The three cases exclude each other, so exactly one of the
  // backgrounds set here is active.
  const bool isOwn = _leagueIndex == playerLeagueIndex, isBelow = _leagueIndex > playerLeagueIndex;
  _currentLeagueOverlay->setActive(isOwn);
  _currentLeagueVFX->setActive(isOwn);
  _canvasGroup->alpha = isBelow ? _alphaForPreviousLeagues : 1;
  _previousLeagueBackground->setActive(isBelow);
  _currentLeagueBackground->setActive(isOwn);
  _nextLeagueBackground->setActive(!isOwn && !isBelow);
}

void LeagueWidget::SetInteractable(bool isInteractable) {
  _goToLeagueButton->setInteractable(isInteractable);
}

// Leaves the tooltip listener of the main cell in place, since onCreated adds it just once and a
// later Setup wouldn't restore it.
void LeagueWidget::Teardown() {
  _mainRewardWidget->Teardown();
  _leagueRewardsWidget->Teardown();
  _leagueBackgroundImageWidget->Teardown();
  _goToLeagueButton->onClicked.remove(this);
}

}  // namespace Tessarin
