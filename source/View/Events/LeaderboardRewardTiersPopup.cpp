/*
 * Connects a popup's parameters to a scrolling list of reward tiers. PrepareOpening stores the
 * parameters and sets the number of rows; the list then asks for the content of a row through
 * HandleShowTier, which reads it from those parameters.
 */
#include "View/Events/LeaderboardRewardTiersPopup.h"

#include "View/Events/LeaderboardRewardTierWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::LeaderboardRewardTiersPopup, Tessarin::Popup,
                               Tessarin::LeaderboardRewardTiersPopupFields>;

namespace Tessarin {

void LeaderboardRewardTiersPopup::onCreated() {
  Popup::onCreated();
  _rewardsScrollHandler->OnShowLeaderboardRewardTierWidget.add(this,
                                                               &LeaderboardRewardTiersPopup::HandleShowTier);
}

void LeaderboardRewardTiersPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  // Has to be stored before the list is filled, because HandleShowTier dereferences it for the
  // rows being shown.
  _data = args.Read<Parameters>();
  Listen(_backButton->onClicked, &LeaderboardRewardTiersPopup::RequestClose);
  _rewardsScrollHandler->EmptyScroll();  // Its rows may still show another leaderboard.
  _rewardsScrollHandler->FillScroll(static_cast<int>(_data->RewardsCriteria.size()));
}

void LeaderboardRewardTiersPopup::OnEndOpening() {
  Popup::OnEndOpening();
  // An index of -1 means that there is no tier to scroll to. It also matches no row, so no overlay
  // is shown.
  if (_data->PlayerIndex != -1)
    _rewardsScrollHandler->ScrollTo(_data->PlayerIndex, /*shouldBeCentered=*/false);
}

void LeaderboardRewardTiersPopup::HandleShowTier(LeaderboardRewardTierWidget& row, int index) {
  row.Setup(_data->RewardsCriteria, index, RewardServicesOf(*this),
            /*isOverlayActive=*/index == _data->PlayerIndex);
}

bool LeaderboardRewardTiersPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // Hiding an open tooltip uses up the request, so the popup itself gets it only when there was no
  // tooltip to hide.
  return GetTooltipController()->TryHideTooltip() || Popup::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
