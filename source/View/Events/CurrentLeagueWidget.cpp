/*
 * Fills a panel for one league: its name, picture and first reward, in one of two styles depending
 * on whether it is the player's own league. The helpers in LeagueNames turn a league index into
 * text keys and template ids. Setup can be called again for another league, as it sets both styles
 * each time. It also stores the services that the tooltip listener from onCreated uses later.
 */
#include "View/Events/CurrentLeagueWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CurrentLeagueWidget, engine::Component,
                               Tessarin::CurrentLeagueWidgetFields>;

namespace Tessarin {

// The key counts from 1, so index 0 looks up Leaderboard_BossEvent_LeagueName_1_name.
std::string LeagueNames::GetName(int leagueIndex, const ILocalizationProvider& texts) {
  return texts.GetText(format("Leaderboard_BossEvent_LeagueName_{0}_name", leagueIndex + 1));
}

// The threshold's type selects the text, in lower case to fit the key, and its number is filled in
// as the argument.
std::string LeagueNames::GetRequirement(const LeaderboardRewardCriteria& league,
                                        const ILocalizationProvider& texts) {
  return texts.GetText(format("league_desc_{0}", lowerCase(league.thresholdType)),
                       {texts.GetInt(league.threshold)});
}

Text LeagueNames::GetTemplateId(int leagueIndex) { return format("League_{0}", leagueIndex + 1); }

void CurrentLeagueWidget::onCreated() {
  // The listener is added once, not at each Setup. It reads _services only when the tooltip is
  // toggled, so Setup must have supplied a tooltip controller by then.
  _mainRewardWidget->OnTooltipToggled.add(this, [this](ItemAmountWidget& widget, bool isActive) {
    ViewUtils::ShowBasicTooltip(widget, isActive, *_services.tooltipController);
  });
}

void CurrentLeagueWidget::onDestroyed() {
  // The reward widget may already be gone when this one is destroyed.
  if (_mainRewardWidget) _mainRewardWidget->Teardown();
}

void CurrentLeagueWidget::Setup(const LeaderboardRewardCriteria& rewardCriteria, int leagueIndex,
                                int playerLeagueIndex, const LeagueTemplate* leagueTemplate,
                                const RewardWidgetServices& services) {
  _services = services;
  const std::string name = LeagueNames::GetName(leagueIndex, *services.localizationProvider);
  _leagueTitle->setText(name);
  _otherLeagueTitle->setText(name);
  // Without a template the sprite is set to null, so that the picture of an earlier league doesn't
  // remain.
  _leagueImage->setSprite(
      leagueTemplate ? services.spritesContainer->GetSprite(leagueTemplate->IconSpriteName) : nullptr);

  // A league without rewards hides the widget and skips the block below, because front() must not
  // be called on an empty list.
  _mainRewardWidget->object().setActive(!rewardCriteria.rewards.empty());
  if (!rewardCriteria.rewards.empty()) {
    const Reward& reward = rewardCriteria.rewards.front();
    _mainRewardWidget->Initialize(services.localizationProvider);
    _mainRewardWidget->ShowItem(reward.id, reward.type, services.rewardController->IsRewardAGacha(reward),
                                *services.spritesContainer);
    _mainRewardWidget->SetRarity(ItemAmountWidget::IsRare(reward.id), /*isVIP=*/false);
    _mainRewardWidget->SetAmountContainerVisibility(false);
  }

  const bool isOwn = leagueIndex == playerLeagueIndex;
  // Both titles hold the same name, and exactly one title and background pair is active: with
  // leagueIndex 1 and playerLeagueIndex 0 it is the other pair.
  _ownerLeagueBackground->setActive(isOwn);
  _leagueTitle->object().setActive(isOwn);
  _otherLeagueBackground->setActive(!isOwn);
  _otherLeagueTitle->object().setActive(!isOwn);
}

}  // namespace Tessarin
