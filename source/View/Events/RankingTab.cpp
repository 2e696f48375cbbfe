/*
 * Keeps a scrolling leaderboard in step with the scores, while the derived class decides on ranks,
 * rows and layout. Setup subscribes and then reads the scores already there; each update replaces
 * the held scores and calls Build. When an update fills the list for the first time on an active
 * tab, the player is shown and a move that Open could not start is tried again. Rows count from 0
 * and ranks from 1, so each crossing between them adds or subtracts one.
 */
#include "View/Events/RankingTab.h"

#include "GameData/Leaderboards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Events/LeaderboardRankWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::RankingTab, engine::Component, Tessarin::RankingTabFields>;

namespace Tessarin {

void RankingTab::Setup(const Leaderboard& leaderboard, Text userId, const Services& services) {
  // Makes a repeated Setup possible: the old list and subscriptions go before the new leaderboard
  // is set.
  Teardown();
  _leaderboardDefinition = &leaderboard;
  _userId = std::move(userId);
  _services = services;
  if (_howToScoreText) {
    const ILocalizationProvider& texts = *_services.Rewards.localizationProvider;
    const std::string key = leaderboard.id + "_points";
    _howToScoreText->setText(texts.ContainsKey(key) ? texts.GetText(key) : "");
  }
  // The listeners have to be attached before HandleScoresUpdated runs below, or rows shown while
  // the list is being filled would get no content.
  Listen(_services.Leaderboards->OnLeaderboardsUpdated, &RankingTab::HandleScoresUpdated);
  Listen(_rankScrollHandler->OnShowLeaderboardRankWidget, &RankingTab::HandleShowRank);
  Listen(_rankScrollHandler->OnHideLeaderboardRankWidget,
         [this](LeaderboardRankWidget&, int index) { _displayedRanks.erase(index + 1); });
  Listen(_rankScrollHandler->OnScrollValueChanged, [this] { OnRankScrollValueUpdated(); });
  Listen(_scrollToPlayerScoreButton->onClicked, [this] { ScrollToPlayer(/*isTweened=*/true); });
  Listen(_scrollToTopButton->onClicked, [this] {
    if (_currentLeaderboardScores) _rankScrollHandler->TweenedScrollTo(0);
  });
  HandleScoresUpdated();
}

void RankingTab::Teardown() {
  _currentLeaderboardScores = nullptr;
  _leaderboardDefinition = nullptr;
  // The hide handler may still run here; it needs _displayedRanks but neither of the pointers
  // cleared above.
  ClearList();
  StopListening();
}

void RankingTab::SetIsOver(bool isOver) {
  _notRankedYetText->setActive(!isOver);
  _notRankedText->setActive(isOver);
}

void RankingTab::HandleScoresUpdated() {
  const auto* scores = _services.Leaderboards->GetLeaderboards().find(_leaderboardDefinition->id);
  _currentLeaderboardScores = scores ? *scores : nullptr;
  const bool wasFilled = _isListFilled;
  Build();
  // Later updates stop here and so don't scroll away from where the player is looking. An inactive
  // tab stops too, as onEnabled will show the player.
  if (wasFilled || !_isListFilled || !activeAndEnabled()) return;
  // The player was here before his scores.
  ShowPlayer();
  if (_isOpened) Open();
}

const LeaderboardScore* RankingTab::FindOwnScore() const {
  return _currentLeaderboardScores ? _currentLeaderboardScores->ScoreByUserId.find(_userId) : nullptr;
}

// ---- The list

void RankingTab::ShowList(bool isShown) {
  _leaderboardScrollContainer->setActive(isShown);
  _notRankedContainer->setActive(!isShown);
}

void RankingTab::FillList(int count) {
  // The count matters just for the first fill. Later calls refresh the visible rows, so a
  // different count takes effect after ClearList.
  if (std::exchange(_isListFilled, true))
    _rankScrollHandler->RefreshShownItems();
  else
    _rankScrollHandler->FillScroll(count);
}

void RankingTab::ClearList() {
  _rankScrollHandler->EmptyScroll();
  _displayedRanks.clear();
  _isListFilled = false;
}

void RankingTab::HandleShowRank(LeaderboardRankWidget& row, int index) {
  const std::int32_t rank = index + 1;
  const ILocalizationProvider& texts = *_services.Rewards.localizationProvider;
  // Recorded before the lookup, so that listeners of OnEmptyWidgetShowned already find this rank
  // in GetDisplayedRanks().
  _displayedRanks.insert(rank);
  if (const LeaderboardScore* score = FindScoreAtRank(rank))
    return row.Setup(rank, score->playerName, score->score, /*self=*/score->id == _userId, texts);
  row.SetEmpty(rank, texts);
  OnEmptyWidgetShowned();
}

void RankingTab::ShowPlayerRow(const LeaderboardScore* own, bool isVisible) {
  // The note depends on the score alone: with a score and isVisible false, both the row and the
  // note are hidden.
  _playerRankWidget->object().setActive(own && isVisible);
  if (_noPlaceNote) _noPlaceNote->setActive(!own);
  _scrollToPlayerScoreButton->setInteractable(FindPlayerIndex().has_value());
  if (own)
    _playerRankWidget->Setup(GetRank(*own), own->playerName, own->score, /*self=*/true,
                             *_services.Rewards.localizationProvider);
}

void RankingTab::ScrollToPlayer(bool isTweened) {
  const std::optional<std::int32_t> index = FindPlayerIndex();
  if (!index) return;
  if (isTweened)
    _rankScrollHandler->TweenedScrollTo(*index);
  else
    _rankScrollHandler->ScrollTo(*index, /*shouldBeCentered=*/true);
}

// ---- The animation of a better rank

// The list stays at the player's old rank until the tab is visible.
bool RankingTab::TryPrepareMove() {
  const std::optional<std::int32_t> previous = FindPreviousRank();
  LeaderboardRankWidget& moving = _rankScrollHandler->GetMovingWidget();
  moving.object().setActive(previous.has_value());
  _rankScrollHandler->SetInteractive(!previous);
  if (!previous) return false;
  // FindPreviousRank may return a value only while the player has a score, since the result is
  // dereferenced here.
  const LeaderboardScore& own = *FindOwnScore();
  moving.Setup(GetRank(own), own.playerName, own.score, /*self=*/true,
               *_services.Rewards.localizationProvider);
  // With an old rank of 12 the list goes to index 11, while the moving row already shows the new
  // rank.
  _rankScrollHandler->ScrollTo(*previous - 1, /*shouldBeCentered=*/false);
  return true;
}

void RankingTab::Open() {
  _isOpened = true;
  if (!TryPrepareMove()) return;  // His rank may have changed since the tab appeared.
  // A repeated Open must not attach FinishMove twice.
  _rankScrollHandler->OnMovingAnimationEnd.remove(this);
  _rankScrollHandler->OnMovingAnimationEnd.add(this, &RankingTab::FinishMove);
  _rankScrollHandler->AnimateMovingWidgetFromPreviousToNewIndex(*FindPreviousRank() - 1,
                                                                GetRank(*FindOwnScore()) - 1);
}

void RankingTab::FinishMove() {
  _rankScrollHandler->OnMovingAnimationEnd.remove(this);
  // Saved at the end of the move, so one that never finishes leaves the old rank in the store.
  StorePlayerRank();
  _rankScrollHandler->SetInteractive(true);
}

void RankingTab::StorePlayerRank() const {
  if (const LeaderboardScore* own = FindOwnScore())
    Store(Constants::PlayerPrefStrings::kPreviousLeaderboardRank, GetRank(*own));
}

int RankingTab::ReadStored(std::string_view key) const {
  // The key includes the leaderboard's id, so each leaderboard has its own value. Ranks start at 1
  // and can't be mistaken for -1.
  return KeyValueStoreUtils::GetInt(format(key, _leaderboardDefinition->id), -1);
}

void RankingTab::Store(std::string_view key, std::int32_t value) const {
  KeyValueStoreUtils::SetInt(format(key, _leaderboardDefinition->id), value);
}

}  // namespace Tessarin
