/*
 * Fills a leaderboard row in one of two states: a known score through Setup, or a placeholder
 * through SetEmpty that shows just the rank and the loading widget. Both go through ShowRank and
 * set the same labels and objects, so a row can switch between the states in any order without
 * keeping parts of the old one. Anything added to one state has to be reset in the other.
 */
#include "View/Events/LeaderboardRankWidget.h"

#include "Data/Models/Leaderboards.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LeaderboardRankWidget, engine::Component,
                               Tessarin::LeaderboardRankWidgetFields>;
template struct reflect::Class<Tessarin::LeaderboardRankPoolingScrollHandler, Tessarin::AnimatedPoolingScroll,
                               Tessarin::LeaderboardRankPoolingScrollHandlerFields>;

namespace Tessarin {

void LeaderboardRankWidget::Setup(const LeaderboardScore& leaderboardScore, bool self,
                                  const ILocalizationProvider& texts) {
  Setup(leaderboardScore.rank, leaderboardScore.playerName, leaderboardScore.score, self, texts);
}

void LeaderboardRankWidget::Setup(std::int32_t rank, const Text& playerName, std::int32_t score, bool self,
                                  const ILocalizationProvider& texts) {
  ShowRank(rank, texts);
  // A blank name is replaced by a localized text, so the row doesn't look like an unfinished one.
  _playerName->setText(isBlank(playerName) ? Text(texts.GetText("leaderboard_namelessPlayer")) : playerName);
  _scoreText->setText(LocalizationUtils::FormatScoreValue(score, texts));
  _selfOverlay->setActive(self);
  _loadingWidget->setActive(false);
}

void LeaderboardRankWidget::SetEmpty(std::int32_t rank, const ILocalizationProvider& texts) {
  ShowRank(rank, texts);
  _playerName->setText("");
  _scoreText->setText("");
  _selfOverlay->setActive(false);
  _loadingWidget->setActive(true);
}

void LeaderboardRankWidget::ShowRank(std::int32_t rank, const ILocalizationProvider& texts) {
  _rankText->setText(texts.GetInt(rank));
  // Visits all mappings instead of stopping at the match, because a reused row must also switch
  // off its old decoration. Going from rank 1 to rank 2 hides the container for 1 and shows the
  // one for 2; a rank without a mapping hides them all.
  for (const auto& [specialRank, container] : _specialRankContainers)
    if (container) container->setActive(specialRank == rank);
}

void LeaderboardRankWidget::SetVisibility(bool isVisible) { _visual->setActive(isVisible); }

void LeaderboardRankPoolingScrollHandler::SetInteractive(bool isInteractable) {
  _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractable;
}

}  // namespace Tessarin
