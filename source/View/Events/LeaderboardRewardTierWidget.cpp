/*
 * Shows one reward tier as a title with its range of ranks and the rewards for it. Tiers store
 * just their worst rank, so Setup needs the whole list to find where a tier begins, and the list
 * has to be ordered from the best tier to the last.
 */
#include "View/Events/LeaderboardRewardTierWidget.h"

#include "View/Rewards/RewardDetailWidget.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LeaderboardRewardTierWidget, engine::Component,
                               Tessarin::LeaderboardRewardTierWidgetFields>;
template struct reflect::Class<Tessarin::LeaderboardRewardTierPoolingScrollHandler,
                               Tessarin::UniformPoolingScroll,
                               Tessarin::LeaderboardRewardTierPoolingScrollHandlerFields>;

namespace Tessarin {

void LeaderboardRewardTierWidget::Setup(const List<LeaderboardRewardCriteria>& tiers, int index,
                                        const RewardWidgetServices& services, bool isOverlayActive) {
  // The check for negative values is needed as well, since cmp_greater_equal compares by true
  // value and would let -1 through.
  if (index < 0 || std::cmp_greater_equal(index, tiers.size())) return;
  const auto tier = static_cast<std::size_t>(index);
  const ILocalizationProvider& texts = *services.localizationProvider;
  // A tier starts one rank after the previous threshold. With thresholds 1, 10 and 50, index 0
  // covers ranks 1 to 1, index 1 covers 2 to 10 and index 2 covers 11 to 50.
  const std::int32_t best = tier == 0 ? 1 : tiers[tier - 1].threshold + 1, worst = tiers[tier].threshold;
  _tierTitle->setText(
      texts.GetText(format("leaderboard_reward_tier_description_{0}", lowerCase(tiers[tier].thresholdType)),
                    {texts.GetInt(best), texts.GetInt(worst)}));
  _oddsWidget->InitializeWidget(services);
  _oddsWidget->FillRewards(tiers[tier].rewards);
  if (_ownerOverlay) _ownerOverlay->setActive(isOverlayActive);
}

void LeaderboardRewardTierPoolingScrollHandler::SetInteractive(bool isInteractable) {
  _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractable;
}

}  // namespace Tessarin
