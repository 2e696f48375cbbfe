/*
 * Fills the view for a new level, but holds the rewards back until it has finished opening.
 * UpdateData stores the rewards, sets the texts and prepares the list, and OnEndOpening then shows
 * the cells. A view that is already open gets them straight from UpdateData, as no opening
 * follows.
 */
#include "View/Rewards/LevelUpView.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "View/Rewards/ItemPoolingScrollHandler.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LevelUpView, Tessarin::TessarinView, Tessarin::LevelUpViewFields>;

namespace Tessarin {

void LevelUpView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  _rewardsList = args.Read<Parameters>().Rewards;
  const bool isAlreadyOpen = GetState() == Aldoran::UI::ViewState::Opened;
  // SetData reads this flag, so it has to be set before ShowRewards. Rewards that replace others
  // in an open view appear without the animation.
  _rewardsContainer->IsAnimated = !isAlreadyOpen;
  _rewardsContainer->EmptyScroll();
  _rewardsContainer->Initialize(RewardServicesOf(*this));
  _levelText->setText(std::to_string(GetUserDataController()->GetPlayerDataController().GetLevel()));
  _levelUpTitleText->setText(GetLocalizationProvider()->GetText(_levelUpTitleKey));
  if (isAlreadyOpen) ShowRewards();
}

void LevelUpView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_claimButton->onClicked, [this] { OnCloseRequested(); });
}

void LevelUpView::OnEndOpening() {
  TessarinView::OnEndOpening();
  ShowRewards();
}

void LevelUpView::ShowRewards() {
  _rewardsContainer->SetRewards(_rewardsList, GetUserDataController()->GetWallet(),
                                /*haveAlreadyBeenRewarded=*/true);
}

bool LevelUpView::BackRequested(bool isFTUECurrentlyPlaying) {
  // Hiding a tooltip uses up the request: the base class is asked only if there was no tooltip to
  // hide.
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
