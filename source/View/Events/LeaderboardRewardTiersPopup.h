/*
 * Declares a popup whose rows are drawn on demand from one shared parameter object. The scroll
 * handler holds no rewards itself: it reports a row and its index, and the popup looks up the
 * tier.
 */
#pragma once
#include "Data/Popups/LeaguePopupData.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
}

namespace Tessarin {

class LeaderboardRewardTierPoolingScrollHandler;
class LeaderboardRewardTierWidget;

struct LeaderboardRewardTiersPopupFields {
  Ref<Button> _backButton;
  Ref<LeaderboardRewardTierPoolingScrollHandler> _rewardsScrollHandler;
};

// Lists the rewards for all ranks of a leaderboard, and scrolls to the player's own tier.
class LeaderboardRewardTiersPopup final : public Popup,
                                          public ISessionSpriteView,
                                          public IRewardView,
                                          public ITooltipControllerView,
                                          LeaderboardRewardTiersPopupFields {
 public:
  using Parameters = std::shared_ptr<LeaderboardRewardTiersPopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;
  void OnEndOpening() override;

 private:
  void HandleShowTier(LeaderboardRewardTierWidget& row, int index);

  // Null until PrepareOpening has read the arguments, so neither HandleShowTier nor OnEndOpening
  // may run before that. Being shared, the data stays alive as long as the popup holds it.
  Parameters _data;
};

}  // namespace Tessarin
